// The photo album's screen: a tab for each set, and two views of the selected set.
#pragma once
#include "engine/core/object.h"
#include "game/app/navigation/layered_canvas_manager.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/shared_ui/loading/themed_layout.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class ListViewObjectUI;
class PhotoViewObjectUI;

class PhotoAlbumCanvasManager : public LayeredCanvasManager {
    COMPONENT(PhotoAlbumCanvasManager)
  public:
    // Returns null while the screen is not loaded.
    static Ref<PhotoAlbumCanvasManager> Instance();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::PHOTO_ALBUM; }

    void Initialize() override;
    void BackEventProcess() override;
    // Builds the screen from a template that is loaded already, and opens one photo's big view over it.
    void OpenDirectBigScreenPopup(long setId, long photoId);

    // Tabs are numbered from 1.
    void OnBtnSelectTab(int tab);
    // Shows the selected set on one page, or else as a list.
    void OpenUI(bool isPhotoView);
    void SetPhotoSetName();
    // Marks the tabs on which a photo can be taken or a reward is waiting.
    void CheckViewIconNewMark();
    // Fills the open view again.
    void RefreshAllItem();

    // Returns whether the album's state has arrived and the first tab is shown.
    bool IsReadyTutorial() const { return _bReadyTutorial; }

    float CanvasWidth() const { return GetObject().GetSize().x; }

    // The album's tutorial sets this when it has ended on this screen.
    bool IsOpenTutorial = false;

  private:
    struct Tab {
        Ref<Object> disableBackground, newIcon;
    };

    void OnDestroy() override;
    Async<> LoadAndOpen();
    Async<> OpenOnPhoto(long setId, long photoId);
    // Shows the selected tab and the header.
    Async<> OpenSelectedTab();
    // Shows the selected tab with the server's state. Returns false if the server refuses.
    Async<bool> RequestAndShowState();
    void InitUI();
    void MakeTabs();
    void OnTabTapped(int tab);
    void OnToggle();
    void MarkTab(int tab);
    void ReleaseUI();

    Ref<Object> page; // the copy of the template; null while nothing is built
    Ref<PhotoViewObjectUI> photoView;
    Ref<ListViewObjectUI> listView;
    Ref<Object> _goViewIconNew;
    Ref<Text> _setName;
    std::vector<Tab> tabs;
    bool _isPhotoView = true;
    int _tabIndex = 1;
    bool _bReadyTutorial = false;
    bool isStateRefused = false;
    ThemedLayout layout{&CAssetPathFinder::GetPhotoalbum_Prefab_Path};
    Routine opening;
};

} // namespace game
