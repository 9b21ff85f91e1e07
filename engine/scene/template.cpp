/*
 * Keeps one prototype per path and origin, from which copies are made. ForgetAll destroys the
 * prototypes but not their templates, so a Ref from Load stays usable and its next copy reads the
 * layout again.
 */
#include "engine/scene/template.h"
#include "engine/core/stage.h"
#include "engine/scene/layout_file.h"
#include "engine/scene/layout_reader.h"
#include <map>
#include <utility>

namespace engine {

// Owns all templates.
class Templates : public Singleton<Templates> {
  public:
    std::map<std::pair<std::string, AssetOrigin>, std::unique_ptr<Template>> byPath;
    // Holds the templates that were read from a text.
    std::vector<std::unique_ptr<Template>> withoutPath;
};

Template::~Template() { Forget(); }

void Template::Forget() const {
    if (Object* old = std::exchange(prototype, nullptr)) old->DestroyNow();
}

Object& Template::Prototype() const {
    if (!prototype) prototype = ReadLayout(path + ".xml", LayoutFile::Load(path, origin), origin);
    return *prototype;
}

Ref<Template> Template::Load(std::string_view path, AssetOrigin origin) {
    std::unique_ptr<Template>& entry = Templates::Instance().byPath[{std::string(path), origin}];
    if (!entry) entry.reset(new Template(std::string(path)));
    entry->origin = origin;
    // If this throws, the entry stays without a prototype, and the next Load tries again.
    entry->Prototype(); // Reads the layout now, so that its errors are thrown here.
    return entry.get();
}

Ref<Template> Template::Read(std::string_view xml, std::string name) {
    auto& all = Templates::Instance().withoutPath;
    all.push_back(std::unique_ptr<Template>(new Template("", ReadLayout(name, std::string(xml)))));
    return all.back().get();
}

std::shared_ptr<const void> Template::Retain() {
    // All holders share one token: with two of them, ForgetAll spares the layout until the second
    // lets go.
    std::shared_ptr<const void> token = retention.expired() ? std::make_shared<char>() : retention.lock();
    retention = token;
    return token;
}

void Template::ForgetAll() {
    // Templates in withoutPath are left out, since an empty path gives nothing to read again.
    for (auto& [key, layout] : Templates::Instance().byPath)
        if (layout->retention.expired()) layout->Forget();
}

} // namespace engine
