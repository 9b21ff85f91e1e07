/*
 * Runs the photo album screen: builds a page with one tab for each set and two views of the
 * photos, then asks the server for the album's state before it opens a view. Initialize and
 * OpenDirectBigScreenPopup both go through InitUI and then RequestAndShowState. The tab and the
 * kind of view are kept here and passed on whenever either changes. If the server refuses, a tap
 * on a tab or on the toggle repeats the request instead of showing photos.
 */
#include "game/collections/album/photo_album_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/debug.h"
#include "game/collections/album/list_view_object_ui.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/photo_view_object_ui.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/openers/collection_popups.h"

namespace game {
using Album = CPhotoAlbumManager;

DESCRIBE(PhotoAlbumCanvasManager, LayeredCanvasManager);

constexpr const char* TitleKey = "PhotoAlbum_UI_Title";

Ref<PhotoAlbumCanvasManager> PhotoAlbumCanvasManager::Instance() { return Stage::Find<PhotoAlbumCanvasManager>(true); }

// Opening.

void PhotoAlbumCanvasManager::Initialize() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    // Kept in `opening` so that BackEventProcess can stop the work if the player leaves early.
    opening = LoadAndOpen();
}

Async<> PhotoAlbumCanvasManager::LoadAndOpen() {
    {
        // The block ends the indicator's life with the loading, before the page is built.
        NetworkLoading indicator;
        co_await layout.Load();
    }
    // Takes the requested tab and clears it, so that it applies once. A request of 3 opens tab 3,
    // and the next opening finds 0 and keeps the current tab.
    if (int wanted = std::exchange(Album::Instance().NaviShowPhotoIdx, 0); wanted > 0) _tabIndex = wanted;
    InitUI();
    co_await OpenSelectedTab();
}

Async<> PhotoAlbumCanvasManager::OpenSelectedTab() {
    // After a refusal the HUD that Initialize has hidden stays hidden, until a tap repeats the
    // request and it succeeds.
    if (!co_await RequestAndShowState()) co_return;
    _bReadyTutorial = true;
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->Show(HUD_TYPE::SUB);
        hud->ShowContentTitle(TitleKey);
    }
}

void PhotoAlbumCanvasManager::OpenDirectBigScreenPopup(long setId, long photoId) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ShowContentTitle(TitleKey);
    CSharedParameter::Instance().CurrentContents = GetContents(); // The navigation has not entered this screen.
    opening = OpenOnPhoto(setId, photoId);
}

Async<> PhotoAlbumCanvasManager::OpenOnPhoto(long setId, long photoId) {
    // This path does not wait for layout.Load(). If InitUI finds no layout, `page` stays empty and
    // the photo opens without the album behind it, which is why later methods check `page`.
    InitUI();
    if (co_await RequestAndShowState()) CollectionPopups::AlbumBigScreen(setId, photoId, false);
}

Async<bool> PhotoAlbumCanvasManager::RequestAndShowState() {
    isStateRefused = !co_await IsGranted(Album::SendPacket_Album_Top());
    if (isStateRefused) co_return false;
    // Comes after the server's answer, because the views sort and show photos by their state.
    OnBtnSelectTab(_tabIndex);
    if (!IsAlbumTutorialAhead()) CheckViewIconNewMark();
    co_return true;
}

void PhotoAlbumCanvasManager::InitUI() {
    CSoundManager::PlayBGMSound(SoundLocationType::OST_020);
    // The old page goes before the new one is made. The tabs are cleared with it, since they refer
    // to its objects, and so are the back events.
    if (page) page->DetachAndDestroy();
    page = {};
    tabs.clear();
    RemoveAllBackEvent();
    Ref<Template> loaded = layout.Get();
    if (!loaded) return CDebug::Log(CDebug::TAG::PHOTO_ALBUM, "objLoad is null");
    page = loaded->Copy(ObjectRef(), "CollectionsUIObject");
    CDebug::Log(CDebug::TAG::PHOTO_ALBUM, "Not Null ObjLoad {0}", page->GetName());

    photoView = page->Find("ViewType_Photo")->Get<PhotoViewObjectUI>();
    listView = page->Find("ViewType_List")->Get<ListViewObjectUI>();
    photoView->Initialize();
    listView->Initialize();
    _goViewIconNew = page->Find("Tab/Toggle/IconNew");
    _setName = page->Find("TitleBox/Text")->Get<Text>();
    page->Find("Tab/Toggle")->Get<Button>()->Bind(this, &Self::OnToggle);
    MakeTabs();
    _isPhotoView = true;
    SetPhotoSetName();
}

void PhotoAlbumCanvasManager::MakeTabs() {
    Ref<Object> row = page->Find("Tab/ScrollViewTap")->Get<ScrollView>()->content;
    // Child 0 of the row is the pattern for the copies. Tabs are numbered from 1 and stored from
    // 0, so tab 3 is tabs[2].
    for (int number = 1; number <= Album::PhotoAlbumSetCount(); ++number) {
        Ref<Object> tab = row->Child(0)->Copy(row, std::to_string(number));
        tab->SetActive(true);
        tab->Find("Text")->Get<Text>()->SetText(Format("#{0}", number));
        tab->Get<Button>()->Bind(this, [this, number] { OnTabTapped(number); });
        tabs.push_back({tab->Find("BgDisable"), tab->Find("IconNew/Icon")});
    }
}

