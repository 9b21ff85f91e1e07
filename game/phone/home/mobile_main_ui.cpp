/*
 * Runs the phone's home screen, where one list view shows threads, calls or feed posts by the
 * selected tab. Choosing a tab resets the paging and the list, then loads a page through the
 * shared CMobileManager. The answer lands in the manager's lists, and SetSMS, SetCall or SetSNS
 * sizes the list view, which asks onGetItemByIndex for its rows. A pull at the end of the list
 * loads the next page by the same path. Sideways drags on a call go to its row instead, and a tap
 * opens a thread or call once its request is answered.
 */
#include "game/phone/home/mobile_main_ui.h"
#include "engine/core/describe.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "game/common/records/mobile_records.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/net/packet/is_granted.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/phone/feed/mobile_scroll_sns_item.h"
#include "game/phone/feed/mobile_sns_write.h"
#include "game/phone/frame/mobile_hud.h"
#include "game/phone/home/mobile_empty.h"
#include "game/phone/home/mobile_home_tour.h"
#include "game/phone/home/mobile_scroll_call_item.h"
#include "game/phone/home/mobile_scroll_sms_item.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include <algorithm>
#include <utility>

namespace game {
using enum MOBILE_UI_TYPE;

// The position here is the tab index, and the isNew array in UpdateNewIcons must follow the same
// order.
constexpr MOBILE_UI_TYPE Tabs[] = {SMS, CALL, SNS};
// The list's row templates.
constexpr const char *SMSPrefabName = "Item00", *CALLPrefabName = "Item01", *SNSPrefabName = "Item02";

// A type that is not in Tabs gives 3, one past the last tab, so callers must pass one of the
// three.
static int IndexOfTab(MOBILE_UI_TYPE type) { return int(std::ranges::find(Tabs, type) - Tabs); }

static CMobileManager& Model() { return CMobileManager::Instance(); }

DESCRIBE(MobileMainUI, MobileUI, FIELD(mRcBot, "bot"), FIELD(mToggleGroup, "bot/toggleGroup"), FIELD(mBtnWirte, "bot/btnWirte"),
         FIELD(mLoopListView, "Scroll View"), FIELD(mMobileEmpty, "list_empty"), FIELD(tour, "."), FIELD(mColorToggleNormal),
         FIELD(mColorTogglePress), FIELD(mLoadingTipItemHeight));

void MobileMainUI::OnWake() {
    mLoopListView->Bind(this, &Self::onGetItemByIndex);
    Ref<PointerEvents> pointer = mLoopListView->GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this] { SelectCallItem = {}; }); // A touch on a row goes to that row instead.
    pointer->dragBegan.Bind(this, [this] { drag = Drag::Undecided; });
    pointer->dragged.Bind(this, &Self::OnDragged);
    pointer->dragEnded.Bind(this, &Self::OnDragEnded);
    for (int tab = 0; tab < TabCount; ++tab) TabButton(tab)->Bind(this, [this, tab] { OnTabTap(tab); });
    mBtnWirte->Bind(this, &Self::OnClickSNSWirteClick);
}

void MobileMainUI::Show(const MobileAnswer& param) {
    MobileUI::Show(param);
    Initialized();
    // An opener that sets sub keeps the current tab and its list.
    if (!param || param->sub == false) SetTab(Model().PreUIType);
}

void MobileMainUI::Initialized() {
    tour->Restart();
    // The steps below run once, as a second Show would otherwise bind them again.
    if (std::exchange(mInit, true)) return;
    for (const Value<bool>* isNew : {&Model().mIsNewSMS, &Model().mIsNewCall, &Model().mIsNewSNS}) isNew->Bind(this, &Self::UpdateNewIcons);
    BackgroundDownloadProgress::MoveDelta().Bind(this, &Self::ChangedScrollSize);
    tour->InitTutorial();
    CMobileCanvasManager::Instance()->isCompleteLoad = true;
}

// Tabs.

Ref<Object> MobileMainUI::TabOf(MOBILE_UI_TYPE type) const { return &TabButton(IndexOfTab(type))->GetObject().Parent(); }

Ref<Button> MobileMainUI::TabButton(int tab) const { return mToggleGroup->Find(Format("tab{0:00}/tab{0:00}", tab))->Get<Button>(); }

void MobileMainUI::SetTab(MOBILE_UI_TYPE type) {
    // Any type but SNS and CALL, SMS included, is decided by IsSNS: while that is set it gives the
    // feed, otherwise the threads.
    if (type != SNS && type != CALL) type = Model().IsSNS ? SNS : SMS;
    SelectTab(IndexOfTab(type));
}

