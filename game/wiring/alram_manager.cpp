#include "game/settings/alram_manager.h"
#include "engine/core/together.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/packets.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/shop/popup_shop_item_buy.h"
#include "game/shop/product_views.h"
#include "game/shop/shop_manager.h"
#include "game/social/mail/mail_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

FIELDS(AlramData, mail, lvup, scn_open, mobile, mquest, shop_list, shop);

CAlramManager::CAlramManager() {
    LevelUp.BindChanges(this, &CAlramManager::OnLevelUp);
    NavigationManager::Instance().IsGotoContent.BindChanges(this, &CAlramManager::OnContentChange);
    BackgroundDownloadManager::Instance()->onDownloaded.Bind(this, &CAlramManager::OnDownloaded);
    BackgroundDownloadDataManager::Instance()->onValidate.Bind(this, &CAlramManager::OnDownloaded);
    RunWhileAlive(AnnounceWhenFree());
}

void CAlramManager::SetAlram(const AlramData& alarm) {
    CAlramManager& hub = Instance();
    hub.Mail = alarm.mail;
    hub.LevelUp = alarm.lvup;
    hub.ScenarioOpen = alarm.scn_open;
    if (alarm.mobile) SetMobileAlarm(*alarm.mobile);
    if (alarm.shop > 0 && hub.Shop != alarm.shop)
        for (const Json& offer : alarm.shop_list) hub.HookShopList.push_back(ShopManager::ProductOf(offer));
    hub.Shop = alarm.shop;
}

// The story map and the missions tell of the new level themselves.
void CAlramManager::OnLevelUp(bool up) {
    if (!up) return;
    CorvaneLog::SendCorvaneLog_LevelUp();
    int scene = CDirector::GetCurrentSceneID();
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    if (scene == CSceneId::MAIN_STREAM_MAP_SCENE || scene == CSceneId::MAIN_STREAM_MISSION_SCENE) return;
    if (contents == CONTENTS_TYPE::MAINSTREAM_MAP || contents == CONTENTS_TYPE::MAINSTREAM_MISSION_INFO ||
        contents == CONTENTS_TYPE::MAINSTREAM_MISSION)
        return;
    LevelUp = false;
    LevelupAlramProcess();
}

void CAlramManager::LevelupAlramProcess() {
    long level = CPlayer::GetStatusValue(PLAYER_STATUS::LV);
    if (level <= CDefines::GetConfigureValue(CONFIGURE_TYPE::Plan_MAX_LV))
        CPopupManager::ShowPopupLevelUp(level, CPlayer::GetStatusValue(PLAYER_STATUS::PRE_LV));
}

// Phone events: downloading, then ready, then announced when nobody holds them back.
void CAlramManager::SetMobileAlarm(MobileAlarm alarm) {
    if (alarm.GetEventId() < 0) return;
    for (auto* list : {&alarm.call, &alarm.sms, &alarm.sns})
        for (MobileGroupDB& event : *list) Instance().mobileEvents[event.GroupID] = event;
    BackgroundDownloadDataManager::OnReceivedMobileEvent(alarm);
}

void CAlramManager::OnDownloaded(std::string tag) {
    if (!tag.starts_with("mobile_event")) return;
    long group = std::atol(tag.c_str() + tag.rfind('/') + 1);
    const MobileGroupDB* event = mobileEvents.Find(group);
    if (!event) return;
    eventQueue[group] = *event;
    mobileEvents.Remove(group);
}

void CAlramManager::ClearMobileEvent() { Instance().eventQueue.Clear(); }

void CAlramManager::OnAccountChange() {
    mobileEvents.Clear();
    eventQueue.Clear();
    HookShopList.clear();
    Shop = 0;
}

static bool IsCall(MOBILE_TYPE type) { return type == MOBILE_TYPE::VOICE_CALL || type == MOBILE_TYPE::VIDEO_CALL; }

