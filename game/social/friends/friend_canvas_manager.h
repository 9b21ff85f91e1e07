// The friends screen: my friends, a Facebook tab that loads no list, finding new ones, and the requests that have been received.
#pragma once
#include "game/app/navigation/canvas_manager.h"
#include "game/social/friends/frienda_manager.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {

class FriendSearchBar;

class CFriendCanvasManager : public ICanvasManager {
    COMPONENT(CFriendCanvasManager)
  public:
    // Returns the screen, or null while it is not loaded.
    static Ref<CFriendCanvasManager> Instance();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::FRIEND; }

    void Initialize() override;
    void OnClickTab(FRIEND_TAB_TYPE tab);

    // Returns whether the player may have another friend, and shows a notice if not.
    bool CheckMyFriendCount();

    // Each of these sends one request, and redraws the list from its answer. `userID` may be several, joined by commas.
    void FriendApGive(const std::string& userID);
    void Send_FriendRequset(const std::string& userID);
    void SendPacket_FriendAcceptNO(const std::string& userID);
    void SendPacket_FriendDelete(const std::string& userID);
    // These two send nothing unless CheckMyFriendCount holds.
    void FriendRequestPopup(const std::string& userID);
    void Send_FriendAcceptYes(const std::string& userID);
    // Deletes the friend if the player confirms it.
    void FriendDeletePopup(const std::string& nickName, const std::string& userID);
    // Requests a friend's profile and opens it.
    void SendPacket_Intimacy(const std::string& userID, const std::string& fbName);

    // Registers the cell that shows this player. Null registers nothing.
    void SaveUIdataFriend(const std::string& userID, Ref<CFriendItem> cell);

  private:
    // The state of the gesture that loads the next page.
    enum class LoadingTipStatus { None, WaitRelease, WaitLoad };

    static constexpr const char *PlainCount = "{0}/{1}", *ColoredCount = "<color=#96669E>{0}</color>/{1}";

    void OnWake() override;
    void Remove() override;
    void OnDataExpired();

    // Tabs.
    void SetFriendState(FRIEND_TAB_TYPE tab);
    Async<> LoadTab();
    Async<> SetTabUIInfo();
    Async<> LoadFirstPage();
    Async<> LoadSuggestions();
    Async<> EnableRefreshLater();
    Async<> OnRequstRefresh();
    Async<> Search(std::string words);
    void UIInit();

    // Requests. Each is run through UnlessRefused.
    Async<> RedrawAfter(Async<> request);
    Async<> RequestFriendship(std::string who);
    Async<> DeleteFriend(std::string who);
    Async<> ConfirmDelete(std::string nickName, std::string userID);
    Async<> ShowProfile(std::string userID, std::string fbName);
    void OnClickAllEnter();

    // The list; defined in friend_list.cpp.
    int GetNumberOfCells() const;
    void UpDateListView();
    // Returns whether an empty list means that there is nobody, and not that its entries are still on their way.
    bool ReportsEmptiness() const;
    void ShowFriendCount(const char* pattern);
    void SetListItemTotalCount(int entries);
    void EnableNoText();
    void SetEffectOff();
    // Returns whether the tab's button for all entries has anything to act on.
    bool CheckAllGiveButton() const;
    void SetAllEnterGiveButton(bool isUsable);
    Component* OnGetItemByIndex(int row);
    void OnDraging();
    void OnEndDrag();
    Async<> LoadMore();
    void UpdateLoadingTip(LoadingTipStatus status);

    std::vector<Ref<Button>> tabs;
    Ref<Text> m_TextFriendsCount, tipText;
    Ref<Object> m_objFriendsCount, m_NewIcon, m_obj_AllApGive, m_obj_AllRequest, m_obj_AllAccept;
    Ref<Object> m_objNoFriend, m_objNoAccept, m_objNoSearch, m_objNoRequest, m_objNoImage, tip, tipArrow, tipWaitingIcon;
    Ref<Object> facebookPage;
    Ref<Button> facebookLinkButton, facebookInviteButton;
    Ref<FriendSearchBar> searchBar;
    Ref<ListView> mLoopListView;

    std::unique_ptr<CFriendaManager> m_FriendManager;
    FRIEND_TAB_TYPE m_TabType = FRIEND_TAB_TYPE::None;
    LoadingTipStatus mLoadingTipStatus = LoadingTipStatus::None;
    // A search has found somebody on the find-friends tab, or a request has been made there.
    bool m_bCheckSearchResult = false;
    // The server has refused this tab's list. Another tap on the tab asks again.
    bool isListRefused = false;
    // The list of friends has arrived, so they can be counted.
    bool hasFriendList = false;
    bool isDragging = false;
    // A change of tab cancels this, so that no answer fills the list of another tab.
    Routine loading;
    Routine refreshLock;
};

} // namespace game
