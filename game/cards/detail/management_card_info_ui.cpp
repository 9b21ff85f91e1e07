/*
 * Runs the detail view of one card. OpenUI replaces the requested card by the highest stage the
 * player owns, keeps that in _stMCard, opens a tab and redraws through UpdateCardInfo. The tab
 * views work on the same card and are told to drop their data when it changes. Paging moves
 * CurCardIndex through the shared list and opens the view again with its tab kept. Initialize has
 * to run before the first OpenUI, because it binds the buttons and attaches the tabs. CloseUI
 * leads back to the list, whereas Release just stops the effects and forgets the card.
 */
#include "game/cards/detail/management_card_info_ui.h"
#include "engine/anim/animator.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/card_action_move.h"
#include "game/cards/detail/detail_parts.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/popups/popup_card_mission.h"
#include "game/cards/tabs/card_evolution_ui.h"
#include "game/cards/tabs/card_level_up_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {

using enum MANAGEMENT_CATEGORY_TAB;
using Cards = CardManagementManager;

// The order of paths separated by "|" becomes the index: stage lists follow CardStage, and
// tabViews follows MANAGEMENT_CATEGORY_TAB. The level-up and evolution tabs are bound twice, once
// in tabViews and once under their own type. Fields marked Optional may be null and are checked
// before use.
DESCRIBE(ManagementCardInfoUI, Component, FIELD(stageMovers, "Info/Card|Info/Card_Evo|Info/Card_Evo2"),
         FIELD(stageWidgets, "Info/Card/New_CharacterCard|Info/Card_Evo/New_CharacterCard|Info/Card_Evo2/New_CharacterCard"),
         FIELD(_uiCategoryTab, "Bottom/Tab"),
         FIELD(tabViews, "Bottom/Card_LevelUp|Bottom/Card_Evolution|Bottom/Card_Making|Bottom/Card_Exchange"),
         FIELD(_csCardLevelUpUI, "Bottom/Card_LevelUp"), FIELD(_csCardEvUI, "Bottom/Card_Evolution"),
         FIELD(uiAbility, "Info/EtcInfo/CardAbility"), FIELD(haveCount, "Info/CardCount/Text"), FIELD(lockCount, "Info/LockCount/Text"),
         FIELD(cardLv, "Info/EtcInfo/LevelInfo/LV"), FIELD(cardExp, "Info/EtcInfo/LevelInfo/Num"),
         FIELD(cardMax, "Info/EtcInfo/LevelInfo/Max"), FIELD(expGaugePre, "Info/EtcInfo/PrevSlider"),
         FIELD(expGauge, "Info/EtcInfo/Slider"), FIELD(_goFxExpUp, "Info/FxCard/Fx_CardLevelUP01"),
         FIELD(_aniExpUp, "Info/FxCard/Fx_CardLevelUP01/Fx_CardLevelUP01"), FIELD(_goFxLevelUp, "Info/FxCard/Fx_CardLevelUP02"),
         FIELD(_aniLevelUp, "Info/FxCard/Fx_CardLevelUP02/Fx_CardLevelUP02"),
         FIELD(_goFxEvolution,
               "Info/Fx_CardEvolution01_dev01_pre|Info/FxCard/Fx_CardEvolution01_dev01|"
               "Info/FxCard/Fx_CardEvolution02_dev01|Info/FxCard/Fx_CardEvolution02_dev01_pre"),
         FIELD(_goFxEvolution2Card,
               "Info/FxCard/Fx_CardEvolution02_dev01/Fx_CardEvolution01/pos_center/evo01/card|"
               "Info/FxCard/Fx_CardEvolution02_dev01/Fx_CardEvolution01/pos_center/evo02/card"),
         FIELD(cardMissionButton, "Info/CardMission"), FIELD(_goNewMissionReward, "Info/CardMission/NewIcon"),
         FIELD(_btnCheck, "Info/Btn_Check"), FIELD(_goCheckOn, "Info/Btn_Check/On"), FIELD(evolutionShopButton, "Info/BtnEvolutionShop"),
         FIELD(_btnPhotoalbum, "Info/BtnPhotoAlbum", Optional), FIELD(_goRightButton, "RightButton", Optional),
         FIELD(_goLeftButton, "LeftButton", Optional));

