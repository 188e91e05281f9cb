-- Data that the app needs at its first start. This file can run again: it renews its own rows and leaves the others.
-- Only the nutrition rules are replaced as a whole.

insert into public.app_config (id, update_mode) values (1, 'off') on conflict (id) do nothing;

insert into public.app_legal_versions (doc_type, version, disagree_action) values
  ('terms', '1.0', 'block'), ('privacy', '1.0', 'block')
on conflict (doc_type) do nothing;

delete from public.app_nutrition_rules;
insert into public.app_nutrition_rules (version, rules) values ('1.4', $${ "version": "1.4",
  "baseline": { "micros": { "intake_vitamin_b6_target": 1.3, "intake_vitamin_c_target": 90, "intake_vitamin_d2_target": 15, "intake_vitamin_d3_target": 15, "intake_calcium_target": 1000, "intake_folic_acid_target": 400, "intake_dha_target": 250, "intake_magnesium_target": 400, "intake_zinc_target": 11, "intake_selenium_target": 55, "intake_iodine_target": 150, "intake_phosphorus_target": 700, "intake_copper_target": 900, "intake_vitamin_e_target": 15, "intake_vitamin_b12_target": 2.4, "intake_vitamin_k2_target": 120 }, "female": { "intake_vitamin_c_target": 75, "intake_magnesium_target": 310, "intake_zinc_target": 8, "intake_vitamin_k2_target": 90, "intake_vitamin_b1_target": 1.1, "intake_vitamin_b2_target": 1.1, "intake_iron_target": 18, "intake_potassium_target": 2600, "intake_vitamin_a_target": 700 }, "male": { "intake_vitamin_c_target": 90, "intake_magnesium_target": 400, "intake_zinc_target": 11, "intake_vitamin_k2_target": 120, "intake_vitamin_b1_target": 1.2, "intake_vitamin_b2_target": 1.3, "intake_iron_target": 8, "intake_potassium_target": 3400, "intake_vitamin_a_target": 900 } },
  "goal": { "calorieFloorMale": 1500, "calorieFloorFemale": 1200, "defaultFiber": 25, "defaultWaterFloor": 2000, "defaultWaterPerKg": 35, "defaultGi": 55, "maintainProteinPerKg": 1, "maintainCarbPct": 0.5, "maintainFatPct": 0.3, "maintainGi": 55, "flexLossDefaultDeficit": 500, "flexLossMaxDeficit": 750, "flexLossPregMaxDeficit": 275, "flexLossMinTargetDays": 28, "kcalPerKg": 7700, "flexLossAggressiveMonthlyKg": 8, "flexLossProteinPerKg": 1.6, "flexLossProteinCalPct": 0.3, "flexLossCarbPct": 0.4, "flexLossFatFloor": 20, "flexLossGi": 50, "flexLossFiber": 30, "flexLossWaterFloor": 2000, "flexLossWaterPerKg": 38, "cellularKetoCalRatio": 0.9, "cellularTrfKetoCalRatio": 0.8, "cellularNonKetoCalRatio": 0.85, "ketoCarbs": 25, "ketoProteinPerKg": 1.8, "ketoProteinCalPct": 0.25, "ketoFatFloor": 20, "ketoGi": 20, "ketoFiber": 25, "ketoWaterFloor": 2500, "ketoWaterPerKg": 40, "ketoSodium": 2500, "ketoPotassium": 3500, "ketoMagnesium": 350, "cellularNonKetoCarbPct": 0.35, "cellularNonKetoProteinPerKg": 1.6, "cellularNonKetoProteinCalPct": 0.28, "cellularNonKetoFatFloor": 20, "cellularNonKetoGi": 45, "cellularNonKetoFiber": 28, "cellularNonKetoWaterFloor": 2000, "cellularNonKetoWaterPerKg": 38 },
  "conditions": { "diabetesGroup": { "intake_avg_gi_target": 45, "intake_fiber_target": 30, "intake_sugars_target": 25, "intake_added_sugars_target": 15 }, "hypertension": { "intake_sodium_target": 1500, "intake_potassium_target": 4700, "intake_magnesium_target": 420, "intake_calcium_target": 1200 }, "heart_disease": { "intake_sodium_target": 1500, "intake_potassium_target": 4700, "intake_saturated_fat_target": 13, "intake_trans_fat_target": 1, "intake_cholesterol_target": 200, "intake_dha_target": 1000, "intake_polyunsaturated_fat_target": 17, "intake_fiber_target": 35 }, "dyslipidemia": { "intake_saturated_fat_target": 13, "intake_trans_fat_target": 1, "intake_cholesterol_target": 200, "intake_dha_target": 500, "intake_fiber_target": 35, "intake_added_sugars_target": 15 }, "fatty_liver": { "intake_added_sugars_target": 10, "intake_sugars_target": 25, "intake_saturated_fat_target": 15, "intake_cholesterol_target": 250, "intake_alcohol_target": 0 }, "gout": { "intake_purine_target": 300, "intake_water_target": 2500, "intake_added_sugars_target": 15, "intake_alcohol_target": 0 }, "kidney_stones": { "intake_water_target": 2500, "intake_sodium_target": 1500, "intake_calcium_target": 1200 }, "ibs": { "intake_sugar_alcohols_target": 10, "intake_caffeine_target": 200 }, "anemia": { "intake_iron_target": 25, "intake_vitamin_c_target": 120, "intake_folic_acid_target": 600 }, "osteoporosis": { "intake_calcium_target": 1200, "intake_vitamin_d2_target": 20, "intake_vitamin_d3_target": 20, "intake_vitamin_k2_target": 180 }, "hypothyroidism": { "intake_selenium_target": 70, "intake_iodine_target": 150 } },
  "ckd": { "egfrThresholds": { "g2": 60, "g3a": 45, "g3b": 30, "g4": 15 }, "protein": { "g1g2_a3": 0.8, "g3a": 0.8, "g3b": 0.75, "g4": 0.6, "g5": 0.6 }, "water": { "g1g2_floor": 2000, "g3b_ratio": 0.9, "g4_cap": 1500, "g5_cap": 1000 }, "conditionSodiumCap": 1500, "conditionPhosphorus": { "g3a": 700, "g3b": 600, "g4g5": 500, "unknown": 700 }, "conditionPotassium": { "severe": 2000, "g3aCap": 3000 } },
  "pregnancy": { "base": { "calories": 1800, "protein": 55, "carbs": 250, "fat": 60, "fiber": 25, "water": 1700, "gi": 55, "vitamin_b1": 1.2, "vitamin_b2": 1.2, "vitamin_b6": 1.4, "vitamin_c": 100, "vitamin_d2": 10, "vitamin_k2": 80, "calcium": 800, "folic_acid": 400, "cholesterol": 300, "purine": 400, "iron": 18, "dha": 250, "vitamin_b12": 2.4, "vitamin_d3": 15, "magnesium": 320, "zinc": 8, "potassium": 2600, "selenium": 55, "coq10": 100, "iodine": 150, "vitamin_a": 700, "caffeine": 400, "alcohol": 0 }, "stageDeltas": { "none": {}, "t1": { "calories": 0, "protein": 0, "vitamin_b6": 0.5, "vitamin_d2": 5, "calcium": 0, "folic_acid": 200, "iron_abs": 20, "dha_abs": 300, "vitamin_b12": 0.2, "vitamin_d3": 5, "zinc": 3, "selenium": 5, "iodine_abs": 230, "vitamin_a_abs": 770, "caffeine_abs": 200, "alcohol_abs": 0 }, "t2": { "calories": 300, "protein": 15, "water": 200, "vitamin_b1": 0.4, "vitamin_b2": 0.4, "vitamin_b6": 0.5, "vitamin_c": 15, "vitamin_d2": 5, "calcium": 200, "folic_acid": 200, "iron_abs": 24, "dha_abs": 300, "vitamin_b12": 0.2, "vitamin_d3": 5, "magnesium": 40, "zinc": 3, "potassium": 200, "selenium": 5, "iodine_abs": 230, "vitamin_a_abs": 770, "caffeine_abs": 200, "alcohol_abs": 0 }, "t3": { "calories": 450, "protein": 30, "fiber": 3, "water": 200, "vitamin_b1": 0.4, "vitamin_b2": 0.4, "vitamin_b6": 0.5, "vitamin_c": 15, "vitamin_d2": 5, "calcium": 200, "folic_acid": 200, "iron_abs": 29, "dha_abs": 300, "vitamin_b12": 0.2, "vitamin_d3": 5, "magnesium": 40, "zinc": 3, "potassium": 200, "selenium": 5, "iodine_abs": 230, "vitamin_a_abs": 770, "caffeine_abs": 200, "alcohol_abs": 0 }, "bf_early": { "calories": 500, "protein": 25, "water": 600, "vitamin_b1": 0.4, "vitamin_b2": 0.4, "vitamin_b6": 0.4, "vitamin_c": 50, "vitamin_d2": 5, "calcium": 200, "folic_acid": 150, "iron_abs": 24, "dha_abs": 350, "vitamin_b12": 0.4, "vitamin_d3": 5, "magnesium": 40, "zinc": 4, "potassium": 200, "selenium": 15, "iodine_abs": 240, "vitamin_a_abs": 1300, "caffeine_abs": 300, "alcohol_abs": 0 }, "bf_late": { "calories": 400, "protein": 20, "water": 400, "vitamin_b1": 0.3, "vitamin_b2": 0.3, "vitamin_b6": 0.3, "vitamin_c": 30, "vitamin_d2": 5, "calcium": 200, "folic_acid": 100, "iron_abs": 20, "dha_abs": 300, "vitamin_b12": 0.4, "vitamin_d3": 5, "magnesium": 20, "zinc": 3, "potassium": 100, "selenium": 10, "iodine_abs": 240, "vitamin_a_abs": 1300, "caffeine_abs": 300, "alcohol_abs": 0 } }, "complications": { "gdm": { "gi": 45, "carbsMax": 200, "fiberMin": 30 }, "hypertension": { "calciumMin": 1200, "proteinMin": 75 }, "preeclampsia": { "calciumMin": 1200, "proteinMin": 75 }, "anemia": { "ironMin": 30, "vitaminCMin": 150 }, "hyperemesis": { "vitaminB6Min": 2.5 } }, "multipleFetus": { "caloriesPerExtra": 300, "proteinPerExtra": 15, "ironPerExtra": 5, "calciumPerExtra": 200 } },
  "references": {
    "bmr": { "zh": "基础代谢率：Mifflin-St Jeor 公式 (1990)", "en": "BMR: Mifflin–St Jeor equation (1990)" },
    "macros": { "zh": "宏量营养素分配：可接受范围 (AMDR)，美国医学研究院 (IOM)；欧洲食品安全局膳食参考值 (EFSA DRV)", "en": "Macronutrient split: Acceptable Macronutrient Distribution Ranges (AMDR), US IOM; EFSA (European Food Safety Authority) Dietary Reference Values" },
    "dri": { "zh": "膳食营养素参考摄入量与膳食指南：WHO / FAO 营养建议、美国 DRI（IOM / 美国国家科学院）、美国 NIH 膳食补充剂办公室（ODS）、美国居民膳食指南（USDA/HHS）、欧洲食品安全局参考值（EFSA DRV）、中国居民膳食营养素参考摄入量（DRIs 2023）", "en": "Dietary Reference Intakes & guidelines: WHO / FAO recommendations, US DRI (IOM / National Academies), US NIH Office of Dietary Supplements (ODS), Dietary Guidelines for Americans (USDA/HHS), EFSA Dietary Reference Values, Chinese DRIs 2023" },
    "hydration": { "zh": "饮水适宜摄入量：欧洲食品安全局 (EFSA)、美国医学研究院 (IOM)；WHO 每日约 2 升参考", "en": "Hydration adequate intake: EFSA, US Institute of Medicine (IOM); WHO ~2 L/day reference" },
    "flexible_loss": { "zh": "安全减重速率：美国 CDC 推荐每周 0.45–0.9 kg；英国 NICE / 欧洲肥胖研究学会 (EASO) 指南；能量换算 7700 kcal/kg", "en": "Safe weight-loss rate: US CDC (0.45–0.9 kg/week); NICE (UK) / EASO (European Association for the Study of Obesity); 7700 kcal/kg" },
    "cellular_repair": { "zh": "限时进食 / 生酮：基于代谢健康研究文献", "en": "Time-restricted eating / keto: metabolic-health literature" },
    "diabetes": { "zh": "美国糖尿病协会 (ADA) 诊疗标准、欧洲糖尿病研究协会 (EASD) — 低 GI、增加膳食纤维", "en": "American Diabetes Association (ADA) Standards of Care; EASD (European Association for the Study of Diabetes) — low GI, higher fiber" },
    "hypertension": { "zh": "AHA / DASH 饮食、欧洲心脏病学会与高血压学会 (ESC/ESH) — 限钠、补钾镁钙", "en": "AHA / DASH diet; ESC/ESH (European Society of Cardiology / European Society of Hypertension) — sodium restriction; K/Mg/Ca" },
    "heart_disease": { "zh": "美国心脏协会 (AHA)、欧洲心脏病学会 (ESC) 膳食指南 — 限饱和/反式脂肪、补 ω-3", "en": "American Heart Association (AHA) and ESC (European Society of Cardiology) dietary guidelines" },
    "dyslipidemia": { "zh": "AHA / NCEP、欧洲心脏病学会与动脉粥样硬化学会 (ESC/EAS) — 限饱和脂肪与胆固醇", "en": "AHA / NCEP; ESC/EAS (European Atherosclerosis Society) — saturated fat & cholesterol limits" },
    "gout": { "zh": "美国风湿病学会 (ACR)、欧洲风湿病学会联盟 (EULAR) 痛风指南 — 限嘌呤", "en": "American College of Rheumatology (ACR) and EULAR (European Alliance of Associations for Rheumatology) gout guidelines — purine limit" },
    "fatty_liver": { "zh": "AASLD、欧洲肝病研究学会 (EASL) — 非酒精性脂肪肝管理 (限糖、减重)", "en": "AASLD and EASL (European Association for the Study of the Liver) — NAFLD management (sugar limit, weight loss)" },
    "kidney_stones": { "zh": "AUA、欧洲泌尿外科学会 (EAU) — 肾结石预防 (补水、限钠/草酸)", "en": "AUA and EAU (European Association of Urology) — kidney-stone prevention (hydration, sodium/oxalate)" },
    "ibs": { "zh": "Monash 低 FODMAP 饮食；英国胃肠病学会 (BSG) / NICE 指南", "en": "Monash low-FODMAP diet; BSG (British Society of Gastroenterology) / NICE" },
    "anemia": { "zh": "WHO — 缺铁性贫血 (补铁)", "en": "WHO — iron-deficiency anemia (iron repletion)" },
    "osteoporosis": { "zh": "NOF / IOF、欧洲骨质疏松临床与经济学会 (ESCEO) — 钙与维生素 D", "en": "NOF / IOF and ESCEO (European Society for Clinical and Economic Aspects of Osteoporosis) — calcium & vitamin D" },
    "hypothyroidism": { "zh": "美国甲状腺协会 (ATA)、欧洲甲状腺协会 (ETA) — 甲状腺指南 (碘 / 硒)", "en": "American Thyroid Association (ATA) and ETA (European Thyroid Association) — thyroid guidance (iodine / selenium)" },
    "ckd": { "zh": "KDOQI / KDIGO (国际)、欧洲肾脏协会 (ERA) 慢性肾病营养临床实践指南 — 蛋白/磷/钾限制", "en": "KDOQI / KDIGO (international) and ERA (European Renal Association) — Clinical Practice Guideline for Nutrition in CKD" },
    "pregnancy": { "zh": "中国居民膳食营养素参考摄入量 (DRIs 2023)、WHO、ACOG；欧洲食品安全局 (EFSA) / 英国皇家妇产科学院 (RCOG) 指南", "en": "Chinese DRIs 2023, WHO, ACOG; EFSA (European Food Safety Authority) / RCOG (Royal College of Obstetricians and Gynaecologists, UK) guidelines" } },
  "methodology": {
    "baseline": { "zh": "根据你的目标（维持 / 减重 / 细胞修复）与身体数据，计算出每日热量与三大宏量营养素的基础需求。", "en": "Daily calories and macronutrients are calculated from your goal (maintain / weight loss / cellular repair) and body data." },
    "conditions": { "zh": "你选择的每一项慢性病或症状，都会按对应的国际临床与营养标准调整相关营养素（如糖尿病降低 GI、高血压限钠补钾）。", "en": "Each chronic condition you selected adjusts the relevant nutrients according to its international clinical standard (e.g., lower GI for diabetes, less sodium and more potassium for hypertension)." },
    "combined": { "zh": "当同时存在多种状况时，对每个营养素采用更严格、更安全的目标；遇到特殊情况（如肾病）会优先以保护重要器官为准。", "en": "When several conditions apply, the stricter and safer target is used for each nutrient; special cases (e.g., kidney disease) take precedence to protect vital organs." },
    "pregnancy": { "zh": "若处于孕期或哺乳期，则以孕期膳食营养素参考摄入量为准，覆盖一般调整。", "en": "During pregnancy or breastfeeding, pregnancy dietary reference intakes take precedence over general adjustments." },
    "disclaimer": { "zh": "本方案仅供参考，不构成医疗诊断或治疗建议。如有特殊健康状况，请遵循医生或注册营养师的指导。", "en": "For reference only — not medical advice. Consult your doctor or a registered dietitian for your specific situation." } } }$$);

