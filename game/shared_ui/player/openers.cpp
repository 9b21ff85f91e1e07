/*
 * Opens popups about the player, members, rewards and the phone, and lets callers wait for some of
 * them. The plain openers hand their data to the popup and return it, or null if it did not open.
 * The two coroutines also await the popup's answer, and they skip the popup in the story modes.
 * Reward effects have a place of their own in the popup manager, and the two CPopupManager methods
 * here work through the popups on it.
 */
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/member.h"
#include "game/shared_ui/player/popup_intimacy_list.h"
#include "game/shared_ui/player/popup_intimacy_member.h"
#include "game/shared_ui/player/popup_intimacy_up.h"
#include "game/shared_ui/player/popup_introduction.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/shared_ui/player/popup_item_package.h"
#include "game/shared_ui/player/popup_item_slot.h"
#include "game/shared_ui/player/popup_level_up.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/shared_ui/player/popup_reward_costume.h"
#include "game/shared_ui/player/popup_reward_effect.h"
#include "game/shared_ui/player/popup_user_info_profile.h"
#include "game/shared_ui/player/popup_user_name_change.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

Ref<PopupUserInfoProfile> PlayerPopups::UserInfoProfile() { return CPopupManager::SetPopupUI<PopupUserInfoProfile>(); }

Ref<PopupIntroduction> PlayerPopups::UserInfoIntroduction(Ref<PopupUserInfoProfile> parent) {
    return CPopupManager::SetPopupUI<PopupIntroduction>([parent](PopupIntroduction& popup) { popup.Init(parent); });
}

Ref<PopupUserNameChange> PlayerPopups::UserNameChange(Ref<PopupUserInfoProfile> parent) {
    return CPopupManager::SetPopupUI<PopupUserNameChange>([parent](PopupUserNameChange& popup) { popup.Init(parent); });
}

Ref<SlotItem> PlayerPopups::SlotItem() {
    Ref<Popup> popup = CPopupManager::SetPopupUI<Popup>(POPUP_TYPE::SLOT_ITEM);
    // The popup is opened as a plain Popup, and the slot is a component of its object. The
    // qualified name is needed because this method hides the type SlotItem.
    return popup ? popup->GetObject().Get<game::SlotItem>() : nullptr;
}

Ref<PopupItemSlot> PlayerPopups::ShowPopupItemSlot() { return CPopupManager::SetPopupUI<PopupItemSlot>(); }

Ref<PopupItemDetailInfo> PlayerPopups::ShowPopupItemDetailInfo() { return CPopupManager::SetPopupUI<PopupItemDetailInfo>(); }

Ref<PopupItemPackage> PlayerPopups::ShowPopupItemPackage(const RewardDB& reward, std::string strTitle, std::string strDesc) {
    // An empty title is replaced by Shop_Price_Success. The function captures by reference, so it
    // has to run before SetPopupUI returns.
    return CPopupManager::SetPopupUI<PopupItemPackage>(
        [&](PopupItemPackage& popup) { popup.OpenUIByShop(strTitle.empty() ? "Shop_Price_Success" : strTitle, reward, strDesc); });
}

Ref<PopupLevelUp> PlayerPopups::ShowPopupLevelUp(long curlevel, long preLevel) {
    return CPopupManager::SetPopupUI<PopupLevelUp>([=](PopupLevelUp& popup) { popup.Init(curlevel, preLevel); });
}

Ref<PopupRewardCostume> PlayerPopups::ShowPopupRewardCostume(Ref<CCosmeticItem> item) {
    return CPopupManager::SetPopupUI<PopupRewardCostume>([item](PopupRewardCostume& popup) { popup.SetData(item); });
}

