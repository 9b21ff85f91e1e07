#include "engine/anim/clip_library.h"
#include "engine/anim/playback.h"
#include "engine/scene/template.h"

namespace engine {

const std::vector<ClipData>& ClipLibrary::Load(const std::string& layout) {
    auto [file, isNew] = Instance().files.try_emplace(layout);
    if (!isNew) return file->second;
    Ref<Object> shelf = Object::Create("clips"); // nothing wakes on it
    shelf->SetActive(false);
    Template::Load(layout)->Copy(shelf);
    if (Ref<Playback> holder = shelf->InChildren<Playback>(true)) file->second = holder->clips;
    shelf->Destroy();
    return file->second;
}

} // namespace engine
