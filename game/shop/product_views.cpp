#include "game/shop/product_views.h"
#include "engine/core/object.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/common/records/reward_db.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/storymap/map_helpers.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

int GridRowsFor(size_t productCount) { return int((productCount + ProductsPerGridRow - 1) / ProductsPerGridRow); }

void RestartList(ListView& list, int rows) {
    list.SetCount(rows);
    if (rows > 0) list.MoveTo(0);
}

void ShowLimitText(Text& text, const ShopData& product) {
    constexpr const char* KeyOfPeriod[] = {"Shop_PriceLimit_All", "Shop_PriceLimit_Day", "Shop_PriceLimit_Week", "Shop_PriceLimit_Month",
                                           "Shop_PriceLimit_All"};
    int period = product.TableData->Price_Init_Type;
    bool isKnown = period >= 0 && period < std::ssize(KeyOfPeriod);
    text.SetActive(isKnown);
    if (isKnown) text.SetText(GetStringFormat(KeyOfPeriod[period], product.buy_leave_user, product.TableData->Price_Limit));
}

void ShowTagMark(Ref<Object> mark, TAG_TYPE markTag, TAG_TYPE productTag) {
    if (!mark) return;
    const char* caption = markTag == TAG_TYPE::HOT ? "Shop_Hot" : markTag == TAG_TYPE::NEW ? "Shop_New" : "Shop_Sale";
    mark->SetActive(markTag == productTag);
    mark->Find("Text")->Get<Text>()->SetText(GetString(caption));
}

void ShowGemBalances(Text& paidCaption, Text& paid, Text& freeCaption, Text& free) {
    paidCaption.SetText(GetString("Shop_item_pay"));
    freeCaption.SetText(GetString("Shop_item_free"));
    CPlayer::Instance().Gem_PAY.Bind(&paid, &Text::SetNumber);
    CPlayer::Instance().Gem_FREE.Bind(&free, &Text::SetNumber);
}

Ref<BasePopup> ShowTimeOverNotice(bool isOnScreenTop) {
    return CPopupManager::ShowTitleNotice("Shop_Price_TimeOver", "Shop_Price_TimeOver_Desc", ButtonLayOutType::ONE, "Common_OK", "",
                                          isOnScreenTop);
}

Async<> OfferAccountLinkIfUnlinked() {
    if (!CCorvaneSDK::isChannelConnect()) co_await OfferAccountLink();
}

void RefreshHudCurrency() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ForceSetCurrency();
}

static void AddGain(std::vector<CIntimacyReward>& gains, REWARD_TYPE type, long id, long amount) {
    if (amount > 0) gains.push_back({type, id, amount});
}

std::vector<CIntimacyReward> CurrencyGainsOf(const RewardDB& reward) {
    std::vector<CIntimacyReward> gains;
    AddGain(gains, REWARD_TYPE::GOLD, 0, reward.gold.value_or(0));
    AddGain(gains, REWARD_TYPE::GEM, 0, reward.gem.value_or(0));
    AddGain(gains, REWARD_TYPE::AP, 0, reward.ap.value_or(0));
    return gains;
}

std::vector<CIntimacyReward> AllGainsOf(const RewardDB& reward) {
    std::vector<CIntimacyReward> gains = CurrencyGainsOf(reward);
    AddGain(gains, REWARD_TYPE::ACCOUNT_EXP, 0, reward.exp.value_or(0));
    for (const auto& intimacy : reward.intimacy) gains.push_back({REWARD_TYPE::INTIMACY_EXP, intimacy.btid, intimacy.amount});
    for (const auto& item : reward.items) AddGain(gains, REWARD_TYPE::ITEM, item.gdid, item.cnt);
    for (const auto& card : reward.mcards) AddGain(gains, REWARD_TYPE::MEMBER_CARD, card.gdid, card.cnt);
    for (const auto& costume : reward.costums) AddGain(gains, REWARD_TYPE::COSTUME, costume.gdid, costume.cnt);
    return gains;
}

void ShowGains(const std::vector<CIntimacyReward>& gains) {
    if (gains.empty()) RefreshHudCurrency();
    else CPopupManager::ShowRewardEffect(gains, 0);
}

} // namespace game
