/*
 * Leads the player through levelling a card up, one coroutine per step, which Action picks by
 * _eCurStep. The steps borrow widgets from the card list and the detail view, lift them above the
 * dim layer and wait for taps. Something lifted by LiftOnPlate stays up across steps until
 * PutBack, and the speaker and the gift stay visible until CloseObj. The save in SaveGift has to
 * precede UseGift, because it brings the item that is used there. OnSkip stops the running script,
 * tidies up and jumps to that save or to the farewell.
 */
#include "game/cards/popups/popup_card_tutorial.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/tabs/card_level_up_item_slot_ui.h"
#include "game/cards/tabs/card_level_up_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/publisher/marketing_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupCardTutorial::Kind = POPUP_TYPE::TUTORIAL_CARD_LEVEL;
DESCRIBE(PopupCardTutorial, SteppedTutorial, FIELD(speaker, "CircleMemberImage"), FIELD(gift, "Fx_ExpUpTutorial01"),
         FIELD(giftLabel, "ScreenTouchLabel"), FIELD(farewell, "Speaker"), FIELD(_goCardGlow), FIELD(_goItemGlow), FIELD(_goBtnGlow05));

static Ref<ManagementCardInfoUI> Detail() { return ManagementCardInfoUI::Instance(); }

// The gift is the item of the second slot.
static Ref<Object> GiftSlot() { return Detail()->TutorialItemRoot()->Child(1); }

// The list may not have its cards yet when the tutorial opens, so both starts wait here before
// they touch it.
static Async<> FirstCardShown() {
    return Until([] { return bool(ManagementCardListUI::Instance()->GetTutorialCard()); });
}

// Neither start plays the button sound.
void PopupCardTutorial::OpenUI(bool isFirst) {
    _isSkipLog = false;
    // Play starts a script without going through PlayCurStep, so the step is set by hand. Resume
    // stands in for Focus_LevelUpItem, and the level-up button follows it.
    _eCurStep = isFirst ? ShowCard_ListPage : Focus_LevelUpItem;
    Play(isFirst ? ChooseCard() : Resume());
}

void PopupCardTutorial::PlayCurStep() {
    // From Max on, Action leads to Finish, which plays a sound of its own.
    if (_eCurStep < Max) {
        TutorialManager::HideTouchInduceEffect();
        CSoundManager::PlayEffect(UI_Common_Button_L);
    }
    SteppedTutorial::PlayCurStep();
}

Async<> PopupCardTutorial::Action(int step) {
    switch (step) {
        case ShowCard_ListPage: return ChooseCard();
        case Dec_CardInfo: return IntroduceCard();
        case Dec_LevelUpItem: return ShowItems();
        case Ready_LevelUp: return SayBeside(Detail()->TutorialItemRoot(), "Tuto_Char_String_028");
        case Delay_LevelUp: return SayBeside(Detail()->TutorialItemRoot(), "Tuto_Char_String_029");
        case FxGet_LevelUpItem: return ShowGift();
        case Tween_LevelUpItem: return FlyGiftToSlot();
        case Focus_LevelUpItem: return SaveGift();
        case Focus_LevelUpBtn: return LevelUp();
        case Dec_Ability: return ExplainAbilities();
        case Dec_End: return SayFarewell();
        default: return Finish();
    }
}

void PopupCardTutorial::CloseObj() {
    for (Ref<Object> part : {speaker, gift, giftLabel, farewell}) part->SetActive(false);
}

// The key is taken by value, because a coroutine may still need it when the caller's temporary
// string is gone.
Async<> PopupCardTutorial::SayBeside(Ref<Object> widget, std::string key) {
    speaker->SetActive(true);
    PlaceBeside(speaker, widget);
    co_await ShowTextUntilTap(speaker->Find("TextBox"), GetString(key));
}

// The steps.

Async<> PopupCardTutorial::Resume() {
    co_await FirstCardShown();
    ManagementCardListUI::Instance()->OpenSkipTutorial();
    co_await Seconds(DelayTime); // The detail view slides in.
    // A game that ended between the level-up and the last save has left no item to use.
    bool hasItem = GiftSlot()->Get<CardLevelUpItemSlotUI>()->TotalItemCount() > 0;
    // Without an item there is nothing to level up with. Setting the step to Focus_LevelUpBtn
    // passes over the button, so that Dec_Ability comes next.
    if (hasItem) co_await UseGift();
    else _eCurStep = Focus_LevelUpBtn;
}

Async<> PopupCardTutorial::ChooseCard() {
    co_await FirstCardShown();
    co_await Seconds(DelayTime); // The list slides in.
    Ref<CharacterCardItemUI> card = ManagementCardListUI::Instance()->GetTutorialCard();
    card->SetNewIcon(false);
    // The lift and the glow are tied to this scope and last until the card has been tapped.
    LiftedWidget lifted(card->ObjectRef(), dim, Taps::Own);
    Glow glow(card->ObjectRef(), _goCardGlow.c_str());
    co_await TapGuidedAfterMiss(card->ObjectRef(), dim);
}

Async<> PopupCardTutorial::IntroduceCard() {
    ShowSkipButton();
    co_await SayBeside(Detail()->TutorialItemRoot(), "Tuto_Char_String_026");
}

Async<> PopupCardTutorial::ShowItems() {
    constexpr float SmallScale = 0.1f, GrowSeconds = 0.5f;
    CloseObj();
    Ref<Object> items = Detail()->TutorialItemRoot();
    Detail()->UseExpItem = true;
    LiftOnPlate(items);
    // Starts at a tenth of the size, so that the items grow to full size in half a second before
    // they are explained.
    items->SetScale({SmallScale, SmallScale, 1});
    co_await ScaleTo(*items, {1, 1, 1}, GrowSeconds, Ease::OutQuad);
    co_await SayBeside(items, "Tuto_Char_String_027");
}

