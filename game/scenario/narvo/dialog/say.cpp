/*
 * Carries out the commands that put story text on the screen. Say chooses a dialog, sets its
 * speaker and portrait, and holds up the flowchart until the line is done; FullScreenNarration
 * styles its dialog and then takes the same path. SetSayDialog changes which dialog the following
 * lines use, while Write works on a text object through a writer and needs no dialog. Texts can be
 * loaded by key, and their placeholders are filled in just before they are shown.
 */
#include "game/scenario/narvo/dialog/say.h"
#include "engine/text/format.h"
#include "game/scenario/narvo/commands/text_commands.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/string_substituter.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/dialog/custom_tag.h"
#include "game/scenario/narvo/dialog/writer.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/shared_ui/helpers/conversions.h"

namespace game::Narvo {

DESCRIBE(Say, Command, FIELD(stringKey), FIELD(storyText), FIELD(description), FIELD(character), FIELD(emotion), FIELD(portrait),
         FIELD(voiceOverClip), FIELD(showAlways), FIELD(showCount), FIELD(extendPrevious), FIELD(fadeWhenDone), FIELD(waitForClick),
         FIELD(stopVoiceover), FIELD(waitForVO), FIELD(showMegaPhone), FIELD(setSayDialog));
DESCRIBE(SayAnother2, Say);
DESCRIBE(FullScreenNarration, Say, FIELD(type), FIELD(WriteWholeWords), FIELD(WritingSpeed), FIELD(FadeDuration), FIELD(Alpha),
         FIELD(AlphaValue));

// Accepts any path, since the sound itself is not looked at before Load.
bool Parse(std::string_view path, VoiceClip& clip) {
    clip.path = path;
    return true;
}

Sound VoiceClip::Load() const {
    Sound sound;
    engine::Parse(path, sound);
    return sound;
}

Step Say::OnEnter() {
    // With a showCount of 1 the first run compares 0 with 1 and shows the line, and the second
    // compares 1 with 1 and skips it. OnReset starts the count again.
    if (!showAlways && executionCount >= showCount) co_return Continue();
    ++executionCount;
    if (character && character->setSayDialog) SayDialog::SetActiveSayDialog(character->setSayDialog);
    // Comes after the dialog of the character, so the command's own choice wins. Either one stays
    // active for later lines.
    if (setSayDialog) SayDialog::SetActiveSayDialog(setSayDialog);
    Ref<SayDialog> dialog = SayDialog::GetSayDialog();
    if (!dialog) co_return Continue();

    // Done before the speaker and the text are set, because a change of dialog type can swap the
    // widgets that they go into.
    if (auto* custom = dynamic_cast<CustomSayDialog*>(dialog.Get())) PrepareDialog(*custom);
    dialog->SetActive(true);
    dialog->SetCharacter(character, IsAnother2());
    dialog->SetCharacterImage(portrait);
    Sound voice = voiceOverClip.Load();
    // A line with a voice waits for it, whatever the field said before.
    if (voice) waitForVO = true;
    co_await dialog->DoSay(DisplayText(), {!extendPrevious, waitForClick, fadeWhenDone, stopVoiceover, waitForVO}, voice);
    co_return Continue();
}

// Without a speaker the type of the dialog stays as it is.
void Say::PrepareDialog(CustomSayDialog& dialog) const {
    if (!character) return dialog.EndOverlap();
    Ref<Text> previousText = dialog.storyText;
    dialog.SetDialogType(character->characterType, emotion, showMegaPhone, IsAnother2());
    // A line that extends the previous one keeps the text, unless the new type brought another
    // text widget, where something from an earlier line may still stand.
    if (!extendPrevious || dialog.storyText != previousText) dialog.Clear();
}

// The nickname goes in last, so that no custom tag of the scene changes it.
std::string Say::DisplayText() const {
    constexpr std::string_view User = "{user}", UserStandIn = "\uFDDF";
    std::string text = storyText;
    ReplaceAll(text, User, UserStandIn);
    CustomTag::ApplyAll(text);
    text = Substitute(text);
    ReplaceAll(text, UserStandIn, Conversions::ToUserNameString(std::string(User)));
    return text;
}

void Say::OnStopExecuting() {
    if (Ref<SayDialog> dialog = SayDialog::GetSayDialog()) dialog->Stop();
}

// Without a key the text of the command itself stays.
void Say::SetStandardText() {
    if (!stringKey.empty()) SetStringText();
}

void Say::SetStringText() { storyText = CScenarioStringManager::GetString(stringKey); }

void Say::SetTextAsKey() { stringKey = StringKeyOf(storyText, itemId); }

// Without a character the last part is empty and the id ends in a dot, as in "SAY.intro.12." for
// item 12 of a flowchart called intro.
std::string Say::StringIdWith(std::string_view prefix) const {
    return Format("{0}.{1}.{2}.{3}", prefix, GetFlowchartLocalizationId(), itemId, character ? character->nameText : "");
}

std::string Say::GetSummary() const {
    std::string lead;
    if (extendPrevious) lead = "EXTEND: ";
    else if (character) lead = character->nameText + ": ";
    return lead + "\"" + storyText + "\"";
}

Step FullScreenNarration::OnEnter() {
    // A narration without a dialog of its own is skipped rather than shown in the active one.
    if (!setSayDialog) return Continue();
    // A dialog of another kind keeps its look and still shows the line.
    if (auto* dialog = dynamic_cast<FullScreenNarrationDialog*>(setSayDialog.Get()))
        dialog->SetDialogType(type, WriteWholeWords, WritingSpeed, FadeDuration, Alpha, AlphaValue);
    return Say::OnEnter();
}

namespace {

class SetSayDialog : public Command {
    COMPONENT(SetSayDialog)
    Ref<SayDialog> sayDialog;

