/*
 * Keeps the advert table, starts the advert service and plays rewarded videos. The table has to be
 * loaded before InitilizeAds, which collects the units of the rows that are switched on. The
 * service's events then arrive in OnNews: Ready starts the prefetch, and the others are logged and
 * handed to attemptNews. LoadVideo and ShowVideo wait there until an event for their own unit
 * settles the step. Both begin with BeginStep, which ends a step that is still waiting, so the
 * newer attempt wins.
 */
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "engine/core/describe.h"
#include "engine/data/base64.h"
#include "engine/text/format.h"
#include "game/app/system/custom_data.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/packet/send.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/service_settings.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/ads/ad_network_config.h"
#include "game/shared_ui/ads/packets.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/canvas/network_loading.h"
#include <algorithm>

namespace game {

FIELDS(InappAdData, ID, Advert_OnOff, Contents_Type, Contents_ID, Advert_Type, Reward_Item_Type, Reward_Item_ID, Reward_Item_Value,
       Advert_Limit_Type, Limit_Value, Android_Live_UNIT_ID, Android_Dev_UNIT_ID, iOS_Live_UNIT_ID, iOS_Dev_UNIT_ID);

// The column is a pointer to a member, so one walk serves the lookups by id, spot, unit and gacha.
// The result shares ownership, so a caller's row outlives a reload of the table.
template <class T> static CInappAdsManager::Row FindLast(T InappAdData::* column, const T& value) {
    CInappAdsManager::Row last;
    for (const CInappAdsManager::Row& row : CInappAdsManager::GetInappAdTableDataDic())
        if ((*row).*column == value) last = row;
    return last;
}

static const char* LogNameOf(AdvertNews::Kind kind) {
    switch (kind) {
        case AdvertNews::Loaded: return "onRewardedVideoLoadSuccess";
        case AdvertNews::LoadFailed: return "onRewardedVideoLoadFailure";
        case AdvertNews::Expired: return "OnRewardedVideoExpiredEvent";
        case AdvertNews::Shown: return "onRewardedVideoStarted";
        case AdvertNews::PlayFailed: return "onRewardedVideoPlaybackError";
        case AdvertNews::Rewarded: return "onRewardedVideoCompleted";
        case AdvertNews::Closed: return "onRewardedVideoClosed";
        case AdvertNews::LeftGame: return "OnRewardedVideoLeavingApplicationEvent";
        case AdvertNews::Counted: return "OnImpressionTrackedEvent";
        default: return "";
    }
}

static bool IsAdult() { return CPlayer::GetCoppaState() == COPPA_STATUS::ADULT; }

void CInappAdsManager::LoadInappADTableData() {
    std::vector<InappAdData> rows;
    if (auto table = CDataManager::GetTable(EDataDefine::DATA_INAPP_AD_REWARD))
        for (DataRow row : *table)
            if (std::ranges::count(rows, row.Long("ID"), &InappAdData::ID) == 0) rows.push_back(row.As<InappAdData>());

    CDataManager::Publish([rows] {
        const auto& server = CDNConfigManager::Instance().curServerData;
        Instance().InappAdTableData.clear();
        for (InappAdData row : rows) {
            // Without a server entry, the development unit is used.
            row.AD_UNIT_ID = server && server->IsADLive ? row.Android_Live_UNIT_ID : row.Android_Dev_UNIT_ID;
            Instance().InappAdTableData.push_back(std::make_shared<InappAdData>(std::move(row)));
        }
    });
}

CInappAdsManager::Row CInappAdsManager::GetInappAdData(long gdid) { return FindLast(&InappAdData::ID, gdid); }

CInappAdsManager::Row CInappAdsManager::GetInappAdData(CHECK_TYPES spot) { return FindLast(&InappAdData::Contents_Type, spot); }

CInappAdsManager::Row CInappAdsManager::GetInappAdData(const std::string& unitId) { return FindLast(&InappAdData::AD_UNIT_ID, unitId); }

CInappAdsManager::Row CInappAdsManager::GetInappAdDatabyGachaIDX(long gachaIndex) {
    return FindLast(&InappAdData::Contents_ID, gachaIndex);
}

std::vector<CInappAdsManager::Row> CInappAdsManager::GetInappAdDataList(CHECK_TYPES spot) {
    std::vector<Row> rows = GetInappAdTableDataDic();
    std::erase_if(rows, [spot](const Row& row) { return row->Contents_Type != spot; });
    return rows;
}

// The checks.

void CInappAdsManager::CheckTableADsOffValue(const Row& row) {
    // A missing row counts as switched off, so an unknown id leads to no offer instead of a null
    // access.
    if (!row || !row->Advert_OnOff) throw AdOFFException("TableADsOffValue :: Ad Off !!!");
}

void CInappAdsManager::CheckCoppaAdultState() {
    if (!IsAdult()) throw AdOFFException("CoppaAdultState NO :: Ad Off !!!");
}

void CInappAdsManager::CheckHasAdinAdPool(const Row& row) {
    if (!HasRewardVideo(row)) throw AdOFFException("HasAdinAdPool  NO Ad in pool  ::  Ad Off !!!");
}

// Turns the throwing checks into an answer. The limit plays no part here, so an offered advert can
// still be used up or cooling down.
bool CInappAdsManager::IsOffered(const Row& row) {
    try {
        CheckTableADsOffValue(row);
        CheckCoppaAdultState();
        return true;
    } catch (const AdOFFException&) {
        return false;
    }
}

// Starting the service.

void CInappAdsManager::InitilizeAds() {
    if (!IsAdult()) return;
    CInappAdsManager& manager = Instance();
    Adverts& service = Adverts::Instance();
    // This comes before the return for a running service, so that a later call still renews the
    // user id that goes with each video.
    manager.MakeCustomData();
    if (service.IsReady()) return;
    manager.SetAdunitID();
    // With no row switched on, there is no default unit to start with. A later call gets this far
    // again and can start the service then.
    if (manager.AD_UNIT_IDs.empty()) return;

    const ServiceSettings& settings = ServiceSettings::Get();
    service.SilenceLog();
    // The listener is bound before the start, because the Ready event is what sets off the
    // prefetch.
    manager.SetEventListener();
    // Fills the two members that OnSdkConfiguration copies below.
    SetAdNetworkConfigure();
    AdSdkConfiguration configuration{.defaultUnitId = manager.AD_UNIT_IDs.front()};
    AdNetworkConfig::OnSdkConfiguration(configuration);
    service.Start(configuration.defaultUnitId, configuration.networkAppId, configuration.networkZoneIds);
    service.ReportAppOpen(settings.appNumber);
    service.SetLocationSupport(settings.adUsesLocation);
}

void CInappAdsManager::SetEventListener() { Adverts::Instance().news.Bind(this, &CInappAdsManager::OnNews); }

void CInappAdsManager::SetAdNetworkConfigure() {
    Instance().AdNetworkAppId = ServiceSettings::Get().adNetworkAppId;
    Instance().AdNetworkZoneId = ServiceSettings::Get().adNetworkZoneId;
}

void CInappAdsManager::MakeCustomData() {
    customData = EncodeBase64(ToJson(CustomData{.uid = CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID)}));
}