// Climbs by looking up EvCard among the player's cards. A stage that is not found leaves `card`
// unchanged, so later rounds repeat the same lookup and a gap ends the climb: with the base and
// second stage owned but not the first, the base is returned. A card without any owned later stage
// comes back as it was, even if the player does not own it.
static Ref<CMemberCardItem> HighestOwnedStage(Ref<CMemberCardItem> card) {
    for (int stage = FirstStage; stage < StageCount; ++stage) {
        Ref<CMemberCardItem> next = CInventoryManager::GetMemberCard(card->GetMemberCardItemAttr()->EvCard);
        if (next) card = next;
    }
    return card;
}

// Matches by item id, skips null entries and returns end() if no entry fits.
static CardList::iterator FindCard(CardList& cards, long id) {
    return std::ranges::find_if(cards, [id](const Ref<CMemberCardItem>& card) { return card && card->GetItemID() == id; });
}

// Needs a shown card, since _stMCard is read without a check.
Cards::Attr ManagementCardInfoUI::Attr() const { return _stMCard->GetMemberCardItemAttr(); }

void ManagementCardInfoUI::Initialize() {
    InitUI();
    InitSwapCard();
    // InitUI has by now reached the evolution tab through StopEffects, so that tab's InitUI must
    // work before Attach.
    for (Ref<CardTabView> view : tabViews) view->Attach(this);
    SetActive(false);
}

void ManagementCardInfoUI::InitUI() {
    for (Ref<CharacterCardItemUI> widget : stageWidgets) widget->Init();
    // The ability types used here start at 1, so row 0 gets type 1.
    for (int i = 0; i < AbilityCount; ++i)
        uiAbility.at(i)->GetObject().GetOrAdd<EventToolTip>()->SetAbilityType(MEMBER_ABILITY_TYPE(i + 1));
    for (int i = 0; i < int(E_MAX); ++i)
        _uiCategoryTab.at(i)->button->Bind(this, [this, i] { OnBtnCategoryTab(MANAGEMENT_CATEGORY_TAB(i)); });
    StopEffects();
    _goNewMissionReward->SetActive(false);
    // The check mark's present state decides the request: if it is off, true is sent and the stage
    // is offered as representative; if it is on, false is sent.
    _btnCheck->Bind(this, [this] { return SendRepresentCard(!_goCheckOn->IsActiveSelf()); });
    evolutionShopButton->Bind(this, [this] { ShopPopups::BuyEvolution({this, &Self::OnEvolutionStoneBought}); });
    cardMissionButton->Bind(this, &Self::OnBtnCardMission);
    if (_btnPhotoalbum) _btnPhotoalbum->Bind(this, &Self::OnBtnPhotoAlbum);
    if (_goRightButton) _goRightButton->Bind(this, [this] { TurnPage(1); });
    if (_goLeftButton) _goLeftButton->Bind(this, [this] { TurnPage(-1); });
    CurCardIndex.Bind(this, &Self::ShowPagingButtons);
}

// Once _stMCard is empty, UpdateCardInfo, SetCardList and SetNewIcon return early, so a late call
// draws nothing.
void ManagementCardInfoUI::Release() {
    StopEffects();
    for (Ref<CardTabView> view : tabViews) view->Release();
    LvUpData = nullptr;
    _stMCard = {};
    _curOpenTab = None;
    hasBackEvent = false;
}

// Opening and closing.

void ManagementCardInfoUI::OpenUI(Ref<CMemberCardItem> card, bool gotoMakeUI, bool moveCard) {
    if (!card) return;
    SetActive(true);
    StopEffects();
    // From here on two cards matter: `shown` is drawn, while `card`, the one asked for, still
    // decides in OpenFirstTab whether crafting comes first.
    Ref<CMemberCardItem> shown = HighestOwnedStage(card);
    // A link or the full-screen card may bring another card while the view is open. No tab may go on with the terms of the last one.
    if (!(shown == _stMCard)) {
        ClearCategoryData();
        if (!moveCard) _curOpenTab = None;
    }
    // Must be set before a tab opens, because OpenSubUI redraws this card and hands it to the
    // tab's view.
    _stMCard = shown;
    // The exchange pushes the back event only on the first opening. A further OpenUI finds the
    // flag set and adds none, so a single back event belongs to the open view.
    if (!moveCard && !std::exchange(hasBackEvent, true))
        CardManagementCanvasManager::Instance()->AddBackEvent({this, &Self::ActionBackEvent});

    // Paging goes straight to OpenSubUI, because OnBtnCategoryTab would refuse a tab that is
    // already open.
    if (moveCard) OpenSubUI(_curOpenTab);
    else OpenFirstTab(*card, gotoMakeUI);
    // OnBtnCategoryTab may have returned without drawing, as when the tabs are blocked, so the
    // card is drawn here in either case.
    UpdateCardInfo(_stMCard);
    ShowHudTitle();
    SetActiveIfPresent(_btnPhotoalbum, Cards::IsUsedByPhotoAlbum(_stMCard->GetItemID()));
    ShowFirstTimeHint();
}