-- These phone numbers are reserved for fiction and reach nobody.
insert into public.sms_countries (country_iso, dialing_code, from_number, enabled) values
  ('US', '1', '+12025550143', true), ('CA', '1', '+16135550143', true),
  ('GB', '44', '+447700900143', true), ('AU', '61', '+61491570156', true),
  ('NZ', '64', null, false), ('IE', '353', null, false)
on conflict (country_iso) do update set
  dialing_code = excluded.dialing_code, from_number = excluded.from_number, enabled = excluded.enabled;

insert into public.tts_meta (id, voices_version) values (1, 1)
on conflict (id) do update set voices_version = excluded.voices_version;
-- The first voice of each language is its default.
insert into public.tts_voices (id, name, lang, gender, supports_emotion, stream, sort) values
  ('v_cosy_f', '晓暖', 'zh', 'female', true, true, 1),
  ('v_cosy_en_emma', 'Emma', 'en', 'female', true, true, 2),
  ('v_edge_xx', '晓晓', 'zh', 'female', false, false, 3),
  ('v_edge_en_f', 'Ava', 'en', 'female', false, false, 4)
on conflict (id) do update set
  name = excluded.name, lang = excluded.lang, gender = excluded.gender, stream = excluded.stream, sort = excluded.sort;

insert into public.university_categories (slug, name, name_en, icon, color, sort_order) values
  ('metabolic', '代谢健康', 'Metabolic health', '🔥', '#ef4444', 1),
  ('keto', '生酮饮食', 'Keto', '🥑', '#22c55e', 2),
  ('fasting', '间歇性断食', 'Fasting', '⏳', '#f59e0b', 3),
  ('glucose', '血糖管理', 'Blood glucose', '🩸', '#ec4899', 4),
  ('stories', '真实故事', 'Stories', '💬', '#3b82f6', 5),
  ('nutrition', '营养知识', 'Nutrition', '🥦', '#10b981', 6)