void MobileMainUI::OnTabTap(int tab) {
    // A refused list can be asked for again.
    if ((tab == selectedTab && isListLoaded) || !CMobileCanvasManager::IsReady()) return;
    CSoundManager::PlayTouchSound();
    SelectTab(tab);
}

void MobileMainUI::SelectTab(int tab) {
    selectedTab = tab;
    mCurType = Tabs[tab];
    for (int each = 0; each < TabCount; ++each) {
        TabButton(each)->SetOn(each == tab);
        TabButton(each)->Find<Image>("Icon")->SetColor(each == tab ? mColorTogglePress : mColorToggleNormal);
    }
    UpdateNewIcons();
    // The flag is set before the rows are cleared, because a voice block reads it in OnDisable to
    // decide whether the feed is being left.
    Model().IsSNS = mCurType == SNS;
    isEnbleGetMore = true;
    mLoadingTipStatus = LoadingTipStatus::None;
    CurPageNum = 0;
    mLoopListView->scrollable = true;
    mLoopListView->SetCount(0);
    CSoundManager::VoicePlayerStop();
    CSoundManager::PlayBGMSound(SoundLocationType::MOBILE);
    // The header does not wait for the list, so that a refused request leaves a way out.
    CMobileCanvasManager::Instance()->SetHUD(mCurType);
    EnableWirteBtn(false);
    SetEmptyUI(false);
    ChangedScrollSize();
    if (mCurType == SNS) return RequestSNSList();
    // Old entries go before the request is sent. The call list is also created here, and EnterCall
    // relies on that when it searches it.
    if (mCurType == SMS) Model().ListTopDB.clear();
    else Model().mListCall.emplace();
    loading = UnlessRefused(*this, LoadPage());
}

void MobileMainUI::UpdateNewIcons() {
    bool isNew[] = {Model().mIsNewSMS, Model().mIsNewCall, Model().mIsNewSNS};
    // With news in SMS and SNS while SMS is open, only the SNS tab gets an icon.
    for (int tab = 0; tab < TabCount; ++tab) SetNewIcon(tab, isNew[tab] && tab != selectedTab);
}

void MobileMainUI::SetNewIcon(int tab, bool isShown) { TabButton(tab)->GetObject().Find("newIcon")->SetActive(isShown); }

// Lists.

void MobileMainUI::RequestSNSList() {
    Model().mListSNS.Clear();
    CurPageNum = 0;
    loading = UnlessRefused(*this, LoadPage());
}

// Asks for the next page. The threads have only one.
void MobileMainUI::SetRequest() {
    if (mCurType == SMS) return;
    ++CurPageNum;
    loading = UnlessRefused(*this, LoadPage());
}

Async<> MobileMainUI::LoadPage() {
    // This stays false if the request is refused, which lets OnTabTap load the selected tab again.
    isListLoaded = false;
    if (mCurType == SMS) {
        co_await Model().ReqMobileSMSTop();
        SetSMS();
    } else if (mCurType == CALL) {
        MobileAnswer page = co_await Model().ReqCallList(CurPageNum);
        SetCall(page && page->call_groups_next);
    } else {
        MobileAnswer page = co_await Model().ReqMobileSNSList(CurPageNum);
        SetSNS(page && page->sns_list_next);
    }
    isListLoaded = true;
}

void MobileMainUI::SetSMS() {
    ResetScroll(int(Model().ListTopDB.size()), true);
    // The tour highlights the first shown row, so it starts only after the list has been sized.
    tour->OnThreadsLoaded();
}

void MobileMainUI::SetCall(bool hasMore) {
    mLoadingTipStatus = LoadingTipStatus::None;
    // Only the first page moves the list to its top; later pages leave the position alone.
    ResetScroll(Model().mListCall ? Model().mListCall->Size() : 0, CurPageNum < 1);
    isEnbleGetMore = hasMore;
    // If page 2 turns out to be the last, the number goes back to 1. isEnbleGetMore then blocks
    // further requests until SelectTab resets both.
    if (!hasMore) --CurPageNum;
}

void MobileMainUI::SetSNS(bool hasMore) {
    mLoadingTipStatus = LoadingTipStatus::None;
    ResetScroll(Model().mListSNS.Size(), Model().IsSNSFirstPage);
    isEnbleGetMore = hasMore;
    if (!hasMore) --CurPageNum;
    // SelectTab hid the button, and it returns only if there is a draft to publish.
    EnableWirteBtn(Model().mListSNSWirte.Size() > 0);
}