Async<> PopupCardTutorial::ShowGift() {
    constexpr float AdmireSeconds = 1.3f;
    CloseObj();
    PutBack();
    // The gift stays active after this step, because FlyGiftToSlot moves it. Its label is bound to
    // the scope and goes with the step.
    gift->SetActive(true);
    Shown shownLabel(giftLabel);
    co_await Seconds(AdmireSeconds);
    // The tap is awaited after the 1.3 seconds, so an earlier one does not cut the view of the
    // gift short.
    co_await NextTap(dim);
}

Async<> PopupCardTutorial::FlyGiftToSlot() {
    constexpr float ShrinkSeconds = 1.2f, FlightSeconds = 1.5f, SlotScale = 0.78f;
    LiftOnPlate(Detail()->TutorialItemRoot());
    // Not awaited, so the gift shrinks while it flies: it has its final size after 1.2 seconds and
    // lands after 1.5.
    ScaleTo(*gift->Find("Fx_ExpUpTutorial01/Fx_Obj"), {SlotScale, SlotScale, 1}, ShrinkSeconds);
    co_await MoveToWorld(*gift, GiftSlot()->Find("IconArea/Image")->GetWorldPosition(), FlightSeconds, Ease::OutQuad);
}

Async<> PopupCardTutorial::SaveGift() {
    co_await SaveStep(TutorialSteps::CardLevelUpBegun, _isSkipLog, true, dim);
    // The flag belongs to the save just made. Left set, it would mark the final save as skipped,
    // too.
    _isSkipLog = false;
    co_await UseGift();
}

Async<> PopupCardTutorial::UseGift() {
    CloseObj();
    // Skipping is off while the player has to use the item.
    ShowSkipButton(false);
    Detail()->UseExpItem = true;
    LiftOnPlate(Detail()->TutorialItemRoot(), Taps::Own);
    Ref<Object> slot = GiftSlot();
    // The save has just brought the gift, so the slot's count is read again before the player is
    // asked to tap it.
    slot->Get<CardLevelUpItemSlotUI>()->UpdateItemCount();
    Glow glow(slot, _goItemGlow.c_str());
    co_await TapGuidedAfterMiss(slot, dim);
    // Chooses the item for the level-up. LevelUp later reads the slot's use count to see whether
    // it was spent.
    slot->Get<CardLevelUpItemSlotUI>()->TutorialUseItem();
}

Async<> PopupCardTutorial::LevelUp() {
    // The first try comes without a skip button. If the item is still chosen afterwards, the loop
    // offers one, so a repeated refusal does not trap the player.
    co_await PressLevelUp();
    // The item is still chosen if the server has refused.
    while (GiftSlot()->Get<CardLevelUpItemSlotUI>()->UseItemCount() > 0) {
        ShowSkipButton();
        co_await PressLevelUp();
    }
}

Async<> PopupCardTutorial::PressLevelUp() {
    constexpr double WatchSeconds = 1.5;
    SetDimClear(false);
    {
        // The inner block ends the lift and the glow right after the tap, before PutBack and the
        // clear view of the level-up.
        Ref<Object> button = Detail()->TutorialLevelUpRoot();
        LiftedWidget lifted(button, dim, Taps::Own);
        Glow glow(button, _goBtnGlow05.c_str());
        co_await TapGuidedAfterMiss(button->Find("On"), dim);
    }
    PutBack();
    SetDimClear(true);
    co_await Seconds(WatchSeconds);
    Ref<CardLevelUpUI> tab = Detail()->GetObject().InChildren<CardLevelUpUI>(true);
    // LevelUp checks the item's use count next, which tells success from refusal only once the
    // answer is in.
    co_await Until([tab] { return !tab->IsWaitingForAnswer(); });
}

Async<> PopupCardTutorial::ExplainAbilities() {
    // Undoes the clear dim layer that PressLevelUp left for watching.
    SetDimClear(false);
    ShowSkipButton();
    LiftOnPlate(Detail()->TutorialInfoRoot());
    co_await SayBeside(Detail()->TutorialInfoRoot(), "Tuto_Char_String_032");
}

Async<> PopupCardTutorial::SayFarewell() {
    CloseObj();
    PutBack();
    ShowSkipButton(false);
    farewell->SetActive(true);
    co_await ShowTextUntilTap(farewell->Find("TextBox"), GetString("Tuto_Char_String_037"));
}

Async<> PopupCardTutorial::Finish() {
    // If a skip led to the farewell, the flag is still set here and goes out with this save.
    co_await SaveStep(TutorialSteps::CardLevelUp, _isSkipLog, true, dim);
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::QS_CH01_05_5_CLEAR);
    CSoundManager::PlayTouchSound(); // The dim layer, whose tap leads here, has no sound of its own.
    CardManagementCanvasManager::Instance()->ForceBackFromContent();
    Close();
}

// The server hands out the gift with the first save. Until then, a skip leads to that save, which may have been refused.
void PopupCardTutorial::OnSkip() {
    if (_eCurStep >= Dec_End) return;
    // Stopped first, so that the old step cannot go on while its widgets are put away.
    script.Stop();
    CloseObj();
    PutBack();
    SetDimClear(false);
    bool hasGift = TutorialManager::Instance().CurrentStep >= TutorialSteps::CardLevelUpBegun;
    if (hasGift) Detail()->UseExpItem = false;
    // A skip during Dec_CardInfo without the gift goes to SaveGift, and the player still uses the
    // item. A later skip, with the gift saved, goes to the farewell.
    _eCurStep = hasGift ? Dec_End : Focus_LevelUpItem;
    _isSkipLog = true;
    PlayCurStep();
}

} // namespace game
