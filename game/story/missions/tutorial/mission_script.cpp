// Popup_MissionTutorial: the script. Each sub-step is a coroutine, which begins on the blank dim layer and ends when the next is due.
#include "engine/anim/clip_player.h"
#include "engine/core/time.h"
#include "engine/core/together.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/missions/tutorial/popup_mission_tutorial.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/common_popups/position_behavior.h"
#include "game/ui/feedback/scale_up_down_animation.h"
#include "game/ui/widgets/rich_text_font_array.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

using enum MissionTutorialObjectType;
using Helper = GameObjectHelperUtils;
namespace Actions = MissionTutorialAction;
namespace Widgets = MissionTutorialWidget;

constexpr float EmphasisScale = 1.2f, SlightEmphasisScale = 1.1f, CardScale = 0.42f;
// How far a text stands above the middle of its target.
constexpr float TextOffsetY = 200;

static Ref<Object> Slot(int slot, size_t index = 0) { return MissionManager::GetTutorialObject(slot).at(index); }

static void RunSlot(int slot) { MissionManager::GetTutorialFunction(slot)(); }

// The tween plays on by itself; a caller that awaits it holds the script until the size is
// reached, one that does not lets it run beside the next step.
static Tween Resize(Ref<Object> copy, float scale, float seconds) { return ScaleTo(*copy, {scale, scale, 1}, seconds); }

static void Click(Ref<Object> widget) { widget->InChildren<Button>()->Click(); }

static void UseEmphasisFont(Ref<Object> text) {
    constexpr int EmphasisFont = 1;
    text->Get<Text>()->SetFont(text->Get<RichTextFontArray>()->GetFont(EmphasisFont));
}

// Not a coroutine itself: it plays the voice at once and passes on the line's own coroutine.
static Async<> SayWithVoice(auto voice, Async<> line) {
    CSoundManager::PlayEffect(voice);
    return line;
}

static std::string CostLine() { return GetStringFormat("Tuto_Char_String_007", MissionManager::Instance().Current.Data->Mission_Feather); }

static std::string RefillLine() {
    constexpr int PointsPerRefill = 1;
    // Whole minutes: an AP_LOOP_SEC of 330 gives 5, and the 30 seconds left over are dropped.
    long minutesPerRefill = CPlayer::Instance().AP_LOOP_SEC / SecondsPerMinute;
    return GetStringFormat("Tuto_Char_String_008", minutesPerRefill, PointsPerRefill);
}

// Finds the block of the number first and lets that block choose the coroutine, so 304 goes
// through Block300 to PointAtNextButton. A number that either level does not know closes the
// overlay.
Async<> Popup_MissionTutorial::SubStep(int subStep) {
    switch (MissionTutorialBlockOf(subStep)) {
        case MissionManager::MISSION_TUTORIAL_300: return Block300(subStep);
        case MissionManager::MISSION_TUTORIAL_400: return Block400(subStep);
        case MissionManager::MISSION_TUTORIAL_600: return Block600(subStep);
        case MissionManager::MISSION_TUTORIAL_900: return Block900(subStep);
        case MissionManager::MISSION_TUTORIAL_SPECIALCARD: return Block8000(subStep);
        default: return CloseAtUnknownSubStep();
    }
}

Async<> Popup_MissionTutorial::CloseAtUnknownSubStep() {
    removed = true;
    Close();
    return {};
}

// What the sub-steps share.

Ref<Object> Popup_MissionTutorial::CopySlot(int slot, size_t index) {
    // Both objects are kept under the slot number, because later sub-steps speak about a copy that
    // an earlier one made: 307 copies the rewards, 308 places its text above them and 309 hides
    // them. A second copy of the same slot replaces the entry without destroying the former
    // object.
    OriginalObject_Container[slot] = Slot(slot, index);
    CopyObject_Container[slot] = BringToFront(OriginalObject_Container[slot], true);
    return CopyObject_Container[slot];
}