Ref<PopupRewardEffect> PlayerPopups::ShowRewardEffect(const std::vector<CIntimacyReward>& rewards, float fDeleyTime) {
    // The place has to be RewardEffects, because RemoveRewardEffectPopup and
    // GetRewardEffectTypeList look for these popups there.
    auto popup = CPopupManager::SetPopupUI<PopupRewardEffect>(PopupRewardEffect::Kind, PopupPlace::RewardEffects);
    if (popup) popup->OpenUI(rewards, fDeleyTime);
    return popup;
}

Ref<PopupIntimacyList> PlayerPopups::ShowPopupIntimacyList() { return CPopupManager::SetPopupUI<PopupIntimacyList>(); }

Ref<PopupIntimacyMember> PlayerPopups::ShowPopupIntimacyMember_Mission(MEMBER_TYPE memberType, long, long, long addValue) {
    // Whether the level rose is not passed on: SetIntimacy reads that from the member's own
    // levels.
    return CPopupManager::SetPopupUI<PopupIntimacyMember>([=](PopupIntimacyMember& popup) { popup.SetIntimacy(memberType, addValue); });
}

static bool IsInStory() {
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    return contents == CONTENTS_TYPE::MAINSTREAM_MAP || contents == CONTENTS_TYPE::MAINSTREAM_MISSION ||
           contents == CONTENTS_TYPE::MEMBER_SCENARIO;
}

Async<bool> PlayerPopups::IntimacyMemberAsObservable(MEMBER_TYPE memberType, long curLV, long curValue, long addValue, long newLV) {
    // In the story modes and in MOBILE the result is false at once, even if the level rose.
    if (IsInStory() || CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MOBILE) co_return false;
    Ref<PopupIntimacyMember> popup = ShowPopupIntimacyMember_Mission(memberType, curLV, curValue, addValue);
    if (!popup) co_return false;
    // The popup waits one frame before it plays and closes, which gives this line time to start
    // waiting for the answer.
    co_await popup->Answer();
    // The result comes from the arguments, not from the popup's answer: levels 4 and 5 give true,
    // 4 and 4 give false.
    co_return newLV > curLV;
}

Async<> PlayerPopups::IntimacyLevelAsObservable(MEMBER_TYPE memberType, long preLV, long curLV) {
    // Unlike the member popup, this one is not skipped in MOBILE.
    if (IsInStory()) co_return;
    auto popup =
        CPopupManager::SetPopupUI<PopupIntimacyUp>([=](PopupIntimacyUp& shown) { shown.SetLevelUpData(memberType, preLV, curLV); });
    // If the popup did not open, the coroutine ends at once, so whoever awaits it is not held up.
    if (popup) co_await popup->Answer();
}

void CPopupManager::RemoveRewardEffectPopup(REWARD_TYPE type) {
    // A popup on this place must have a PopupRewardEffect component, which holds for those that
    // ShowRewardEffect opens.
    for (Ref<Popup> popup : PopupsOn(PopupPlace::RewardEffects)) popup->GetObject().Get<PopupRewardEffect>()->Release(type);
}

std::vector<REWARD_TYPE> CPopupManager::GetRewardEffectTypeList() {
    std::vector<REWARD_TYPE> types;
    // Types are listed popup by popup, and a type found in two popups appears twice.
    for (Ref<Popup> popup : PopupsOn(PopupPlace::RewardEffects))
        for (REWARD_TYPE type : popup->GetObject().Get<PopupRewardEffect>()->GetRewardList()) types.push_back(type);
    return types;
}

Ref<PopupMobileResult> PhonePopups::ShowPopupMobileResult(MEMBER_TYPE memType, Ref<CMember> member, std::string strBtnKey, int rwAmount) {
    return CPopupManager::SetPopupUI<PopupMobileResult>(
        [&](PopupMobileResult& popup) { popup.Init(memType, member, strBtnKey, rwAmount); });
}

Ref<PopupMobileReset> PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE type, long cost) {
    return CPopupManager::SetPopupUI<PopupMobileReset>([&](PopupMobileReset& popup) { popup.SetData(type, cost); });
}

} // namespace game
