#include "engine/scene/layout_file.h"
#include "engine/data/packages.h"
#include "engine/scene/template.h"
#include <algorithm>

namespace engine {

std::string LayoutFile::Load(std::string_view path, AssetOrigin origin) {
    std::optional<std::string> xml = ReadAsset(AssetKind::Template, path, origin);
    if (!xml && origin == AssetOrigin::Package) xml = ReadAsset(AssetKind::Template, path, AssetOrigin::BuiltIn);
    if (!xml) throw LayoutError("no layout \"" + std::string(path) + "\"");
    return *xml;
}

LayoutFile::LayoutFile(std::string file, std::string text) : name(std::move(file)), xml(std::move(text)) {
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result) Fail(result.offset, result.description());
    if (!Root()) Fail(0, "no element");
}

void LayoutFile::Fail(pugi::xml_node at, const std::string& what) const { Fail(at.offset_debug(), what); }

void LayoutFile::Fail(std::ptrdiff_t offset, const std::string& what) const { throw LayoutError(PlaceOf(offset) + ": " + what); }

std::string LayoutFile::PlaceOf(std::ptrdiff_t offset) const {
    auto before = std::clamp<std::ptrdiff_t>(offset, 0, std::ptrdiff_t(xml.size()));
    auto line = 1 + std::count(xml.begin(), xml.begin() + before, '\n');
    return name + ":" + std::to_string(line);
}

} // namespace engine
