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

constexpr const char* Empty = "void";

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

// Loads the picture that the layout will ask for: a package's layout prefers a package's picture.
static Async<Sprite> LoadPictureOfLayout(std::string path, AssetOrigin origin) {
    try {
        if (origin == AssetOrigin::Package) co_return co_await Pictures::Load(path, origin);
    } catch (const PictureError&) {} // The application's picture serves.
    co_return co_await Pictures::Load(path);
}

// Pictures take longest, so other threads read them: no frame is late for a scene.
Async<> Scenes::Prepare(std::string name, AssetOrigin origin) {
    Value<float>& progress = Instance().Progress;
    progress = 0;
    std::set<std::string> layouts, paths;
    std::vector<Async<Sprite>> pictures;
    std::vector<Sprite> read; // This keeps the pictures alive until the layout holds them.
    try {
        if (name != Empty) FindPictures(name, origin, layouts, paths);
        for (const std::string& path : paths) pictures.push_back(LoadPictureOfLayout(path, origin));
        for (Async<Sprite>& picture : pictures) picture.Begin();
        for (Async<Sprite>& picture : pictures) {
            try {
                read.push_back(co_await picture);
            } catch (const PictureError&) {} // A placeholder is shown instead.
            progress += Read / float(pictures.size());
        }
        if (name != Empty) Template::Load(name, origin);
    } catch (const LayoutError& error) {
        throw SceneMissing(error.what());
    }
    progress = Read;
}

Async<> Scenes::Load(std::string name, Loading how, AssetOrigin origin) {
    Scenes& scenes = Instance();
    if (how == Loading::Alone) ++scenes.generation;
    long generation = scenes.generation;
    co_await Prepare(name, origin);
    co_await NextFrame();
    if (generation != scenes.generation) co_await End();
    Ref<Template> layout = name == Empty ? Ref<Template>() : Template::Load(name, origin);
    if (how == Loading::Alone) {
        co_await Outlive(); // The caller may be part of what is destroyed now.
        for (Ref<Object> root : Stage::Roots())
            if (root && !root->IsKeptAlive()) root->Destroy();
        scenes.scenes.clear();
        co_await NextFrame();
        if (generation != scenes.generation) co_await End();
    }
    std::string rootName = name.substr(name.rfind('/') + 1);
    scenes.scenes.push_back({name, layout ? layout->Copy({}, rootName) : Ref<Object>()});
    scenes.Loaded(name);
    if (how == Loading::Alone) {
        scenes.active = name;
        scenes.Changed(name);
    }
    scenes.Progress = 1;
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
