/*
 * Takes in alarm data and presents it as level-up popups, phone notifications and shop offers. A
 * phone event waits in mobileEvents until its download is reported, then moves to eventQueue.
 * RingWhenFree looks at that queue every second and starts Ring for the most urgent event once the
 * player is free. Offers wait in HookShopList and are opened one at a time by ShowHookShop.
 */
#include "game/settings/alram_manager.h"
#include "engine/core/together.h"
#include "game/app/core/director.h"
#include "game/app/core/restart.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/packets.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/sdk/desktop/panel.h"
#include "game/shop/popup_shop_item_buy.h"
#include "game/shop/product_views.h"
#include "game/shop/shop_manager.h"
#include "game/social/mail/mail_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

FIELDS(AlramData, mail, lvup, scn_open, mobile, mquest, shop_list, shop);

CAlramManager::CAlramManager() {
    LevelUp.BindChanges(this, &CAlramManager::OnLevelUp);
    // Either signal can release a waiting event, so both lead to the same handler.
    BackgroundDownloadManager::Instance()->onDownloaded.Bind(this, &CAlramManager::OnDownloaded);
    BackgroundDownloadDataManager::Instance()->onValidate.Bind(this, &CAlramManager::OnDownloaded);
    RunWhileAlive(RingWhenFree());
}

void CAlramManager::SetAlram(const AlramData& alarm) {
    CAlramManager& hub = Instance();
    hub.Mail = alarm.mail;
    hub.LevelUp = alarm.lvup;
    hub.ScenarioOpen = alarm.scn_open;
    if (alarm.mobile) SetMobileAlarm(*alarm.mobile);
    // The same number sent again adds no offers: going from 0 to 5 queues them, a second 5 does
    // not. The comparison needs the old value, so Shop is set afterwards.
    if (alarm.shop > 0 && hub.Shop != alarm.shop)
        for (const Json& offer : alarm.shop_list) hub.HookShopList.push_back(ShopManager::ProductOf(offer));
    hub.Shop = alarm.shop;
}

// The stories and the missions tell of the new level themselves.
void CAlramManager::OnLevelUp(bool up) {
    if (!up) return;
    // Sent before the checks below, so level-ups during stories and missions are logged, too.
    CorvaneLog::SendCorvaneLog_LevelUp();
    int scene = CDirector::GetCurrentSceneID();
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    if (scene == CSceneId::MAIN_STREAM_MAP_SCENE || scene == CSceneId::MAIN_STREAM_MISSION_SCENE || scene == CSceneId::SCENARIO_SCNE)
        return;
    if (contents == CONTENTS_TYPE::MAINSTREAM_MAP || contents == CONTENTS_TYPE::MAINSTREAM_MISSION_INFO ||
        contents == CONTENTS_TYPE::MAINSTREAM_MISSION)
        return;
    // Back to false, so that the next level-up counts as a change again.
    LevelUp = false;
    LevelupAlramProcess();
}

void CAlramManager::LevelupAlramProcess() {
    PlayerPopups::ShowPopupLevelUp(CPlayer::GetStatusValue(PLAYER_STATUS::LV), CPlayer::GetStatusValue(PLAYER_STATUS::PRE_LV));
}

// Phone events.

void CAlramManager::SetMobileAlarm(MobileAlarm alarm) {
    // A negative id means that there is no event to take in.
    if (alarm.GetEventId() < 0) return;
    for (auto* list : {&alarm.call, &alarm.sms, &alarm.sns})
        for (MobileGroupDB& event : *list) Instance().mobileEvents[event.GroupID] = event;
    // Told only after the events are stored, so that a download reported at once finds its event.
    BackgroundDownloadDataManager::OnReceivedMobileEvent(alarm);
}

void CAlramManager::OnDownloaded(std::string tag) {
    if (!tag.starts_with("mobile_event")) return;
    // Reads the number behind the last slash: for "mobile_event/123" the slash is at 12, and the
    // digits start at 13.
    long group = std::atol(tag.c_str() + tag.rfind('/') + 1);
    const MobileGroupDB* event = mobileEvents.Find(group);
    // Ignores unknown groups, and also a second report for a group that has already moved on.
    if (!event) return;
    // Copies the event before the removal, since the pointer leads into mobileEvents. An entry
    // that is already queued keeps its secondsRung.
    eventQueue[group].event = *event;
    mobileEvents.Remove(group);
}

void CAlramManager::ClearMobileEvent() { Instance().eventQueue.Clear(); }

// Resetting Shop lets the next account's offers in, even if they come with the same number.
void CAlramManager::OnAccountChange() {
    mobileEvents.Clear();
    eventQueue.Clear();
    HookShopList.clear();
    Shop = 0;
}

static bool IsCall(MOBILE_TYPE type) { return type == MOBILE_TYPE::VOICE_CALL || type == MOBILE_TYPE::VIDEO_CALL; }

// Returns whether the player is reading a conversation, or is in a call.
static bool IsTalking() {
    MOBILE_UI_TYPE screen = CMobileManager::Instance().CurrentUIType;
    return screen == MOBILE_UI_TYPE::SMS || screen == MOBILE_UI_TYPE::CALL;
}

