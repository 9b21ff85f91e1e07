#include "engine/anim/clip_library.h"
#include "engine/anim/playback.h"
#include "engine/scene/template.h"

namespace engine {

const std::vector<ClipData>& ClipLibrary::Load(const std::string& layout) {
    auto& files = Instance().files;
    if (auto known = files.find(layout); known != files.end()) return known->second;
    Ref<Template> file = Template::Load(layout);
    Ref<Object> shelf = Object::Create("clips"); // nothing wakes on it
    shelf->SetActive(false);
    file->Copy(shelf);
    if (Ref<Playback> holder = shelf->InChildren<Playback>(true)) files[layout] = holder->clips;
    shelf->Destroy();
    return files[layout];
}

} // namespace engine
