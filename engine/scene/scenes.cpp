#include "engine/scene/scenes.h"
#include "engine/render/pictures.h"
#include "engine/scene/layout_file.h"
#include "engine/scene/template.h"
#include <algorithm>
#include <set>

namespace engine {

bool Scenes::IsLoaded(std::string_view name) {
    auto& all = Instance().scenes;
    return std::any_of(all.begin(), all.end(), [name](const Scene& scene) { return scene.name == name && scene.root; });
}

constexpr const char* EmptyScene = "void"; // The name of a scene without a layout.

// Collects the paths of all pictures of the layout and of the layouts inside it. `layouts` holds those that have been visited.
static void FindPictures(const std::string& layout, AssetOrigin origin, std::set<std::string>& layouts, std::set<std::string>& pictures) {
    if (!layouts.insert(layout).second) return;
    LayoutFile file(layout, LayoutFile::Load(layout, origin));
    for (pugi::xpath_node found : file.Root().select_nodes("//@sprite | //@mask | //@template | //@use")) {
        std::string name = found.attribute().name(), value = found.attribute().value();
        if (value.empty() || value[0] == '$') continue;
        if (name == "sprite" || name == "mask") pictures.insert(value);
        else FindPictures(value, LayoutFile::OriginOfParts(origin), layouts, pictures);
    }
}

// Loads the same picture that the layout will ask for: a package's layout prefers a package's picture.
static Async<Sprite> LoadPictureOfLayout(std::string path, AssetOrigin origin) {
    try {
        if (origin == AssetOrigin::Package) co_return co_await Pictures::Load(path, origin);
    } catch (const PictureError&) {} // The application's own picture is loaded instead.
    co_return co_await Pictures::Load(path);
}

// Reading pictures takes longest, so worker threads do it, and the frame rate does not suffer.
Async<> Scenes::Prepare(std::string name, AssetOrigin origin) {
    Value<float>& progress = Instance().progress;
    progress = 0;
    std::set<std::string> layouts, paths;
    std::vector<Async<Sprite>> pictures;
    std::vector<Sprite> loaded; // Keeps the pictures in memory until the layout refers to them.
    try {
        if (name != EmptyScene) FindPictures(name, origin, layouts, paths);
        for (const std::string& path : paths) pictures.push_back(LoadPictureOfLayout(path, origin));
        for (Async<Sprite>& picture : pictures) picture.Begin();
        for (Async<Sprite>& picture : pictures) {
            try {
                loaded.push_back(co_await picture);
            } catch (const PictureError&) {} // A placeholder is shown instead.
            progress += PreparedProgress / float(pictures.size());
        }
        if (name != EmptyScene) Template::Load(name, origin);
    } catch (const LayoutError& error) {
        throw SceneMissing(error.what());
    }
    progress = PreparedProgress;
}

Async<> Scenes::Load(std::string name, Loading mode, AssetOrigin origin) {
    Scenes& scenes = Instance();
    if (mode == Loading::Alone) ++scenes.generation;
    long generation = scenes.generation;
    co_await Prepare(name, origin);
    co_await NextFrame();
    if (generation != scenes.generation) co_await End();
    Ref<Template> layout = name == EmptyScene ? Ref<Template>() : Template::Load(name, origin);
    if (mode == Loading::Alone) {
        co_await Outlive(); // The caller may be part of what is destroyed now.
        for (Ref<Object> root : Stage::Roots())
            if (root && !root->IsKeptAlive()) root->Destroy();
        scenes.scenes.clear();
        co_await NextFrame();
        if (generation != scenes.generation) co_await End();
    }
    std::string rootName = name.substr(name.rfind('/') + 1);
    scenes.scenes.push_back({name, layout ? layout->Copy({}, rootName) : Ref<Object>()});
    scenes.loaded(name);
    if (mode == Loading::Alone) {
        scenes.active = name;
        scenes.changed(name);
    }
    scenes.progress = 1;
    Template::ForgetAll(); // The old scenes' layouts are no longer needed.
}

Async<> Scenes::Unload(std::string name) {
    auto& all = Instance().scenes;
    auto scene = std::find_if(all.begin(), all.end(), [&name](const Scene& s) { return s.name == name; });
    if (scene == all.end()) co_return;
    if (scene->root) scene->root->Destroy();
    all.erase(scene);
    co_await NextFrame();
    Template::ForgetAll();
}

} // namespace engine