on conflict (slug) do update set
  name = excluded.name, name_en = excluded.name_en, icon = excluded.icon, color = excluded.color, sort_order = excluded.sort_order;

-- Tips that are shown while a photo is analysed. Phones load the list again only when its version has changed.
insert into public.nutrition_tips (id, sort_order, zh, en)
select id, id, zh, en from (values
  (1, '先吃菜和肉，最后吃主食，饭后血糖会升得慢一些。', 'Eat vegetables and protein first and starch last: your blood sugar rises more slowly.'),
  (2, '全谷物比精米白面更顶饱，可以先换掉三分之一。', 'Whole grains keep you full for longer than white rice or bread. Start by swapping a third.'),
  (3, '一个手掌大小的鱼或鸡肉，大约有 25 克蛋白质。', 'A piece of fish or chicken the size of your palm holds about 25 g of protein.'),
  (4, '喝汤面时留下一半汤，能少吃不少盐。', 'Leave half the broth of your noodle soup, and much of the salt stays in the bowl.'),
  (5, '果汁少了纤维，糖却都在。直接吃水果更好。', 'Juice keeps the sugar and loses the fiber. The whole fruit is the better choice.'),
  (6, '一小把坚果约 30 克，正好是一天的量。', 'A small handful of nuts, about 30 g, is a good amount for a day.'),
  (7, '深绿色蔬菜含叶酸和维生素 K，每天来一份。', 'Dark green vegetables give you folate and vitamin K. Have a serving a day.'),
  (8, '补铁的时候配点维生素 C，比如青椒或橙子，吸收更好。', 'Vitamin C helps you absorb iron: add peppers or an orange to beans and greens.'),
  (9, '下午两点以后少喝咖啡，晚上更容易睡着。', 'Less coffee after two in the afternoon makes it easier to fall asleep.'),
  (10, '吃慢一点：饱的感觉大约要 20 分钟才会到。', 'Take your time: it takes about 20 minutes to feel full.'),
  (11, '一勺油约 120 千卡。用喷壶或小勺，心里更有数。', 'One tablespoon of oil is about 120 kcal. Measure it with a spoon, or use a spray.'),
  (12, '豆腐、豆浆和豆子都是好的植物蛋白。', 'Tofu, soy milk and beans are all good sources of plant protein.'),
  (13, '早餐有蛋白质，上午就不那么想吃零食。', 'Protein at breakfast makes snacks less tempting before lunch.'),
  (14, '三文鱼、沙丁鱼和鲭鱼富含 Omega-3，每周吃两次。', 'Salmon, sardines and mackerel are rich in omega-3. Aim for twice a week.'),
  (15, '看营养标签时，先看每份有多大。', 'On a nutrition label, read the serving size first.'),
  (16, '口渴之前就喝水。尿色淡黄，说明喝得差不多。', 'Drink before you are thirsty. Pale yellow urine means you are doing well.'),
  (17, '酸奶选原味的，甜味用水果来加。', 'Choose plain yogurt and sweeten it with fruit.'),
  (18, '睡够七小时的人，第二天往往吃得更少。', 'People who sleep seven hours tend to eat less the next day.'),
  (19, '饭后散步十分钟，对血糖很有帮助。', 'A ten-minute walk after a meal is good for your blood sugar.'),
  (20, '盘子的一半放蔬菜，四分之一放蛋白质，四分之一放主食。', 'Fill half your plate with vegetables, a quarter with protein and a quarter with starch.')
) tip (id, zh, en)
on conflict (id) do update set zh = excluded.zh, en = excluded.en, sort_order = excluded.sort_order;
insert into public.nutrition_tips_meta (id, version) values (1, 2)
on conflict (id) do update set version = excluded.version;