// Brings the real widget forward in place of a copy, so a tap works on it directly and needs no
// Click. No entry is made in CopyObject_Container, so SayAbove and SayBelow cannot refer to it.
Ref<Object> Popup_MissionTutorial::LiftSlot(int slot) {
    OriginalObject_Container[slot] = Slot(slot);
    return BringToFront(OriginalObject_Container[slot], false);
}

// The thumbnail is filled again from the original's data and made opaque, as the list's own fade
// does not reach it. The order in TmpCopyObject_List matters: ChooseWeakCard reads its first and
// last entries.
Ref<Object> Popup_MissionTutorial::CopyCard(Ref<Object> card) {
    Ref<Object> copy = BringToFront(card, true);
    Ref<CharacterCardThumItemUI> thumbnail = copy->Get<CharacterCardThumItemUI>();
    thumbnail->SetData(card->Get<CharacterCardThumItemUI>()->GetData());
    thumbnail->SetAlphaValue(1);
    thumbnail->ShowCardStat();
    TmpCopyObject_List.push_back(copy);
    return copy;
}

Ref<Object> Popup_MissionTutorial::AddCardGuide(Ref<Object> effectSrc, Ref<Object> card) {
    constexpr float RaisedBy = 39;
    Ref<Object> glow = AddButtonGuide(effectSrc, card, true);
    glow->SetScale({CardScale, CardScale, 1});
    glow->SetWorldPosition(card->GetWorldPosition() + Vec2(0, RaisedBy));
    glow->ToFront();
    return glow;
}

// Takes the code by value, as do the other coroutines here that are given a text: the frame needs
// its own string, for a reference to the caller's temporary would dangle after the first co_await.
Async<> Popup_MissionTutorial::SayLine(Layout layout, std::string code) {
    SetObjType(layout);
    SetTextByCode(code);
    co_await AcceptedTap();
}

Async<> Popup_MissionTutorial::SayLineAfterInterval(Layout layout, std::string code) {
    SetObjType(layout);
    co_await Interval();
    SetTextByCode(code);
    co_await AcceptedTap();
}

// An earlier sub-step must have made the copy, since the text is placed from it.
Async<> Popup_MissionTutorial::SayAbove(int copySlot, std::string text) {
    SetObjType(TOVIK_ICON_WITHTEXT);
    SetTextByStringWithOffsetY(text, TextOffsetY, CopyObject_Container[copySlot]);
    co_await AcceptedTap();
}

Async<> Popup_MissionTutorial::SayBelow(int copySlot, std::string code) {
    SetObjType(TOVIK_ICON_WITHTEXT);
    // Without a copy the text is left out, but the tap is still awaited, so the script goes on.
    if (Ref<Object> copy = CopyObject_Container[copySlot]) ShowTextWithIconAboveObject(copy, GetString(code), 0, false, Side::Below);
    co_await AcceptedTap();
}

// The overlay stays open, unseen, so that the back key cannot leave the presentation. A later overlay removes it.
Async<> Popup_MissionTutorial::HandTapTo(Ref<Object> button) {
    co_await NextTapWithSound(dim);
    // Stopped before the click, so that the end of this sub-step does not lead on to the next. No
    // co_await may follow, as the script would no longer be there to resume it.
    script.Stop();
    HideChildren(ObjectRef());
    Click(button);
}

