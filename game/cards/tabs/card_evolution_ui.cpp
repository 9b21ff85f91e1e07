/*
 * Shows what a card needs to evolve and carries the evolution out. OpenUI for a card chooses the
 * view by grade and stage, and gets the requirements through Send_CheckEvo unless _checkData holds
 * them. The other OpenUI stores them, fills the slots and shows either a hint or the button.
 * OnBtnEvolution checks materials and money again before Evolve sends the request and starts
 * ActionFxEvolution. _checkData describes one card at one stage, so it has to be cleared when
 * either changes. `visit` tells a late answer from a current one.
 */
#include "game/cards/tabs/card_evolution_ui.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/cards/card_answer.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/tabs/evolution_slot.h"
#include "game/data/resources/strings.h"
#include "game/media/music_guards.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/marketing_manager.h"
#include "game/settings/alram_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(CardEvolutionUI, CardTabView, FIELD(EvolutionItem), FIELD(SlotOne_Slider_Width), FIELD(SlotTwoe_Slider_Width),
         FIELD(_goNeedItem, "CardItemList"), FIELD(_goBtnEvo, "Btn_Area/Btn_Evolution"), FIELD(_goBtnOn, "Btn_Area/Btn_Evolution/On"),
         FIELD(_costValueOn, "Btn_Area/Btn_Evolution/On/Gold/text"), FIELD(_costValueOff, "Btn_Area/Btn_Evolution/Off/Gold/text"),
         FIELD(_textNoCard, "Btn_Area/NoCard"), FIELD(_goMaxLevel, "Btn_Area/LvMaxEvolution"), FIELD(_goCanNotEvo, "NoEvolution"));

constexpr size_t SlotCount = 3;
// Positions in the server's list of materials: the stones come first, the magic shop's item
// second.
constexpr size_t StoneSlot = 0;
constexpr size_t MagicShopSlot = 1;

// The effect: the gains are shown, then they fly into the values, then the new stage is left to be admired.
constexpr double GainsShownSeconds = 1.5;
constexpr double GainsFlySeconds = 1.05;
constexpr double AfterglowSeconds = 2;

static Abilities AbilitiesOf(const CARDDB& record) {
    return {record.z.CurActive, record.z.CurManage, record.z.CurIdea, record.z.CurDesign};
}

static void SendMarketingEvent(MEMBER_TYPE member) {
    using enum MARKETING_KEY;
    constexpr MARKETING_KEY ByMember[] = {EVOLVE_CARD_BEXO, EVOLVE_CARD_PELUN, EVOLVE_CARD_Dovi, EVOLVE_CARD_TOVIK,
                                          EVOLVE_CARD_Elsi, EVOLVE_CARD_FENRO, EVOLVE_CARD_Zuvi};
    // The table starts at MEMBER_BEXO, so that member has index 0 and the one two places on has
    // index 2. IsMember must hold for no member outside these seven, or the index leaves the
    // table.
    if (IsMember(member)) CCorvaneMarketingManager::SendEvents(ByMember[int(member) - int(MEMBER_TYPE::MEMBER_BEXO)]);
}

void CardEvolutionUI::Initilize() {
    _goBtnEvo->Bind(this, &Self::OnBtnEvolution);
    CPlayer::Instance().GameMoney.BindChanges(this, &Self::ShowAffordability);
    // Counts the existing slots, so a second call adds none.
    while (_listEvSlot.size() < SlotCount) {
        Ref<EvolutionSlot> slot = ObjectHelpers::AddChild(_goNeedItem, EvolutionItem)->GetOrAdd<EvolutionSlot>();
        slot->Initilize({this, &Self::OnStoneBought});
        slot->_fOneWidth = SlotOne_Slider_Width;
        slot->_fTwoWidth = SlotTwoe_Slider_Width;
        slot->SetActive(false);
        _listEvSlot.push_back(slot);
    }
}

void CardEvolutionUI::OnStoneBought() {
    // The requirements are still held, so this asks the server nothing and just compares them with
    // the new stock.
    OpenUI(_stMCard);
    detail->SetNewIcon();
}

void CardEvolutionUI::ClearData() {
    CardTabView::ClearData();
    _checkData.reset();
}

void CardEvolutionUI::Release() {
    // The effect is stopped before the data goes, as it works with this tab and its card.
    InitUI();
    ClearData();
}

// Opening.

