// Loads the scenes of the screens, and shows, hides and destroys them.
#pragma once
#include "game/app/loading/contents_ui.h"
#include "game/data/resources/resource_loader_data.h"
#include <map>
#include <memory>

namespace game {

class CUIService : public Host {
  public:
    // Both throw ResourceLoadException. The loaded screen has started its components, and stays hidden until EnableUI.
    Async<> LoadUI(ResourceLoaderData data, int uiId, bool bUseAssetbundle);
    // Loads a content screen from its package, on top of the loaded scenes.
    Async<> AddContentScene(int uiId);
    // Returns the path that Scenes takes for a content screen, or an empty text if its package does not hold it.
    static Async<std::string> ContentSceneOf(int uiId);

    bool IsUILoaded(int uiId) const { return ui_contents_group.contains(uiId); }

    // Both return null if the screen is not loaded.
    Ref<CContentsUI> GetContentsUI(int uiId) const;
    Ref<Object> GetContentsRootObject(int uiId) const;
    // Creates the record of a screen. Returns false if the id has one already.
    bool AddContentsUI(int uiId, std::string name);
    // Binds one record, or every record, to the root object of its name, and hides it.
    void SetContentsUIRootGameObject(int uiId);
    void SetContentsUIRootGameObject();
    void EnableUI(int uiId);
    void DisableUI(int uiId);
    // Shows this screen and hides all others.
    void RenewalContentsUI(int uiId);
    // Removes the record and destroys its root object, which a fake destroy only hides. Returns false if there is no record.
    bool DestroyUI(int uiId, bool isFake = false);

  private:
    // Makes the record of a scene that has just been loaded, and hides the scene a frame later.
    Async<> Adopt(int uiId, std::string name);
    std::map<int, std::unique_ptr<CContentsUI>> ui_contents_group;
};

} // namespace game
