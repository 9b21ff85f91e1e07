/*
 * Lets the player feed experience items to a card and shows the gain before it is sent. Opening
 * picks one of several layouts: card at its limit, not owned, ready to evolve, or ready to level.
 * Slots report experience changes, which are summed here and passed to the detail view as a
 * preview, while automatic choice fills several slots and reports once. Levelling up sends the
 * chosen counts, then reopens the tab and lets the detail view animate from the old level.
 */
#include "game/cards/tabs/card_level_up_ui.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/cards/card_answer.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/tabs/card_level_up_item_slot_ui.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/alram_manager.h"

namespace game {

DESCRIBE(CardLevelUpUI, CardTabView, FIELD(_trRootItem, "CardItemList"), FIELD(_uiUseItem, "CardItemList"), FIELD(_goBtnArea, "Btn_Area"),
         FIELD(_goBtnLvUpOn, "Btn_Area/Btn_LevelUp/On"), FIELD(_goBtnLvUpOff, "Btn_Area/Btn_LevelUp/Off"),
         FIELD(allStepsButton, "Btn_Area/Btn_AutoSelect"), FIELD(_goBtnAutoOn, "Btn_Area/Btn_AutoSelect/On"),
         FIELD(oneStepButton, "Btn_Area/Btn_Lv1Select"), FIELD(_goBtnLevelOne, "Btn_Area/Btn_Lv1Select/On"), FIELD(_goNoCard, "NoCard"),
         FIELD(_textMaxLv, "LvMax"), FIELD(_textMaxLvDec, "LvMax/End"), FIELD(limitHost, "LvMax/Host"));

constexpr int SlotCount = CSysDefines::MAX_CARD_STRENGTHEN_USE_ITEM;
constexpr float LimitNoticeY = 148;
constexpr float EvolveNoticeY = -55; // It stands below the slots.

void CardLevelUpUI::Initilize() {
    for (Ref<CardLevelUpItemSlotUI> slot : _uiUseItem) slot->InitUI(detail, {this, &Self::OnEventUseItem});
    _goBtnLvUpOn->Bind(this, [this] { RunWhileAlive(OnClickLevelUp()); }, MediumRest);
    allStepsButton->Bind(this, [this] { OnBtnAutoSelect(false); }, MediumRest);
    oneStepButton->Bind(this, [this] { OnBtnAutoSelect(true); }, MediumRest);
    _goNoCard->SetActive(false);
    _textMaxLv->SetActive(false);
}

void CardLevelUpUI::ClearData() {
    CardTabView::ClearData();
    // Without a table the next opening builds a new one from the card's grade.
    _checkData = nullptr;
}

// Both faces sit under the same button object, so their parent is the right handle whichever face
// is shown.
Ref<Object> CardLevelUpUI::LevelUpButton() const { return &_goBtnLvUpOff->Parent(); }

// Opening.

void CardLevelUpUI::OpenUI(Ref<CMemberCardItem> card) {
    // An evolved stage has a higher grade, and so a table of its own.
    if (!(card == _stMCard)) _checkData = nullptr;
    _stMCard = card;
    _isWaitPacket = false;
    _iAddExp = 0;
    // A card at its limit needs neither a table nor filled slots, so the notice is all that is
    // drawn.
    if (SetMaxLevel()) return;
    if (_checkData) OpenUI(_checkData);
    else Send_CheckLv(*card);
}

// The level table comes from the game's own tables: nothing is sent.
void CardLevelUpUI::Send_CheckLv(const CMemberCardItem& card) {
    // The table is chosen by grade alone, which is why the same table can be kept while the card
    // stays the same.
    OpenUI(std::make_shared<const SC_MANAGEMENT_CARD>(CardManagementManager::GetCardLvUpInfo(card.GetMemberCardItemAttr()->Grade)));
    if (!_checkData->lv_spec.empty()) detail->SetNoneHaveCardInfoUI(_checkData->lv_spec.front().exp);
}

// ResetLayout first hides or dims everything optional. Each branch below then switches on only
// what its case needs, and an early return leaves the rest off.
void CardLevelUpUI::OpenUI(LevelTable table) {
    _isWaitPacket = false;
    _checkData = table;
    _iAddExp = 0;
    detail->LvUpData = table;
    ResetLayout();
    if (SetMaxLevel()) return;

    bool isOwned = CInventoryManager::IsHaveMemberCardItem(_stMCard->GetItemID());
    for (int i = 0; i < int(_uiUseItem.size()); ++i) {
        _uiUseItem[i]->SetActive(i < SlotCount);
        // Slots are filled even for a card that is not owned. They receive that fact and answer a
        // press with a notice instead of choosing an item.
        if (i < SlotCount) _uiUseItem[i]->SetItem(CSysDefines::CARD_LEVELUP_ITEM[i], isOwned);
    }
    if (!isOwned) return _goNoCard->SetActive(true);
    // A card that can evolve keeps the dimmed slots and the hidden buttons, and gets the evolution
    // notice.
    if (_stMCard->evolutable == 1) return SetTextMaxLv(false);
    ChangeNeedItemAlpha(true);
    _goBtnArea->SetActive(true);
    SetItemCount();
}

void CardLevelUpUI::ResetLayout() {
    SetActive(true);
    _goBtnArea->SetActive(false);
    _goNoCard->SetActive(false);
    _textMaxLv->SetActive(false);
    SetLevelUpFace(false);
    ChangeNeedItemAlpha(false);
}

// Shows the notice of a card that can grow no further. Returns whether the card is one.
bool CardLevelUpUI::SetMaxLevel() {
    // Both conditions are needed: a card at LvLimit whose evolutable is not 0 is left to the other
    // layouts.
    if (_stMCard->evolutable != 0 || _stMCard->CurLv < _stMCard->GetMemberCardItemAttr()->LvLimit) return false;
    ResetLayout();
    for (Ref<CardLevelUpItemSlotUI> slot : _uiUseItem) slot->SetActive(false);
    SetTextMaxLv(true);
    return true;
}

void CardLevelUpUI::SetTextMaxLv(bool isAtLimit) {
    Object& notice = _textMaxLv->GetObject();
    Vec3 position = notice.GetPlacement().position;
    // The same text object serves both notices, so its height is set on each use. Only y changes.
    notice.SetPosition({position.x, isAtLimit ? LimitNoticeY : EvolveNoticeY, position.z});
    notice.SetActive(true);
    limitHost->SetActive(isAtLimit);
    bool isSecondEvolution =
        _stMCard->GetMemberCardItemAttr()->EvLv == CDefines::GetConfigureValue(CONFIGURE_TYPE::MEMBERCARD_2ND_MOBILE_REWARD_LV);
    const char* evolveKey = isSecondEvolution ? "MemberCard_Info_Able_Level_Expansion2" : "MemberCard_Info_Able_Level_Expansion";
    _textMaxLv->SetText(isAtLimit ? GetString("Card_UI_03") : "");
    _textMaxLvDec->SetText(GetString(isAtLimit ? "Card_UI_04" : evolveKey));
}

void CardLevelUpUI::SetLevelUpFace(bool on) {
    _goBtnLvUpOn->SetActive(on);
    _goBtnLvUpOff->SetActive(!on);
}

// The slots.

void CardLevelUpUI::SetItemCount() {
    bool hasItems = false;
    for (Ref<CardLevelUpItemSlotUI> slot : _uiUseItem) {
        // Hidden slots are passed over, so their stock cannot light the automatic buttons.
        if (!slot->GetObject().IsActiveSelf()) continue;
        slot->UpdateItemCount();
        hasItems |= slot->TotalItemCount() > 0;
    }
    _goBtnAutoOn->SetActive(hasItems);
    _goBtnLevelOne->SetActive(hasItems);
    // The view may have redrawn the card without its preview, but the items are still chosen.
    if (!_isWaitPacket && detail->TotalAddExp < _iAddExp) detail->UpdateCardExp(_iAddExp - detail->TotalAddExp);
}

void CardLevelUpUI::StopUseItem() {
    for (Ref<CardLevelUpItemSlotUI> slot : _uiUseItem) slot->StopUseItem();
}

void CardLevelUpUI::ChangeNeedItemAlpha(bool isFull) {
    for (Ref<CardLevelUpItemSlotUI> slot : _uiUseItem) slot->ChangeButtonAlpha(isFull);
}

// Takes a signed change. Two items of 100 and then minus give +100, +100 and -200, so the sum
// returns to 0 and the button shows its off face again.
void CardLevelUpUI::OnEventUseItem(long expChange) {
    _iAddExp += expChange;
    SetLevelUpFace(_iAddExp > 0);
    // A change of 0, which the automatic choice can produce, takes the second path.
    if (expChange > 0) detail->UpdateCardExp(expChange);
    else detail->ResetCardAddExp(expChange);
}

// Choosing automatically.

long CardLevelUpUI::GetAutoLevelExp(int targetLevel) const {
    // Adds the cost of each level from the preview up to the target, then takes off NextRemainExp.
    // From level 3 to 5 with costs of 100 and 200 and 30 to take off, the result is 270. If the
    // preview is already at the target, the loop adds nothing and the result is 0 or less.
    long sum = 0;
    for (int level = detail->PreviewLevel(); level < targetLevel; ++level) {
        std::optional<long> exp = ExpOfLevel(_checkData, level);
        // A level without an entry in the table ends the sum, and the levels added so far still
        // count.
        if (!exp) break;
        sum += *exp;
    }
    return sum - detail->NextRemainExp();
}

void CardLevelUpUI::OnBtnAutoSelect(bool isOneStep) {
    auto attr = _stMCard->GetMemberCardItemAttr();
    // A card with a further evolution stops at EvLv, any other at LvLimit.
    int cap = attr->HasNextEvolution() ? attr->EvLv : attr->LvLimit;
    if (detail->PreviewLevel() >= attr->LvLimit || _stMCard->CurLv >= cap) return;
    // Experience beyond the cap would be lost.
    int target = isOneStep ? std::min(detail->PreviewLevel() + 1, cap) : cap;
    // The slots are filled silently first, then the total is reported once, so the preview moves
    // in a single step. A need of 0 or less chooses nothing.
    OnEventUseItem(ChooseItems(GetAutoLevelExp(target)));
}

// Takes the largest items first, and one more of a kind only if the smaller ones cannot cover the rest. Returns the experience chosen.
long CardLevelUpUI::ChooseItems(long need) {
    auto expLeftIn = [this](int slot) { return long(_uiUseItem[slot]->RemainItemCount()) * _uiUseItem[slot]->AddExpValue(); };
    long used = 0;
    // Walking from the last slot down takes the largest items first only while the slots are
    // ordered by rising experience.
    for (int i = int(_uiUseItem.size()) - 1; i >= 0 && used < need; --i) {
        CardLevelUpItemSlotUI& slot = *_uiUseItem[i];
        if (!slot.GetObject().IsActiveSelf() || expLeftIn(i) < 1) continue;
        long missing = need - used;
        long count = slot.RemainItemCount();
        if (expLeftIn(i) >= missing) {
            long smallerExp = 0;
            for (int smaller = 0; smaller < i; ++smaller) smallerExp += expLeftIn(smaller);
            // Say 2500 is missing and this item gives 1000. Two cover 2000 and leave 500. If the
            // smaller kinds hold 700, the count stays 2 and they supply the rest. If they hold
            // only 400, a third is taken and 500 is overshot. An exact division never adds one.
            count = missing / slot.AddExpValue() + (smallerExp < missing % slot.AddExpValue() ? 1 : 0);
        }
        slot.SetAutoItem(count);
        used += count * slot.AddExpValue();
    }
    return used;
}

// Levelling up.

CS_MANAGEMENT_LVUP CardLevelUpUI::MakeRequest() const {
    // The request has three fixed item pairs, so at least three slots must exist; at() throws
    // otherwise.
    return {.gdid = _stMCard->GetItemID(),
            .item1_gdid = _uiUseItem.at(0)->ItemIndex(),
            .item1_cnt = _uiUseItem.at(0)->UseItemCount(),
            .item2_gdid = _uiUseItem.at(1)->ItemIndex(),
            .item2_cnt = _uiUseItem.at(1)->UseItemCount(),
            .item3_gdid = _uiUseItem.at(2)->ItemIndex(),
            .item3_cnt = _uiUseItem.at(2)->UseItemCount()};
}

Async<> CardLevelUpUI::OnClickLevelUp() {
    if (_isWaitPacket) co_return;
    ScopedValue waiting(_isWaitPacket, true, false);
    AlarmsHeldBack alarms; // The result gauge holds them back further.
    int askedIn = visit;
    // Level, experience and chosen sum are copied before the wait, because the card may be updated
    // and OpenUI sets the sum to 0. The result animation needs the old values.
    int oldLv = _stMCard->CurLv;
    long oldExp = _stMCard->CurExp;
    long addedExp = _iAddExp;
    // A press still held would go on choosing items after the request has been built.
    StopUseItem();
    detail->InitCardInfo();

    auto answer = co_await AwaitCardChange(Send(MakeRequest()));
    if (!answer || !answer->Result) {
        if (visit == askedIn) detail->UpdateCardExp(addedExp); // The items are still chosen.
        co_return;
    }
    CorvaneLog::SendCorvaneLog_Card_LvUp(&*answer->Result, &answer->Reward);
    // The card list and the detail view's copy are brought up to date even if the visit has
    // changed. In that case only the plain card info is redrawn, without the animation.
    detail->UpdateCardItemList(CInventoryManager::GetMemberCard(answer->Result->gdid));
    ManagementCardListUI::Instance()->RefreshUI();
    if (visit != askedIn) co_return detail->UpdateCardInfo();
    // The tab comes first: showing it unlocks the slots, which the result gauge keeps locked.
    OpenUI(_checkData);
    detail->UpdateLevelUp(oldLv, oldExp, addedExp, _checkData);
}

} // namespace game
