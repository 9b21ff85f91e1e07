/*
 * Switches the header between its two forms and decides when a changed balance becomes visible.
 * While the header is active, a gain waits in a queue for its type until an icon is reported, and
 * a loss empties that queue and shows at once. Gain and icon may come in either order: Release
 * pairs them, using the queue and the flag in rises. InitObserve must have run for changes to
 * arrive here. The player keeps the true balances, so the queue can be dropped at any time and the
 * amounts read afresh.
 */
#include "game/shared_ui/hud/hud_manager.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/player.h"
#include "game/publisher/play_game_center_manager.h"
#include "game/settings/screens/option_popup.h"
#include "game/shared_ui/hud/hud_currency.h"
#include "game/shared_ui/hud/hud_main.h"
#include "game/shared_ui/hud/hud_sub.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(HUDManager, Component, FIELD(HudMain, "Main"), FIELD(HudSub, "Sub"), METHOD(ShowFriend), METHOD(ShowMail), METHOD(ShowOption));

void HUDManager::Destroy() {
    if (Ref<HUDManager> hud = Instance()) hud->GetObject().DetachAndDestroy();
}

// Its two forms.
void HUDManager::Show(HUD_TYPE type, std::string_view subTitlekey) {
    SetActive(true);
    SetType(type, subTitlekey);
}

// Does not activate the header itself; Show does that first. ShowLayout also brings back the
// currencies and the background that an earlier HideHudSubLayout took away.
void HUDManager::SetType(HUD_TYPE type, std::string_view subTitlekey) {
    HudMain->SetActive(type == HUD_TYPE::MAIN);
    HudSub->SetActive(type == HUD_TYPE::SUB);
    if (type == HUD_TYPE::SUB) HudSub->ShowLayout(subTitlekey);
}

void HUDManager::Hide() { SetActive(false); }

void HUDManager::ShowAnimation() { GameObjectHelperUtils::RewindAllAnimation(ObjectRef()); }

void HUDManager::HideAnimation() { GameObjectHelperUtils::PlayAllAnimation(ObjectRef()); }

bool HUDManager::IsHudActive() const { return GetObject().IsActive(); }

void HUDManager::ShowContentTitle(std::string_view key) { HudSub->ShowContentTitle(key); }

void HUDManager::SetActiveContentTitle(bool isOn) { HudSub->SetActiveContentTitle(isOn); }

void HUDManager::ChangeTitleColor(Color color) { HudSub->ChangeTitleColor(color); }

void HUDManager::HideHudSubLayout(bool, bool IsSimple) { HudSub->HideLayout(IsSimple); }

void HUDManager::HideHudSubLayout(bool, bool, bool, bool, bool, bool isTopBg) { HudSub->HideLayout(isTopBg); }

// Currencies.

static constexpr REWARD_TYPE Currencies[] = {REWARD_TYPE::AP, REWARD_TYPE::GOLD, REWARD_TYPE::GEM};

// Gives the default picture to a player who has never chosen one.
static void ChooseUsualPicture(long picture) {
    if (picture == -1)
        CPlayer::SetStatusValue(PLAYER_STATUS::PROFILEIMAGE, CDefines::GetConfigureValue(CONFIGURE_TYPE::DEFAULT_PROFILE_IMAGE));
}

void HUDManager::InitObserve() {
    CPlayer::Instance().ProfileImage.Bind(this, &ChooseUsualPicture);
    CPlayer::Instance().Level.Bind(this, &Self::OnLevel);
    for (REWARD_TYPE type : Currencies)
        HUDCurrency::PlayerBalance(type).BindChanges(this, [this, type](long value) { OnCurrency(type, value); });
    // The bindings above report changes, so the amounts that exist already are shown here.
    ForceSetCurrency();
}

void HUDManager::OnLevel(long level) {
    Bramo_Assets::PlayGameCenterManager::PostToLeaderboard(level);
    ActionIconAni(REWARD_TYPE::AP); // The action points of a new level come without a flying icon.
}

// The result is null while neither form is active, so callers test it.
Ref<HUDCurrency> HUDManager::Currency(REWARD_TYPE type) const {
    if (HudMain->GetObject().IsActive()) return HudMain->Currency(type);
    if (HudSub->GetObject().IsActive()) return HudSub->Currency(type);
    return {};
}

Ref<Object> HUDManager::GetIconPosition(REWARD_TYPE type) const {
    Ref<HUDCurrency> currency = Currency(type);
    return currency ? currency->Icon : Ref<Object>();
}

