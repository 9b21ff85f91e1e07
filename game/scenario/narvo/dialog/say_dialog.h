// The box in which a story's lines are written, with the speaker's name and picture.
#pragma once
#include "engine/media/sound.h"
#include "engine/render/sprite.h"
#include "game/scenario/narvo/core/string_substituter.h"

namespace engine {
class Button;
class Canvas;
class Group;
class Image;
class Text;
} // namespace engine

namespace game::Narvo {

class Character;
class Writer;
class WriterAudio;

struct SayOptions {
    bool clearPrevious = true, waitForInput = true, fadeWhenDone = true, stopVoiceover = true, waitForVO = false;
};

class SayDialog : public Component {
    COMPONENT(SayDialog)
  public:
    // Returns the dialog that lines go to, or null if none has been chosen yet.
    static Ref<SayDialog> ActiveSayDialog();
    static void SetActiveSayDialog(Ref<SayDialog> dialog);
    // Returns the active dialog, else the oldest one, else a new one. It is null only if the template is missing too.
    static Ref<SayDialog> GetSayDialog();
    // Returns the character of the last line, or null.
    static Ref<Character> SpeakingCharacter();
    // Returns whether the last line is this character's, and is still being typed.
    static bool IsTypingLineOf(const Character& character);
    // Ends the tweens of all portraits, and gives each the colour that it was going to have.
    static void StopPortraitTweens();

    // Stops the line before, writes this one, and ends when the writer has finished it.
    Async<> DoSay(std::string text, SayOptions options, Sound voiceOverClip = {});
    // Starts DoSay on the dialog, for a caller that does not wait for the line.
    void Say(std::string text, SayOptions options, Sound voiceOverClip = {});
    // Ends the line and lets the dialog fade.
    void Stop();
    // Empties the text, and drops the lines that still wait for the writer.
    void Clear();

    // The flag chooses the name text of the second season.
    void SetCharacter(Ref<Character> character, bool isAnother2 = false);
    void SetCharacterName(const std::string& name, Color color, bool isAnother2 = false);
    void SetCharacterImage(const Sprite& image);

    // Each is added to the dialog's object if it is missing.
    Writer& GetWriter() const;
    WriterAudio& GetWriterAudio() const;
    Group& GetCanvasGroup() const;

    float fadeDuration = 0.25f;
    Ref<Button> continueButton;
    Ref<Canvas> dialogCanvas;
    Ref<Text> nameText, another2nameText, storyText;
    Ref<Image> characterImage;
    bool fitTextWithImage = true, closeOtherDialogs = false, fadeWhenDone = true;

  protected:
    // The dialog drives its own alpha only while this is set.
    bool isFadeAlpha = true;

  private:
    void OnWake() override;
    void OnStart() override;

    void OnLate() override { UpdateAlpha(); }

    void OnDestroy() override;
    void UpdateAlpha();
    void ClearStoryText();
    void PlaceStoryText(bool atRightEdge, float width);

    float startStoryTextWidth = 0, startStoryTextInset = 0;
    float targetAlpha = 0, fadeCoolDownTimer = 0;
    int clearCount = 0;
    Sprite currentCharacterImage;
    StringSubstituter stringSubstituter;
};

} // namespace game::Narvo
