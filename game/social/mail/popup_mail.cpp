/*
 * Runs the mailbox window from opening to closing. Opening it or tapping a tab sets TabIdx and
 * starts ShowTab, which empties the model, asks for page 0 and then fits the buttons, the advert
 * and the package text to the tab. CMailManager owns the loaded mails and the totals, so after a
 * successful answer the window rereads them through ResetScroll and then UpdateUI. A drag to the
 * end of the list moves mLoadingTipStatus from None to WaitRelease, and letting go starts
 * SetRequest for the next page.
 */
#include "game/social/mail/popup_mail.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/social/mail/mail_box_ad_slot.h"
#include "game/social/mail/mail_list_view_item.h"
#include "game/social/mail/mail_string.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupMail::Kind = POPUP_TYPE::MAIL;
DESCRIBE(PopupMail, Popup, FIELD(_loopListView, "Box/ScrollView"), FIELD(Count, "Box/ReceiveAllArea/Image/Count"),
         FIELD(EmptyMail, "Box/EmptyList"), FIELD(_emptyText, "Box/EmptyList/Text"), FIELD(CloseButton, "Box/CloseBtn"),
         FIELD(OKButton, "Box/ReceiveAllArea/OkBtn"), FIELD(tabButtons, "Box/Tab"), FIELD(_oldMsgObj, "Box/Ment"),
         FIELD(mObjPackageInfo, "Box/String"), FIELD(mTxtPackageInfoKR, "Box/String/KRText"), FIELD(AdSlot, "Box/MailListAds"),
         FIELD(closedNotice, "Box/Closed"));

static long Capacity() { return CDefines::GetConfigureValue(CONFIGURE_TYPE::MAILBOX_MAX_COUNT); }

static int LoadedMails() { return int(CMailManager::GetMailDataList().size()); }

// A notice is only read. Pages that are not loaded yet may hold gifts.
static bool CanHoldGifts() {
    auto isNotice = [](const CMailManager::Mail& mail) { return mail->Tag() == MAILDB_TYPE::GM_UNABLE_TO_DELETE; };
    // With 20 notices loaded out of 45 mails the first test already gives true. With nothing
    // loaded out of 0 it fails, and all_of is true for an empty list, so the result is false.
    return LoadedMails() < CMailManager::Instance().total_cnt || !std::ranges::all_of(CMailManager::GetMailDataList(), isNotice);
}

bool PopupMail::HasJoinedInKorea() { return CCorvaneSDK::GetJoinedCountryCode() == "KR"; }

// Opening and closing.

Ref<PopupMail> PopupMail::Instance() { return ShownPopup<PopupMail>(); }

void PopupMail::OnWake() {
    CloseButton->Bind(this, &PopupMail::OnBackKeyPress);
    OKButton->Bind(this, &PopupMail::OnReceiveAll, ShortRest);
    // A button's position is cast to MailTab, so the order of the buttons under Box/Tab has to
    // match the enum's values.
    for (int tab = 0; tab < int(tabButtons.size()); ++tab)
        tabButtons[tab]->Bind(this, [this, tab] { OnTabButton(MailTab(tab)); }, ShortRest);
    _loopListView->Bind(this, &PopupMail::OnGetItemByIndex);
    _loopListView->dragBegan.Bind(this, [this] { isDragging = true; });
    _loopListView->scrolled.Bind(this, &PopupMail::OnDraging);
    _loopListView->dragEnded.Bind(this, &PopupMail::OnEndDrag);
    DataExpiry::Count().BindChanges(this, [this] { loading = ReloadInPlace(_loopListView, ShowTab()); }); // A new day brings letters.
}

void PopupMail::open(MailTab tab) {
    // Starts without the advert; CheckAndShowAdSlot makes room for it once the list request is
    // over.
    SetScrollRectSize(false);
    Init(tab);
    RefreshHudCurrencies();
}

void PopupMail::Init(MailTab tab) {
    CMailManager& model = CMailManager::Instance();
    // While this is false OnDraging ignores drags, so no further page can be asked for before the
    // first one.
    model.IsEnbleGetMore = false;
    _loopListView->scrollable = false;
    mTxtPackageInfoKR->SetActive(HasJoinedInKorea());
    ShowCount();
    nearlyFullNotice = WarnIfNearlyFull(model.MailPer); // Still the ratio of the last answer before the opening.
    // Cleared only after the warning has taken its own copy, so that the same ratio does not warn
    // again at the next opening.
    model.MailPer = 0;
    // Has to be set before ShowTab, which reads the tab from here and takes no argument.
    TabIdx = tab;
    loading = ShowTab();
}