-- Sentences with which the voice screen offers to begin. A tapped one is sent as if the user had said it.
insert into public.ravo_topics (id, sort_order, zh, en)
select id, id, zh, en from (values
  (1, '我今天吃得怎么样？', 'How have I eaten today?'),
  (2, '晚饭吃什么好？', 'What should I have for dinner?'),
  (3, '我的蛋白质够不够？', 'Am I getting enough protein?'),
  (4, '帮我想三个健康的零食。', 'Give me three ideas for healthy snacks.'),
  (5, '外卖怎么点更健康？', 'How do I order takeout that is good for me?'),
  (6, '怎样喝够水？', 'How can I drink enough water?'),
  (7, '为什么下午总是犯困？', 'Why am I always tired in the afternoon?'),
  (8, '怎么吃能睡得更好？', 'What can I eat to sleep better?'),
  (9, '运动前后该吃什么？', 'What should I eat before and after exercise?'),
  (10, '怎么少吃点糖？', 'How can I cut down on sugar?'),
  (11, '为什么体重几天没变？', 'Why hasn''t my weight changed for days?'),
  (12, '哪些食物对血糖友好？', 'Which foods are good for my blood sugar?')
) topic (id, zh, en)
on conflict (id) do update set zh = excluded.zh, en = excluded.en, sort_order = excluded.sort_order;
insert into public.ravo_topics_meta (id, version) values (1, 3)
on conflict (id) do update set version = excluded.version;

