#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include <algorithm>

namespace engine {

bool Scenes::IsLoaded(std::string_view name) {
    auto& all = Instance().scenes;
    return std::any_of(all.begin(), all.end(), [name](const Scene& scene) { return scene.name == name && scene.root; });
}

Async<> Scenes::Load(std::string name, Loading how) {
    Ref<Template> layout;
    if (name != "void") { // the empty one
        try {
            layout = Template::Load(name);
        } catch (const LayoutError& error) { throw SceneMissing(error.what()); }
    }
    co_await NextFrame(); // never inside the call: whoever asked may still stand in what goes
    Scenes& scenes = Instance();
    if (how == Loading::Alone) {
        for (Ref<Object> root : Stage::Roots())
            if (root && !root->IsKeptAlive()) root->Destroy();
        scenes.scenes.clear();
        co_await NextFrame();
    }
    std::string rootName = name.substr(name.rfind('/') + 1);
    scenes.scenes.push_back({name, layout ? layout->Copy({}, rootName) : Ref<Object>()});
    scenes.Loaded(name);
    if (how == Loading::Alone) {
        scenes.active = name;
        scenes.Changed(name);
    }
}

Async<> Scenes::Unload(std::string name) {
    auto& all = Instance().scenes;
    auto scene = std::find_if(all.begin(), all.end(), [&name](const Scene& s) { return s.name == name; });
    if (scene == all.end()) co_return;
    if (scene->root) scene->root->Destroy();
    all.erase(scene);
    co_await NextFrame();
}

} // namespace engine