// Block 300: the first mission, up to its first card.
Async<> Popup_MissionTutorial::Block300(int subStep) {
    switch (subStep) {
        case 301: return SayWithVoice(SE_Voice_tovik_017, SayLine(TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_001"));
        case 302: return SayLine(TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_002");
        case 303: return SayLine(TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_003");
        case 304: return PointAtNextButton();
        case 305:
        case 306: return {};
        // Both numbers pass without showing anything, as their Async is empty.
        case 307: return ShowRewards();
        case 308: return SayAbove(Widgets::Rewards, GetString("Tuto_Char_String_005"));
        case 309: return FinishRewards();
        case 310: return ShowStartButton();
        case 311: return SayAbove(Widgets::StartButton, CostLine());
        case 312: return SayAbove(Widgets::StartButton, RefillLine());
        case 313: return SayAbove(Widgets::StartButton, GetString("Tuto_Char_String_009"));
        case 314: return PointAtStartButton();
        case 315: return ShowHeart();
        case 316: return SayLine(TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_010");
        case 317: return SayLine(TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_011");
        case 318: return SayLine(TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_012");
        case 319: return PromiseFirstCard();
        case 320: return GiveFirstCard();
        default: return CloseAtUnknownSubStep();
    }
}

Async<> Popup_MissionTutorial::PointAtNextButton() {
    SetObjType(BLANK_DIM);
    Ref<Object> copy = CopySlot(Widgets::NextButton);
    // Held in a local variable because Remove comes before the click, and the containers belong to
    // the overlay.
    Ref<Object> next = OriginalObject_Container[Widgets::NextButton];
    co_await Interval();
    AddButtonGuide(BTN_GLOWTUTORIAL01, copy, true);
    // The copy merely looks like the button. The click on the original below is what makes the
    // screen react.
    co_await GuidedTapOnCopy(copy);
    Remove();
    Click(next);
}

Async<> Popup_MissionTutorial::ShowRewards() {
    constexpr float ListHeight = 180, PulseSeconds = 0.5f;
    SetObjType(BLANK_DIM);
    Ref<Object> copy = CopySlot(Widgets::Rewards);
    // Unseen until it has been sized and placed, which has to wait for the end of the frame;
    // otherwise it would show at a wrong place first.
    Helper::SetCanvasGroupAlpha(copy, 0);
    co_await EndOfFrame();

    auto moveOntoList = [copy] { copy->SetWorldPosition(WorldRectOf(*Slot(Widgets::Rewards)).Center()); };
    copy->Place({.size = {Slot(Widgets::Rewards)->GetSize().x, ListHeight}});
    moveOntoList();
    Helper::SetCanvasGroupAlpha(copy, 1);
    Ref<ScaleUpDownAnimation> pulse = copy->Add<ScaleUpDownAnimation>();
    pulse->Duration = PulseSeconds;
    pulse->Target_Scale = SlightEmphasisScale;
    pulse->StartAnimation();
    co_await Interval();

    moveOntoList(); // The panel was still opening.
    for (Ref<Object> reward : copy->Children()) Helper::SetGameObjectActive(reward->FindDeep("Count"), false);
}

Async<> Popup_MissionTutorial::FinishRewards() {
    co_await SayAbove(Widgets::Rewards, GetString("Tuto_Char_String_006"));
    Helper::SetGameObjectActive(CopyObject_Container[Widgets::Rewards], false);
}

Async<> Popup_MissionTutorial::ShowStartButton() {
    SetObjType(BLANK_DIM);
    // Has to come before CopySlot, or the new copy would be removed as well.
    RemoveAllCoverObjects();
    Resize(CopySlot(Widgets::StartButton), EmphasisScale, 1);
    return {};
}

Async<> Popup_MissionTutorial::PointAtStartButton() {
    Ref<Object> copy = CopyObject_Container[Widgets::StartButton];
    SetObjType(TOVIK_ICON_WITHTEXT);
    // Repeats the line of 313, so the text stays in place while the glow joins it.
    SetTextByStringWithOffsetY(GetString("Tuto_Char_String_009"), TextOffsetY, copy, true);
    Ref<Object> glow = AddButtonGuide(BTN_GLOWTUTORIAL02, copy, true);
    glow->SetParent(copy);
    glow->FillParent();
    co_await GuidedTapOnCopy(copy);
    Remove();
    Click(Slot(Widgets::StartButton));
}

Async<> Popup_MissionTutorial::ShowHeart() {
    ScopedValue atOnce(wait_time, 0.f, wait_time);
    SetObjType(TOVIK_WITHOUT_TEXT_HEART);
    co_await Seconds(wait_time);
}

Async<> Popup_MissionTutorial::PromiseFirstCard() {
    co_await SayLine(TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_013");
    // Saved before 320 draws the card, so a player who leaves during the draw has the step behind
    // them.
    co_await SaveStep(TutorialSteps::FirstMission, false, true, dim);
}

// The same overlay goes on into the next block.
Async<> Popup_MissionTutorial::GiveFirstCard() {
    SetObjType(BLANK_DIM);
    HideSkipButton();
    // The card is drawn and flown first, and the two functions follow: one moves the selection on,
    // the other registers the list's first card, which 401 lifts. CurrentStep then names block
    // 400, where the overlay goes on.
    co_await DrawCard();
    co_await FlyCardToList();
    RunSlot(Actions::NextCardSelection);
    RunSlot(Actions::RegisterFirstCard);
    CurrentStep = MissionManager::MISSION_TUTORIAL_400;
}

Async<> Popup_MissionTutorial::DrawCard() {
    constexpr const char* Clip = "Fx_CardGachaTutorial01";
    constexpr float RevealedAt = 0.62f, RestsAt = 0.85f;
    CardGachaEffectObject->SetActive(true);
    Cardbject->Init();
    Cardbject->SetData(MissionManager::Mission_Tutorial_Card, 1, false);
    Ref<ClipPlayer> effect = CardGachaEffectObject->Get<ClipPlayer>();
    effect->Queue(Clip);
    CSoundManager::PlayEffect(tutorial_CardGacha_Galaxy);
    // The clip runs to three points: 0.62, where the sound marks the reveal, 0.85, where speed 0
    // freezes it until a tap, and its end, which plays at speed 1 after the tap.
    co_await ClipReaches(effect, Clip, RevealedAt);
    CSoundManager::PlayEffect(SE_Get_Card);
    co_await ClipReaches(effect, Clip, RestsAt);
    effect->SetSpeed(0);
    CardTouchForProgressPanel->SetActive(true);
    co_await NextTapWithSound(dim);
    CardTouchForProgressPanel->SetActive(false);
    effect->SetSpeed(1);
    co_await effect->End();
}

Async<> Popup_MissionTutorial::FlyCardToList() {
    constexpr float StartScale = 0.5f, ShrinkSeconds = 0.2f, FlightSpeed = 60;
    Ref<Object> card = BringToFront(Cardbject->ObjectRef(), true);
    CardGachaEffectObject->SetActive(false);
    card->SetScale({StartScale, StartScale, 1});
    // Not awaited: the card shrinks from 0.5 to 0.42 within 0.2 seconds while its flight begins.
    Resize(card, CardScale, ShrinkSeconds);
    Ref<PositionBehavior> mover = card->Add<PositionBehavior>();
    // The landing place is copied into the overlay so that its position and the card's are
    // measured from the same parent.
    mover->Target_Position = CopySlot(Widgets::CardLanding)->GetPlacement().position;
    co_await mover->Move(FlightSpeed);
    card->Destroy();
}

// Block 400: the first team and its result.

Async<> Popup_MissionTutorial::Block400(int subStep) {
    switch (subStep) {
        case 401: return ChooseFirstCard();
        case 402: return WatchFirstCard();
        case 403: return ExplainPassMark();
        case 404: return PointAtCompleteButton();
        case 405: return ExplainGauge();
        case 406: return PraiseScore();
        case 407: return SayWithVoice(SE_Voice_tovik_004, SayUnderResult("Tuto_Char_String_017"));
        case 408: return SayUnderResult("Tuto_Char_String_018");
        case 409: return PointAtOkButton();
        default: return CloseAtUnknownSubStep();
    }
}

Async<> Popup_MissionTutorial::ChooseFirstCard() {
    SetObjType(BLANK_DIM);
    ShowSkipButton();
    co_await FixedStep();
    // Index 0 is the complete button. The target is held beyond this sub-step, until
    // WatchFirstCard resets it.
    transparentTarget.emplace(Slot(Widgets::CompleteButtonAndPassMark));
    // The real card is lifted, so the tap selects it without a Click from here.
    Ref<Object> card = LiftSlot(Widgets::FirstCard);
    card->Get<CharacterCardThumItemUI>()->SetAlphaValue(1); // The list fades in only the cards that lie in it.
    Ref<Object> glow = AddCardGuide(CARD_GLOW, card);
    co_await NextTapOnAnyButton(card);
    glow->Destroy();
    // Let go after the tap, which the real card had to receive while it stood in front.
    liftedTarget.reset();
}

Async<> Popup_MissionTutorial::WatchFirstCard() {
    constexpr double WatchSeconds = 2;
    SetObjType(BLANK_DIM);
    co_await FixedStep();
    co_await FixedStep();
    SetObjType(BLANK_DIM_TRANSPARENT);
    // The dim is clear for two seconds so that the effect of the choice can be seen, and the
    // complete button is released after that.
    co_await Seconds(WatchSeconds);
    transparentTarget.reset();
    co_await Interval();
}

Async<> Popup_MissionTutorial::ExplainPassMark() {
    SetObjType(BLANK_DIM);
    Ref<Object> mark = CopySlot(Widgets::CompleteButtonAndPassMark, 1);
    UseEmphasisFont(mark->Find("SuccessScoreText"));
    mark->Find("SuccessScoreText")->Get<Text>()->SetColor(StyleColor("sun"));
    mark->Find("SuccessScoreLabel")->Get<Text>()->SetColor(StyleColor("paper"));
    Helper::FadeIn(mark, 1);
    co_await Resize(mark, EmphasisScale, 1);
    Resize(mark, 1, 1);
    co_await Interval();
    co_await SayLine(TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_015");
}

Async<> Popup_MissionTutorial::PointAtCompleteButton() {
    SetObjType(TOVIK_FINGER_TEXT);
    SetTextByCode("Tuto_Char_String_014");
    Ref<Object> complete = LiftSlot(Widgets::CompleteButtonAndPassMark);
    AddButtonGuide(BTN_GLOWTUTORIAL03, complete, true);
    // This is the real button, so the tap has worked already and no Click follows Remove.
    co_await FirstOf(NextTap(complete), GuideAt(complete));
    Remove();
}

Async<> Popup_MissionTutorial::ExplainGauge() {
    constexpr float ShrinkSeconds = 0.5f, RestSeconds = 0.6f;
    SetObjType(TOVIK_BOTTOM_LEFT_TEXT_ONEHAND_MOUTH_TOP_HOLE);
    SetTextByCode("Tuto_Mission_Textbox_TOVIK_9");
    // Index 1 is the gauge, which is copied, and index 0 the skip button, which transparentTarget
    // holds until the gauge has settled.
    Ref<Object> gauge = CopySlot(Widgets::SkipButtonAndGauge, 1);
    transparentTarget.emplace(OriginalObject_Container[Widgets::SkipButtonAndGauge]);
    gauge->Find("Fx_TutorialMissionGauge")->SetActive(true);
    UseEmphasisFont(gauge->Find("Slider/Line/Text"));
    gauge->Find("Slider/Line")->Get<Graphic>()->SetColor(StyleColor("tutorial-pass-line"));
    Helper::FadeIn(gauge, 1);
    co_await Resize(gauge, SlightEmphasisScale, 1);
    Resize(gauge, 1, ShrinkSeconds);
    co_await Seconds(RestSeconds);
    transparentTarget.reset();
    co_await HandTapTo(Slot(Widgets::SkipButtonAndGauge));
}

Async<> Popup_MissionTutorial::PraiseScore() {
    SetObjType(TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP);
    SetTextByCode("Tuto_Char_String_016");
    CSoundManager::PlayEffect(SE_Voice_tovik_011);
    co_await HandTapTo(Slot(Widgets::SkipButton));
}

// The first rewards stay in the light, above the line.
void Popup_MissionTutorial::ShowLineUnderResult(std::string_view code, bool skipAnimation) {
    SetObjType(TOVIK_ICON_WITHTEXT);
    HideSkipButton();
    SetDimClear(true);
    Ref<Object> result = Slot(Widgets::ResultPanel);
    constexpr float Overlap = 156; // The text box hangs below its place, and must leave the buttons free.
    // The offset falls as the panel grows: a height of 600 gives 156 - 300 = -144.
    ShowTextWithIconAboveObject(result, GetString(code), Overlap - result->GetSize().y / 2, skipAnimation, Side::Below);
}

Async<> Popup_MissionTutorial::SayUnderResult(std::string code) {
    ShowLineUnderResult(code);
    co_await AcceptedTap();
}

Async<> Popup_MissionTutorial::PointAtOkButton() {
    // Shows the line of 408 once more, this time without its animation, so that it seems to have
    // stayed.
    ShowLineUnderResult("Tuto_Char_String_018", true);
    Ref<Object> copy = CopySlot(Widgets::OkButton);
    AddButtonGuide(BTN_GLOWTUTORIAL05, copy, false);
    // A save that is not accepted asks for another tap, with line and glow still in place. The
    // overlay goes and the real button is clicked after an accepted save, so the result cannot be
    // left through this button before the step is stored.
    do co_await GuidedTapOnCopy(copy);
    while (!co_await IsAccepted(TutorialManager::SaveTutorialStep(TutorialSteps::FirstMissionResult, false, true)));
    Remove();
    Click(Slot(Widgets::OkButton));
}

// Block 600: a mission weights some abilities, so the choice of cards matters.
Async<> Popup_MissionTutorial::Block600(int subStep) {
    constexpr double WeakCardSeconds = 3, StrongCardSeconds = 3.5;
    switch (subStep) {
        case 601: return SayLineAfterInterval(TOVIK_BOTTOM_RIGHT_5FINGER, "Tuto_Char_String_019");
        case 602: return ExplainKeywords();
        // Sub-steps here leave things to one another: 603 makes the copy that 604 describes and
        // destroys, 605 fills the card copies that 606 chooses from, and 608 leaves its ability
        // copy for 609 to compare. Moving one means moving its partner.
        case 603: return ExplainWeightedAbility();
        case 604: return FinishWeightedAbility("Tuto_Mission_Textbox_TOVIK_2");
        case 605: return ShowCards();
        case 606: return ChooseWeakCard();
        case 607: return WatchScore(WeakCardSeconds);
        case 608: return MarkAbility(Widgets::UnweightedAbility, "Tuto_Mission_Textbox_TOVIK_4");
        case 609: return CompareAbilities();
        case 610: return ChooseStrongCard();
        case 611: return WatchScore(StrongCardSeconds);
        case 612: return {};
        case 613: return MarkAbility(Widgets::WeightedAbility, "Tuto_Mission_Textbox_TOVIK_6");
        case 614: return FinishWeightedAbility("Tuto_Mission_Textbox_TOVIK_7");
        case 615: return FinishWeights();
        case 616: return CompleteSelection();
        default: return CloseAtUnknownSubStep();
    }
}

Async<> Popup_MissionTutorial::ExplainKeywords() {
    constexpr float GrowSeconds = 0.5f;
    SetObjType(BLANK_DIM);
    Resize(CopySlot(Widgets::Keywords), EmphasisScale, GrowSeconds);
    co_await Interval();
    co_await SayLine(TOVIK_BOTTOM_RIGHT_5FINGER, "Tuto_Char_String_020");
}

Async<> Popup_MissionTutorial::ExplainWeightedAbility() {
    SetObjType(TOVIK_ICON_WITHTEXT);
    co_await Interval();
    CopySlot(Widgets::WeightedAbility);
    co_await SayBelow(Widgets::WeightedAbility, "Tuto_Mission_Textbox_TOVIK_1");
}

Async<> Popup_MissionTutorial::FinishWeightedAbility(std::string code) {
    SetObjType(BLANK_DIM);
    co_await Interval();
    co_await SayBelow(Widgets::WeightedAbility, code);
    DestroyCopy(Widgets::WeightedAbility);
}

void Popup_MissionTutorial::DestroyCopy(int slot) {
    if (Ref<Object> copy = CopyObject_Container[slot]) copy->Destroy();
    CopyObject_Container.erase(slot);
}

Async<> Popup_MissionTutorial::ShowCards() {
    constexpr float OffsetAboveCards = 500;
    SetObjType(BLANK_DIM);
    co_await Interval();
    // Registered at this moment, so that the cards are those the list holds now. The old copies go
    // next, because ChooseWeakCard counts and indexes TmpCopyObject_List.
    RunSlot(Actions::RegisterCards);
    RemoveCopyObjectList();
    std::vector<Ref<Object>> cards = MissionManager::GetTutorialObject(Widgets::Cards);
    for (Ref<Object> card : cards) {
        CopyCard(card);
        // Cards come one by one: three cards take three intervals, and one more passes before the
        // text.
        co_await Interval();
    }
    co_await Interval();
    SetObjType(TOVIK_ICON_WITHTEXT);
    SetTextByStringWithOffsetY(GetString("Tuto_Mission_Textbox_TOVIK_3"), OffsetAboveCards, cards.at(0));
    co_await AcceptedTap();
}

// The weak card is the second of the list. A list of one card offers that one.
Async<> Popup_MissionTutorial::ChooseWeakCard() {
    SetObjType(BLANK_DIM);
    co_await Interval();
    bool hasTwoCards = TmpCopyObject_List.size() > 1;
    // With two cards the first copy is hidden, the second is offered and the original at index 1
    // gets the click. With one card the copy stays on view and index 0 is clicked.
    TmpCopyObject_List.at(0)->SetActive(!hasTwoCards);
    co_await ChooseCopiedCard(TmpCopyObject_List.back(), Slot(Widgets::Cards, hasTwoCards ? 1 : 0));
}

Async<> Popup_MissionTutorial::ChooseStrongCard() {
    SetObjType(BLANK_DIM);
    co_await Interval();
    RemoveCopyObjectList();
    // RegisterCards is not run again, so index 0 is still the card that headed the list in 605.
    co_await ChooseCopiedCard(CopyCard(Slot(Widgets::Cards)), Slot(Widgets::Cards));
}

Async<> Popup_MissionTutorial::ChooseCopiedCard(Ref<Object> copy, Ref<Object> card) {
    SetObjType(TOVIK_ICON_WITHTEXT);
    Ref<Object> glow = AddCardGuide(CARD_GLOW2, copy);
    co_await GuidedTapOnCopy(copy);
    // The click goes to the original. The copy is then set to look selected, because it stands in
    // front of the original, and made untouchable so that a second tap does not reach it.
    Click(card);
    copy->Get<CharacterCardThumItemUI>()->SetSelectState(true);
    copy->Get<Group>()->SetTouchable(false);
    glow->Destroy();
}

Async<> Popup_MissionTutorial::WatchScore(double seconds) {
    SetObjType(BLANK_DIM_TRANSPARENT);
    co_await Seconds(seconds);
    RemoveAllCoverObjects();
}

Async<> Popup_MissionTutorial::MarkAbility(int slot, std::string code) {
    SetObjType(TOVIK_ICON_WITHTEXT);
    CopySlot(slot)->Find("Select")->SetActive(true);
    co_await Interval();
    co_await SayBelow(slot, code);
}

Async<> Popup_MissionTutorial::CompareAbilities() {
    SetObjType(TOVIK_ICON_WITHTEXT);
    CopySlot(Widgets::WeightedAbility);
    co_await Interval();
    co_await SayBelow(Widgets::WeightedAbility, "Tuto_Mission_Textbox_TOVIK_5");
    // Both abilities had to stay on view for the comparison. The team is emptied afterwards, so
    // that 610 starts with the strong card alone.
    DestroyCopy(Widgets::UnweightedAbility);
    DestroyCopy(Widgets::WeightedAbility);
    RunSlot(Actions::EmptyTheTeam);
}

Async<> Popup_MissionTutorial::FinishWeights() {
    SetObjType(BLANK_DIM);
    co_await Interval();
    co_await SayLine(TOVIK_BOTTOM_RIGHT_5FINGER, "Tuto_Mission_Textbox_TOVIK_8");
    // The step is saved before 616, so the mission may be completed or the overlay closed there
    // without losing it.
    co_await SaveStep(TutorialSteps::SecondMission, false, true, dim);
}

// A tap beside the button leads to a sub-step that the script does not have, and so closes the overlay too.
Async<> Popup_MissionTutorial::CompleteSelection() {
    constexpr int ButtonTapped = 0;
    SetObjType(BLANK_DIM);
    HideSkipButton();
    // Also turns the alpha of the complete button back to 1, so it has to come before the button
    // is copied below.
    RunSlot(Actions::PlaceFirstCard);
    co_await Interval();
    SetObjType(BLANK_DIM_TRANSPARENT);
    HideSkipButton();
    Ref<Object> copy = CopySlot(Widgets::CompleteButton);
    // FirstOf gives the position of the one that ended first: 0 for the button, 1 for a tap
    // elsewhere.
    if (co_await FirstOf(TapOnCopy(copy), AcceptedTap()) != ButtonTapped) co_return;
    Remove();
    Click(Slot(Widgets::CompleteButton));
}

// Block 900: a lost mission leads to the card screen. It cannot be skipped.
Async<> Popup_MissionTutorial::Block900(int subStep) {
    // Holds the three layouts that this block uses. A further layout has to be added here, or it
    // would offer the skip button.
    layoutsWithoutSkip = {PELUN_THINK, PELUN_5FINGER, BLANK_DIM};
    switch (subStep) {
        case 901: return SayLineAfterInterval(PELUN_THINK, "Tuto_Char_String_024");
        case 902: return SayLineAfterInterval(PELUN_5FINGER, "Tuto_Char_String_025");
        case 903: return LeadToCards();
        default: return CloseAtUnknownSubStep();
    }
}

Async<> Popup_MissionTutorial::LeadToCards() {
    SetObjType(BLANK_DIM);
    Ref<Object> copy = CopySlot(Widgets::CardShortcut);
    Helper::SetGameObjectLocalPositionX(copy, 0);
    Helper::FadeIn(copy, 1);
    copy->Find("Fx_BtnGlowTutorial07")->SetActive(true);
    co_await GuidedTapOnCopy(copy);
    Remove();
    Slot(Widgets::CardShortcut)->Get<Button>()->Click();
}

// Block 8000: the slots that ask for a member or a colour.
Async<> Popup_MissionTutorial::Block8000(int subStep) {
    switch (subStep) {
        case 8001: return SayLineAfterInterval(TUTORIAL_MISSION_SPECIAL_CARDSLOT, "Tuto_Mission_Textbox_1");
        case 8002: return ExplainSpecialSlot("SpecialSlot/SlotBg_memeber", "Tuto_Mission_Textbox_2");
        case 8003: return FinishSpecialSlots();
        default: return CloseAtUnknownSubStep();
    }
}

Async<> Popup_MissionTutorial::ExplainSpecialSlot(std::string picture, std::string code) {
    SetObjType(TUTORIAL_MISSION_SPECIAL_CARDSLOT);
    co_await Interval();
    // Shows the picture for the life of this coroutine, so it goes out after the tap and the next
    // sub-step starts with its own picture.
    Shown example(TutorialObjectSelector->GetActiveObject()->Find(picture));
    co_await Interval();
    SetTextByCode(code);
    co_await AcceptedTap();
}

Async<> Popup_MissionTutorial::FinishSpecialSlots() {
    // Set before the layout is shown again, so the last line has no skip button; insert keeps the
    // entries already there.
    layoutsWithoutSkip.insert(TUTORIAL_MISSION_SPECIAL_CARDSLOT);
    co_await ExplainSpecialSlot("SpecialSlot/SlotBg_Color", "Tuto_Mission_Textbox_3");
    Remove();
}

} // namespace game
