/*
 * Reads a text asset and names it by the last part of its path: "story/intro" gives "intro". A
 * failed read leaves the given asset as it was.
 */
#include "game/scenario/narvo/core/text_asset.h"
#include "engine/data/packages.h"

namespace game::Narvo {

bool Parse(std::string_view path, TextAsset& asset) {
    std::optional<std::string> text = engine::ReadAsset(engine::AssetKind::Text, path);
    if (!text) return false;
    asset = {std::string(path.substr(path.rfind('/') + 1)), std::move(*text)};
    return true;
}

std::string Print(const TextAsset& asset) { return asset.name; }

} // namespace game::Narvo