// Tabs and views.

// Without the server's state every photo would show as not taken, so the first tap after a refusal asks for it again.
void PhotoAlbumCanvasManager::OnTabTapped(int tab) {
    // Set before the request, because OpenSelectedTab opens whichever tab is stored here.
    _tabIndex = tab;
    if (isStateRefused) opening = OpenSelectedTab();
    else OnBtnSelectTab(tab);
}

void PhotoAlbumCanvasManager::OnBtnSelectTab(int tab) {
    _tabIndex = tab;
    OpenUI(_isPhotoView);
    for (int number = 1; number <= int(tabs.size()); ++number) {
        tabs[number - 1].disableBackground->SetActive(number != tab);
        // Selection switches the parent, while CheckViewIconNewMark switches the icon inside it. A
        // mark thus survives while its tab is selected and shows again afterwards.
        tabs[number - 1].newIcon->Parent().SetActive(number != tab);
    }
}

void PhotoAlbumCanvasManager::OnToggle() {
    // The repeated request keeps the current kind of view, so this tap does not switch it.
    if (isStateRefused) opening = OpenSelectedTab();
    else OpenUI(!_isPhotoView);
}

void PhotoAlbumCanvasManager::OpenUI(bool isPhotoView) {
    _isPhotoView = isPhotoView;
    if (!page) return;
    SetPhotoSetName();
    // The toggle shows the view to which it leads.
    page->Find("Tab/Toggle/IconPhoto")->SetActive(!isPhotoView);
    page->Find("Tab/Toggle/IconList")->SetActive(isPhotoView);
    if (isPhotoView) {
        photoView->OpenUI(_tabIndex);
        listView->CloseUI();
    } else {
        photoView->CloseUI();
        listView->OpenUI(_tabIndex);
    }
}

void PhotoAlbumCanvasManager::SetPhotoSetName() {
    if (Album::Set set = Album::GetAlbumSetData(_tabIndex); set && page) _setName->SetText(GetString(set->SetName));
}

void PhotoAlbumCanvasManager::RefreshAllItem() {
    if (!page) return;
    // Only the view in sight is refreshed. The other gets its photos through OpenUI when the
    // player switches to it.
    if (_isPhotoView) photoView->UpdateUI();
    else listView->RefreshAllItem();
}

// New marks.

void PhotoAlbumCanvasManager::CheckViewIconNewMark() {
    if (!page) return;
    // Everything is turned off first, because MarkTab only turns marks on.
    _goViewIconNew->SetActive(false);
    for (const Tab& tab : tabs) tab.newIcon->SetActive(false);
    for (const ListedPhoto& photo : Album::GetDataList()) {
        bool isTaken = Album::GetAlbumTopData(photo.setIndex, photo.data->Index) >= PhotoTaken;
        // An untaken photo earns a mark once its cards are complete: a rate of 0.5 does not, a
        // rate of 1 does.
        if (!isTaken && Album::CollectRate(*photo.data) >= 1) MarkTab(Album::GetAlbumSetTabIndex(photo.setIndex));
    }
    for (const AlbumTop& top : Album::GetAlbumTopList()) {
        bool hasPhotoReward = std::ranges::count(top.photo, PhotoTaken, &AlbumTopStatus::status) > 0;
        // The comparison with 0 leaves out the -1 of a record that the server has not sent.
        bool hasSetReward = top.IsComplete() && top.rewarded == 0;
        if (hasPhotoReward || hasSetReward) MarkTab(Album::GetAlbumSetTabIndex(top.gdid));
    }
}

void PhotoAlbumCanvasManager::MarkTab(int tab) {
    // A set without a tab on this page marks nothing, not even the toggle.
    if (tab < 1 || tab > int(tabs.size())) return;
    tabs[tab - 1].newIcon->SetActive(true);
    _goViewIconNew->SetActive(true);
}

// Leaving.

// The photos go with the scene, so that they stay in sight while the screen fades.
void PhotoAlbumCanvasManager::BackEventProcess() {
    if (HasBackEvent()) return RemoveBackEvent();
    // Stops a pending load or request, so that it does not go on to open views or popups after the
    // player has left.
    opening.Stop();
    bool isOverLobby = CSharedParameter::Instance().CurrentScene == CSceneId::MAIN_PAGE_SCENE;
    if (IsOpenTutorial && !isOverLobby) NavigationManager::GotoContent(CUIId::MAIN_PAGE_UI);
    else NavigationManager::BackEventFromContent();
}

void PhotoAlbumCanvasManager::ReleaseUI() {
    // The views are missing if no page was ever built. They are released before the layout from
    // which the page was copied.
    if (photoView) photoView->Release();
    if (listView) listView->Release();
    ResourceLoadHelper::UnloadCardThumbNailAssetBundles();
    ResourceLoadHelper::UnloadPhotoAlbumThumbnails();
    layout.Release();
}

void PhotoAlbumCanvasManager::OnDestroy() {
    ReleaseUI();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

} // namespace game