static bool IsOpenInPhone(const MobileGroupDB& event) {
    const CMobileManager& phone = CMobileManager::Instance();
    if (phone.CurMemberType != event.Member) return false;
    return phone.CurrentUIType == MOBILE_UI_TYPE::SMS ? event.Type_ == MOBILE_TYPE::SMS
                                                      : phone.CurrentUIType == MOBILE_UI_TYPE::CALL && IsCall(event.Type_);
}

Async<> CAlramManager::AnnounceWhenFree() {
    for (;;) {
        co_await RealSeconds(1);
        if (WaitCount > 0 || runningSequences > 0 || eventQueue.Size() == 0) continue;
        // One at a time, so that the others still ring after the player has opened this one. Messages come first, then calls.
        std::optional<MobileGroupDB> next;
        auto rank = [](const MobileGroupDB& event) { return event.Type_ == MOBILE_TYPE::SMS ? 0 : IsCall(event.Type_) ? 1 : 2; };
        for (auto& [group, event] : eventQueue)
            if (!next || rank(event) < rank(*next)) next = event;
        const MOBILE_UI_TYPE screen = CMobileManager::Instance().CurrentUIType;
        const bool isTalking = screen == MOBILE_UI_TYPE::SMS || screen == MOBILE_UI_TYPE::CALL;
        if (isTalking && !IsOpenInPhone(*next)) continue; // It would cover the talk that the player has just opened.
        eventQueue.Remove(next->GroupID);
        RunWhileAlive(Announce({*next}));
    }
}

Async<> CAlramManager::SetMobileprocess(const MobileAlarm& alarm) {
    std::vector<MobileGroupDB> events;
    for (auto* list : {&alarm.sms, &alarm.call, &alarm.sns}) events.insert(events.end(), list->begin(), list->end());
    return Instance().Announce(events);
}

static Async<> ShowOneByOne(std::vector<MobileGroupDB> events) {
    for (const MobileGroupDB& event : events) {
        MOBILE_TYPE type = IsCall(event.Type_) ? MOBILE_TYPE::VOICE_CALL : event.Type_;
        if (!IsOpenInPhone(event)) co_await CPopupManager::ShowPopupMobile(event.Member, type, event);
    }
}

Async<> CAlramManager::Announce(std::vector<MobileGroupDB> events) {
    sequenceEnded(true);
    Hold running(runningSequences);
    bool wasEnded = co_await FirstOf(sequenceEnded, ShowOneByOne(events)) == 0;
    if (wasEnded) co_await End();
}

void CAlramManager::AddWaitCount() {
    ++Instance().WaitCount;
    Instance().sequenceEnded(true);
}

void CAlramManager::HoldBack() {
    AddWaitCount();
    CPopupManager::RemoveMobileNoti();
}

void CAlramManager::RemoveWaitCount() {
    int& holders = Instance().WaitCount;
    if (holders > 0) --holders;
}

void CAlramManager::OnContentChange(bool isUnderWay) {
    if (!isUnderWay) return RemoveWaitCount();
    HoldBack();
}

Async<> CAlramManager::ConfirmMobileNotification(long group) {
    CS_MOBILE_CONFIRM_NOTIFICATION request;
    request.gdid = group;
    co_await Send(request, Indicator::Hidden);
}

// Offers.

Async<> CAlramManager::ShowHookShop() {
    auto& offers = Instance().HookShopList;
    if (offers.empty()) co_return;
    ShopData offer = offers.front();
    offers.pop_front();
    Ref<PopupShopItemBuy> popup = CPopupManager::ShowShopItemBuyPopup(offer, true);
    if (popup) popup->Purchased.Bind(&Instance(), [](int packageType) { Instance().RunWhileAlive(OfferBought(packageType)); });
    Instance().Shop = 0;
    co_await Until([popup] { return !popup; });
}

Async<> CAlramManager::OfferBought(int packageType) {
    constexpr int LeadsToNextOffer = 1;
    ShopManager::ForceUpdateShopList();
    if (co_await AskToOpenMailbox()) CPopupManager::ShowMail(int(MailTab::Package));
    else if (packageType == LeadsToNextOffer) co_await ShowHookShop();
}

} // namespace game
