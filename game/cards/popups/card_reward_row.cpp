/*
 * Draws one reward tier of a card as a row, with either item slots or a phone reward. SetUI copies
 * the tier into _data and lays out the whole row from it; SetRewardButtonState can be called again
 * later, when only the state has changed. A tap on the claim button hands the stored tier to the
 * callback from Init. The tap itself does not change the row: that takes SetRewardButtonState,
 * with PlayClaimed or PlayPhoneClaimed for the animation.
 */
#include "game/cards/popups/card_reward_row.h"
#include "engine/anim/animator.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/mobile_data.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

using enum REWARD_STATE_TYPE;
using PhoneKind = CARDMISSION_MOBILE_REWARD_TYPE;

DESCRIBE(CardRewardSlot, Component, FIELD(fxAni, "."), FIELD(tooltipUI, "."), FIELD(goFxWave, "Fx_RectWave02"),
         FIELD(rewardIcon, "Item/Image"), FIELD(rewardCount, "Count01/Text"));
DESCRIBE(stRewardUI, Component, FIELD(rewardLv, "TextBox/LvText/Text"), FIELD(getText, "TextBox/Text-Get"),
         FIELD(goIconArrow, "TextBox/Arrow"), FIELD(goIconGet, "TextBox/Evol"), FIELD(goIconSpecial, "TextBox/Special"),
         FIELD(goIconCheck, "TextBox/Get"), FIELD(goOffBtn, "Btn_Reward/Off"), FIELD(goOnBtn, "Btn_Reward/On"),
         FIELD(canvasGroup, "Btn_Reward/On"), FIELD(btnName, "Text"), FIELD(goEfx, "Btn_Reward/On/Fx_BtnGlass02s"),
         FIELD(goRewardItemParent, "ItemList"), FIELD(goRewardItem, "ItemList"), FIELD(fxMobile, "MobileItem"),
         FIELD(mobileIcon, "MobileItem/MobileItem/MemberImage"), FIELD(mobileStroke, "MobileItem/MobileItem/Stroke"),
         FIELD(mobileTypeText, "MobileItem/TextArea/type"), FIELD(mobileTitleText, "MobileItem/TextArea/title"));

// The states of a reward's animator, after its first, which shows it untouched.
constexpr const char* BeingClaimed = "Fx_Play01";
constexpr const char* Claimed = "Fx_Play02";

// Returns null for a type that has no caption.
static const char* CaptionKeyOf(MOBILE_TYPE type) {
    switch (type) {
        case MOBILE_TYPE::SMS: return "Card_Mission_UI_SMS";
        case MOBILE_TYPE::VOICE_CALL:
        case MOBILE_TYPE::VIDEO_CALL: return "Card_Mission_UI_CALL";
        case MOBILE_TYPE::SNS: return "Card_Mission_UI_SNS";
        default: return nullptr;
    }
}

static void ShowClaimed(Animator& animator, bool isClaimed) {
    // SetUI can run again on the same row, so a claimed look left by an earlier tier has to be
    // dropped first.
    animator.Reset();
    if (isClaimed) animator.Play(Claimed);
}

// One reward.

void CardRewardSlot::SetLevelReward(const CIntimacyReward& entry, REWARD_STATE_TYPE state) {
    SetActive(int(entry.IntimacyWay) >= 1);
    rewardCount->SetNumber(entry.IntimacyRewardVol);
    SetLevelRewardIcon(entry);
    ShowClaimed(*fxAni, state == ALREADY_REWARD);
    goFxWave->SetActive(state == CAN_REWARD);
}

// An item id of 1 or more takes the icon and tooltip from that item; otherwise both come from the
// kind of reward. If no icon is found, icon stays 0 and the sprite is not touched.
void CardRewardSlot::SetLevelRewardIcon(const CIntimacyReward& entry) {
    long icon = 0;
    if (entry.IntimacyReward >= 1) {
        if (auto item = CItemManager::GetNormalItemData(entry.IntimacyReward)) icon = item->ResourceID;
        tooltipUI->SetItemInfo(entry.IntimacyReward, ITEM_TYPE::NORMAL_ITEM);
    } else {
        icon = CSysDefines::GetRewardTypeIconID(entry.IntimacyWay);
        tooltipUI->SetItemInfo(entry.IntimacyWay);
    }
    if (icon >= 1) ResourceLookups::GetSprite(icon, rewardIcon, false);
}

void CardRewardSlot::PlayClaimed() {
    // The wave marks a reward that can still be claimed, so it goes off as the claim starts to
    // play.
    goFxWave->SetActive(false);
    fxAni->Play(BeingClaimed);
}

// The row.

void stRewardUI::Init(ValueCallback<stCardMissionRewardData> onRewardAction) {
    _onRewardAction = onRewardAction;
    goOnBtn->Bind(this, &Self::OnClaim, LongRest);
}

