/*
 * Runs the friends screen, where several tabs share one list view and one CFriendaManager that
 * holds their data. Initialize creates that manager and opens the friend list; a change of tab
 * empties the list, resets the layout and requests the first page or suggestions where the tab
 * needs them. Loads are kept in `loading`, which Remove stops, while actions on a player run on
 * their own, go through the manager and redraw the list. A refused tab load is remembered in
 * isListRefused, so that a tap on the open tab can try again.
 */
#include "game/social/friends/friend_canvas_manager.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/system/defines.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/social/friends/friend_search_bar.h"
#include "game/social/packets.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(CFriendCanvasManager, ICanvasManager, FIELD(tabs, "FriendUIObject/Tab"),
         FIELD(m_NewIcon, "FriendUIObject/Tab/Friend_Accept/NewIcon"), FIELD(m_objFriendsCount, "FriendUIObject/Count"),
         FIELD(m_TextFriendsCount, "FriendUIObject/Count/Text"), FIELD(m_obj_AllApGive, "FriendUIObject/EnterActive_Button"),
         FIELD(m_obj_AllRequest, "FriendUIObject/AddFriend_Button"), FIELD(m_obj_AllAccept, "FriendUIObject/AllAccept_Button"),
         FIELD(m_objNoFriend, "FriendUIObject/Text_NoFriend"), FIELD(m_objNoAccept, "FriendUIObject/Text_NoAccept"),
         FIELD(m_objNoSearch, "FriendUIObject/Text_NoSearch"), FIELD(m_objNoRequest, "FriendUIObject/Text_AllRequest"),
         FIELD(m_objNoImage, "FriendUIObject/NoImage"), FIELD(tip, "FriendUIObject/Tip"), FIELD(tipText, "FriendUIObject/Tip/Text"),
         FIELD(tipArrow, "FriendUIObject/Tip/Arrow"), FIELD(tipWaitingIcon, "FriendUIObject/Tip/Waiting"),
         FIELD(facebookPage, "FriendUIObject/Facebook"), FIELD(facebookLinkButton, "FriendUIObject/Facebook/FBConnetionButton"),
         FIELD(facebookInviteButton, "FriendUIObject/Facebook/Button_InviteFacebookFriends"), FIELD(searchBar, "FriendUIObject/Search_Ui"),
         FIELD(mLoopListView, "FriendUIObject/List"));

using enum FRIEND_TAB_TYPE;

Ref<CFriendCanvasManager> CFriendCanvasManager::Instance() { return Stage::Find<CFriendCanvasManager>(true); }

void CFriendCanvasManager::OnWake() {
    // The index is cast to FRIEND_TAB_TYPE, so the order of the tab buttons must match the values
    // of the enum.
    for (int tab = 0; tab < int(tabs.size()); ++tab) tabs[tab]->Bind(this, [this, tab] { OnClickTab(FRIEND_TAB_TYPE(tab)); });
    for (Ref<Object> group : {m_obj_AllApGive, m_obj_AllRequest, m_obj_AllAccept})
        group->Find("On")->Get<Button>()->Bind(this, &Self::OnClickAllEnter, FriendButtonLockSeconds);
    searchBar->SearchWanted.Bind(this, [this](const std::string& words) { loading = UnlessRefused(*this, Search(words)); });
    searchBar->RefreshWanted.Bind(this, [this] { loading = UnlessRefused(*this, OnRequstRefresh()); });
    facebookLinkButton->Bind(this, [] { CommonPopups::ShowPopupAccountLink(); });
    facebookInviteButton->Bind(this, [this] { return searchBar->OnClickSMS(); });
    mLoopListView->Bind(this, &Self::OnGetItemByIndex);
    mLoopListView->dragBegan.Bind(this, [this] { isDragging = true; });
    mLoopListView->scrolled.Bind(this, &Self::OnDraging);
    mLoopListView->dragEnded.Bind(this, &Self::OnEndDrag);
}

void CFriendCanvasManager::Initialize() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ShowContentTitle("Common_Friend");
    m_FriendManager = std::make_unique<CFriendaManager>();
    m_FriendManager->Init();
    // With None as the current tab, OnClickTab cannot take the friend list for the tab that is
    // already open, and so loads it.
    m_TabType = None;
    OnClickTab(FRIEND_LIST);
    DataExpiry::Count().BindChanges(this, &Self::OnDataExpired);
    if (CDirector::GetCurrentSceneID() == CSceneId::MAIN_PAGE_SCENE) MainPageMenuBottom::FoldingState() = false;
}