// Raises the card to its highest owned stage first, as OpenUI does, so an earlier stage of the
// shown card also counts as showing. The card must not be null.
bool ManagementCardInfoUI::IsShowing(Ref<CMemberCardItem> card) const { return HighestOwnedStage(card) == _stMCard; }

// Used on opening, closing and release, and after buying evolution stones. Both gauge routines are
// stopped so that neither carries on with numbers of a card that is no longer shown.
void ManagementCardInfoUI::StopEffects() {
    _updateGauge.Stop();
    resultGauge.Stop();
    _csCardEvUI->InitUI();
    ResetAddAbilityTween();
    _goFxExpUp->SetActive(false);
    _goFxLevelUp->SetActive(false);
    DeactiveFxEvolution();
}

// Shows at most one hint per call, and evolution comes first. The exchange hint gets its turn when
// the evolution hint has been seen or the card cannot evolve, and it needs at least two copies.
void ManagementCardInfoUI::ShowFirstTimeHint() {
    if (!Preferences::Has(EvolutionHintSeenKey) && _stMCard->evolutable == 1) TutorialPopups::ShowCardEvoTutorial();
    else if (!Preferences::Has(ExchangeHintSeenKey) && _stMCard->ItemCount > 1) TutorialPopups::ShowCardChangeTutorial();
}

// Here the back event is already being handled. Clearing the flag first keeps CloseUI from popping
// another one.
void ManagementCardInfoUI::ActionBackEvent() {
    hasBackEvent = false;
    CloseUI();
}

void ManagementCardInfoUI::CloseUI() {
    // A link closes the view without the back key.
    if (std::exchange(hasBackEvent, false)) CardManagementCanvasManager::Instance()->DirectPopBackEvent();
    _curOpenTab = None;
    Ref<ManagementCardListUI> list = ManagementCardListUI::Instance();
    list->SetDataUpdate();
    // The list takes a row, not a card: if a row held four cards, index 9 would give row 2.
    list->OpenUI(CurCardIndex / ManagementCardListUI::CardsPerRow);
    ClearCategoryData();
    StopEffects();
    SetActive(false);
}

// The closed view still remembers its last card, whose name must not stand over the list.
void ManagementCardInfoUI::ShowHudTitle() {
    bool showsCard = _stMCard && GetObject().IsActiveSelf();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB, showsCard ? Attr()->Name_ID : "Common_Card_Management");
}

// Paging.

void ManagementCardInfoUI::SetCardList(std::shared_ptr<CardList> cards) {
    _CurCardItemList = cards;
    SetCardList();
}

// Looks for the id of the stage that is shown. If the list has no entry for it, the index becomes
// -1.
void ManagementCardInfoUI::SetCardList() {
    if (!_stMCard || !_CurCardItemList) return;
    auto found = FindCard(*_CurCardItemList, _stMCard->GetItemID());
    CurCardIndex = found == _CurCardItemList->end() ? -1 : int(found - _CurCardItemList->begin());
    ShowPagingButtons(); // The same index may be the last one of another list.
}

// The list is shared, so every holder of the same pointer sees the replacement. The entry keeps
// its position, and CurCardIndex stays valid.
void ManagementCardInfoUI::UpdateCardItemList(Ref<CMemberCardItem> item, Ref<CMemberCardItem> evItem) {
    if (!item || !_CurCardItemList) return;
    auto found = FindCard(*_CurCardItemList, item->GetItemID());
    if (found != _CurCardItemList->end()) *found = evItem ? evItem : item;
}

// In a list of three, index 0 shows only the right button, 1 shows both and 2 only the left. At -1
// the left button is hidden and the right one leads to the first entry.
void ManagementCardInfoUI::ShowPagingButtons() {
    SetActiveIfPresent(_goLeftButton, CurCardIndex > 0);
    if (_CurCardItemList) SetActiveIfPresent(_goRightButton, CurCardIndex + 1 < int(_CurCardItemList->size()));
}

// Pages do not wrap around: a step past either end does nothing.
void ManagementCardInfoUI::TurnPage(int by) {
    int index = CurCardIndex + by;
    if (!_CurCardItemList || index < 0 || index >= int(_CurCardItemList->size())) return;
    // OpenUI clears the tabs only for a different card. This call also covers an entry that leads
    // to the stage already shown.
    ClearCategoryData();
    CurCardIndex = index;
    OpenUI((*_CurCardItemList)[index], false, true);
    UpdateSubUI();
}

