/** Texts of the food camera that the string table lacks. */
export const texts = {
  describeBySpeech: { zh: '语音描述', en: 'Describe by voice' },
  describeByKeyboard: { zh: '文字描述', en: 'Describe by typing' },
  startListening: { zh: '开始聆听', en: 'Start listening' },
  stopListening: { zh: '停止聆听', en: 'Stop listening' },
  send: { zh: '发送', en: 'Send' },
  photoLibrary: { zh: '相册', en: 'Photo library' },
  enlargeViewfinder: { zh: '放大取景框', en: 'Enlarge the frame' },
  shrinkViewfinder: { zh: '缩小取景框', en: 'Shrink the frame' },
  labelPhoto: { zh: '第 {n} 张标签照片', en: 'Label photo {n}' },
  removeLabelPhoto: { zh: '删除第 {n} 张', en: 'Remove photo {n}' },
  photoFailed: { zh: '这张照片无法打开，请换一张', en: "Couldn't open that photo. Please try another one." },
  cropEmpty: {
    zh: '取景框里几乎没有照片，请移动照片，让食物进入框内',
    en: 'There is hardly any photo in the frame. Please move the photo until the food is in it.',
  },
  captureFailed: { zh: '拍照失败，请再试一次', en: "Couldn't take the photo. Please try again." },
};
