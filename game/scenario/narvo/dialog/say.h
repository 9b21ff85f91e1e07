// The commands that put a line into a say dialog.
#pragma once
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/localizable.h"
#include "game/scenario/narvo/dialog/custom_say_dialog.h"

namespace game::Narvo {

// The path of a sound that is decoded only when its line comes, so that a story with many voices opens quickly.
struct VoiceClip {
    std::string path;

    Sound Load() const;
};

bool Parse(std::string_view path, VoiceClip& clip);

class Say : public Command, public ILocalizable {
    COMPONENT(Say)
  public:
    std::string GetStandardText() const override { return storyText; }

    void SetStandardText() override;

    std::string GetDescription() const override { return description; }

    std::string GetStringId() const override { return StringIdWith("SAY"); }

    void OnStopExecuting() override;

    void OnReset() override { executionCount = 0; }

    void SetTextAsKey() override;
    void SetStringText() override;

    void OnBtnApplyStringKey() { SetStandardText(); }

    std::string GetSummary() const override;

    Color GetButtonColor() const override { return NarvoConstants::DialogColor; }

    std::string stringKey, storyText, description;
    Ref<Character> character;
    EmotionType emotion = EmotionType::DEFAULT;
    Sprite portrait;
    VoiceClip voiceOverClip;
    // Unless showAlways is set, only the first showCount runs show the line.
    bool showAlways = true;
    int showCount = 1;
    bool extendPrevious = false, fadeWhenDone = true, waitForClick = true, stopVoiceover = true, waitForVO = false, showMegaPhone = false;
    Ref<SayDialog> setSayDialog;

  protected:
    Step OnEnter() override;

    virtual bool IsAnother2() const { return false; }

    std::string StringIdWith(std::string_view prefix) const;

  private:
    void PrepareDialog(CustomSayDialog& dialog) const;
    std::string DisplayText() const;

    int executionCount = 0;
};

// A line of the second season, whose speaker has a name plate of its own.
class SayAnother2 : public Say {
    COMPONENT(SayAnother2)

    bool IsAnother2() const override { return true; }
};

class FullScreenNarration : public Say {
    COMPONENT(FullScreenNarration)
  public:
    std::string GetStringId() const override { return StringIdWith("Narration"); }

    FullScreenNarrationDialog::Types type = FullScreenNarrationDialog::Types::WHITE;
    bool WriteWholeWords = false, Alpha = false;
    float WritingSpeed = 60, FadeDuration = 0.5f, AlphaValue = 1;

  private:
    Step OnEnter() override;
};

} // namespace game::Narvo
