/*
 * Teaches the level-up of a card as a chain of coroutines that `script` holds. The first run goes
 * from the card list through the explanation and the gift to a save, and from there each stage
 * awaits the next one: the level-up, the abilities, the farewell. A resumed run joins this chain
 * at the level-up, or behind it if the item is used up. `_eCurStep` follows the stages, and OnSkip
 * reads it to decide which stage replaces the running script.
 */
#include "game/tutorial/cards/popup_card_tutorial.h"
#include "engine/anim/tween.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/tabs/card_level_up_item_slot_ui.h"
#include "game/cards/tabs/card_level_up_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/publisher/marketing_manager.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

DESCRIBE(PopupCardTutorial, TutorialOverlay, FIELD(speaker, "CircleMemberImage"), FIELD(gift, "Fx_ExpUpTutorial01"),
         FIELD(giftLabel, "ScreenTouchLabel"), FIELD(farewell, "Speaker"));

static Ref<ManagementCardInfoUI> Detail() { return ManagementCardInfoUI::Instance(); }

// The gift is the item of the second slot.
static Ref<Object> GiftSlot() { return Detail()->TutorialItemRoot()->Child(1); }

// Both ways into the tutorial may begin before the list has its card; until then the query gives
// an empty reference.
static Async<> FirstCardShown() {
    return Until([] { return bool(ManagementCardListUI::Instance()->GetTutorialCard()); });
}

void PopupCardTutorial::OpenUI(bool isFirst) { script = isFirst ? FromTheList() : Resume(); }

// OnSkip compares steps by their order in the enum, so a new step has to stand there in the order
// of play.
void PopupCardTutorial::PlayCurStep(Step step) {
    _eCurStep = step;
    CSoundManager::PlayEffect(UI_Common_Button_L);
}

Async<> PopupCardTutorial::SayBeside(Ref<Object> widget, std::string key) {
    Shown shown(speaker);
    PlaceBeside(speaker, widget);
    co_await Say(speaker->Find("TextBox"), GetString(key));
}

Async<> PopupCardTutorial::FromTheList() {
    co_await ChooseCard();
    PlayCurStep(Step::Dec_CardInfo);
    // Skipping is offered only once a card is chosen, because a skip leads to LevelUp, which works
    // on the detail view.
    ShowSkipButton();
    co_await SayBeside(Detail()->TutorialItemRoot(), "Tuto_Char_String_026");
    co_await ExplainItems();
    co_await GiveItem();
    co_await SaveGift();
}

Async<> PopupCardTutorial::Resume() {
    // Set directly, without the button sound. From this step on a skip goes to Finish and does not
    // save the gift again.
    _eCurStep = Step::Focus_LevelUpItem;
    co_await FirstCardShown();
    ManagementCardListUI::Instance()->OpenSkipTutorial();
    co_await Seconds(DelayTime); // The detail view slides in.
    // A game that ended between the level-up and the last save has left no item to use.
    const bool hasItem = GiftSlot()->Get<CardLevelUpItemSlotUI>()->TotalItemCount() > 0;
    // With a count of 0 LevelUp would wait for a tap on a slot that has nothing to use.
    co_await (hasItem ? LevelUp() : ExplainAbilities());
}

Async<> PopupCardTutorial::ChooseCard() {
    co_await FirstCardShown();
    co_await Seconds(DelayTime); // The list slides in.
    Ref<CharacterCardItemUI> card = ManagementCardListUI::Instance()->GetTutorialCard();
    card->SetNewIcon(false);
    LiftedWidget lifted(&card->GetObject(), dim, Taps::Own);
    Glow glow(&card->GetObject());
    co_await TapGuidedAfterMiss(&card->GetObject(), dim);
}

Async<> PopupCardTutorial::ExplainItems() {
    constexpr float SmallScale = 0.1f, GrowSeconds = 0.5f;
    PlayCurStep(Step::Dec_LevelUpItem);
    Ref<Object> items = Detail()->TutorialItemRoot();
    Detail()->UseExpItem = true;
    LiftOnPlate(items);
    items->SetScale({SmallScale, SmallScale, 1});
    // Awaited, so that the speaker is placed beside the items at their full size.
    co_await ScaleTo(*items, {1, 1, 1}, GrowSeconds, Ease::OutQuad);
    co_await SayBeside(items, "Tuto_Char_String_027");
    PlayCurStep(Step::Ready_LevelUp);
    co_await SayBeside(items, "Tuto_Char_String_028");
    PlayCurStep(Step::Delay_LevelUp);
    co_await SayBeside(items, "Tuto_Char_String_029");
    PutBack();
}

