// Loads, shows and destroys screens by their id (CUIId).
#pragma once
#include "engine/core/host.h"
#include <string>

namespace game {
using namespace engine;

class CContentsUI;

class CUIFactory : public Host {
  public:
    // Returns the path of the screen's scene, or an empty text if it has none.
    static std::string GetUIName(int uiId);

    // Chooses whether LoadUI reads from the content packages or from the built-in scenes.
    void UseAssetbundle(bool use) { bUseAssetbundle = use; }

    // Both throw ResourceLoadException. A screen that is loaded already is left as it is.
    Async<> LoadUI(int uiId);
    // Loads a story's scene from its package, on top of the other scenes.
    Async<> LoadScenarioScene(int uiId, std::string sceneName);

    static bool IsUILoaded(int uiId);
    // Returns null if the screen is not loaded.
    static Ref<CContentsUI> GetUI(int uiId);
    static void EnableUI(int uiId);
    static void DisableUI(int uiId);
    // Returns false if the screen is not loaded.
    static bool DestroyUI(int uiId);

  private:
    bool bUseAssetbundle = false;
};

} // namespace game
