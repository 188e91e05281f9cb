/**
 * Holds the English terms of use and privacy policy as a single string. Line breaks, blank lines,
 * section numbers and bullets are literal characters of the text, so indenting the lines to match
 * the code would change what users read. A backtick or a dollar sign followed by an opening brace
 * would have to be escaped. Figures such as the minimum age of 18 and the 14 days before erasure
 * are written out here and not taken from any setting, so they must be edited by hand when the
 * rules change. Section 6 promises that users are asked to confirm a changed version.
 */
export const MODAL_TERMS_EN = `Zuruvuz Terms of Use & Privacy Policy

1. What Zuruvuz Is, and What It Is Not

Zuruvuz helps you record what you eat and drink and shows what is in it. Every analysis, score, suggestion and health figure in the app is for reference only. None of it is medical advice, a diagnosis or a treatment, and none of it replaces a doctor, a pharmacist or a registered dietitian.

Ask a qualified professional before you change your diet, your exercise or your medication. In an emergency, call your local emergency number.

2. Your Data and How We Use It

• Health data: with your permission, Zuruvuz reads data such as steps, energy burned, heart rate, glucose and sleep from your phone's health store, as daily summaries and as readings over the day. They are encrypted and synced to your account. Raw sensor signals are never uploaded, and your health data is never sold.
• Food photos: your photos go to our own self-hosted AI first. While it is unavailable, they may be sent to an outside AI provider (Anthropic) instead. We ask for your consent in the app before the first photo. Photos are used for your analysis only: never to train third-party models, never for advertising, never sold. The photo of a meal you log stays in your private account so that you can see it again.
• Conversations and nutrition data: your chat history and your food records are stored encrypted in your account. We never sell them. A wellness organization can manage your health data only after you have accepted its invitation.

3. The Limits of AI

The AI estimates. It can mistake a food, misjudge a portion or be wrong about a nutrient. Check what it tells you, correct it where you know better, and never rely on it alone for a decision about your health.

4. If You Have a Health Condition

If you live with a chronic condition such as diabetes, heart disease, high blood pressure or kidney disease, have an allergy or take medication, agree your diet with your physician first. The instructions of your care team always come before anything the app says. You remain responsible for the decisions you make.

5. Age

Zuruvuz is for people aged 18 and over. By using it you confirm that you are at least 18 years old.

6. Changes to These Terms

When we change these terms or the privacy policy, the app tells you and asks you to confirm the new version before you go on using it.

7. Notes on Single Features

• Nutrition analysis and advice: values come from food databases and AI estimates and can differ from what is on your plate.
• Photo and label recognition: angle, light and hidden ingredients affect the result, so compare it with the package. Ravo, the daily evaluations and the supplement recommendations run on our own servers.
• Daily AI evaluation: it rests on what you logged that day and takes your activity, your health details and the trend of the last few days into account. It is a summary for orientation, not a medical assessment.
• Health-store data: it is as accurate as the devices and apps that recorded it. You can withdraw the permission in your phone's settings at any time.
• Ravo, the voice assistant: Ravo is an AI and not a licensed nutritionist. Your phone's speech service turns what you say into text, under that service's own terms. Ravo can mishear you, so check what it has logged.
• Supplement recommendations: supplements can interact with medication and with each other. Ask a doctor or pharmacist before you take one.
• Water logging: the target is a general estimate. If you have heart or kidney disease or a fluid limit, follow your doctor's figure.
• Fasting and ketogenic diets: they do not suit everyone. With diabetes, heart disease or kidney disease you need your doctor's explicit approval before you start. Stop and seek help if you feel unwell.
• Pregnancy and breastfeeding: targets follow DRIs 2023 and WHO/ACOG guidance but cannot reflect your own case. Follow the advice of your obstetrician or midwife.

8. Text Messages (SMS)

8.1 Purpose: if you give us your phone number, we may send you these messages:
• registration codes
• sign-in codes
• codes to bind your number to your account
• password reset codes
• security alerts
• reminders from your nutrition coach
• occasional news and offers

8.2 Consent: by entering your number and tapping the button that sends the code, you agree to receive these messages. Consent is not a condition of any purchase.

8.3 Frequency: codes are sent only when you ask for one. How often other messages come depends on how you use the app; marketing messages are rare.

8.4 Charges: message and data rates may apply, as set by your carrier. Carriers are not liable for delayed or undelivered messages.

8.5 Opting out and help: you can reply to any of our messages at any time:
• Reply STOP to stop all messages.
• Reply START to receive them again.
• Reply HELP for help.

Under the rules of US carriers and SMS providers, STOP applies to your whole number, verification codes included. You can then still sign in by email, unbind the number in your profile, or delete your account.

8.6 Privacy: we use your number only for the purposes named here. We do not sell it or share it with others for their own marketing.

9. Signing In with Apple or Google

9.1 Methods: where your device offers it, you can sign in with your Apple or Google account instead of a password.

9.2 What we receive: your name if you share it, your email address or Apple's private relay address, the provider's identifier for your account and, from Google, your basic profile.

9.3 What we never receive: your Apple or Google password, or any other data in those accounts, such as contacts, mail, photos or payments.

9.4 The providers' terms: Apple's and Google's own terms and privacy policies apply to their services. Our use of information received from Google follows the Google API Services User Data Policy, including its Limited Use requirements.

9.5 Your control: you can withdraw Zuruvuz's access in the settings of your Apple or Google account at any time, and ask in the app for your Zuruvuz account to be deleted. After a grace period of 14 days your data is erased for good.`;
