#include "game/phone/home/mobile_main_ui.h"
#include "engine/core/describe.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/phone/feed/mobile_scroll_sns_item.h"
#include "game/phone/feed/mobile_sns_write.h"
#include "game/phone/frame/mobile_hud.h"
#include "game/phone/home/mobile_home_tour.h"
#include "game/phone/home/mobile_scroll_call_item.h"
#include "game/phone/home/mobile_scroll_sms_item.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include <algorithm>
#include <utility>

namespace game {
using enum MOBILE_UI_TYPE;

namespace {

struct HomeTab {
    MOBILE_UI_TYPE type;
    const char *emptyKey, *tipKey;
    // Where the tip's pointer stands.
    float edgeX;
};

constexpr HomeTab Tabs[] = {{SMS, "Mobile_SMS_UI_001", "Mobile_SMS_UI_002", -288},
                            {CALL, "Mobile_Call_UI_001", "Mobile_Call_UI_002", 0},
                            {SNS, "Mobile_SNS_UI_001", "Mobile_SNS_UI_002", 288}};

int IndexOfTab(MOBILE_UI_TYPE type) { return int(std::ranges::find(Tabs, type, &HomeTab::type) - Tabs); }

CMobileManager& Model() { return CMobileManager::Instance(); }

} // namespace

DESCRIBE(MobileMainUI, MobileUI, FIELD(mRcBot, "bot"), FIELD(mToggleGroup, "bot/toggleGroup"), FIELD(mBtnWirte, "bot/btnWirte"),
         FIELD(mLoopListView, "Scroll View"), FIELD(mObjEmpty, "list_empty"), FIELD(mTxtEmpty, "list_empty/text"),
         FIELD(mTxtTip, "list_empty/EmptyListTipBox/Text"), FIELD(mRtEdge, "list_empty/EmptyListTipBox/BgEdge"), FIELD(tour, "."),
         FIELD(mColorToggleNormal), FIELD(mColorTogglePress), FIELD(mLoadingTipItemHeight));

void MobileMainUI::OnWake() {
    mLoopListView->Bind(this, &Self::onGetItemByIndex);
    Ref<PointerEvents> pointer = mLoopListView->GetObject().GetOrAdd<PointerEvents>();
    pointer->DragBegan.Bind(this, [this] { drag = Drag::Undecided; });
    pointer->Dragged.Bind(this, &Self::OnDragged);
    pointer->DragEnded.Bind(this, &Self::OnDragEnded);
    for (int tab = 0; tab < TabCount; ++tab) TabButton(tab)->Bind(this, [this, tab] { OnTabTap(tab); });
    mBtnWirte->Bind(this, &Self::OnClickSNSWirteClick);
}

void MobileMainUI::Show(const MobileAnswer& param) {
    MobileUI::Show(param);
    Initialized();
    if (!param) SetTab(Model().PreUIType);
}

void MobileMainUI::Initialized() {
    tour->Restart();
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
    if (type != SNS && type != CALL) type = Model().IsSNS ? SNS : SMS;
    SelectTab(IndexOfTab(type));
}

void MobileMainUI::OnTabTap(int tab) {
    if (tab == selectedTab || !CMobileCanvasManager::IsReady()) return;
    CSoundManager::PlayTouchSound();
    SelectTab(tab);
}

void MobileMainUI::SelectTab(int tab) {
    selectedTab = tab;
    mCurType = Tabs[tab].type;
    for (int each = 0; each < TabCount; ++each) {
        TabButton(each)->SetOn(each == tab);
        TabButton(each)->Find<Image>("Icon")->SetColor(each == tab ? mColorTogglePress : mColorToggleNormal);
    }
    UpdateNewIcons();
    Model().IsSNS = mCurType == SNS;
    isEnbleGetMore = true;
    mLoadingTipStatus = LoadingTipStatus::None;
    CurPageNum = 0;
    mLoopListView->SetCount(0);
    if (mCurType == SMS) Model().ListTopDB.clear();
    else if (mCurType == CALL) Model().mListCall.emplace();
    else Model().mListSNS.Clear();
    // The header does not wait for the list, so that a refused request leaves a way out.
    CMobileCanvasManager::Instance()->SetHUD(mCurType);
    mBtnWirte->SetActive(false);
    SetEmptyUI(false);
    ChangedScrollSize();
    loading = UnlessRefused(LoadPage());
}

void MobileMainUI::UpdateNewIcons() {
    const bool isNew[] = {Model().mIsNewSMS, Model().mIsNewCall, Model().mIsNewSNS};
    for (int tab = 0; tab < TabCount; ++tab) TabButton(tab)->GetObject().Find("newIcon")->SetActive(isNew[tab] && tab != selectedTab);
}

// Lists.
Async<> MobileMainUI::LoadPage() {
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
}

void MobileMainUI::SetSMS() {
    const bool showsThreads = TutorialManager::Instance().CurrentStep > TutorialSteps::PhoneTalk;
    ResetScroll(showsThreads ? int(Model().ListTopDB.size()) : 0, true);
    tour->OnThreadsLoaded();
}

void MobileMainUI::ShowAllThreads() { ResetScroll(int(Model().ListTopDB.size()), true); }

void MobileMainUI::SetCall(bool hasMore) {
    mLoadingTipStatus = LoadingTipStatus::None;
    ResetScroll(Model().mListCall ? Model().mListCall->Size() : 0, CurPageNum < 1);
    isEnbleGetMore = hasMore;
    if (!hasMore) --CurPageNum;
}

void MobileMainUI::SetSNS(bool hasMore) {
    mLoadingTipStatus = LoadingTipStatus::None;
    ResetScroll(Model().mListSNS.Size(), Model().IsSNSFirstPage);
    isEnbleGetMore = hasMore;
    if (!hasMore) --CurPageNum;
    EnableWirteBtn();
}

void MobileMainUI::ResetScroll(int count, bool toTop) {
    SetEmptyUI(count == 0);
    mLoopListView->SetCount(count);
    if (toTop) mLoopListView->MoveTo(0, mLoopListView->padding.top);
}

void MobileMainUI::SetEmptyUI(bool isEmpty) {
    mObjEmpty->SetActive(isEmpty);
    if (!isEmpty) return;
    const HomeTab& tab = Tabs[selectedTab];
    mTxtEmpty->SetText(GetString(tab.emptyKey));
    mTxtTip->SetText(GetString(tab.tipKey));
    mRtEdge->Parent().SetActive(TutorialManager::Instance().CurrentStep > TutorialSteps::PhoneHome);
    mRtEdge->SetPosition({tab.edgeX, mRtEdge->GetPlacement().position.y, 0});
}

void MobileMainUI::EnableWirteBtn() { mBtnWirte->SetActive(Model().mListSNSWirte.Size() > 0); }

// The list lies between the header and the tabs, which rise with the download bar.
void MobileMainUI::ChangedScrollSize() {
    Ref<MobileHUD> hud = CMobileCanvasManager::Instance()->mMobileHUD();
    const float raised = BackgroundDownloadProgress::MoveDelta();
    mLoopListView->GetObject().FillParent({.top = hud->HudHeight() - hud->HudPosY(), .bottom = mRcBot->GetSize().y + raised});
}

Ref<Object> MobileMainUI::FirstShownRow() const { return mLoopListView->ShownRow(mLoopListView->FirstShown()); }

// Rows.
Component* MobileMainUI::onGetItemByIndex(int row) {
    if (mCurType == SMS && row < int(Model().ListTopDB.size())) {
        auto* item = mLoopListView->Take<MobileScrollSMSItem>("Item00");
        const MobileTopDB& thread = Model().ListTopDB[row];
        item->SetDB(thread);
        item->GetObject().Get<Button>()->Bind(this,
                                              [this, member = MEMBER_TYPE(thread.btid)] { opening = UnlessRefused(OpenThread(member)); });
        return item;
    }
    if (mCurType == CALL && Model().mListCall && row < Model().mListCall->Size()) {
        Ref<MobileScrollCallItem> item = mLoopListView->Take<MobileScrollCallItem>("Item01");
        const MobileGroupDB& call = Model().mListCall->begin()[row].second;
        item->SetUI(call, {this, [this, item, gdid = call.GroupID] { OnCallTap(item, gdid); }},
                    {this, [this, item] { SelectCallItem = item; }});
        return item.Get();
    }
    if (mCurType != SNS || row >= Model().mListSNS.Size()) return nullptr;
    auto* item = mLoopListView->Take<MobileScrollSNSItem>("Item02");
    item->SetItem(row, Model().mListSNS.begin()[row].second);
    return item;
}

Async<> MobileMainUI::OpenThread(MEMBER_TYPE member) {
    CSoundManager::PlayEffect(SE_BTN_Cancel);
    CSoundManager::PlayTouchSound();
    MobileAnswer conversation = co_await Model().ReqMobileSMSList(member, 0);
    if (conversation) CMobileCanvasManager::Instance()->Show(SMS, conversation);
}

void MobileMainUI::OnCallTap(Ref<MobileScrollCallItem> row, long gdid) {
    if (!CheckActiveCallDeleteButton() && row->IsOnDevice()) opening = UnlessRefused(EnterCall(gdid));
}

Async<> MobileMainUI::EnterCall(long gdid) {
    CSoundManager::PlayTouchSound();
    const MobileGroupDB* call = Model().mListCall->Find(gdid);
    if (!call) co_return;
    MobileAnswer entered = co_await Model().ReqMobileCallEnter(*call);
    if (entered) CMobileCanvasManager::Instance()->Show(CALL, entered);
}

bool MobileMainUI::CheckActiveCallDeleteButton() {
    bool wasOpen = false;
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
        sheet->GetObject().Get<MobileSNSWrite>()->Chosen.Bind(this,
                                                              [this](long gdid) { return UnlessRefused(OnClickSNSWirteSelect(gdid)); });
}

Async<> MobileMainUI::OnClickSNSWirteSelect(long gdid) {
    if (gdid < 1) co_return;
    co_await Model().ReqMobileSNSWirte(gdid);
    if (mCurType != SNS || !GetObject().IsActive()) co_return;
    ResetScroll(Model().mListSNS.Size(), Model().IsSNSFirstPage);
    CMobileCanvasManager::Instance()->ShowPreUI();
    EnableWirteBtn();
}

// Drags: a sideways one swipes a downloaded call, and any other scrolls the list and may ask for its next page.
void MobileMainUI::OnDragged(const Touch& touch) {
    const Vec2 moved = touch.place - touch.began;
    if (drag == Drag::Undecided) {
        const bool canSwipe = mCurType == CALL && SelectCallItem && SelectCallItem->IsOnDevice();
        drag = canSwipe && std::abs(moved.x) > std::abs(moved.y) ? Drag::Sideways : Drag::Scroll;
    }
    if (drag == Drag::Scroll) return OnDraging();
    if (!SelectCallItem) return;
    SelectCallItem->IsDragging = true;
    SelectCallItem->OnDragingEvent(touch.began, touch.place);
}

void MobileMainUI::OnDragEnded() {
    Ref<MobileScrollCallItem> swiped = std::exchange(SelectCallItem, {});
    if (drag != Drag::Sideways) return OnEndDrag();
    if (!swiped) return;
    swiped->OnDragEndEvent();
    swiped->IsDragging = false;
}

void MobileMainUI::OnDraging() {
    const int last = mLoopListView->GetCount() - 1;
    Ref<Object> lastRow = mLoopListView->ShownRow(last);
    if (!lastRow || !isEnbleGetMore || mLoadingTipStatus >= LoadingTipStatus::WaitLoad) return;
    const float roomBelow = mLoopListView->GetObject().GetSize().y - mLoopListView->PlaceOf(last) - lastRow->GetSize().y;
    const bool isPulled = mCurType == SNS || roomBelow >= mLoadingTipItemHeight;
    mLoadingTipStatus = isPulled ? LoadingTipStatus::WaitRelease : LoadingTipStatus::None;
}

void MobileMainUI::OnEndDrag() {
    if (mCurType == SMS || !isEnbleGetMore || mLoadingTipStatus != LoadingTipStatus::WaitRelease) return;
    mLoadingTipStatus = LoadingTipStatus::WaitLoad;
    ++CurPageNum;
    loading = UnlessRefused(LoadPage());
}

} // namespace game
