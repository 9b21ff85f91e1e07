// Loads the scenes of the screens, and shows, hides and destroys them.
#pragma once
#include "game/app/loading/contents_ui.h"
#include "game/data/resources/resource_loader_data.h"
#include <map>
#include <memory>

namespace game {

class CUIService : public Host {
  public:
    // Throw ResourceLoadException. What they load has started its components, is hidden and waits for EnableUI.
    Async<> LoadUI(ResourceLoaderData data, int uiId, bool bUseAssetbundle);
    Async<> AddContentScene(int uiId); // out of its content package, on top of what is loaded
    static Async<std::string> ContentSceneOf(int uiId); // its path for Scenes; none: ""

    bool IsUILoaded(int uiId) const { return ui_contents_group.contains(uiId); }

    Ref<CContentsUI> GetContentsUI(int uiId) const; // none: not loaded
    Ref<Object> GetContentsRootObject(int uiId) const; // none: not loaded
    bool AddContentsUI(int uiId, std::string name); // false: there is one
    void SetContentsUIRootGameObject(int uiId); // finds it in the loaded scenes, and hides it
    void EnableUI(int uiId);
    void DisableUI(int uiId);
    void RenewalContentsUI(int uiId); // shows this one alone
    bool DestroyUI(int uiId); // false: there was none

  private:
    // Makes the record of a scene that has just been loaded, and hides the scene a frame later.
    Async<> Adopt(int uiId, std::string name);
    std::map<int, std::unique_ptr<CContentsUI>> ui_contents_group;
};

} // namespace game