// A conversation holds all messages of its member, and the feed all posts that it has loaded. A call holds only itself.
static bool IsOpenInPhone(const MobileGroupDB& event) {
    const CMobileManager& phone = CMobileManager::Instance();
    switch (phone.CurrentUIType) {
        case MOBILE_UI_TYPE::SMS: return event.Type_ == MOBILE_TYPE::SMS && event.Member == phone.CurMemberType;
        case MOBILE_UI_TYPE::CALL: return event.GroupID == phone.CurrentCall;
        case MOBILE_UI_TYPE::MAIN: return phone.IsSNS && phone.mListSNS.Find(event.GroupID);
        default: return false;
    }
}

// Ring keeps testing this as well, so a condition that fails later also takes a showing
// notification down.
bool CAlramManager::IsPlayerFree() const {
    bool wouldBeCovered = CPopupManager::HasErrorPopup() || CorvaneS::Desktop::Panel::IsOpen();
    return WaitCount == 0 && !HasSessionEnded() && !NavigationManager::IsOnTheWay() && !wouldBeCovered && !IsTalking();
}

// The player has found them without a notification.
void CAlramManager::DropOpenEvents() {
    // Builds a new map instead of removing entries from the one being walked through.
    OrderedMap<long, ReadyEvent> others;
    for (const auto& [group, ready] : eventQueue)
        if (!IsOpenInPhone(ready.event)) others[group] = ready;
    eventQueue = others;
}

// Messages come first, then calls, then posts.
const MobileGroupDB* CAlramManager::NextEvent() const {
    auto rank = [](const auto& entry) {
        MOBILE_TYPE type = entry.second.event.Type_;
        return type == MOBILE_TYPE::SMS ? 0 : IsCall(type) ? 1 : 2;
    };
    // Of equal ranks, the first in the queue's order wins. A post, a call and a message rank 2, 1
    // and 0, so the message is next.
    auto next = std::ranges::min_element(eventQueue, {}, rank);
    return next == eventQueue.end() ? nullptr : &next->second.event;
}

Async<> CAlramManager::RingWhenFree() {
    for (;;) {
        co_await RealSeconds(1);
        DropOpenEvents();
        // Fetched after the dropping, which replaces the queue's contents and would leave an older
        // pointer stale.
        const MobileGroupDB* event = NextEvent();
        // Passes the id, not the pointer, because Ring runs on while the queue may change.
        if (event && IsPlayerFree() && !CPopupManager::HasMobileNoti()) RunWhileAlive(Ring(event->GroupID));
    }
}

// If something else takes the notification away, this is cancelled, and the event stays in the queue.
Async<> CAlramManager::Ring(long group) {
    // These are copies, so they outlast changes to the queue during the wait. The seconds let an
    // interrupted event go on from where it stopped.
    auto [event, secondsRung] = *eventQueue.Find(group);
    // A video call is announced as a voice call, but the event passed along keeps its own type.
    MOBILE_TYPE kind = IsCall(event.Type_) ? MOBILE_TYPE::VOICE_CALL : event.Type_;
    // The event can leave the queue while it rings, through ClearMobileEvent, a change of account,
    // or being opened in the phone.
    auto mustGo = [this, group] { return !IsPlayerFree() || !eventQueue.Find(group); };
    Async<> notification = PhonePopups::ShowPopupMobile(event.Member, kind, event, secondsRung);
    // The notification has index 0 and mustGo index 1. CountRinging never ends, so it cannot win;
    // it just counts for as long as the others run.
    bool isInterrupted = co_await FirstOf(std::move(notification), Until(mustGo), CountRinging(group)) == 1;
    // An interrupted event that is still queued rings again once the player is free.
    if (isInterrupted) CPopupManager::RemoveMobileNoti();
    else eventQueue.Remove(group);
}

Async<> CAlramManager::CountRinging(long group) {
    for (;;) {
        co_await Seconds(1);
        // Looks the entry up each time, since it may have gone or been rebuilt. The count goes to
        // the queue, not to Ring's copy, so that the next Ring can read it.
        if (ReadyEvent* ready = eventQueue.Find(group)) ++ready->secondsRung;
    }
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
    AlarmsHeldBack alarms; // An offer opens by itself only once.
    ShopData offer = offers.front();
    offers.pop_front();
    Ref<PopupShopItemBuy> popup = ShopPopups::ShowShopItemBuyPopup(offer, true);
    if (popup) popup->Purchased.Bind(&Instance(), [](int packageType) { Instance().RunWhileAlive(OfferBought(packageType)); });
    // Lets SetAlram queue offers again, even under the number used before.
    Instance().Shop = 0;
    // Waits until the popup is gone, which keeps the alarms held back until then. If no popup was
    // opened, this ends at once.
    co_await Until([popup] { return !popup; });
}

Async<> CAlramManager::OfferBought(int packageType) {
    constexpr int LeadsToNextOffer = 1;
    ShopManager::ForceUpdateShopList();
    // The mailbox takes precedence. If it is declined, a package type of 1 opens the next offer,
    // and ShowHookShop returns at once if none is left.
    if (co_await AskToOpenMailbox()) SocialPopups::ShowMail(int(MailTab::Package));
    else if (packageType == LeadsToNextOffer) co_await ShowHookShop();
}

} // namespace game
