/*
 * Sorts the server's products into pages and turns a press on a gacha button into a draw.
 * GachaButtonClick stores the pressed product and checks the price, then sends the draw, asks
 * first or reports a shortage. SendGachaPacket passes the answer to SetGachaReward, which updates
 * the stored product and the open screen before it shows the result. Button and advert draws share
 * the counter `requests` with the list and box requests, so a press is ignored while one is under
 * way. Advert cooldowns run beside this in named global timers, which clear the product's
 * remaining time when they end.
 */
#include "game/gacha/gacha_manager.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/defines.h"
#include "game/app/system/global_timer.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/packets.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/gacha/purchase/popup_gacha_item_buy.h"
#include "game/gacha/purchase/shortage.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/send.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/marketing_manager.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/restart_alert.h"

namespace game {

// This compares only the table row with the configured one, so the callers check first that the
// product is of the VIP type.
static bool IsPremium(const GachaData& product) {
    return product.z.index == CDefines::GetConfigureValue(CONFIGURE_TYPE::PREMIUMMEMBERSHIP_GACHA_INDEX);
}

// The server rounds in single precision too: 300 at 21 % costs 238.
long CGachaManager::GachaPrice(int Discount, long price) { return price - long(float(price) * float(Discount * 0.01)); }

// The name comes from the box and not from gdid: box 12 gives AD_12, and two products of that box
// share one countdown.
std::string CGachaManager::ADTimerName(const GachaData& product) { return Format("AD_{0}", product.z.GachaData_id); }

// The result points into the buff list of MainTopDB, so use it at once and do not keep it across a
// change of that data.
const HotTimeDB* CGachaManager::RunningMileageBonus() {
    constexpr int MileageHotTime = 409;
    const std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    if (!top) return nullptr;
    auto bonus = std::ranges::find(top->buff, MileageHotTime, &HotTimeDB::type);
    return bonus != top->buff.end() && TimeTexts::GetRemainTime(bonus->end_ts).Milliseconds > 0 ? &*bonus : nullptr;
}

// The lists.

Async<std::vector<GachaData>> CGachaManager::GetGachaList() {
    // The hold ends with the coroutine, on success and on failure alike, so `requests` cannot stay
    // raised after an error.
    Hold waiting(requests);
    try {
        auto answer = co_await Send(CS_GACHA_LIST());
        co_return answer->list;
    } catch (const PacketException&) {
        co_return {};
    }
}

// The order of the tests decides where a product goes: a VIP product or one paid with mileage
// never reaches a page, even if its Page_type is 2. VipData and PremiumData are not cleared first,
// so they keep their value when the new list has no such product.
void CGachaManager::SetGachaList(const std::vector<GachaData>& dataList) {
    auto addOnce = [](Products& products, const GachaData& product) {
        // The first product with a given gdid wins, and a later duplicate is dropped.
        if (!products.Has(product.gdid)) products[product.gdid] = product;
    };
    GachaListDic.Clear();
    GachaMileageListDic.Clear();
    for (const GachaData& product : dataList) {
        bool isVip = product.z.gambling_type == GAMBLING_TYPE::VIP;
        if (isVip && IsPremium(product)) ResetPremiumGachaData(product);
        else if (isVip) ResetVipGachaData(product);
        else if (product.z.price_type == CASH_TYPE::GACHA_MILEAGE) addOnce(GachaMileageListDic, product);
        else if (product.z.Page_type >= 1) addOnce(GachaListDic[product.z.Page_type], product);
    }
}

// Only the pages are searched, so mileage boxes and VIP products are not found. The pointer leads
// into GachaListDic and must not be kept across SetGachaList or OnRestart, which clear it.
const GachaData* CGachaManager::GetGachaListInfo(long GachaID) const {
    for (const auto& [page, products] : GachaListDic)
        if (const GachaData* product = products.Find(GachaID)) return product;
    return nullptr;
}

void CGachaManager::ResetGachaData(const GachaData& data) {
    // A mileage box may carry a page number too. The check with Has keeps the assignment from
    // adding it to that page.
    Products* page = GachaListDic.Find(data.z.Page_type);
    if (page && page->Has(data.gdid)) (*page)[data.gdid] = data;
}

// After a failed request, SelectGachaList still holds the cards of the box before. An empty answer
// counts as success and clears it.
Async<bool> CGachaManager::SendSelectGachaList(long boxIdx) {
    Hold waiting(requests);
    CS_GACHA_SELECT_LIST request{.box_id = boxIdx};
    try {
        auto answer = co_await Send(request);
        SelectGachaList = answer ? answer->gd_list : std::vector<GachaTable>();
    } catch (const PacketException&) {
        co_return false;
    }
    co_return true;
}

// Cards of grades 3, 5, 3 and 4 give 3, 5, 4: the grades themselves, not the number of cards in
// each.
std::vector<int> CGachaManager::GetGachaBoxGradeCount() const {
    std::vector<int> grades;
    for (const GachaTable& card : SelectGachaList) CExtensions::AddItem(grades, card.grade);
    return grades;
}

// Drawing.

bool CGachaManager::CheckIsPossibleGacha() const {
    // A free draw is enough by itself. Otherwise the player must afford the price after the sale,
    // not the listed one.
    return ClickGachaData.today_free > 0 || CanPay(ClickGachaData.z.price_type, GachaPrice(ClickGachaData));
}

void CGachaManager::GachaButtonClick(const GachaData& clickGachaData, int tableID) {
    if (IsWaitClickGacha()) return; // The answer under way still needs the product that was pressed for it.
    ClickGachaData = clickGachaData;
    if (!CheckIsPossibleGacha()) return ReportShortage(tableID);

    // The lambda copies the product's id and free count, because the player may confirm much
    // later, when ClickGachaData can already hold another product.
    auto draw = [this, gdid = ClickGachaData.gdid, free = ClickGachaData.today_free, tableID] {
        return SendGachaPacket(gdid, free, tableID, 0, "");
    };
    // Only a paid draw for gems asks for confirmation. Free draws and other currencies are sent at
    // once.
    if (ClickGachaData.z.price_type != CASH_TYPE::GEM || ClickGachaData.today_free != 0) return RunWhileAlive(draw());
    if (Ref<PopupGachaItemBuy> question = GachaPopups::ShowGachaItemBuyPopup(ClickGachaData, false)) question->OnConfirm = {this, draw};
}

void CGachaManager::ReportShortage(int tableID) {
    const GamblingData& product = ClickGachaData.z;
    switch (product.price_type) {
        case CASH_TYPE::NULL_:
            // For an advert product this is no shortage, and its draw is sent with ad_flag 0.
            // Other products without a currency end here silently.
            if (product.IsPaidByAdvert()) RunWhileAlive(SendGachaPacket(ClickGachaData.gdid, ClickGachaData.today_free, tableID, 0, ""));
            return;
        case CASH_TYPE::GOLD: return RunWhileAlive(OfferGold());
        case CASH_TYPE::GEM:
            return RunWhileAlive(product.gambling_type == GAMBLING_TYPE::VIP ? OfferGems("Shop_vip_popup_Introduce") : OfferGems());
        case CASH_TYPE::GACHA_MILEAGE: return ShowMileageShortage();
        default:
            // A table with such a price is a mistake of its authors, and this tells them in their language.
            CPopupManager::ShowOneButton(Format("잘못된 재화 타입입니다. [{0}]\nstringID 필요", CashTypeName(product.price_type)),
                                         "Common_OK");
    }
}

static void LogDraw(const GamblingData& product, const RewardDB& reward, int tableID, const std::string& advertId) {
    if (product.IsPaidByAdvert()) return CorvaneLog::SendCorvaneLog_AD_Reward(AdPlacement::Gacha, advertId, &reward);
    bool isChoice = product.gambling_type == GAMBLING_TYPE::CHOICE;
    bool isEvent = product.Open_Type == 1;
    // A card product with tableID 7 logs 7. An item product logs 0, and so does a negative
    // tableID.
    int chosen = product.GivesItems() ? 0 : std::max(tableID, 0);
    CorvaneLog::SendCorvaneLog_Shop_Gacha(&reward, product.price_type, 0, isChoice, isEvent, chosen, false);
}

// A draw with ad_flag waits for the running request, as the player has already watched the advert.
// A button draw is dropped instead, so a double press does not buy twice. The string is taken by
// value because the coroutine outlives the caller's argument.
Async<> CGachaManager::SendGachaPacket(long gdid, int todayFree, int tableID, int ad_flag, std::string ad_tid) {
    if (ad_flag) co_await Until([this] { return !IsWaitClickGacha(); });
    if (IsWaitClickGacha()) co_return;

    // This must come after the wait above, or an advert draw would wait for its own hold to end.
    Hold waiting(requests);
    CS_GACHA_BUY request{.gdid = gdid, .gacha_gdid = tableID, .for_free = todayFree, .ad_flag = ad_flag, .tid = ad_tid};
    try {
        auto answer = co_await Send(request);
        // The old popups go before the result opens; done later, this would close the result as
        // well.
        CPopupManager::RemoveAllPopup();
        CPopupManager::RemoveErrorPopup();
        if (!answer || !answer->result) co_return;
        LogDraw(answer->result->z, answer.Reward, tableID, ad_tid);
        SetGachaReward(*answer->result, answer.Reward, answer->rw, todayFree == 1);
    } catch (const PacketException& refusal) {
        // An await is not allowed inside a catch block, so the alert runs as a routine of its own.
        // Other refusals leave the stored products as they were.
        if (refusal.ErrorCode == ERROR_CODE::GACHA_NOT_EXIST) RunWhileAlive(AlertAndRestart("Common_Gacha_error"));
    }
}

// The product is stored before the screen is told, because the screen is handed a page number at
// most and has to look the product up.
void CGachaManager::StoreDrawnProduct(const GachaData& product) {
    Ref<GachaCanvasManager> screen = GachaCanvasManager::Instance();
    if (product.z.gambling_type != GAMBLING_TYPE::VIP) {
        ResetGachaData(product);
        if (screen && product.z.IsPaidByAdvert()) SetADTimer({product});
        if (screen) screen->SetGachaData(product.z.Page_type);
    } else if (IsPremium(product)) {
        ResetPremiumGachaData(product);
        if (screen) screen->SetPremiumGachaData();
    } else {
        ResetVipGachaData(product);
        if (screen) screen->SetVipGachaData();
    }
    if (screen) screen->RefreshAllItem();
}

// The result shows the screen's main view again when it goes.
static Ref<PopupGachaResult> OpenResultOverScreen() {
    Ref<PopupGachaResult> result = GachaPopups::ShowPopupGachaResult();
    Ref<GachaCanvasManager> screen = GachaCanvasManager::Instance();
    // The view is hidden only when the popup has really opened, since it is the popup that shows
    // it again.
    if (result && screen) screen->GachaUIObject()->SetActive(false);
    return result;
}

// An answer without a reward record is decoded as an empty one.
static bool IsEmpty(const RewardDB& reward) {
    // The mileage is optional, so a record that states a mileage of 0 does not count as empty.
    bool hasAmount = reward.exp || reward.ap || reward.gold || reward.gem || reward.mileage;
    return !hasAmount && reward.mcards.empty() && reward.items.empty() && reward.costums.empty();
}

void CGachaManager::SetGachaReward(const GachaData& gachaResult, const RewardDB& rewardDB, const std::vector<GachaReward>& itemList,
                                   bool wasFree) {
    ClickGachaData = gachaResult;
    StoreDrawnProduct(gachaResult);
    // An empty reward still renews the product and the screen above, but opens no result.
    if (IsEmpty(rewardDB)) return;
    if (gachaResult.z.GivesItems()) {
        GachaPopups::ShowGachaItem(itemList);
        return;
    }
    if (!wasFree && gachaResult.z.price_type == CASH_TYPE::GEM)
        CCorvaneMarketingManager::SendEvents(rewardDB.mcards.size() == 1 ? MARKETING_KEY::GACHA_DIACARD_01SET
                                                                         : MARKETING_KEY::GACHA_DIACARD_10SET);

    Ref<PopupGachaResult> result = OpenResultOverScreen();
    if (!result) return;
    result->SetData(rewardDB, gachaResult.z.price_type, rewardDB.mileage.value_or(0) > 0, {});
    // This has to follow SetData, which clears RetryGachaData. The stored state is the one after
    // the draw, so a retry starts from the current number of free draws.
    if (!wasFree && gachaResult.z.Retry_Possible == 1) result->RetryGachaData = ClickGachaData;
}

Async<> CGachaManager::SendTutorialGachaPacket(Callback onFinish, Callback onNextPlay) {
    RewardDB reward;
    CASH_TYPE priceType{};
    try {
        auto answer = co_await Send(CS_GACHA_TUTORIAL_BUY());
        if (!answer || !answer->result) co_return;
        reward = answer.Reward;
        priceType = answer->result->z.price_type;
    } catch (const PacketException&) {
        co_return;
    }
    CorvaneLog::SendCorvaneLog_Shop_Gacha(&reward, CASH_TYPE::FREE, 0, false, false, 0, true);
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::QS_CH01_14_5_CLEAR);

