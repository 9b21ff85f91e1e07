// The game's own say dialogs.
#pragma once
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "game/scenario/narvo/stage/character.h"

namespace engine {
class ScrollView;
}

namespace game::Narvo {

// clang-format off
enum class EmotionType {
    DEFAULT, ANGRY, SAD, THINK, NARRATION, WHISPER, THINK_ANGRY, TALK_LINE_ONE, TALK_LINE_TWO, NARRATION_HIDE_DIM, ANOTHERTWO_DEFAULT,
    ANOTHERTWO_TALK_LINE_TWO
};
// clang-format on
const EnumName* NamesOf(EmotionType);

// One look of the dialog. Each of its objects may be null.
struct SayDialogTypeData {
    RECORD(SayDialogTypeData)
    void Select(bool isAnother2) const;
    void Deselect() const;

    std::string typeName;
    CharacterType characterType = CharacterType::NARRATION;
    EmotionType emotionType = EmotionType::DEFAULT;
    Ref<Object> BackgrouObject, NameObject, NameObjectAnother2, StoryTextObject;
};

// A dialog with a look for each kind of speaker and emotion, and a scroll mode for long lines.
class CustomSayDialog : public SayDialog {
    COMPONENT(CustomSayDialog)
  public:
    // Shows the look for the next line. A pair that no look serves gets the first.
    void SetDialogType(CharacterType characterType, EmotionType emotionType, bool isShowMegaPhone, bool isAnother2);
    // Switches the scroll mode, in which only OnBtnScrollText advances the line.
    void SetBackgroundEvnet(bool isOn);
    void SetScrollRectActive(bool isOn);
    void ResetTextPosition(EmotionType emotionType);
    void OnBtnScrollText();
    // Fades the dialog out. It stays invisible until EndOverlap, which the next line calls.
    void PlayOverLap(float duration);
    void EndOverlap();

  private:
    void OnEnable() override { ResetTextPosition(_emotionType); }

    std::vector<SayDialogTypeData> dataListByType;
    SayDialogTypeData currentData;
    Ref<Object> backgroundEvent, megaPhone;
    std::vector<Ref<ScrollView>> scrollRect;
    EmotionType _emotionType = EmotionType::DEFAULT;
    Tween overlap;
};

// A dialog that covers the screen with a backdrop.
class FullScreenNarrationDialog : public SayDialog {
    COMPONENT(FullScreenNarrationDialog)
  public:
    enum class Types { WHITE, YELLOW, BLACK };

    void SetDialogType(Types type, bool bWriteWholeWords, float fWritingSpeed, float fFadeDuration, bool isAlpha, float alphaValue);
    void BackagroundSizeFitToCanvas();

  private:
    Ref<Image> background;
    // Both have an entry for each type.
    std::vector<Color> colorsForStoryText;
    std::vector<Sprite> backgrounds;
};

const EnumName* NamesOf(FullScreenNarrationDialog::Types);

} // namespace game::Narvo
