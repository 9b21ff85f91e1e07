/*
 * Drives the box in which characters speak. DoSay ends a line that is still being written, closes
 * the other dialogs if asked to, shows this one and passes the text to the writer on the same
 * object; UpdateAlpha follows that writer, fading the dialog in while it writes and out
 * afterwards. The active dialog, the list of dialogs and the speaker are shared through a
 * singleton, so a speaker set on one dialog counts for all. Writer, audio and group are added to
 * the object when first needed.
 */
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "engine/core/describe.h"
#include "engine/text/markup.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/dialog/built_in_dialog.h"
#include "game/scenario/narvo/dialog/writer_audio.h"
#include "game/scenario/narvo/stage/stage.h"

namespace game::Narvo {

DESCRIBE(SayDialog, Component, FIELD(fadeDuration), FIELD(continueButton), FIELD(dialogCanvas), FIELD(nameText), FIELD(another2nameText),
         FIELD(storyText), FIELD(characterImage), FIELD(fitTextWithImage), FIELD(closeOtherDialogs), FIELD(fadeWhenDone), METHOD(Stop),
         METHOD(Clear), METHOD(SetCharacter), METHOD(SetCharacterName), METHOD(SetCharacterImage));

namespace {

// The pause before a finished line starts to fade, so that the dialog does not flicker between two lines.
constexpr float FadeCoolDown = 0.1f;

struct SayDialogs : Singleton<SayDialogs, Forgets::Nothing> {
    Ref<SayDialog> active;
    // Holds the dialogs from OnWake to OnDestroy, so one that is merely switched off is still in
    // it.
    std::vector<Ref<SayDialog>> activeSayDialogs;
    Ref<Character> speakingCharacter;
};

} // namespace

static void DimAllBut(const Ref<Character>& speaker) {
    for (Ref<Stage> stage : Stage::ActiveStages())
        for (Ref<Character> character : stage->charactersOnStage)
            if (stage->dimPortraits && character) stage->SetDimmed(*character, character != speaker);
}

Ref<SayDialog> SayDialog::ActiveSayDialog() { return SayDialogs::Instance().active; }

void SayDialog::SetActiveSayDialog(Ref<SayDialog> dialog) { SayDialogs::Instance().active = dialog; }

Ref<Character> SayDialog::SpeakingCharacter() { return SayDialogs::Instance().speakingCharacter; }

// Looks at the active dialog alone. A line that waits for input or is paused does not count as
// typing.
bool SayDialog::IsTypingLineOf(const Character& character) {
    const SayDialogs& dialogs = SayDialogs::Instance();
    if (!dialogs.active || dialogs.speakingCharacter.Get() != &character) return false;
    const Writer& writer = dialogs.active->GetWriter();
    return writer.IsWriting() && !writer.IsWaitingForInput() && !writer.Paused;
}

Ref<SayDialog> SayDialog::GetSayDialog() {
    SayDialogs& dialogs = SayDialogs::Instance();
    // Falls back on the dialog that woke first among those that still exist, and on a built-in one
    // if there is none.
    if (!dialogs.active && !dialogs.activeSayDialogs.empty()) dialogs.active = dialogs.activeSayDialogs.front();
    if (!dialogs.active) dialogs.active = CreateBuiltInDialog<SayDialog>();
    return dialogs.active;
}

void SayDialog::StopPortraitTweens() {
    for (Ref<Stage> stage : Stage::ActiveStages())
        for (Ref<Character> character : stage->charactersOnStage) {
            const PortraitState& state = character->State;
            if (!state.portraitImage) continue;
            // The tweens are stopped before the portrait is put into its final place and colour,
            // since a running one would move it away again.
            Tween::StopAll(state.portraitImage->ObjectRef());
            if (state.position) state.portraitImage->GetObject().SetPosition(state.position->GetPlacement().position);
            state.portraitImage->SetColor(state.dimmed ? stage->dimColor : Color());
        }
}

Writer& SayDialog::GetWriter() const { return *GetObject().GetOrAdd<Writer>(); }

WriterAudio& SayDialog::GetWriterAudio() const { return *GetObject().GetOrAdd<WriterAudio>(); }

Group& SayDialog::GetCanvasGroup() const { return *GetObject().GetOrAdd<Group>(); }

void SayDialog::OnWake() { SayDialogs::Instance().activeSayDialogs.push_back(this); }

void SayDialog::OnDestroy() { std::erase(SayDialogs::Instance().activeSayDialogs, Ref(this)); }

// Starts transparent, for UpdateAlpha to fade in. Just those parts that are still blank are reset,
// because a line may have set the name or the picture before the start.
void SayDialog::OnStart() {
    GetCanvasGroup().SetAlpha(0);
    if (nameText && nameText->GetText().empty()) SetCharacterName("", Color(), false);
    if (another2nameText && another2nameText->GetText().empty()) SetCharacterName("", Color(), true);
    if (!currentCharacterImage) SetCharacterImage({});
    if (continueButton) continueButton->SetActive(false);
}

void SayDialog::UpdateAlpha() {
    if (!isFadeAlpha) return;
    if (GetWriter().IsWriting()) {
        targetAlpha = 1;
        // Renewed in every frame of writing, so the pause counts from the end of the line.
        fadeCoolDownTimer = FadeCoolDown;
    } else if (fadeWhenDone && fadeCoolDownTimer == 0) {
        targetAlpha = 0;
    } else {
        // Stops at exactly 0, which the comparison above relies on. With frames of 0.04 seconds
        // the timer goes from 0.1 to 0.06, 0.02 and 0, and the fade begins in the frame after.
        fadeCoolDownTimer = std::max(fadeCoolDownTimer - Time::Frame(), 0.f);
    }
    Group& group = GetCanvasGroup();
    // The alpha moves by at most one step towards its target: a fade of 0.25 seconds and a frame
    // of 0.05 give a step of 0.2, so 0.5 becomes 0.3 on the way to 0. Without a duration one step
    // covers the whole range.
    float step = fadeDuration > 0 ? Time::Frame() / fadeDuration : 1;
    group.SetAlpha(Clamp(targetAlpha, group.alpha - step, group.alpha + step));
    // While the game's time stands still the alpha cannot rise, and a line that has just begun must not lose its dialog.
    if (group.alpha <= 0 && targetAlpha <= 0) SetActive(false);
}

Async<> SayDialog::DoSay(std::string text, SayOptions options, Sound voiceOverClip) {
    WriterAudio& audio = GetWriterAudio(); // Before the writer, which collects its listeners when it wakes.
    Writer& writer = GetWriter();
    // Waits frame by frame until the old line has ended. If Clear is called meanwhile, the count
    // differs and the new line is dropped, as it was asked for before the clearing.
    for (int clearsBefore = clearCount; writer.IsWriting();) {
        writer.Stop();
        co_await NextFrame();
        if (clearCount != clearsBefore) co_return;
    }
    if (closeOtherDialogs)
        for (Ref<SayDialog> other : SayDialogs::Instance().activeSayDialogs)
            if (other->ObjectRef() != ObjectRef()) other->SetActive(false);
    SetActive(true);
    // Set anew for each line, because Stop turns it on and would otherwise decide for this line
    // too.
    fadeWhenDone = options.fadeWhenDone;

    Sound soundEffect;
    // A voice takes the place of the speaker's sound effect, which then stays empty.
    if (voiceOverClip) audio.OnVoiceover(voiceOverClip);
    else if (Ref<Character> speaker = SpeakingCharacter()) soundEffect = speaker->soundEffect;
    writer.AttachedWriterAudio = &audio;
    co_await writer.Write(std::move(text), {options.clearPrevious, options.waitForInput, options.stopVoiceover, options.waitForVO},
                          soundEffect);
}

void SayDialog::Say(std::string text, SayOptions options, Sound voiceOverClip) {
    RunWhileShown(DoSay(std::move(text), options, voiceOverClip));
}

void SayDialog::Stop() {
    // Makes the dialog fade away even if its line was meant to stay.
    fadeWhenDone = true;
    GetWriter().Stop();
}

void SayDialog::Clear() {
    ClearStoryText();
    // Tells a DoSay that is still waiting to give up its line. ClearStoryText on its own does not
    // do that.
    ++clearCount;
}

void SayDialog::ClearStoryText() {
    if (storyText) storyText->SetText("");
}

void SayDialog::SetCharacter(Ref<Character> character, bool isAnother2) {
    // The old speaker is kept for the comparison below, so the portraits are dimmed anew just when
    // the speaker changes.
    Ref<Character> previous = std::exchange(SayDialogs::Instance().speakingCharacter, character);
    if (!character) {
        if (characterImage) characterImage->SetActive(false);
        if (nameText) nameText->SetText("");
        if (another2nameText) another2nameText->SetText("");
        return;
    }
    if (character != previous) DimAllBut(character);
    std::string name = character->nameText.empty() ? character->GetObjectName() : character->nameText;
    SetCharacterName(character->characterType == CharacterType::PLAYER ? Literal(name) : name, character->nameColor, isAnother2);
}

void SayDialog::SetCharacterName(const std::string& name, Color color, bool isAnother2) {
    Ref<Text> label = isAnother2 ? another2nameText : nameText;
    if (!label) return;
    label->SetText(stringSubstituter.Substituted(name));
    label->SetColor(color);
}

void SayDialog::SetCharacterImage(const Sprite& image) {
    if (!characterImage) return;
    characterImage->SetActive(bool(image));
    if (!image) {
        // Gives the text its full width back once the picture is gone. A width of 0 means that it
        // has not been measured, and so not narrowed either.
        if (storyText && startStoryTextWidth != 0) PlaceStoryText(false, startStoryTextWidth);
        return;
    }
    characterImage->SetSprite(image);
    currentCharacterImage = image;
    if (!fitTextWithImage || !storyText) return;

    Object &textObject = storyText->GetObject(), &imageObject = characterImage->GetObject();
    // Measured once, before the first narrowing, so that each picture is taken off the full width:
    // 600 less a picture of 200 gives 400, and a later one of 150 gives 450, not 250.
    if (startStoryTextWidth == 0) {
        startStoryTextWidth = textObject.GetSize().x;
        const Placement& placement = textObject.GetPlacement();
        startStoryTextInset = placement.position.x - placement.size.x * placement.pivot.x;
    }
    // With the picture to the left of the text, the text moves to the right edge, and otherwise to
    // the left one.
    PlaceStoryText(imageObject.GetWorldPosition().x < textObject.GetWorldPosition().x, startStoryTextWidth - imageObject.GetSize().x);
}

void SayDialog::PlaceStoryText(bool atRightEdge, float width) {
    Placement placement = storyText->GetObject().GetPlacement();
    placement.anchorMin.x = placement.anchorMax.x = atRightEdge ? 1 : 0;
    placement.size.x = width;
    // Keeps the same inset at either edge. With an inset of 50, a width of 400 and a pivot of 0.5
    // the position is 250 from the left edge or -250 from the right one, which leaves 50 free in
    // both cases.
    placement.position.x =
        atRightEdge ? -startStoryTextInset - width * (1 - placement.pivot.x) : startStoryTextInset + width * placement.pivot.x;
    storyText->GetObject().Place(placement);
}

} // namespace game::Narvo