    // The card has been granted, so its result opens even if the list cannot be renewed.
    std::vector<GachaData> products = co_await GetGachaList();
    // Products are replaced one by one instead of by SetGachaList, so an empty list after a failed
    // request leaves the pages filled.
    for (const GachaData& product : products) ResetGachaData(product);
    if (Ref<GachaCanvasManager> screen = GachaCanvasManager::Instance()) {
        screen->RefreshAllItem();
        screen->SetGachaData();
    }
    onFinish();
    Ref<PopupGachaResult> result = OpenResultOverScreen();
    if (!result) co_return;
    result->IsGachaTutorial = true;
    result->SetData(reward, priceType, false, onNextPlay);
}

// Advert cooldowns.

void CGachaManager::ADTimer::SetTimer(long sec) {
    // The old binding goes first, so a renewed cooldown reports its end once. With 30 seconds, the
    // stream counts from 30 to 0 and then calls onEnd.
    if (ADCoolTimeTimeStream) ADCoolTimeTimeStream->OnTimeStreamObservable.Unbind(this);
    if (sec <= 0) return;
    ADCoolTimeTimeStream = GlobalTimer::GetTimeStream(ADCoolTimeTimeStreamKey);
    ADCoolTimeTimeStream->SetTime(double(sec), 0, TimeStreamType::DECREASE);
    ADCoolTimeTimeStream->OnTimeStreamObservable.Bind(this, [this](const TimeStreamData& time) {
        if (time.IsEnd) onEnd();
    });
}