// The tabs.

void ManagementCardInfoUI::OpenFirstTab(const CMemberCardItem& requested, bool gotoMakeUI) {
    // Judges the requested card, not the stage shown: with no copy and a making index above 0 it
    // opens Making. Without such an index the list's sort type chooses the tab.
    bool mustBeCrafted = requested.ItemCount < 1 && Cards::GetMakingCardIndex(requested.GetItemID()) > 0;
    if (mustBeCrafted || gotoMakeUI) OnBtnCategoryTab(Making);
    else SetSortType();
}

// The sort type picks the tab that fits it; others, such as the initial HaveCard, land in the
// default and open Strengthen.
void ManagementCardInfoUI::SetSortType() {
    switch (CurrentSortType) {
        case SortType::MakeCard: return OnBtnCategoryTab(Making);
        case SortType::ExChangeCard: return OnBtnCategoryTab(Decomposition);
        case SortType::EvoCard: return OnBtnCategoryTab(Evolution);
        default: return OnBtnCategoryTab(Strengthen);
    }
}

void ManagementCardInfoUI::OnBtnCategoryTab(MANAGEMENT_CATEGORY_TAB tab) {
    // A view stays hidden if the server has refused its terms. A second tap then asks again.
    bool isOpen = tab == _curOpenTab && tabViews[int(tab)]->GetObject().IsActiveSelf();
    // The guard also refuses calls from code while a TabsBlocked lives, and the open tab then
    // stays as it is.
    if (!IsCanTabClick() || isOpen) return;
    for (int i = 0; i < int(E_MAX); ++i) _uiCategoryTab[i]->SetSelected(i == int(tab));
    _goFxLevelUp->SetActive(false);
    _isUpdateGauge = false;
    OpenSubUI(tab);
}

// Redraws with the card overload, which drops the experience of items chosen in the last tab. All
// views are closed before one is opened, so two never stay open together; None and E_MAX leave all
// of them closed.
void ManagementCardInfoUI::OpenSubUI(MANAGEMENT_CATEGORY_TAB tab) {
    _curOpenTab = tab;
    UpdateCardInfo(_stMCard);
    for (Ref<CardTabView> view : tabViews) view->CloseUI();
    if (tab == Evolution) _csCardEvUI->InitUI();
    if (tab != None && tab != E_MAX) tabViews[int(tab)]->OpenUI(_stMCard);
}

void ManagementCardInfoUI::UpdateSubUI() {
    if (_curOpenTab != None && _curOpenTab != E_MAX) tabViews[int(_curOpenTab)]->SetItemCount();
    SetNewIcon();
}

// Reaches the closed tabs too, because switching tabs closes a view without clearing its data.
void ManagementCardInfoUI::ClearCategoryData() {
    for (Ref<CardTabView> view : tabViews) view->ClearData();
}

// Redrawing.

void ManagementCardInfoUI::UpdateCardInfo() {
    if (!_stMCard) return;
    // Stops the preview before its start values are reset below, so that it cannot draw over them.
    _updateGauge.Stop();
    SetCharacterCardUI();
    int locked = _stMCard->LockCount();
    // Shows the copies that are free to use. The cap applies before the locked ones are taken off:
    // with a cap of 100, 120 owned and 5 locked would show 95.
    haveCount->SetText(std::to_string(std::min(_stMCard->ItemCount, CSysDefines::MAX_CARD_HAVE_COUNT) - locked));
    lockCount->SetText(std::to_string(locked));
    _iPreLevel = _stMCard->CurLv;
    _iNextLevel = _stMCard->CurLv;
    _lNextExp = _stMCard->CurExp;
    SetLevelUI(_stMCard->CurLv);
    SetCardExp(_stMCard->CurExp, _stMCard->MaxExp);
    SetTodayConditionBuff(_stMCard->CurLv);
    SetNewIcon();
    CheckUpdateCardExp();
}

// InitCardInfo has to come before the redraw: UpdateCardInfo() by itself leaves TotalAddExp alone,
// and items chosen earlier would still count.
void ManagementCardInfoUI::UpdateCardInfo(Ref<CMemberCardItem> card) {
    if (!card) return;
    _stMCard = card;
    InitCardInfo();
    UpdateCardInfo();
}

void ManagementCardInfoUI::InitCardInfo() {
    TotalAddExp = 0;
    SetStateExpGauge(false);
}