void stRewardUI::OnClaim() { _onRewardAction(_data); }

// The glow shows only while it is inside the list's viewport.
void stRewardUI::OnFrame() {
    if (_data.rewardState != CAN_REWARD) return;
    // The viewport is two levels above the row, so moving the row deeper in the tree breaks this.
    // Only the position of goEfx is tested, not its size.
    Object& viewport = GetObject().Parent().Parent();
    goEfx->SetActive(viewport.GetRect().Contains(viewport.ToLocal(goEfx->GetWorldPosition())));
}

void stRewardUI::SetUI(const stCardMissionRewardData& data) {
    _data = data;
    bool isPhone = data.rewardType == CARDMISSION_REWARD_TYPE::MOBILE;
    ShowHeading();
    goRewardItemParent->SetActive(!isPhone);
    fxMobile->SetActive(isPhone);
    if (isPhone) SetMobileReard(data.cardMobile, data.rewardState == ALREADY_REWARD);
    // Every slot is set, so none keeps a reward from an earlier tier. With three slots and two
    // rewards, slot 2 gets an empty entry, which hides it. Rewards beyond the last slot are not
    // drawn.
    for (size_t i = 0; i < goRewardItem.size(); ++i)
        goRewardItem[i]->SetLevelReward(i < data.listReward.size() ? data.listReward[i] : CIntimacyReward(), data.rewardState);
    // Has to come after ShowHeading: for a claimed tier it hides the heading's icon and shows the
    // check, which ShowHeading would turn off again.
    SetRewardButtonState(data.rewardState);
}

// A level tier is headed like the phone tier of a level.
void stRewardUI::ShowHeading() {
    // Feel is a plain number for a level tier, so it may be cast only for a phone tier. Otherwise
    // level tier 2 would be headed as SPECIAL, whose value is 2.
    PhoneKind kind = _data.rewardType == CARDMISSION_REWARD_TYPE::MOBILE ? PhoneKind(_data.Feel) : PhoneKind::LV;
    rewardLv->GetObject().Parent().SetActive(kind == PhoneKind::LV);
    rewardLv->SetText(std::to_string(_data.Level));
    goIconArrow->SetActive(kind == PhoneKind::LV);
    goIconGet->SetActive(kind == PhoneKind::GET);
    goIconSpecial->SetActive(kind == PhoneKind::SPECIAL);
    goIconCheck->SetActive(false);
    getText->SetActive(kind != PhoneKind::LV);
    if (kind != PhoneKind::LV) getText->SetText(GetString(kind == PhoneKind::GET ? "Card_Mission_UI_Get" : "Card_Mission_UI_Mobile_LV50"));
}

void stRewardUI::SetMobileReard(const MobileData& event, bool isClaimed) {
    // A phone reward without an icon of its own shows the member's tab sprite.
    if (event.Icon != 0) mobileIcon->SetSprite(ResourceLookups::GetSprite(event.Icon));
    else mobileIcon->SetSprite(CardImages::GetMemberTabSprite(CMemberManager::GetPackerIndexFromMemberType(_data.memType)));
    ShowClaimed(*fxMobile, isClaimed);
    // The stroke is a gradient until the reward is claimed, and plain grey from then on.
    mobileStroke->SetColor(StyleColor(isClaimed ? "card-claimed" : "accent"));
    mobileStroke->SetBottomColor(StyleColor(isClaimed ? "card-claimed" : "violet"));
    if (const char* key = CaptionKeyOf(event.Type)) mobileTypeText->SetText(GetString(key));
    mobileTitleText->SetText(GetString(event.Title));
}

void stRewardUI::PlayPhoneClaimed() { fxMobile->Play(BeingClaimed); }

void stRewardUI::SetRewardButtonState(REWARD_STATE_TYPE state) {
    _data.rewardState = state;
    bool isClaimed = state == ALREADY_REWARD;
    goOffBtn->SetActive(isClaimed);
    goOnBtn->SetActive(!isClaimed);
    // canvasGroup is on the same object as goOnBtn. For EXPECTED_REWARD that object stays active
    // at alpha 0, so neither the On nor the Off look is seen.
    canvasGroup->SetAlpha(state == CAN_REWARD ? 1 : 0);
    goEfx->SetActive(state == CAN_REWARD);
    btnName->SetText(GetString(isClaimed ? "QueltStory_UI_005" : "Common_Item_Get_Reward"));
    btnName->SetColor(StyleColor(state == CAN_REWARD ? "honey" : "soft"));
    if (!isClaimed) return;
    // Only ShowHeading shows these icons again, so a row that leaves the claimed state needs
    // SetUI, not just this method.
    for (Ref<Object> icon : {goIconArrow, goIconGet, goIconSpecial}) icon->SetActive(false);
    goIconCheck->SetActive(true);
}

} // namespace game
