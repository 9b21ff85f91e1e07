// Popup_MissionTutorial: the script. The plain numbers count its sub-steps in the order in which they are played.
#include "engine/anim/clip_player.h"
#include "engine/core/time.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/system/defines.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/missions/mission_data.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_tutorial_ids.h"
#include "game/tutorial/mission/popup_mission_tutorial.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/common_popups/position_behavior.h"
#include "game/ui/feedback/scale_up_down_animation.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

using enum MissionTutorialObjectType;
using Helper = GameObjectHelperUtils;
namespace Actions = MissionTutorialAction;
namespace Widgets = MissionTutorialWidget;

namespace {

constexpr float EmphasisScale = 1.2f, SlightEmphasisScale = 1.1f;

// Looks up a widget that a page has registered under a slot number. One slot can hold several:
// index 1 of CompleteButtonAndPassMark is the pass mark. A missing index throws, so the page must
// have registered its widgets before the script asks for them.
Ref<Object> Slot(int slot, size_t index = 0) { return MissionManager::GetTutorialObject(slot).at(index); }

void RunSlot(int slot) { MissionManager::GetTutorialFunction(slot)(); }

// A caller may await the tween or drop it. Dropped, it runs on while the script continues.
Tween Resize(Ref<Object> copy, float scale, float seconds) { return ScaleTo(*copy, {scale, scale, 1}, seconds); }

// Presses the page's own widget from code. The scripts use it after the player has tapped a copy,
// whose own handlers TapOnCopy has emptied.
void Click(Ref<Object> widget) { widget->InChildren<Button>()->Click(); }

// Keeps a widget of a page transparent for as long as the guard lives.
struct Transparent {
    explicit Transparent(Ref<Object> widget) : widget(widget) { Helper::SetCanvasGroupAlpha(widget, 0); }

    // Goes back to full opacity, not to the alpha found at the start, so it suits widgets that are
    // normally opaque.
    ~Transparent() { Helper::SetCanvasGroupAlpha(widget, 1); }

    Ref<Object> widget;
};

} // namespace

// Has a case for the sub-steps at which a script can start; the ones between are reached inside
// the methods, which set CurrentStep as they go. The mission page's block 300, for instance, is
// split at the rewards and at the card selection, because a press on the page comes between the
// parts. A number without a case closes the overlay and yields an empty script.
Async<> Popup_MissionTutorial::ScriptFrom(int subStep) {
    switch (subStep) {
        case 301: return IntroduceMission();
        case MissionTutorialEntry::Rewards: return ExplainRewards();
        case MissionTutorialEntry::CardSelection: return GiveFirstCard();
        case 401: return ChooseFirstCard();
        case MissionTutorialEntry::Gauge: return ExplainGauge();
        case MissionTutorialEntry::Score: return PraiseScore();
        case MissionTutorialEntry::Result: return ExplainResult();
        case 601: return ExplainWeights();
        case MissionTutorialEntry::CompleteSelection: return CompleteSelection();
        case 901: return LeadToCards();
        case 8001: return ExplainSpecialSlots();
    }
    Close();
    return {};
}

