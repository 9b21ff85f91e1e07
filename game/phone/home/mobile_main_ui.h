// The phone's home screen: the tabs for messages, calls and the feed, over one list.
#pragma once
#include "engine/core/object.h"
#include "engine/input/pointer.h"
#include "game/common/types/member_type.h"
#include "game/phone/frame/mobile_ui.h"
#include "game/phone/mobile_manager.h"

namespace engine {
class Button;
class ListView;
} // namespace engine

namespace game {
using namespace engine;

class MobileEmpty;
class MobileHomeTour;
class MobileScrollCallItem;

class MobileMainUI : public MobileUI {
    COMPONENT(MobileMainUI)
  public:
    void Show(const MobileAnswer& param) override;
    // Selects a tab silently and loads its list again. Any type but CALL and SNS means the feed if that was open, else the messages.
    void SetTab(MOBILE_UI_TYPE type);
    // Returns the container of a tab's button.
    Ref<Object> TabOf(MOBILE_UI_TYPE type) const;
    Ref<Object> FirstShownRow() const;
    // Closes every open delete button of the shown calls, and returns whether there was one.
    bool CheckActiveCallDeleteButton();
    // Tells the list that a row has another height.
    void ResetScrollRefreshNot(int row);
    // Returns the number of rows in the list.
    int ItemCnt() const;

    bool IsInit() const { return mInit; }

  private:
    enum class LoadingTipStatus { None, WaitRelease, WaitLoad, Loaded };
    enum class Drag { Undecided, Sideways, Scroll };
    static constexpr int TabCount = 3;

    void OnWake() override;
    void Initialized();
    Ref<Button> TabButton(int tab) const;
    void OnTabTap(int tab);
    void SelectTab(int tab);
    void UpdateNewIcons();
    void SetNewIcon(int tab, bool isShown);
    void RequestSNSList();
    void SetRequest();
    Async<> LoadPage();
    void SetSMS();
    void SetCall(bool hasMore);
    void SetSNS(bool hasMore);
    void ResetScroll(int count, bool toTop);
    void SetEmptyUI(bool isEmpty);
    void EnableWirteBtn(bool isShown);
    void ChangedScrollSize();

    Component* onGetItemByIndex(int row);
    void OnClickitem(long id);
    Async<> OpenThread(MEMBER_TYPE member);
    void OnCallTap(Ref<MobileScrollCallItem> row, long gdid);
    Async<> EnterCall(long gdid);
    void OnClickSNSWirteClick();
    Async<> OnClickSNSWirteSelect(long gdid);
    void CompleteSNSWirte();

    void OnDragged(const Touch& touch);
    void NormalDrag();
    void OnDragEnded();
    void OnDraging();
    void OnEndDrag();

    Ref<Object> mRcBot, mToggleGroup;
    Ref<MobileEmpty> mMobileEmpty;
    Ref<ListView> mLoopListView;
    Ref<Button> mBtnWirte;
    Ref<MobileHomeTour> tour;
    Color mColorToggleNormal, mColorTogglePress;
    // How far the list of calls must be pulled up past its last row to load more.
    float mLoadingTipItemHeight = 300;

    bool mInit = false;
    int selectedTab = -1;
    MOBILE_UI_TYPE mCurType = MOBILE_UI_TYPE::NULL_;
    int CurPageNum = 0;
    // The last page that was asked for has come.
    bool isListLoaded = false;
    bool isEnbleGetMore = true;
    LoadingTipStatus mLoadingTipStatus = LoadingTipStatus::None;
    Ref<MobileScrollCallItem> SelectCallItem;
    Drag drag = Drag::Undecided;
    Routine loading, opening;
};

} // namespace game
