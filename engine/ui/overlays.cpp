/*
 * Reads overlays from their sheets and scales them to the size at which the large picture is
 * shown.
 */
#include "engine/ui/overlays.h"
#include "engine/data/packages.h"
#include "engine/render/pictures.h"
#include <sstream>

namespace engine {

Rect Overlay::PlaceOn(Vec2 pictureSize, const Rect& shown) const {
    // At half size, an overlay from (250, 388) lies 125 and 194 from the shown corner.
    Vec2 scale{shown.width / pictureSize.x, shown.height / pictureSize.y}, size = sprite.Size() * scale;
    return {shown.x + position.x * scale.x, shown.y + position.y * scale.y, size.x, size.y};
}

std::vector<Overlay> FindOverlays(const std::string& sheet) {
    std::istringstream text(ReadAsset(AssetKind::Sheet, sheet).value_or(""));
    std::vector<Overlay> overlays;
    Overlay overlay;
    Rect part;
    // Stops at the first incomplete entry and keeps those before it.
    while (text >> overlay.name >> part.x >> part.y >> part.width >> part.height >> overlay.position.x >> overlay.position.y) {
        overlay.sprite = Pictures::Find(sheet).Part(sheet + "/" + overlay.name, part);
        overlays.push_back(overlay);
    }
    return overlays;
}

} // namespace engine