void MobileMainUI::ResetScroll(int count, bool toTop) {
    SetEmptyUI(count == 0);
    mLoopListView->SetCount(count);
    if (toTop) mLoopListView->MoveTo(0, mLoopListView->padding.top);
}

int MobileMainUI::ItemCnt() const { return mLoopListView->GetCount(); }

void MobileMainUI::ResetScrollRefreshNot(int row) { mLoopListView->Resized(row); }

void MobileMainUI::SetEmptyUI(bool isEmpty) {
    if (isEmpty) mMobileEmpty->Show(mCurType);
    else mMobileEmpty->SetActive(false);
}

void MobileMainUI::EnableWirteBtn(bool isShown) { mBtnWirte->SetActive(isShown); }

// The list lies between the header and the tabs, which rise with the download bar.
void MobileMainUI::ChangedScrollSize() {
    Ref<MobileHUD> hud = CMobileCanvasManager::Instance()->mMobileHUD();
    // A header 120 high at y -40 gives a top edge of 160; without a header the list starts at 0.
    float top = hud ? hud->HudHeight() - hud->HudPosY() : 0;
    float raised = BackgroundDownloadProgress::MoveDelta();
    mLoopListView->GetObject().FillParent({.top = top, .bottom = mRcBot->GetSize().y + raised});
}

Ref<Object> MobileMainUI::FirstShownRow() const { return mLoopListView->ShownRow(mLoopListView->FirstShown()); }

// Rows.

Component* MobileMainUI::onGetItemByIndex(int row) {
    if (mCurType == SMS && row < int(Model().ListTopDB.size())) {
        auto* item = mLoopListView->Take<MobileScrollSMSItem>(SMSPrefabName);
        const MobileTopDB& thread = Model().ListTopDB[row];
        // The id is captured by value, as thread refers into a list that is cleared on reload.
        item->SetDB(thread, {this, [this, btid = thread.btid] { OnClickitem(btid); }});
        item->SetItem();
        return item;
    }
    if (mCurType == CALL && Model().mListCall && row < Model().mListCall->Size()) {
        Ref<MobileScrollCallItem> item = mLoopListView->Take<MobileScrollCallItem>(CALLPrefabName);
        const MobileGroupDB& call = Model().mListCall->begin()[row].second;
        // Rows are reused, so both callbacks are renewed with each fill. The second notes the
        // touched row, from which OnDragged takes the one to swipe.
        item->SetUI(call, {this, [this, item, gdid = call.GroupID] { OnCallTap(item, gdid); }},
                    {this, [this, item] { SelectCallItem = item; }});
        return item.Get();
    }
    if (mCurType != SNS || row >= Model().mListSNS.Size()) return nullptr;
    auto* item = mLoopListView->Take<MobileScrollSNSItem>(SNSPrefabName);
    item->SetDB(row, Model().mListSNS.begin()[row].second, {this, [this, row] { ResetScrollRefreshNot(row); }});
    item->SetItem();
    return item;
}

// The id is that of a thread or of a call, by the tab. A post handles its own taps.
void MobileMainUI::OnClickitem(long id) {
    if (mCurType == SNS) return;
    CSoundManager::PlayTouchSound();
    opening = UnlessRefused(*this, mCurType == SMS ? OpenThread(MEMBER_TYPE(id)) : EnterCall(id));
}

Async<> MobileMainUI::OpenThread(MEMBER_TYPE member) {
    MobileAnswer conversation = co_await Model().ReqMobileSMSList(member, 0);
    if (conversation) CMobileCanvasManager::Instance()->Show(SMS, conversation);
}

void MobileMainUI::OnCallTap(Ref<MobileScrollCallItem> row, long gdid) {
    // A tap while any delete button is open only closes it. The check runs first, so this also
    // holds for a call that is not on the device.
    if (!CheckActiveCallDeleteButton() && row->IsOnDevice()) OnClickitem(gdid);
}

Async<> MobileMainUI::EnterCall(long gdid) {
    const MobileGroupDB* call = Model().mListCall->Find(gdid);
    // The call may have gone from the list since its row was drawn.
    if (!call) co_return;
    MobileAnswer entered = co_await Model().ReqMobileCallEnter(*call);
    if (entered) CMobileCanvasManager::Instance()->Show(CALL, entered);
}