Async<> PopupMail::WarnIfNearlyFull(float percent) {
    constexpr float NearlyFullPercent = 80;
    constexpr double NoticeSeconds = 1.5;
    if (percent < NearlyFullPercent) co_return;
    // The notice lives as long as this local, through the wait below. A value of exactly 80
    // already warns.
    Shown notice(_oldMsgObj);
    co_await RealSeconds(NoticeSeconds);
}

void PopupMail::OnBackKeyPress() {
    CMailManager::Instance().SendPacket_MailClose();
    Close();
    // The routine is handed to the manager because this window has just been closed.
    CAlramManager::Instance().RunWhileAlive(CAlramManager::ShowHookShop());
}

void PopupMail::OnDestroy() {
    // Without stored states CheckAndShowAdSlot falls back to a default ADStateData. The manager is
    // left alone while the game quits.
    if (!Stage::IsQuitting()) CMailManager::Instance().AdStateList.reset();
}

// Tabs.

void PopupMail::OnTabButton(MailTab tab) {
    CSoundManager::PlayTouchSound();
    // Tapping the current tab does nothing unless its list was refused, in which case the same tab
    // is asked for again.
    if (tab != TabIdx || isListRefused) {
        TabIdx = tab;
        loading = ShowTab();
    }
}

Async<> PopupMail::RequestMailList() {
    isListRefused = false;
    // The model is emptied before ResetScroll, which takes the row count from it; otherwise the
    // old tab's mails would stay on screen during the wait.
    CMailManager::Instance().ClearList();
    ResetScroll(true);
    EmptyMail->SetActive(false); // Whether this tab is empty shows in the answer.
    closedNotice->SetActive(false);
    if (TabIdx == MailTab::None) co_return;
    try {
        // A false result leaves the list empty and skips UpdateUI. Only an exception brings up the
        // refusal notice.
        if (!co_await CMailManager::Instance().SendPacket_GetMailList(0, TabIdx)) co_return;
    } catch (const PacketException&) {
        ShowRefusedList();
        co_return;
    }
    ResetScroll(false);
    UpdateUI();
}

Async<> PopupMail::ShowTab() {
    mLoadingTipStatus = LoadingTipStatus::None;
    co_await RequestMailList();
    // RequestMailList handles PacketException itself, so the tab's buttons and texts are also set
    // after a refusal.
    CheckAndShowAdSlot();
    for (int tab = 0; tab < int(tabButtons.size()); ++tab) tabButtons[tab]->SetOn(MailTab(tab) == TabIdx);
    OKButton->SetActive(TabIdx != MailTab::Package);
    mObjPackageInfo->SetActive(TabIdx == MailTab::Package);
}

void PopupMail::CheckAndShowAdSlot() {
    const std::optional<ADStateDataList>& states = CMailManager::Instance().AdStateList;
    ADStateData state = states && !states->list.empty() ? states->list.front() : ADStateData();
    // The tab is tested first, so CheckAndShowAd is not called for the other tabs.
    bool hasAdvert = TabIdx == MailTab::SystemMail && CInappAdsManager::CheckAndShowAd(state.gdid);
    SetScrollRectSize(hasAdvert);
    if (hasAdvert) AdSlot->Init(state, this);
}

// The list.

void PopupMail::SetScrollRectSize(bool hasAdvert) {
    // The advert costs the list 220 units at the top, 700 instead of 480, while the bottom edge
    // stays put.
    constexpr float TopWithAdvert = 700, TopWithoutAdvert = 480, Bottom = 50;
    AdSlot->SetActive(hasAdvert);
    Edges inset;
    inset.top = hasAdvert ? TopWithAdvert : TopWithoutAdvert;
    inset.bottom = Bottom;
    _loopListView->GetObject().FillParent(inset);
}