void CardEvolutionUI::OpenUI(Ref<CMemberCardItem> card) {
    if (!card) return;
    _stMCard = card;
    _isWaitPacket = false;
    auto attr = card->GetMemberCardItemAttr();
    // The order matters: a card of too low a grade or at its last stage never leads to a request.
    if (attr->Grade < CSysDefines::MIN_GEADE_EVOLUTION) ShowOnly(_goCanNotEvo);
    else if (attr->IsEvoMax()) ShowOnly(_goMaxLevel);
    else if (_checkData) OpenUI(*_checkData);
    else RunWhileAlive(Send_CheckEvo());
}

// Also hides the button and the hint, so a caller that wants one of them turns it on afterwards.
void CardEvolutionUI::ShowOnly(Ref<Object> part) {
    SetActive(true);
    for (Ref<Object> candidate : {_goNeedItem, _goMaxLevel, _goCanNotEvo}) candidate->SetActive(candidate == part);
    _goBtnEvo->SetActive(false);
    _textNoCard->SetActive(false);
}

Async<> CardEvolutionUI::Send_CheckEvo() {
    int askedIn = visit;
    CS_MANAGEMENT_CARD request{.gdid = _stMCard->GetItemID()};
    auto answer = co_await AwaitCardAnswer(Send(PACKET_ID::CARD_EVOLUTION_CHK, request));
    // An answer to an earlier visit is dropped, because its requirements may belong to another
    // card.
    if (answer && answer->Card() && visit == askedIn) OpenUI(answer->Card()["check"].As<SC_MANAGEMENT_CARD>());
}

// Taken by value, because the caller may pass *_checkData itself: the copy is made before it is
// moved back.
void CardEvolutionUI::OpenUI(SC_MANAGEMENT_CARD requirements) {
    _isWaitPacket = false;
    _checkData = std::move(requirements);
    ShowOnly(_goNeedItem);
    SetItem();
    if (!CInventoryManager::IsHaveMemberCardItem(_stMCard->GetItemID())) return ShowHint("MemberCard_Info_Not_Have");
    // The level is checked before the materials, and the first failure ends the method, so one
    // hint shows at a time and the button stays hidden.
    if (!CheckEvLevel() || !CheckEvItem()) return;
    _goBtnEvo->SetActive(true);
    ShowAffordability();
    _costValueOn->SetNumber(_checkData->price.value);
    _costValueOff->SetNumber(_checkData->price.value);
}

void CardEvolutionUI::ShowAffordability() {
    // The money can change before the server has named a price.
    if (_checkData) _goBtnOn->SetActive(CanPay(_checkData->price));
}

// Claiming a level reward may bring the last stone, so the hint and the button are decided again, too.
void CardEvolutionUI::SetItemCount() {
    if (_checkData) OpenUI(_stMCard);
}

void CardEvolutionUI::SetItem() {
    const std::vector<CheckItemsMCARD>& items = _checkData->items;
    for (size_t i = 0; i < _listEvSlot.size(); ++i) {
        // An entry with id 0 is a blank. With two valid materials, the first two slots show and
        // the third is hidden.
        bool isUsed = i < items.size() && items[i].gdid > 0;
        _listEvSlot[i]->SetActive(isUsed);
        if (isUsed) _listEvSlot[i]->SetUI(items[i], items.size() < 2);
    }
}

// What is missing. Each check shows its hint when it fails.

void CardEvolutionUI::ShowHint(std::string_view key) {
    _textNoCard->SetActive(true);
    _textNoCard->SetText(GetString(key));
}

bool CardEvolutionUI::CheckEvLevel() {
    if (_stMCard->evolutable != 0) return true;
    auto attr = _stMCard->GetMemberCardItemAttr();
    // The second stage is asked about first, as its hint names another level.
    if (attr->CanSecondEvolution()) ShowHint("MemberCard_Evolution_Info_Need_Level2");
    else ShowHint(attr->CanFirstEvolution() ? "MemberCard_Evolution_Info_Need_Level" : "");
    return false;
}

bool CardEvolutionUI::CheckItemCount(const CheckItemsMCARD& material) {
    // An exact match is enough: 5 held of 5 needed passes. A material without an id counts as
    // lacking.
    return material.gdid > 0 && CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, material.gdid) >= material.value;
}