Async<> PopupCardTutorial::GiveItem() {
    constexpr float AdmireSeconds = 1.3f, ShrinkSeconds = 1.2f, FlightSeconds = 1.5f, SlotScale = 0.35f;
    PlayCurStep(Step::FxGet_LevelUpItem);
    Shown shownGift(gift);
    {
        // The label lives in its own block: it goes with the tap, while the gift stays visible for
        // its flight.
        Shown shownLabel(giftLabel);
        co_await Seconds(AdmireSeconds);
        co_await NextTap(dim);
    }
    PlayCurStep(Step::Tween_LevelUpItem);
    LiftOnPlate(Detail()->TutorialItemRoot());
    // Not awaited, so the gift shrinks while it flies. It has its final size after 1.2 seconds,
    // 0.3 seconds before it reaches the slot.
    ScaleTo(*gift, {SlotScale, SlotScale, 1}, ShrinkSeconds);
    co_await MoveToWorld(*gift, GiftSlot()->Find("IconArea/Image")->GetWorldPosition(), FlightSeconds, Ease::OutQuad);
}

// The first run and an early skip meet here. The skip flag is cleared after the save, so the last
// save reports a skip only if the player skips once more.
Async<> PopupCardTutorial::SaveGift() {
    PlayCurStep(Step::Focus_LevelUpItem);
    co_await SaveStep(TutorialSteps::CardLevelUpBegun, _isSkipLog, true, dim);
    _isSkipLog = false;
    co_await LevelUp();
}

Async<> PopupCardTutorial::LevelUp() {
    ShowSkipButton(false);
    Detail()->UseExpItem = true;
    LiftOnPlate(Detail()->TutorialItemRoot(), Taps::Own);
    {
        Ref<Object> slot = GiftSlot();
        // The slot may have been drawn before the gift was saved, so its count is refreshed before
        // the tap.
        slot->Get<CardLevelUpItemSlotUI>()->UpdateItemCount();
        Glow glow(slot);
        co_await TapGuidedAfterMiss(slot, dim);
        slot->Get<CardLevelUpItemSlotUI>()->TutorialUseItem();
    }
    PlayCurStep(Step::Focus_LevelUpBtn);
    co_await PressLevelUp();
    // The item is still chosen if the server has refused.
    while (GiftSlot()->Get<CardLevelUpItemSlotUI>()->UseItemCount() > 0) {
        // The first attempt has no skip button. After a refusal it appears, so that the player can
        // leave this loop.
        ShowSkipButton();
        co_await PressLevelUp();
    }
    co_await ExplainAbilities();
}

Async<> PopupCardTutorial::PressLevelUp() {
    constexpr double WatchSeconds = 1.5;
    // A repeated attempt finds the dim layer clear from the one before.
    SetDimClear(false);
    {
        Ref<Object> button = Detail()->TutorialLevelUpRoot();
        LiftedWidget lifted(button, dim, Taps::Own);
        Glow glow(button);
        co_await TapGuidedAfterMiss(button->Find("On"), dim);
    }
    PutBack();
    SetDimClear(true);
    co_await Seconds(WatchSeconds);
    Ref<CardLevelUpUI> tab = Detail()->GetObject().InChildren<CardLevelUpUI>(true);
    // The fixed wait gives time to watch, and this one covers a slower answer. LevelUp reads the
    // item count right afterwards and needs the outcome by then.
    co_await Until([tab] { return !tab->IsWaitingForAnswer(); });
}

Async<> PopupCardTutorial::ExplainAbilities() {
    PlayCurStep(Step::Dec_Ability);
    SetDimClear(false);
    ShowSkipButton();
    LiftOnPlate(Detail()->TutorialInfoRoot());
    co_await SayBeside(Detail()->TutorialInfoRoot(), "Tuto_Char_String_032");
    co_await Finish();
}

Async<> PopupCardTutorial::Finish() {
    // This step comes first because OnSkip ignores a skip from here on, so the farewell and its
    // save are not started twice.
    PlayCurStep(Step::Dec_End);
    PutBack();
    ShowSkipButton(false);
    farewell->SetActive(true);
    co_await Say(farewell->Find("TextBox"), GetString("Tuto_Char_String_037"));
    co_await SaveStep(TutorialSteps::CardLevelUp, _isSkipLog, true, dim);
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::QS_CH01_05_5_CLEAR);
    CardManagementCanvasManager::Instance()->ForceBackFromContent();
    Close();
}

// Replacing the script also drops the answer of a save that is under way.
void PopupCardTutorial::OnSkip() {
    if (_eCurStep == Step::Dec_End) return;
    script.Stop();
    PutBack();
    SetDimClear(false);
    _isSkipLog = true;
    // A skip at Ready_LevelUp still saves the gift, and the player then does the level-up. A skip
    // at Focus_LevelUpBtn goes straight to the farewell.
    if (_eCurStep < Step::Focus_LevelUpItem) {
        script = SaveGift();
        return;
    }
    Detail()->UseExpItem = false;
    script = Finish();
}

} // namespace game