void CInappAdsManager::SetAdunitID() {
    AD_UNIT_IDs.clear();
    // Table order matters: the first row that is switched on supplies the default unit.
    for (const Row& row : InappAdTableData)
        if (row->Advert_OnOff) AD_UNIT_IDs.push_back(row->AD_UNIT_ID);
}

void CInappAdsManager::PreFetchAllRewardVideo() {
    for (const std::string& unitId : Instance().AD_UNIT_IDs) RequestRewardVideo(unitId);
}

void CInappAdsManager::RequestRewardVideo(const std::string& unitId) { Adverts::Instance().Load(unitId); }

bool CInappAdsManager::HasRewardVideo(const std::string& unitId) { return Adverts::Instance().Has(unitId); }

void CInappAdsManager::OnNews(const AdvertNews& news) {
    if (news.event == AdvertNews::Ready) return PreFetchAllRewardVideo();
    // Stored before the log line below, so that the log of this very event already carries its
    // transaction id.
    if (news.event == AdvertNews::Counted) ImpressionData = Impression{news.unit, news.text};
    bool isFailure = news.event == AdvertNews::LoadFailed || news.event == AdvertNews::PlayFailed;
    // The text is logged as an error only for the two failures; for Counted it holds the
    // impression's id. The place name is that of the last attempt, even if the event belongs to a
    // unit being prefetched.
    CorvaneLog::SendCorvaneLog_AD_Listener(GetAdPlaceName(), LogNameOf(news.event), isFailure ? news.text : "", GetTransactionId());
    attemptNews(news);
}