bool MobileMainUI::CheckActiveCallDeleteButton() {
    bool wasOpen = false;
    // The loop does not stop at the first open button: every shown row gets its button closed.
    for (Ref<Object> row : mLoopListView->ShownRows()) {
        Ref<MobileScrollCallItem> call = row->Get<MobileScrollCallItem>();
        if (!call || !call->IsActivateDeleteButton()) continue;
        call->CloseDeleteButton();
        wasOpen = true;
    }
    return wasOpen;
}

// Publishing a post.

void MobileMainUI::OnClickSNSWirteClick() {
    if (!CMobileCanvasManager::IsReady()) return;
    CSoundManager::PlayTouchSound();
    Ref<MobileUI> sheet = CMobileCanvasManager::Instance()->Show(MOBILE_POPUP_UI::SNS_WIRTE);
    if (sheet)
        sheet->GetObject().Get<MobileSNSWrite>()->Chosen.Bind(
            this, [this](long gdid) { return UnlessRefused(*this, OnClickSNSWirteSelect(gdid)); });
}

Async<> MobileMainUI::OnClickSNSWirteSelect(long gdid) {
    // The sheet's OK button tells -1 while nothing is chosen, and that ends here.
    if (gdid < 1) co_return;
    co_await Model().ReqMobileSNSWirte(gdid);
    // The player may have changed tabs or left while the request ran, and then the list view no
    // longer shows the feed.
    if (mCurType == SNS && GetObject().IsActive()) CompleteSNSWirte();
}

void MobileMainUI::CompleteSNSWirte() {
    ResetScroll(Model().mListSNS.Size(), Model().IsSNSFirstPage);
    CMobileCanvasManager::Instance()->ShowPreUI();
    EnableWirteBtn(Model().mListSNSWirte.Size() > 0);
}

// Drags: a sideways one swipes a downloaded call, and any other scrolls the list and may ask for its next page.
void MobileMainUI::OnDragged(const Touch& touch) {
    Vec2 moved = touch.position - touch.startPosition;
    bool canSwipe = mCurType == CALL && SelectCallItem && SelectCallItem->IsOnDevice();
    if (drag == Drag::Undecided && canSwipe) {
        if (moved == Vec2()) return;
        // Moved by (30, 10) the drag turns into a swipe; by (10, 30) or (20, 20) NormalDrag makes
        // it a scroll, which it then stays until it ends.
        if (std::abs(moved.x) > std::abs(moved.y)) drag = Drag::Sideways;
    }
    if (drag != Drag::Sideways) return NormalDrag();
    if (!SelectCallItem) return;
    mLoopListView->scrollable = false;
    SelectCallItem->IsDragging = true;
    SelectCallItem->OnDragingEvent(touch.startPosition, touch.position);
}

void MobileMainUI::NormalDrag() {
    drag = Drag::Scroll;
    OnDraging();
}

void MobileMainUI::OnDragEnded() {
    Ref<MobileScrollCallItem> swiped = std::exchange(SelectCallItem, {});
    if (drag != Drag::Sideways) return OnEndDrag();
    // The list is unlocked even if the row is gone, or it would stay fixed.
    mLoopListView->scrollable = true;
    if (!swiped) return;
    swiped->OnDragEndEvent();
    swiped->IsDragging = false;
}

void MobileMainUI::OnDraging() {
    int last = ItemCnt() - 1;
    Ref<Object> lastRow = mLoopListView->ShownRow(last);
    if (!lastRow || !isEnbleGetMore || mLoadingTipStatus >= LoadingTipStatus::WaitLoad) return;
    // In a view 1000 high, a last row 200 high at position 720 leaves 80. With a tip height of 60
    // that would count as pulled. In the feed, seeing the last row is enough.
    float roomBelow = mLoopListView->GetObject().GetSize().y - mLoopListView->PositionOf(last) - lastRow->GetSize().y;
    bool isPulled = mCurType == SNS || roomBelow >= mLoadingTipItemHeight;
    // Outside the feed, easing the list back while its last row still shows calls off the load.
    mLoadingTipStatus = isPulled ? LoadingTipStatus::WaitRelease : LoadingTipStatus::None;
}

void MobileMainUI::OnEndDrag() {
    if (mCurType == SMS || !isEnbleGetMore || mLoadingTipStatus != LoadingTipStatus::WaitRelease) return;
    // The status blocks a second request until SetCall or SetSNS, or a change of tab, puts it back
    // to None.
    mLoadingTipStatus = LoadingTipStatus::WaitLoad;
    SetRequest();
}

} // namespace game