-- A sample clinic. Its phone numbers are reserved for fiction, and its addresses lead nowhere.
insert into public.tenants (slug, name, brand_color, intro, intro_en, website_mode, website, address, phone, email, learn_page_limit)
values ('greenleaf', 'Greenleaf Nutrition', '#2f9e6e',
  '我们是一支注册营养师团队，帮助你把饮食建议变成每天做得到的习惯。每条记录都有人看，每个问题都有人答。',
  'We are a team of registered dietitians who turn advice into habits that fit your day. Somebody reads what you log, and somebody answers what you ask.',
  'custom', 'greenleaf.example', '18 Garden Street, Suite 4', '+1 202-555-0118', 'hello@greenleaf.example', 10)
on conflict (slug) do update set
  name = excluded.name, brand_color = excluded.brand_color, intro = excluded.intro, intro_en = excluded.intro_en,
  website_mode = excluded.website_mode, website = excluded.website, address = excluded.address,
  phone = excluded.phone, email = excluded.email, learn_page_limit = excluded.learn_page_limit;
insert into public.tenant_staff (id, tenant_id, sort_order, name, title, bio, certs, phone, ext, email, is_admin)
select staff.id::uuid, tenants.id, place, staff.name, title, bio, certs, staff.phone, ext, staff.email, is_admin
from public.tenants, (values
  ('7c1d1c52-5f0e-4a57-9a0e-5d1f6a3b0001', 1, 'Lin Yue 林悦', 'Lead dietitian', '擅长血糖管理和孕期营养。 Works with blood sugar and nutrition in pregnancy.',
   E'Registered Dietitian\nCertified Diabetes Educator', '+1 202-555-0118', '101', 'lin@greenleaf.example', true),
  ('7c1d1c52-5f0e-4a57-9a0e-5d1f6a3b0002', 2, 'Daniel Reyes', 'Sports dietitian', '帮助你在减重时保住肌肉。 Helps you lose weight and keep your muscle.',
   E'Registered Dietitian\nBoard Certified in Sports Dietetics', '+1 202-555-0118', '102', null, false),
  ('7c1d1c52-5f0e-4a57-9a0e-5d1f6a3b0003', 3, 'Chen Anqi 陈安琪', 'Dietitian', '关注肾脏健康和低钠饮食。 Cares for kidney health and low-sodium cooking.',
   'Registered Dietitian', null, null, 'anqi@greenleaf.example', false)
) staff (id, place, name, title, bio, certs, phone, ext, email, is_admin)
where tenants.slug = 'greenleaf'
on conflict (id) do update set
  sort_order = excluded.sort_order, name = excluded.name, title = excluded.title, bio = excluded.bio, certs = excluded.certs,
  phone = excluded.phone, ext = excluded.ext, email = excluded.email, is_admin = excluded.is_admin;
