/*
 * Switches the say dialog between looks and fits out a full-screen narration dialog. A look is a
 * group of objects chosen by speaker type and emotion; choosing one also moves the name and story
 * texts and the writer's target to that group, so it has to happen before the line is written. The
 * scroll mode takes taps away from DialogInput and leaves advancing to a button. Each newly chosen
 * look starts with that mode off and with any fade-out ended.
 */
#include "game/scenario/narvo/dialog/custom_say_dialog.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/scenario/narvo/dialog/dialog_input.h"
#include "game/scenario/narvo/dialog/writer.h"
#include <algorithm>

namespace game::Narvo {

NAMES(EmotionType, DEFAULT, ANGRY, SAD, THINK, NARRATION, WHISPER, THINK_ANGRY, TALK_LINE_ONE, TALK_LINE_TWO, NARRATION_HIDE_DIM,
      ANOTHERTWO_DEFAULT, ANOTHERTWO_TALK_LINE_TWO);
NAMES(FullScreenNarrationDialog::Types, WHITE, YELLOW, BLACK);
FIELDS(SayDialogTypeData, typeName, characterType, emotionType, BackgrouObject, NameObject, NameObjectAnother2, StoryTextObject);
DESCRIBE(CustomSayDialog, SayDialog, FIELD(dataListByType), FIELD(backgroundEvent), FIELD(scrollRect), FIELD(megaPhone),
         METHOD(SetDialogType), METHOD(OnBtnScrollText), METHOD(PlayOverLap));
DESCRIBE(FullScreenNarrationDialog, SayDialog, FIELD(background), FIELD(colorsForStoryText), FIELD(backgrounds),
         METHOD(BackagroundSizeFitToCanvas));

static Ref<Text> FirstTextIn(const Ref<Object>& object) { return object ? object->InChildren<Text>(true) : nullptr; }

// Switches on one of the two name objects and does not touch the other, so it relies on a Deselect
// before it.
void SayDialogTypeData::Select(bool isAnother2) const {
    for (Ref<Object> part : {BackgrouObject, isAnother2 ? NameObjectAnother2 : NameObject, StoryTextObject})
        if (part) part->SetActive(true);
}

// Covers both name objects, because the look does not record which one was shown.
void SayDialogTypeData::Deselect() const {
    for (Ref<Object> part : {BackgrouObject, NameObject, NameObjectAnother2, StoryTextObject})
        if (part) part->SetActive(false);
}

void CustomSayDialog::SetDialogType(CharacterType characterType, EmotionType emotionType, bool isShowMegaPhone, bool isAnother2) {
    // The old look must go first: if two looks share an object, deselecting afterwards would hide
    // it again. Before the first line currentData has only null objects, and this does nothing.
    currentData.Deselect();
    if (megaPhone) megaPhone->SetActive(isShowMegaPhone);
    // Narration by the narrator uses the default look, and the replaced value is also the one that
    // is stored and positions the text.
    if (characterType == CharacterType::NARRATION && emotionType == EmotionType::NARRATION) emotionType = EmotionType::DEFAULT;
    auto match = std::ranges::find_if(dataListByType, [&](const SayDialogTypeData& data) {
        return data.characterType == characterType && data.emotionType == emotionType;
    });
    // The fallback needs at least one look in the list; at() throws if it is empty.
    currentData = match != dataListByType.end() ? *match : dataListByType.at(0);
    _emotionType = emotionType;

    if (isAnother2) another2nameText = FirstTextIn(currentData.NameObjectAnother2);
    else nameText = FirstTextIn(currentData.NameObject);
    storyText = FirstTextIn(currentData.StoryTextObject);
    // A look without a story text leaves the writer's target as it was.
    if (storyText) GetWriter().SetTargetTextObject(storyText->ObjectRef());

    currentData.Select(isAnother2);
    SetBackgroundEvnet(false);
    ResetTextPosition(emotionType);
    EndOverlap();
}

// Reverses the two steps of PlayOverLap. The alpha is not restored here.
void CustomSayDialog::EndOverlap() {
    overlap.Stop();
    isFadeAlpha = true;
}

// Moves the parent of the story text and changes only its height: TALK_LINE_TWO puts it at 0,
// ANGRY at 95. OnEnable repeats this with the stored emotion.
void CustomSayDialog::ResetTextPosition(EmotionType emotionType) {
    constexpr float RaisedText = 95;
    if (!storyText) return;
    bool isLow = emotionType == EmotionType::TALK_LINE_TWO || emotionType == EmotionType::ANOTHERTWO_DEFAULT ||
                 emotionType == EmotionType::ANOTHERTWO_TALK_LINE_TWO;
    Object& holder = storyText->GetObject().Parent();
    holder.SetPosition({holder.GetPlacement().position.x, isLow ? 0 : RaisedText});
}

void CustomSayDialog::SetBackgroundEvnet(bool isOn) {
    if (backgroundEvent) backgroundEvent->SetActive(isOn);
    // Leaving the scroll mode sets ClickAnywhere whatever the mode was before.
    if (Ref<DialogInput> input = GetObject().Get<DialogInput>()) input->clickMode = isOn ? ClickMode::Disabled : ClickMode::ClickAnywhere;
    SetScrollRectActive(isOn);
}

void CustomSayDialog::SetScrollRectActive(bool isOn) {
    if (Ref<Button> button = storyText ? storyText->GetObject().Get<Button>() : nullptr) button->SetEnabled(isOn);
    for (Ref<ScrollView> view : scrollRect) {
        view->scrollable = isOn;
        if (!isOn) view->SetOffset({}); // The next line begins at the top.
    }
}

void CustomSayDialog::OnBtnScrollText() {
    // Setting the flag directly works although the click mode is Disabled, because DialogInput
    // checks the mode only when it turns taps into that flag.
    if (backgroundEvent && backgroundEvent->IsActive()) GetObject().Get<DialogInput>()->SetNextLineFlag();
}

// The fade starts from the alpha that the dialog has, so one that is already gone does not flash up.
void CustomSayDialog::PlayOverLap(float duration) {
    isFadeAlpha = false;
    overlap = GetCanvasGroup().FadeTo(0, duration, Ease::Linear);
}

void FullScreenNarrationDialog::SetDialogType(Types type, bool bWriteWholeWords, float fWritingSpeed, float fFadeDuration, bool isAlpha,
                                              float alphaValue) {
    // The type is the index into both lists, so their order must follow the enum: WHITE 0, YELLOW
    // 1, BLACK 2. A list that is too short makes at() throw.
    storyText->SetColor(colorsForStoryText.at(size_t(type)));
    background->SetSprite(backgrounds.at(size_t(type)));
    // alphaValue counts only with isAlpha; otherwise the backdrop is opaque.
    background->SetColor(Color().WithAlpha(isAlpha ? alphaValue : 1));
    fadeDuration = fFadeDuration;
    GetWriter().writeWholeWords = bWriteWholeWords;
    GetWriter().writingSpeed = fWritingSpeed;
}

void FullScreenNarrationDialog::BackagroundSizeFitToCanvas() {
    constexpr float Side = 1080;
    Object& backdrop = background->GetObject();
    // Corrects the placement by the gap between the real size and the wanted one. With a real
    // width of 800 and a placement width of 0, the new placement width is 280.
    backdrop.SetSize(backdrop.GetPlacement().size + Vec2{Side, Side} - backdrop.GetSize());
    // The scale is 1 for a dialog 540 wide and 1.5 for one 810 wide. Only the width counts, and
    // the same factor on each axis keeps the backdrop square.
    float scale = GetObject().GetSize().x / (Side / 2);
    backdrop.SetScale({scale, scale, scale});
}

} // namespace game::Narvo
