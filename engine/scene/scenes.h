// Scenes: layouts loaded whole, alone or on top of others. What was loaded with a scene goes with it.
#pragma once
#include "engine/core/stage.h"
#include "engine/data/package.h"
#include <stdexcept>
#include <string>

namespace engine {

enum class Loading : bool { Alone, OnTop };

// This is thrown before anything has changed.
struct SceneMissing : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Scenes : public Singleton<Scenes> {
  public:
    // Loads and shows a scene, or throws SceneMissing. Loading it alone destroys everything that is not kept alive.
    // A load that is abandoned changes nothing. A later load with Loading::Alone cancels all that are still under way.
    static Async<> Load(std::string name, Loading how = Loading::Alone, AssetOrigin origin = AssetOrigin::Any);
    // Reads a scene without showing it, so that Load then shows it at once. Throws SceneMissing.
    static Async<> Prepare(std::string name, AssetOrigin origin = AssetOrigin::Any);
    // This is the progress of the latest load: Read when the scene is prepared, and 1 when it is shown.
    Value<float> Progress = 1;
    static constexpr float Read = 0.9f;
    // Unloads the scene. One that is not loaded completes at once.
    static Async<> Unload(std::string name);

    static const std::string& ActiveName() { return Instance().active; }

    static bool IsLoaded(std::string_view name);
    Event<std::string> Loaded, Changed;

  private:
    struct Scene {
        std::string name;
        Ref<Object> root;
    };

    std::vector<Scene> scenes;
    std::string active;
    long generation = 0; // Counts the loads that replace all scenes.
};

} // namespace engine
