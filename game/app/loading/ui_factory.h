// Screens by their id (CUIId).
#pragma once
#include "engine/core/host.h"
#include <string>

namespace game {
using namespace engine;

class CUIFactory : public Host {
  public:
    static std::string GetUIName(int uiId); // its scene's path; none: "", it has no scene of its own
    // Both throw ResourceLoadException. A screen that is loaded already is left as it is.
    Async<> LoadUI(int uiId, bool bUseAssetbundle = false);
    Async<> LoadScenarioScene(int uiId, std::string sceneName); // on top of the others

    static bool DestroyUI(int uiId); // false: there was none
};

} // namespace game