    Step OnEnter() override {
        // An empty field leaves the active dialog unchanged.
        if (sayDialog) SayDialog::SetActiveSayDialog(sayDialog);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(sayDialog, "Error: No say dialog selected"); }

    Color GetButtonColor() const override { return NarvoConstants::DialogColor; }
};

DESCRIBE(SetSayDialog, Command, FIELD(sayDialog));

enum class TextColor { Default, SetVisible, SetAlpha, SetColor };
NAMES(TextColor, Default, SetVisible, SetAlpha, SetColor);

// Types into any text of the scene.
class Write : public Command, public ILocalizable {
    COMPONENT(Write)
    Ref<Object> textObject;
    std::string stringKey, description;
    StringDataMulti text;
    bool clearText = true, waitUntilFinished = true;
    TextColor textColor = TextColor::Default;
    FloatData setAlpha = 1;
    ColorData setColor;

    Step OnEnter() override {
        if (!textObject) co_return Continue();
        Ref<Writer> writer = textObject->GetOrAdd<Writer>();
        textObject->SetActive(true); // A writer finds its text when it wakes.
        if (textColor == TextColor::SetVisible) writer->SetTextAlpha(1);
        if (textColor == TextColor::SetAlpha) writer->SetTextAlpha(setAlpha);
        if (textColor == TextColor::SetColor) writer->SetTextColor(setColor);
        Async<> writing = writer->Write(Substitute(text), {.clear = clearText});
        // If the command does not wait, the writer takes over the routine and types on while the
        // flowchart continues.
        if (waitUntilFinished) co_await writing;
        else writer->RunWhileShown(std::move(writing));
        co_return Continue();
    }

    void OnStopExecuting() override {
        // Uses Get and not GetOrAdd, so that stopping a text that was never written to adds no
        // writer to it.
        if (Ref<Writer> writer = textObject ? textObject->Get<Writer>() : nullptr) writer->Stop();
    }

    std::string GetStandardText() const override { return text; }

    void SetStandardText() override {
        if (!stringKey.empty()) SetStringText();
    }

    void SetStringText() override { text.SetValue(CScenarioStringManager::GetString(stringKey)); }

    void SetTextAsKey() override { stringKey = StringKeyOf(text, itemId); }

    std::string GetDescription() const override { return description; }

    std::string GetStringId() const override { return Format("WRITE.{0}.{1}", GetFlowchartLocalizationId(), itemId); }

    std::string GetSummary() const override {
        return textObject ? textObject->GetName() + " : " + text.Value() : "Error: No text object selected";
    }

    Color GetButtonColor() const override { return NarvoConstants::FlowColor; }
};

DESCRIBE(Write, Command, FIELD(textObject), FIELD(stringKey), FIELD(text), FIELD(description), FIELD(clearText), FIELD(waitUntilFinished),
         FIELD(textColor), FIELD(setAlpha), FIELD(setColor));

} // namespace

} // namespace game::Narvo
