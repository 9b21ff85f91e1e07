#include "engine/scene/template.h"
#include "engine/core/stage.h"
#include "engine/scene/layout_file.h"
#include "engine/scene/layout_reader.h"
#include <map>

namespace engine {

class Templates : public Singleton<Templates> { // owns them all
  public:
    Ref<Template> Keep(std::string path, const std::string& file, const std::string& xml) {
        all.push_back(std::unique_ptr<Template>(new Template(ReadLayout(file, xml))));
        if (!path.empty()) byPath[std::move(path)] = all.back().get();
        return all.back().get();
    }
    std::vector<std::unique_ptr<Template>> all;
    std::map<std::string, Ref<Template>, std::less<>> byPath;
};

Template::~Template() { prototype->End(); }

Ref<Template> Template::Load(std::string_view path) {
    auto& byPath = Templates::Instance().byPath;
    auto known = byPath.find(path);
    if (known != byPath.end()) return known->second;
    return Templates::Instance().Keep(std::string(path), std::string(path) + ".xml", LayoutFile::Load(path));
}
Ref<Template> Template::Read(std::string_view xml, std::string name) { return Templates::Instance().Keep("", name, std::string(xml)); }
void Template::ForgetAll() { Templates::Instance().byPath.clear(); }

} // namespace engine