void PopupMail::ResetScroll(bool toStart) {
    constexpr int ShortList = 5;
    _loopListView->SetCount(LoadedMails());
    // Otherwise the position is kept, so that receiving a mail or loading a page does not throw
    // the player back to the top. When six mails become five, the list returns to its start
    // anyway.
    if (toStart || LoadedMails() <= ShortList) _loopListView->MoveTo(0);
}

void PopupMail::ShowCount() { Count->SetText(Format(MailString::STR_COUNT, CMailManager::Instance().total_cnt, Capacity())); }

void PopupMail::UpdateUI() {
    constexpr int FewestMailsToScroll = 4;
    bool hasMail = LoadedMails() > 0;
    ShowCount();
    EmptyMail->SetActive(!hasMail);
    // An empty list does not prove an empty mailbox: with total_cnt at 3 and no mail loaded, the
    // second text is chosen.
    _emptyText->SetText(
        GetString(CMailManager::Instance().total_cnt < 1 ? "Error_Notification_No_Mail" : "Error_Notification_Mail_Refresh"));
    SetReceiveAllUsable(hasMail && CanHoldGifts());
    _loopListView->scrollable = LoadedMails() >= FewestMailsToScroll;
}

// A tap on the tab asks again.
void PopupMail::ShowRefusedList() {
    isListRefused = true;
    closedNotice->Show(*this);
    // The total is unknown after a refusal, so a dash stands in for it while the capacity is still
    // shown.
    Count->SetText(Format(MailString::STR_COUNT, "-", Capacity()));
    SetReceiveAllUsable(false);
}

void PopupMail::SetReceiveAllUsable(bool isUsable) {
    OKButton->SetInteractable(isUsable);
    OKButton->SetOn(isUsable);
}

Component* PopupMail::OnGetItemByIndex(int index) {
    CMailManager::Mail mail = CMailManager::GetMailData(index);
    if (!mail) return nullptr;
    auto* row = _loopListView->Take<MailListViewItem>("MailList");
    row->GetObject().SetName(Format("{0}_MailItem", index));
    // Passes the row's mail on to ReadMail, so the receiving code does not depend on the row's
    // index, which shifts as mails leave.
    row->ReceiveTapped.Bind(this, &PopupMail::ReadMail);
    row->SetData(mail, TabIdx);
    return row;
}

// Loading the next page.

void PopupMail::OnDraging() {
    if (!isDragging || mLoadingTipStatus != LoadingTipStatus::None || !CMailManager::Instance().IsEnbleGetMore) return;
    int count = _loopListView->GetCount();
    // With 20 rows, both row 19 and row 18 must be on screen. This only arms the load; the request
    // waits for the release, and scrolling back before that does not disarm it.
    if (_loopListView->ShownRow(count - 1) && _loopListView->ShownRow(count - 2)) mLoadingTipStatus = LoadingTipStatus::WaitRelease;
}

void PopupMail::OnEndDrag() {
    // Cleared first, so that scrolling which goes on after the release cannot arm another load.
    isDragging = false;
    if (mLoadingTipStatus == LoadingTipStatus::WaitRelease) loading = SetRequest();
}

Async<> PopupMail::SetRequest() {
    // Holds WaitLoad during the request, which keeps OnDraging from arming a second one, and falls
    // back to None on each way out, early returns included.
    ScopedValue waiting(mLoadingTipStatus, LoadingTipStatus::WaitLoad, LoadingTipStatus::None);
    CMailManager& model = CMailManager::Instance();
    int page = model.NextPage();
    // Pages count from 0: with a total_page of 3 the last is page 2, and a next page of 3 ends
    // here without a request.
    if (TabIdx == MailTab::None || page >= model.total_page || LoadedMails() >= model.total_cnt) co_return;
    try {
        if (!co_await model.SendPacket_GetMailList(page, TabIdx)) co_return;
    } catch (const PacketException&) {
        co_return; // The next drag asks for the same page.
    }
    ResetScroll(false);
    // The warning waits for the last page. With 3 pages and a capacity of 100 it appears after
    // page 2 has loaded, if total_cnt is 100 or more.
    if (page >= model.total_page - 1 && model.total_cnt >= Capacity())
        CPopupManager::ShowOneButton(MailString::STR_INFO_LIST_FULL, MailString::STR_OK);
    UpdateUI();
}

} // namespace game