std::string CInappAdsManager::GetTransactionId() { return GetImpressionData() ? GetImpressionData()->Id : ""; }

std::string CInappAdsManager::GetAdPlaceName() {
    switch (Instance().CurrentAD_spot) {
        case CHECK_TYPES::MAIL: return AdPlacement::Mailbox;
        case CHECK_TYPES::TODAYCONDITION: return AdPlacement::TodayCondition;
        case CHECK_TYPES::GACHA: return AdPlacement::Gacha;
        default: return "";
    }
}

// Playing.

Async<bool> CInappAdsManager::RequestAndShowRewardVideoObservable(long ad_gdid) {
    // Without this, an attempt that gets no impression would report the transaction id of the one
    // before it. The two steps called alone do not clear it.
    RemoveImpressionData();
    if (!co_await RequestRewardVideo(ad_gdid)) co_return false;
    co_return co_await ShowRewardVideo(ad_gdid);
}

std::string CInappAdsManager::BeginStep(long ad_gdid) {
    // This comes before the checks, so an earlier step ends with false even if the new one then
    // throws.
    ReleaseAllObserver();
    Row row = GetInappAdData(ad_gdid);
    if (!row) throw AdTableDataException(Format("RequestRewardVideo   adunit  null.  ad_gdid  {0} !!!", ad_gdid));
    CurrentAD_spot = row->Contents_Type;
    if (!Adverts::Instance().IsReady()) throw AdSDKinitializeFailException("The advert SDK has not been initialised.");
    return row->AD_UNIT_ID;
}

// Other units are being prefetched meanwhile, so both steps ignore their events.
Async<bool> CInappAdsManager::LoadVideo(long ad_gdid) {
    std::string unitId = BeginStep(ad_gdid);
    // A prefetched video needs neither the indicator nor a wait.
    if (HasRewardVideo(unitId)) co_return true;
    NetworkLoading indicator;
    RequestRewardVideo(unitId);
    // An empty value, sent by ReleaseAllObserver, ends the loop: if a second attempt begins while
    // this one waits, this one returns false and goes no further.
    while (std::optional<AdvertNews> news = co_await attemptNews) {
        if (news->unit != unitId) continue;
        if (news->event == AdvertNews::Loaded) co_return true;
        if (news->event == AdvertNews::LoadFailed)
            throw AdNoFillException(Format("AD NO FILL   aduinitID : {0}  error : {1}!!!", unitId, news->text));
    }
    co_return false;
}

Async<bool> CInappAdsManager::ShowVideo(long ad_gdid) {
    // A copy of the unit id, which stays valid if the table is replaced while the step waits.
    std::string unitId = BeginStep(ad_gdid);
    NetworkLoading indicator;
    AlarmsHeldBack alarms; // A call would ring unseen beneath the advert.
    Adverts::Instance().Show(unitId, customData);
    while (std::optional<AdvertNews> news = co_await attemptNews) {
        if (news->unit != unitId) continue;
        // Whichever comes first decides. Once Rewarded has ended the step, the Closed that follows
        // finds it over and cannot take the reward back.
        if (news->event == AdvertNews::Rewarded) co_return true;
        if (news->event == AdvertNews::Closed) co_return false;
        if (news->event == AdvertNews::PlayFailed)
            throw AdNoFillException(Format("AD NO FILL   aduinitID : {0}  errorMsg : {1} !!!", unitId, news->text));
    }
    co_return false;
}

// The id and the callback are taken by value, because the coroutine still needs its own after the
// caller's temporaries are gone.
Async<> CInappAdsManager::SendToServerADView(long gdid, std::string ad_tid, StatesCallback onStates) {
    CS_AD_REWARD request{.gdid = gdid, .tid = ad_tid};
    auto answer = co_await Send(request);
    Json states = DataAt(answer.Data, AnswerKeys::STR_RESP_ADREWARD);
    // An answer without advert states skips the callback, but its reward effect still plays.
    if (states && onStates) onStates(states.As<ADStateDataList>().list, answer.Reward);
    ShowRewardEffect(answer.Reward);
}

void CInappAdsManager::ShowRewardEffect(const RewardDB& reward) { PlayRewardEntries(AllGainsOf(reward)); }

} // namespace game