// Returns the amount before its last change.
static long Before(REWARD_TYPE type) {
    const CSharedParameter& shared = CSharedParameter::Instance();
    if (type == REWARD_TYPE::AP) return shared.prevAP;
    return type == REWARD_TYPE::GEM ? shared.prevGem : shared.prevGold;
}

void HUDManager::OnCurrency(REWARD_TYPE type, long value) {
    if (!IsHudActive()) return; // When it is shown again, it shows the player's amounts.
    std::vector<long>& held = rises[type].held;
    // Compares with the player's previous amount, not with the number on screen, which lags behind
    // while gains are held. With 100 on screen and 150 held, spending 30 gives 120: more than is
    // shown, yet a loss. The held 150 is dropped and 120 appears.
    if (value < Before(type)) {
        held.clear();
        CPopupManager::RemoveRewardEffectPopup(type);
        if (Ref<HUDCurrency> currency = Currency(type)) currency->Set(value);
        return;
    }
    // Held entries are whole balances, oldest first, not differences. Showing the last one
    // therefore gives the full amount.
    held.push_back(value);
    if (rises[type].hasArrived) Release(type);
}

void HUDManager::ActionIconAni(REWARD_TYPE type) {
    // Set before Release, which clears it if a gain was waiting. With an empty queue it stays set,
    // and the next gain in OnCurrency shows without waiting.
    rises[type].hasArrived = true;
    Release(type);
    if (!rises[type].held.empty()) RunWhileShown(ReleaseRestAfterLastIcon(type));
}

void HUDManager::ShowGainWithoutIcon(REWARD_TYPE type) {
    // With more than one gain held, the front entry belongs to an earlier reward whose icon is
    // still to come. The latest then waits its turn, or for ReleaseRestAfterLastIcon.
    if (rises[type].held.size() == 1) Release(type);
}

// Some rises come without an icon. They must not leave the header one reward behind.
Async<> HUDManager::ReleaseRestAfterLastIcon(REWARD_TYPE type) {
    // The wait covers reward effects of every type, not just this one. If a loss empties the queue
    // meanwhile, nothing is left to release.
    co_await Until([] { return !CPopupManager::IsRewardEffectPopup(); });
    while (!rises[type].held.empty()) Release(type);
}

void HUDManager::Release(REWARD_TYPE type) {
    Rises& rise = rises[type];
    // Returns before the flag is cleared, so an icon that came early is remembered.
    if (rise.held.empty()) return;
    if (Ref<HUDCurrency> currency = Currency(type)) currency->Set(rise.held.front());
    // The entry goes even if no widget is there to show it. Otherwise the loop in
    // ReleaseRestAfterLastIcon would not end.
    rise.held.erase(rise.held.begin());
    rise.hasArrived = false;
}

void HUDManager::ForceSetCurrency() {
    // Showing the full amounts now would give away gains whose icons are still in flight, so the
    // queue is kept too.
    if (CPopupManager::IsRewardEffectPopup()) return;
    for (REWARD_TYPE type : Currencies)
        if (Ref<HUDCurrency> currency = Currency(type)) currency->NoEffectForceSet(HUDCurrency::PlayerBalance(type));
    // The amounts are on screen already, so Set finds no difference and plays no effect. What
    // remains is the clearing of the queues.
    SetForceCurrencyObservable();
}

void HUDManager::SetForceCurrencyObservable() {
    // Forgets early icons along with the held gains. The balances set below contain those gains
    // already.
    rises.clear();
    for (REWARD_TYPE type : Currencies)
        if (Ref<HUDCurrency> currency = Currency(type)) currency->Set(HUDCurrency::PlayerBalance(type));
}

// What it opens.

void HUDManager::ShowMoneyPopup(CURRENCY_TYPE type) {
    // A second request while the popup is open does nothing, even for another currency.
    if (!CPopupManager::FindShowPopup(POPUP_TYPE::BUY_MONEY)) ShopPopups::BuyMoney(type);
}

void HUDManager::ShowOption(bool isReturnAccountTab) {
    Ref<OptionPopup> options = CommonPopups::ShowOptionPopup();
    if (isReturnAccountTab) options->SwitchingTab(false);
}

void HUDManager::ShowFriend() { NavigationManager::GotoContent(CUIId::FRIEND); }

void HUDManager::ShowMail() { SocialPopups::ShowMail(0); }

} // namespace game