// Does nothing for a card with at least one copy. The value is stored in the card object itself,
// where the redraw reads it.
void ManagementCardInfoUI::SetNoneHaveCardInfoUI(long maxExp) {
    if (!_stMCard || _stMCard->ItemCount >= 1) return;
    _stMCard->MaxExp = maxExp;
    UpdateCardInfo(_stMCard);
}

void ManagementCardInfoUI::SetNewIcon() {
    if (!_stMCard) return;
    _uiCategoryTab[int(Making)]->goNew->SetActive(Cards::IsCanMaking(*_stMCard, true));
    _uiCategoryTab[int(Evolution)]->goNew->SetActive(Cards::IsCanEvolution(*_stMCard));
    _goNewMissionReward->SetActive(_stMCard->IsFeelReward());
}

// Lasts until the next SetNewIcon, which works out the evolution icon afresh.
void ManagementCardInfoUI::DeActiveEvoIcon() { _uiCategoryTab[int(Evolution)]->goNew->SetActive(false); }

// The buttons around the card.

void ManagementCardInfoUI::OnEvolutionStoneBought() {
    // The purchase may finish after the player has changed tabs, and then there is no evolution
    // view to refresh.
    if (_curOpenTab != Evolution) return;
    // The shop may have been opened during an evolution's effect, when the view still shows the earlier stage.
    StopEffects();
    _stMCard = HighestOwnedStage(_stMCard);
    // OnBtnCategoryTab would ignore the tab that is already open, so it is reopened directly.
    OpenSubUI(Evolution);
}

void ManagementCardInfoUI::OnBtnPhotoAlbum() {
    // Until the tutorial step reaches its last number, the button only shows a message. After that
    // the album opens at the origin card rather than at the shown stage.
    bool isAlbumOpen = TutorialManager::Instance().CurrentStep >= TutorialManager::GetTutorialLastNumber();
    if (isAlbumOpen) CollectionPopups::ShowPopupPhotoAlbum(Cards::FindOriginCard(_stMCard->GetItemID()));
    else CPopupManager::ShowOneButton("Tuto_MainLobby_String_014", "Common_OK");
}

void ManagementCardInfoUI::OnBtnCardMission() {
    if (!IsCanTabClick()) return;
    CSoundManager::PlayTouchSound();
    if (Ref<PopupCardMission> popup = CardPopups::ShowPopupCardMissionUI(_stMCard)) popup->_onReward = {this, &Self::OnCardRewardClaimed};
}

void ManagementCardInfoUI::OnCardRewardClaimed(std::optional<MobileAlarm> events) {
    UpdateSubUI();
    // An event id of -1 counts as no event. The data is copied into a shared pointer because
    // `events` ends with this call, while the coroutine still needs it after its waits.
    if (events && events->GetEventId() != -1) RunWhileAlive(AnnouncePhoneEvents(std::make_shared<const MobileAlarm>(*events)));
}

// CAlramManager announces an event once its files are on the device. Those that could not be downloaded here it fetches later.
Async<> ManagementCardInfoUI::AnnouncePhoneEvents(std::shared_ptr<const MobileAlarm> events) {
    // C++ does not allow co_await inside a catch handler, so the flag carries the case out to
    // where the popup can be awaited.
    bool lacksSpace = false;
    try {
        co_await CPhotoAlbumManager::DownloadResourcesByTag(Format("mobile_event/id/{0}", events->GetEventId()),
                                                            GetString(Attr()->Name_ID));
    } catch (const UserCancelException&) {
        // Of the outcomes handled here, only cancelling skips the announcement. Lack of space and
        // a failed download show their message and still reach SetMobileAlarm.
        co_return;
    } catch (const NotEnoughFreeSpaceException&) {
        lacksSpace = true;
    } catch (const FileDownloadException&) {
        CPopupManager::Alert("Download_UI_015");
    }
    if (lacksSpace) co_await DownloadPopups::NotEnoughFreeSpaceAsObservable();
    CAlramManager::SetMobileAlarm(*events);
}

Ref<Object> ManagementCardInfoUI::TutorialItemRoot() const { return _csCardLevelUpUI->ItemRoot(); }

Ref<Object> ManagementCardInfoUI::TutorialLevelUpRoot() const { return _csCardLevelUpUI->LevelUpButton(); }

// The gauge's parent is Info/EtcInfo, so the tutorial lifts the level, experience and abilities
// together.
Ref<Object> ManagementCardInfoUI::TutorialInfoRoot() const { return &expGauge->GetObject().Parent(); }

Ref<CharacterCardItemUI> ManagementCardInfoUI::TutorialCardRoot() const { return stageWidgets[BaseStage]; }

} // namespace game
