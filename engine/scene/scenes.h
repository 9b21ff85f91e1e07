// Loads scenes, which are whole layouts, in place of all others or on top of them.
#pragma once
#include "engine/core/stage.h"
#include "engine/data/package.h"
#include <stdexcept>
#include <string>

namespace engine {

enum class Loading : bool { Alone, OnTop };

// Thrown before anything has changed.
struct SceneMissing : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Scenes : public Singleton<Scenes> {
  public:
    // Loads and shows a scene, or throws SceneMissing. Loading it alone destroys everything that is not kept alive.
    // A load that is abandoned changes nothing. A later load with Loading::Alone cancels all that are still under way.
    static Async<> Load(std::string name, Loading mode = Loading::Alone, AssetOrigin origin = AssetOrigin::Any);
    // Reads a scene without showing it, so that Load then shows it at once. Throws SceneMissing.
    static Async<> Prepare(std::string name, AssetOrigin origin = AssetOrigin::Any);
    // The progress of the latest load: PreparedProgress when the scene has been read, and 1 when it is shown.
    Value<float> progress = 1;
    static constexpr float PreparedProgress = 0.9f;
    // Unloads the scene. If it is not loaded, nothing happens.
    static Async<> Unload(std::string name);

    static const std::string& ActiveName() { return Instance().active; }

    static bool IsLoaded(std::string_view name);
    Event<std::string> loaded, changed;

  private:
    struct Scene {
        std::string name;
        Ref<Object> root;
    };

    std::vector<Scene> scenes;
    std::string active;
    // Counts the loads that replace all scenes, so that an older load notices that it has been overtaken.
    long generation = 0;
};

} // namespace engine