// The rows and their data go with the scene, so that they stay in sight while the screen fades.
void CFriendCanvasManager::Remove() {
    DataExpiry::Count().Unbind(this);
    loading.Stop();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

// Each friend can be given feathers once a day.
void CFriendCanvasManager::OnDataExpired() {
    // Goes through LoadTab, so a refusal here also lets a tap on the open tab try again.
    if (m_TabType == FRIEND_LIST) loading = ReloadInPlace(mLoopListView, LoadTab());
}

// Tabs.

void CFriendCanvasManager::OnClickTab(FRIEND_TAB_TYPE tab) {
    CSoundManager::PlayEffect(SE_BTN_Tab);
    if (tab != m_TabType || isListRefused) SetFriendState(tab);
}

void CFriendCanvasManager::SetFriendState(FRIEND_TAB_TYPE tab) {
    m_TabType = tab;
    for (int i = 0; i < int(tabs.size()); ++i) tabs[i]->SetOn(FRIEND_TAB_TYPE(i) == tab);
    loading = LoadTab();
}

Async<> CFriendCanvasManager::LoadTab() {
    // Cleared before the wait, so taps on the open tab do not restart a load that is still
    // running. A refusal of suggestions is dealt with in LoadSuggestions and does not set the
    // flag.
    isListRefused = false;
    isListRefused = !co_await IsGranted(SetTabUIInfo());
    if (isListRefused) ShowFriendCount(PlainCount);
}

Async<> CFriendCanvasManager::SetTabUIInfo() {
    m_FriendManager->m_FriendList.clear();
    m_FriendManager->ListOf(m_TabType).clear();
    // Goes back to 0 along with the cleared entries, or LoadFirstPage would carry on from the page
    // that an earlier visit had reached.
    m_FriendManager->m_NextFriendPage = 0;
    m_bCheckSearchResult = false;
    if (m_TabType == FRIEND_LIST) hasFriendList = false;
    SetEffectOff();
    // The list view is told of 0 rows before the wait, so it does not ask for entries that have
    // just been cleared.
    SetListItemTotalCount(0);
    UpdateLoadingTip(LoadingTipStatus::None);
    UIInit();

    if (m_TabType == FRIEND_REQUEST) co_await LoadSuggestions();
    else if (m_TabType == FRIEND_LIST || m_TabType == FRIEND_ACCEPT) co_await LoadFirstPage();
}

void CFriendCanvasManager::UIInit() {
    // With the search bar in sight the list starts 572 - 424 = 148 units lower, which leaves room
    // for the bar.
    constexpr float TopUnderTabs = 424, TopUnderSearch = 572, Bottom = 188, Side = 24;
    m_objFriendsCount->SetActive(m_TabType == FRIEND_LIST || m_TabType == FRIEND_FACEBOOK_LIST);
    searchBar->SetActive(m_TabType == FRIEND_REQUEST);
    facebookPage->SetActive(m_TabType == FRIEND_FACEBOOK_LIST);
    // All these notices go off here, so a method that wants one must show it after UIInit, as
    // Search does.
    for (Ref<Object> empty : {m_objNoFriend, m_objNoAccept, m_objNoSearch, m_objNoRequest, m_objNoImage}) empty->SetActive(false);
    Edges inset;
    inset.top = m_TabType == FRIEND_REQUEST ? TopUnderSearch : TopUnderTabs;
    inset.bottom = Bottom;
    inset.left = inset.right = Side;
    mLoopListView->GetObject().FillParent(inset);
}

Async<> CFriendCanvasManager::LoadFirstPage() {
    co_await m_FriendManager->LoadNextPage(m_TabType);
    // Set only once the page has arrived. A refusal leaves by exception at the wait above and
    // skips this.
    if (m_TabType == FRIEND_LIST) hasFriendList = true;
    CFriendaManager::Entries& entries = m_FriendManager->ListOf(m_TabType);
    // Sorts by falling level and keeps the order of equal levels. Levels 5, 9 and 5 become 9,
    // first 5, second 5; on the accept tab the reversal turns this into second 5, first 5, 9.
    std::ranges::stable_sort(entries, std::greater(), &CFriendItemInfo::m_iLevel);
    if (m_TabType == FRIEND_ACCEPT) std::ranges::reverse(entries);
    ShowFriendCount(ColoredCount);
    UpDateListView();
}

// The button for new suggestions is usable a moment after the first ones, or after their refusal.
Async<> CFriendCanvasManager::LoadSuggestions() {
    // An unlock that is left from an earlier load must stop first, or it could turn the button on
    // during the new request.
    refreshLock.Stop();
    searchBar->SetRefreshEnabled(false);
    // A refusal ends inside UnlessRefused, so the line below is still reached and the button comes
    // back.
    co_await UnlessRefused(*this, OnRequstRefresh());
    refreshLock = EnableRefreshLater();
}

Async<> CFriendCanvasManager::EnableRefreshLater() {
    co_await RealSeconds(FriendButtonLockSeconds);
    searchBar->SetRefreshEnabled(true);
}

Async<> CFriendCanvasManager::OnRequstRefresh() {
    co_await m_FriendManager->Suggest();
    searchBar->OnClick_SearchCancelButton();
    UpDateListView();
    UIInit();
}

Async<> CFriendCanvasManager::Search(std::string words) {
    co_await m_FriendManager->Search(words);
    searchBar->OnClick_SearchCancelButton();
    UIInit();
    m_bCheckSearchResult = GetNumberOfCells() > 0;
    UpDateListView();
    m_objNoSearch->SetActive(!m_bCheckSearchResult);
    m_objNoImage->SetActive(!m_bCheckSearchResult);
}

// Requests.

Async<> CFriendCanvasManager::RedrawAfter(Async<> request) {
    // A refused request leaves by exception here, so the list is redrawn only after a success. The
    // callers' UnlessRefused deals with the refusal.
    co_await request;
    UpDateListView();
}

bool CFriendCanvasManager::CheckMyFriendCount() {
    // With a limit of 50, a player with 49 friends passes and one with 50 gets the notice.
    if (long(m_FriendManager->m_MyFriendList.size()) < CDefines::GetConfigureValue(CONFIGURE_TYPE::FRIEND_MAX_FRIEND)) return true;
    CPopupManager::ShowOneButton("Error_Friend_NoMore_Accept", "Common_OK");
    return false;
}

void CFriendCanvasManager::FriendApGive(const std::string& userID) {
    RunWhileAlive(UnlessRefused(*this, RedrawAfter(m_FriendManager->SendAp(userID))));
}

void CFriendCanvasManager::FriendRequestPopup(const std::string& userID) {
    if (CheckMyFriendCount()) Send_FriendRequset(userID);
}

void CFriendCanvasManager::Send_FriendRequset(const std::string& userID) { RunWhileAlive(UnlessRefused(*this, RequestFriendship(userID))); }

// Takes the id by value, because the caller's string, such as the local one in OnClickAllEnter,
// may be gone once this coroutine has waited.
Async<> CFriendCanvasManager::RequestFriendship(std::string who) {
    co_await m_FriendManager->Request(who);
    m_bCheckSearchResult = true;
    UpDateListView();
}

void CFriendCanvasManager::Send_FriendAcceptYes(const std::string& userID) {
    if (CheckMyFriendCount()) RunWhileAlive(UnlessRefused(*this, RedrawAfter(m_FriendManager->Accept(userID))));
}

void CFriendCanvasManager::SendPacket_FriendAcceptNO(const std::string& userID) {
    RunWhileAlive(UnlessRefused(*this, RedrawAfter(m_FriendManager->Deny(userID))));
}

void CFriendCanvasManager::FriendDeletePopup(const std::string& nickName, const std::string& userID) {
    RunWhileAlive(ConfirmDelete(nickName, userID));
}

Async<> CFriendCanvasManager::ConfirmDelete(std::string nickName, std::string userID) {
    // Opens with the unfilled text, which the next line replaces by the one that contains the
    // nickname.
    Ref<BasePopup> question = CPopupManager::ShowTwoButton("Friend_UI_007", "Common_Cancel", "Common_OK");
    question->Find<Text>("Box/String2/Text")->SetPlayerText(Format(GetString("Friend_UI_007"), nickName)); // A nickname is no markup.
    if (co_await question->Confirmed()) SendPacket_FriendDelete(userID);
}

void CFriendCanvasManager::SendPacket_FriendDelete(const std::string& userID) { RunWhileAlive(UnlessRefused(*this, DeleteFriend(userID))); }

Async<> CFriendCanvasManager::DeleteFriend(std::string who) {
    co_await m_FriendManager->Delete(who);
    ShowFriendCount(PlainCount);
    UpDateListView();
}

void CFriendCanvasManager::SendPacket_Intimacy(const std::string& userID, const std::string& fbName) {
    RunWhileAlive(UnlessRefused(*this, ShowProfile(userID, fbName)));
}

Async<> CFriendCanvasManager::ShowProfile(std::string userID, std::string fbName) {
    CS_FRIEND_INTIMACY request{.who = userID};
    auto answer = co_await Send(request);
    // A granted answer can come without a detail, and then no profile opens.
    if (answer->detail) SocialPopups::ShowFriendIntimacy(*answer->detail, fbName);
}

// Hands the ids of the whole tab, as one text, to the methods that also serve a single player.
// Requests and acceptances thus pass the check of the friend limit, while giving goes without it.
void CFriendCanvasManager::OnClickAllEnter() {
    std::string everyone = m_FriendManager->AllIdsOf(m_TabType);
    if (m_TabType == FRIEND_LIST) FriendApGive(everyone);
    if (m_TabType == FRIEND_REQUEST) FriendRequestPopup(everyone);
    if (m_TabType == FRIEND_ACCEPT) Send_FriendAcceptYes(everyone);
}

} // namespace game