// Block 300: the first mission, up to its first card.
Async<> Popup_MissionTutorial::IntroduceMission() {
    CSoundManager::PlayEffect(SE_Voice_tovik_017);
    co_await SayLine(301, TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_001");
    co_await SayLine(302, TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_002");
    co_await SayLine(303, TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_003");

    Enter(304, BLANK_DIM);
    Ref<Object> next = Slot(Widgets::NextButton), copy = BringToFront(next);
    co_await Interval();
    Glow glow(copy);
    co_await TapOnCopy(copy);
    // Removal comes before the press because Remove takes popups away by type: an overlay that the
    // press opens would otherwise go with this one. After Remove the code uses nothing but its
    // locals. The other scripts that end with a press on the page after Remove keep the same
    // order.
    Remove();
    Click(next);
}

Async<> Popup_MissionTutorial::ExplainRewards() {
    constexpr float PulseSeconds = 0.5f;
    Enter(307, BLANK_DIM);
    co_await EndOfFrame();
    co_await Interval(); // The panel has finished opening by then.
    Ref<Object> rewards = BringToFront(Slot(Widgets::Rewards));
    // This hides the amounts on the copy alone; the page's rewards keep theirs.
    for (Ref<Object> reward : rewards->Children()) Helper::SetGameObjectActive(reward->FindDeep("Count"), false);
    Ref<ScaleUpDownAnimation> pulse = rewards->Add<ScaleUpDownAnimation>();
    pulse->Duration = PulseSeconds;
    pulse->Target_Scale = SlightEmphasisScale;
    pulse->StartAnimation();

    // Set directly instead of through Enter, which would select a layout that SayBeside replaces
    // at once. The skip button therefore keeps the state that 307 gave it, which is right for 308
    // and 309 too.
    CurrentStep = 308;
    // The bubble is placed against the page's own widget, whose size does not change, and not
    // against the pulsing copy.
    co_await SayBeside(Slot(Widgets::Rewards), GetString("Tuto_Char_String_005"), Side::Above);
    CurrentStep = 309;
    co_await SayBeside(Slot(Widgets::Rewards), GetString("Tuto_Char_String_006"), Side::Above);
    RemoveAllCoverObjects();
    co_await ExplainStartButton();
}

Async<> Popup_MissionTutorial::ExplainStartButton() {
    constexpr int PointsPerRefill = 1;
    Enter(310, BLANK_DIM);
    Ref<Object> start = Slot(Widgets::StartButton), copy = BringToFront(start);
    // Not awaited, so the first line appears while the copy is still growing.
    Resize(copy, EmphasisScale, 1);

    CurrentStep = 311;
    const int cost = MissionManager::Instance().Current.Data->Mission_Feather;
    co_await SayBeside(start, GetStringFormat("Tuto_Char_String_007", cost), Side::Above);
    CurrentStep = 312;
    const std::string minutesPerRefill = CDefines::GetConfigureString(CONFIGURE_TYPE::AP_CHARGING_MIMUTE);
    co_await SayBeside(start, GetStringFormat("Tuto_Char_String_008", minutesPerRefill, PointsPerRefill), Side::Above);
    CurrentStep = 313;
    co_await SayBeside(start, GetString("Tuto_Char_String_009"), Side::Above);

    CurrentStep = 314;
    Glow glow(copy);
    co_await TapOnCopy(copy);
    Remove();
    Click(start);
}

Async<> Popup_MissionTutorial::GiveFirstCard() {
    Enter(315, TOVIK_WITHOUT_TEXT_HEART);
    co_await TutorialObjectSelector->GetActiveObject()->Get<ClipPlayer>()->End();
    co_await SayLine(316, TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_010");
    co_await SayLine(317, TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_011");
    co_await SayLine(318, TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_012");
    co_await SayLine(319, TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_013");
    // The step is saved before the card is drawn, and from 320 on the skip button is hidden until
    // the card has landed.
    co_await SaveStep(TutorialSteps::FirstMission, false, true, dim);

    Enter(320, BLANK_DIM);
    co_await DrawCard();
    // Both page actions run before ChooseFirstCard, which looks the card up in its slot.
    RunSlot(Actions::NextCardSelection);
    RunSlot(Actions::RegisterFirstCard);
    co_await ChooseFirstCard();
}

Async<> Popup_MissionTutorial::DrawCard() {
    constexpr const char* Clip = "Fx_CardGachaTutorial01";
    constexpr float RevealedAt = 0.62f, RestsAt = 0.85f;
    constexpr float LandingScale = 0.675f, ShrinkSeconds = 0.2f, FlightSpeed = 60; // It lands at the size of a slot.
    CardGachaEffectObject->SetActive(true);
    Cardbject->Init();
    Cardbject->SetData(MissionManager::Mission_Tutorial_Card, 1, false);
    Ref<ClipPlayer> effect = CardGachaEffectObject->Get<ClipPlayer>();
    effect->Queue(Clip);
    CSoundManager::PlayEffect(tutorial_CardGacha_Galaxy);
    // The clip is followed to two marks: at 0.62 the sound of the new card plays, and at 0.85 the
    // clip is held until the player taps.
    co_await ClipReaches(effect, Clip, RevealedAt);
    CSoundManager::PlayEffect(SE_Get_Card);
    co_await ClipReaches(effect, Clip, RestsAt);
    effect->SetSpeed(0);
    CardTouchForProgressPanel->SetActive(true);
    co_await NextTapWithSound(dim);
    CardTouchForProgressPanel->SetActive(false);
    // The speed has to be restored before the wait for the end, since a clip held at speed 0 would
    // not reach it.
    effect->SetSpeed(1);
    co_await effect->End();

    // The card is a child of the effect object and would vanish with it, so a copy under
    // CoverObject is made before the effect is switched off.
    Ref<Object> card = BringToFront(&Cardbject->GetObject());
    CardGachaEffectObject->SetActive(false);
    // The shrinking takes 0.2 seconds and runs alongside the flight that starts below.
    Resize(card, LandingScale, ShrinkSeconds);
    Ref<PositionBehavior> mover = card->Add<PositionBehavior>();
    // The target is converted into CoverObject's space because the flying copy is its child, while
    // the landing place belongs to the page.
    mover->Target_Position = CoverObject->ToLocal(Slot(Widgets::CardLanding)->GetWorldPosition());
    co_await mover->Move(FlightSpeed);
    card->Destroy();
}

// Block 400: the first team and its result.
Async<> Popup_MissionTutorial::ChooseFirstCard() {
    constexpr double WatchSeconds = 2;
    Enter(401, BLANK_DIM);
    co_await FixedStep();
    {
        // The outer scope keeps the complete button hidden while the card is chosen and for the
        // two seconds of watching. It ends before ExplainPassMark, so the button is visible again
        // by then. The inner scope ends sooner, so that the lift and the glow are over before the
        // watching starts.
        Transparent hidden(Slot(Widgets::CompleteButtonAndPassMark));
        {
            Ref<Object> card = Slot(Widgets::FirstCard);
            // The page's own card is lifted here, not a copy. The player's tap reaches its button
            // directly, and no Click follows.
            LiftedWidget lifted(card, CoverObject, Taps::Own);
            Glow glow(card);
            co_await NextTapOnAnyButton(card);
        }
        // The clear dim layer lets the player watch what the page does with the chosen card.
        Enter(402, BLANK_DIM_TRANSPARENT);
        co_await Seconds(WatchSeconds);
    }
    co_await Interval();
    co_await ExplainPassMark();

    Enter(404, TOVIK_FINGER_TEXT);
    ShowText("Tuto_Char_String_014");
    Ref<Object> complete = Slot(Widgets::CompleteButtonAndPassMark);
    LiftedWidget lifted(complete, CoverObject, Taps::Own);
    Glow glow(complete);
    co_await TapGuidedAfterMiss(complete, dim, true);
    // The tap has already pressed the real button, so nothing is left to click.
    Remove();
}

Async<> Popup_MissionTutorial::ExplainPassMark() {
    // Sub-step 403 is entered twice: first on a blank layout while the mark grows, then by SayLine
    // with the speaker. The copy survives the change, because Enter does not touch the cover
    // objects.
    Enter(403, BLANK_DIM);
    Ref<Object> mark = BringToFront(Slot(Widgets::CompleteButtonAndPassMark, 1));
    mark->Find("SuccessScoreLabel")->Get<Text>()->SetColor(StyleColor("paper"));
    mark->Find("SuccessScoreText")->Get<Text>()->SetColor(StyleColor("sun"));
    Helper::FadeIn(mark, 1);
    co_await Resize(mark, EmphasisScale, 1);
    // The growth was awaited, but the return to normal size runs during the interval.
    Resize(mark, 1, 1);
    co_await Interval();
    Glow glow(mark);
    co_await SayLine(403, TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_015");
    RemoveAllCoverObjects();
}

Async<> Popup_MissionTutorial::ExplainGauge() {
    constexpr float ShrinkSeconds = 0.5f, RestSeconds = 0.6f;
    Enter(405, TOVIK_BOTTOM_LEFT_TEXT_ONEHAND_MOUTH_TOP_HOLE);
    Ref<Object> textBox = ShowText("Tuto_Mission_Textbox_TOVIK_9");
    {
        Ref<Object> gauge = BringToFront(Slot(Widgets::SkipButtonAndGauge, 1));
        // The original turns transparent after it has been copied, so the copy is not taken from a
        // hidden widget. While both exist, the player sees the copy alone.
        Transparent hidden(Slot(Widgets::SkipButtonAndGauge, 1));
        gauge->Find("Fx_TutorialMissionGauge")->SetActive(true);
        gauge->Find("Slider/Line")->Get<Graphic>()->SetColor(StyleColor("tutorial-pass-line"));
        Helper::FadeIn(gauge, 1);
        co_await Resize(gauge, SlightEmphasisScale, 1);
        Resize(gauge, 1, ShrinkSeconds);
        // The shrinking takes 0.5 of these 0.6 seconds, so the copy has been at its normal size
        // for 0.1 seconds when the scope ends and the original shows again beneath it.
        co_await Seconds(RestSeconds);
    }
    co_await HandTapTo(textBox, Slot(Widgets::SkipButtonAndGauge));
}

// This is an ordinary function, not a coroutine: the sub-step, the voice and the text start with
// the call, and what it returns is the wait for the tap.
Async<> Popup_MissionTutorial::PraiseScore() {
    Enter(406, TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP);
    CSoundManager::PlayEffect(SE_Voice_tovik_011);
    return HandTapTo(ShowText("Tuto_Char_String_016"), Slot(Widgets::SkipButton));
}

// The overlay stays open, unseen, so that the back key cannot leave the presentation. A later overlay removes it.
Async<> Popup_MissionTutorial::HandTapTo(Ref<Object> textBox, Ref<Object> button) {
    co_await TapAfter(textBox);
    HideChildren(&GetObject());
    Click(button);
}

Async<> Popup_MissionTutorial::ExplainResult() {
    CSoundManager::PlayEffect(SE_Voice_tovik_004);
    co_await SayLine(407, TOVIK_BOTTOM_LEFT_TEXT_3_ONEHAND_MOUTH, "Tuto_Char_String_017");
    co_await SayLine(408, TOVIK_BOTTOM_LEFT_TEXT_1_FINGER_UP, "Tuto_Char_String_018");

    // The skip button needs no update, since 408 and 409 both go without it.
    CurrentStep = 409;
    Ref<Object> ok = Slot(Widgets::OkButton), copy = BringToFront(ok);
    Glow glow(copy);
    // A save that is not accepted leaves the overlay and the copy in place, and the player taps
    // again for another try. The page's button is pressed once the step has been saved, so the
    // player cannot move on without it.
    do co_await TapOnCopy(copy);
    while (!co_await IsAccepted(TutorialManager::SaveTutorialStep(TutorialSteps::FirstMissionResult, false, true)));
    Remove();
    Click(ok);
}

// Block 600: a mission weights some abilities, so the choice of cards matters.
Async<> Popup_MissionTutorial::ExplainWeights() {
    constexpr float GrowSeconds = 0.5f;
    Enter(601, TOVIK_BOTTOM_RIGHT_5FINGER);
    co_await Interval();
    co_await TapAfter(ShowText("Tuto_Char_String_019"));

    Enter(602, BLANK_DIM);
    Resize(BringToFront(Slot(Widgets::Keywords)), EmphasisScale, GrowSeconds);
    co_await Interval();
    co_await SayLine(602, TOVIK_BOTTOM_RIGHT_5FINGER, "Tuto_Char_String_020");

    Enter(603, BLANK_DIM);
    co_await Interval();
    // One copy serves both 603 and 604. Entering 604 takes the first bubble away but leaves the
    // covers, so the copy is destroyed by hand afterwards.
    Ref<Object> weighted = BringToFront(Slot(Widgets::WeightedAbility));
    co_await SayBeside(weighted, GetString("Tuto_Mission_Textbox_TOVIK_1"), Side::Below);
    Enter(604, BLANK_DIM);
    co_await Interval();
    co_await SayBeside(weighted, GetString("Tuto_Mission_Textbox_TOVIK_2"), Side::Below);
    weighted->Destroy();

    Enter(605, BLANK_DIM);
    co_await Interval();
    // The cards have to be registered before the next two lines read them from their slot.
    RunSlot(Actions::RegisterCards);
    // The last card of the slot is tried as the weak one and the first as the strong one. With
    // cards A and B, B is played first and then A.
    co_await TryWeakCard(MissionManager::GetTutorialObject(Widgets::Cards));
    co_await TryStrongCard(Slot(Widgets::Cards));

    Enter(615, BLANK_DIM);
    co_await Interval();
    co_await SayLine(615, TOVIK_BOTTOM_RIGHT_5FINGER, "Tuto_Mission_Textbox_TOVIK_8");
    // Saved before the selection is completed, because 616 offers no skip that could save it
    // later.
    co_await SaveStep(TutorialSteps::SecondMission, false, true, dim);
    co_await CompleteSelection();
}

Ref<Object> Popup_MissionTutorial::CopyCard(Ref<Object> card) {
    Ref<Object> copy = BringToFront(card);
    Ref<CharacterCardThumItemUI> thumbnail = copy->Get<CharacterCardThumItemUI>();
    // The copy is handed the original's card data explicitly, and then made opaque whatever the
    // original's alpha is.
    thumbnail->SetData(card->Get<CharacterCardThumItemUI>()->GetData());
    thumbnail->SetAlphaValue(1);
    thumbnail->ShowCardStat();
    return copy;
}

Async<> Popup_MissionTutorial::ChooseCopiedCard(Ref<Object> copy, Ref<Object> card) {
    Glow glow(copy);
    co_await TapOnCopy(copy);
    // The tap fell on the copy, so the page learns of the choice through this press on the real
    // card.
    Click(card);
    // The copy hides the real card, so it has to show the selection itself. It then stops taking
    // taps, which TapOnCopy had switched on.
    copy->Get<CharacterCardThumItemUI>()->SetSelectState(true);
    copy->Get<Group>()->SetTouchable(false);
}

// Needs at least one card, since it reads both ends of the list. The list is taken by value
// because it is still read after many waits.
Async<> Popup_MissionTutorial::TryWeakCard(std::vector<Ref<Object>> cards) {
    constexpr double WatchSeconds = 3;
    std::vector<Ref<Object>> copies;
    for (Ref<Object> card : cards) {
        copies.push_back(CopyCard(card));
        co_await Interval();
    }
    co_await Interval();
    co_await SayBeside(cards.front(), GetString("Tuto_Mission_Textbox_TOVIK_3"), Side::Above);

    Enter(606, BLANK_DIM);
    co_await Interval();
    // With two cards the front copy is hidden and the last is left to tap. With a single card
    // front and back are the same copy, so it has to stay visible.
    copies.front()->SetActive(copies.size() == 1);
    co_await ChooseCopiedCard(copies.back(), cards.back());
    Enter(607, BLANK_DIM_TRANSPARENT);
    co_await Seconds(WatchSeconds);
    RemoveAllCoverObjects();

    Enter(608, BLANK_DIM);
    Ref<Object> unweighted = BringToFront(Slot(Widgets::UnweightedAbility));
    // Switches the marking on in the copy; the page's ability stays as it was.
    unweighted->Find("Select")->SetActive(true);
    co_await Interval();
    co_await SayBeside(unweighted, GetString("Tuto_Mission_Textbox_TOVIK_4"), Side::Below);
    Enter(609, BLANK_DIM);
    Ref<Object> weighted = BringToFront(Slot(Widgets::WeightedAbility));
    co_await Interval();
    co_await SayBeside(weighted, GetString("Tuto_Mission_Textbox_TOVIK_5"), Side::Below);
    RemoveAllCoverObjects();
    // The weak card has to leave the team before TryStrongCard plays the other one.
    RunSlot(Actions::EmptyTheTeam);
}

Async<> Popup_MissionTutorial::TryStrongCard(Ref<Object> card) {
    constexpr double WatchSeconds = 3.5;
    Enter(610, BLANK_DIM);
    co_await Interval();
    co_await ChooseCopiedCard(CopyCard(card), card);
    Enter(611, BLANK_DIM_TRANSPARENT);
    // The copy remains during these 3.5 seconds, shown as selected, and is cleared afterwards so
    // that the ability can be explained on its own.
    co_await Seconds(WatchSeconds);
    RemoveAllCoverObjects();

    Enter(613, BLANK_DIM);
    Ref<Object> weighted = BringToFront(Slot(Widgets::WeightedAbility));
    weighted->Find("Select")->SetActive(true);
    co_await Interval();
    co_await SayBeside(weighted, GetString("Tuto_Mission_Textbox_TOVIK_6"), Side::Below);
    Enter(614, BLANK_DIM);
    co_await Interval();
    co_await SayBeside(weighted, GetString("Tuto_Mission_Textbox_TOVIK_7"), Side::Below);
    weighted->Destroy();
}

Async<> Popup_MissionTutorial::CompleteSelection() {
    Enter(616, BLANK_DIM);
    // This sub-step follows 615, but it is also opened directly after block 600 has been skipped,
    // when the team has just been emptied. The card is therefore placed here instead of being
    // taken for granted.
    RunSlot(Actions::PlaceFirstCard);
    co_await Interval();
    // Changes the layout without Enter, so the sub-step stays 616 and the skip button stays
    // hidden.
    SelectTutorialObject(BLANK_DIM_TRANSPARENT);
    // A tap outside the button closes the overlay without completing the selection, which leaves
    // the player on the page. It is bound after the interval, so earlier taps do not trigger it.
    dim->Get<Button>()->Bind(this, [this] {
        CSoundManager::PlayEffect(UI_Common_Button_L);
        Remove();
    });
    Ref<Object> complete = Slot(Widgets::CompleteButton), copy = BringToFront(complete);
    Glow glow(copy);
    co_await TapOnCopy(copy);
    Remove();
    Click(complete);
}

// Block 900: a lost mission leads to the card screen.
Async<> Popup_MissionTutorial::LeadToCards() {
    Enter(901, PELUN_THINK);
    co_await Interval();
    co_await TapAfter(ShowText("Tuto_Char_String_024"));
    Enter(902, PELUN_5FINGER);
    co_await Interval();
    co_await TapAfter(ShowText("Tuto_Char_String_025"));

    Enter(903, BLANK_DIM);
    Ref<Object> shortcut = Slot(Widgets::CardShortcut), copy = BringToFront(shortcut);
    // Only the copy is moved to the centre line of its parent; the shortcut on the page keeps its
    // place.
    Helper::SetGameObjectLocalPositionX(copy, 0);
    Helper::FadeIn(copy, 1);
    copy->Find("Fx_BtnGlowTutorial07")->SetActive(true);
    co_await TapOnCopy(copy);
    Remove();
    shortcut->Get<Button>()->Click();
}

// Block 8000: the slots that ask for a member or a colour.
Async<> Popup_MissionTutorial::ExplainSpecialSlots() {
    Enter(8001, TUTORIAL_MISSION_SPECIAL_CARDSLOT);
    // Found once and used for all three sub-steps, which is possible because they share one
    // layout. Enter has to come first, as it makes that layout the active one.
    Ref<Object> slots = TutorialObjectSelector->GetActiveObject()->Find("SpecialSlot");
    co_await Interval();
    co_await TapAfter(ShowText("Tuto_Mission_Textbox_1"));

    struct Example {
        const char *picture, *code;
    };

    for (Example example : {Example{"SlotBg_memeber", "Tuto_Mission_Textbox_2"}, Example{"SlotBg_Color", "Tuto_Mission_Textbox_3"}}) {
        // Counts on from 8001: the member picture is shown in 8002 and the colour picture in 8003,
        // which is listed as unskippable.
        Enter(CurrentStep + 1, TUTORIAL_MISSION_SPECIAL_CARDSLOT);
        co_await Interval();
        // Local to the round, so the member picture is gone before the colour picture appears.
        Shown picture(slots->Find(example.picture));
        co_await Interval();
        co_await TapAfter(ShowText(example.code));
    }
    Remove();
}

} // namespace game