void CGachaManager::ADTimer::Remove() {
    if (ADCoolTimeTimeStream) ADCoolTimeTimeStream->Remove();
    ADCoolTimeTimeStream = {};
}

void CGachaManager::SetADTimer(const std::vector<GachaData>& gachalist) {
    for (const GachaData& product : gachalist) {
        // A product without a cooldown is skipped unless it has a timer already; that timer gets
        // the 0 and stops following its countdown.
        if (product.remain_time < 1 && !ADTimerDic.contains(product.gdid)) continue;
        Callback onEnd{this, [this, gdid = product.gdid] { EndCooldown(gdid); }};
        // An existing timer is reused. A std::map does not move its elements, so the `this` that
        // SetTimer binds stays valid until the entry is erased.
        ADTimer& timer = ADTimerDic.try_emplace(product.gdid, ADTimerName(product), onEnd).first->second;
        timer.SetTimer(product.remain_time);
    }
}

// Without this, the product's page would begin the whole cooldown again whenever it is shown.
void CGachaManager::EndCooldown(long gdid) {
    for (auto& [page, products] : GachaListDic)
        if (GachaData* product = products.Find(gdid)) product->remain_time = 0;
}

void CGachaManager::RemoveADTimerDic() {
    // Clearing the map alone would leave the global countdowns running, so each one is ended
    // first.
    for (auto& [gdid, timer] : ADTimerDic) timer.Remove();
    ADTimerDic.clear();
}

// The counter `requests` is left alone, because a request still under way takes back its own hold
// when it ends.
void CGachaManager::OnRestart() {
    ClickGachaData = {};
    VipData.reset();
    PremiumData.reset();
    GachaMileageListDic.Clear();
    GachaListDic.Clear();
    SelectGachaList.clear();
}

} // namespace game