bool CardEvolutionUI::CheckEvItem() {
    _textNoCard->SetActive(false);
    auto attr = _stMCard->GetMemberCardItemAttr();
    const std::vector<CheckItemsMCARD>& items = _checkData->items;
    // A position beyond the end of the list is not short, so a list without a second material
    // passes the magic shop check.
    auto isShort = [&](size_t slot) { return slot < items.size() && !CheckItemCount(items[slot]); };
    bool isSecond = attr->CanSecondEvolution();
    if (isSecond && isShort(MagicShopSlot)) {
        ShowHint("MemberCard_Levelup_Info_Magicshop");
        return false;
    }
    // For the first evolution an empty list counts as lacking stones, while for the second it
    // passes. If a second evolution needs 10 stones and the player has 4, isShort(StoneSlot) is
    // true and the stone hint shows, provided that the magic shop's item sufficed.
    bool lacksStones = attr->CanFirstEvolution() ? items.empty() || isShort(StoneSlot) : isSecond && isShort(StoneSlot);
    if (lacksStones) ShowHint("MemberCard_Exchange_Info_Duplication_Card");
    return !lacksStones;
}

// Evolving.

Async<> CardEvolutionUI::OnBtnEvolution() {
    if (_isWaitPacket || !_checkData) co_return;
    // The stock may have changed since the button was shown, so it is checked again at the tap.
    if (!CheckEvItem()) {
        co_await CPopupManager::ShowTitleNotice("Card_Evolution_Cannot", "Card_Evolution_Not_Enough_Material", ButtonLayOutType::ONE,
                                                "Common_OK")
            ->Answer();
        // Brings the slots, the hint and the button in line with the stock that has just failed
        // the check.
        SetItemCount();
    } else if (!CanPay(_checkData->price)) {
        co_await OfferToBuyCurrency(_checkData->price);
    } else {
        co_await Evolve();
    }
}

Async<> CardEvolutionUI::Evolve() {
    // The effect takes these two over before they end.
    TabsBlocked tabs(detail);
    AlarmsHeldBack alarms;
    ScopedValue waiting(_isWaitPacket, true, false);
    int askedIn = visit;
    // Read before the wait, because _stMCard may be another card when the answer arrives.
    MEMBER_TYPE member = _stMCard->ItemAttr->MemberType;
    CS_MANAGEMENT_CARD request{.gdid = _stMCard->GetItemID()};
    auto answer = co_await AwaitCardChange(Send(PACKET_ID::CARD_EVOLUTION, request));
    // Both records are needed: the old one for the list, the log and the former abilities, the new
    // one for the card that replaces it.
    if (!answer || !answer->Result || !answer->Evolved) co_return;

    const CARDDB& before = *answer->Result;
    const CARDDB& after = *answer->Evolved;
    detail->UpdateCardItemList(CInventoryManager::GetMemberCard(before.gdid), CInventoryManager::GetMemberCard(after.gdid));
    ManagementCardListUI::Instance()->RefreshUI();
    CorvaneLog::SendCorvaneLog_Card_Upgrade(&before, &after, &answer->Reward);
    SendMarketingEvent(member);
    // The list and the log are updated even if the player has moved on, but the effect plays just
    // in the same visit.
    if (visit == askedIn) _runningFxCorutine = ActionFxEvolution(after.gdid, AbilitiesOf(before), AbilitiesOf(after));
}

Async<> CardEvolutionUI::ActionFxEvolution(long newCardId, Abilities oldAbilities, Abilities newAbilities) {
    Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(newCardId);
    if (!card) co_return;
    auto attr = card->GetMemberCardItemAttr();
    // Held to the end of the coroutine, while the alarms and the music return when the inner block
    // ends, before the afterglow.
    TabsBlocked tabs(detail);
    {
        AlarmsHeldBack alarms;
        MusicLowered music;
        CSoundManager::PlayEffect(attr->IsEvo2Card() ? effect_cardevolution_2nd : UI_Common_Card_Evol);
        OpenUI(card);
        detail->ActiveFxEvoltion(!attr->IsEvo2Card());
        detail->DeActiveEvoIcon();
        if (attr->CanSecondEvolution()) {
            // The requirements held here are those of the former stage. New ones are asked for
            // while the effect plays on.
            _checkData.reset();
            RunWhileAlive(Send_CheckEvo());
        }
        detail->SetAddAbilityByEvo(oldAbilities, newAbilities);
        // The gains stand for 1.5 seconds and fly for 1.05, so the card's values are updated after
        // 2.55 seconds. With the 2 seconds of afterglow the tabs are blocked for about 4.55.
        co_await Seconds(GainsShownSeconds);
        detail->StartAddAbilityTween(oldAbilities, newAbilities);
        co_await Seconds(GainsFlySeconds);
        // The moving gains are cleared before the card's new values are written.
        detail->ResetAddAbilityTween();
        detail->UpdateCardInfo(card);
        detail->ShowHudTitle();
    }
    co_await Seconds(AfterglowSeconds);
}

} // namespace game
