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

void LayoutFile::Fail(pugi::xml_node element, const std::string& problem) const { Fail(element.offset_debug(), problem); }

void LayoutFile::Fail(std::ptrdiff_t offset, const std::string& problem) const { throw LayoutError(LocationOf(offset) + ": " + problem); }

std::string LayoutFile::LocationOf(std::ptrdiff_t offset) const {
    auto end = std::clamp<std::ptrdiff_t>(offset, 0, std::ptrdiff_t(xml.size()));
    auto line = 1 + std::count(xml.begin(), xml.begin() + end, '\n');
    return name + ":" + std::to_string(line);
}

} // namespace engine
