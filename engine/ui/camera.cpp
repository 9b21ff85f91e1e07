/*
 * Makes cameras work by placing the shown objects inversely to the camera, rather than by moving a
 * viewpoint. Enabled cameras and filters stand in shared lists and leave them when disabled, so
 * the search for the main camera and the depth rule ignore disabled ones. A filter draws nothing
 * here; it only tells which objects it covers, by way of the camera on its own object.
 */
#include "engine/ui/camera.h"
#include "engine/core/describe.h"
#include "engine/ui/screen.h"
#include <algorithm>
#include <cmath>

namespace engine {

NAMES(FilterKind, Black, Sepia, OldTvScreen, OldTvTube, Bloom);
DESCRIBE(Camera, Component, FIELD(size), FIELD(depth), FIELD(isMain), FIELD(shows));
DESCRIBE(CameraFilter, Component, FIELD(kind));

namespace {

// Keeps Zoom finite and positive for a size of zero or less. The greatest zoom is 9.6 / 0.01 =
// 960.
constexpr float SmallestSize = 0.01f;

struct EnabledCameras : Singleton<EnabledCameras> {
    std::vector<Ref<Camera>> cameras;
    std::vector<Ref<CameraFilter>> filters;
};

} // namespace

Ref<Camera> Camera::Main() {
    // If several enabled cameras are marked, the one enabled first wins.
    for (Ref<Camera> camera : EnabledCameras::Instance().cameras)
        if (camera->isMain) return camera;
    return nullptr;
}

void Camera::OnEnable() { EnabledCameras::Instance().cameras.push_back(this); }

void Camera::OnDisable() { std::erase(EnabledCameras::Instance().cameras, Ref(this)); }

float Camera::Zoom() const { return NaturalSize / std::max(size, SmallestSize); }

Vec2 Camera::VisibleSize() const { return Vec2{Screen::Space().width, Screen::Space().height} * (1 / Zoom()); }

Vec2 Camera::ScreenToWorld(Vec2 position) const { return GetObject().ToWorld() * (position * (1 / Zoom())); }

bool Camera::ControlsPlacementOf(const Ref<Object>& object) const {
    // Cameras of equal depth do not exclude each other.
    return std::ranges::none_of(EnabledCameras::Instance().cameras,
                                [&](const Ref<Camera>& other) { return other->depth > depth && std::ranges::count(other->shows, object); });
}

void Camera::OnLate() {
    Affine inverse = GetObject().ToWorld().Inverse();
    float zoom = Zoom();
    for (Ref<Object> object : shows) {
        if (!object || !ControlsPlacementOf(object)) continue;
        Placement placement = object->GetPlacement();
        // The scale below does not affect the object's own position, so the offset is zoomed here.
        // At size 4.8 the zoom is 2, and an offset of -100 becomes -200.
        placement.position = Vec2{inverse.tx, inverse.ty} * zoom;
        placement.angles = {0, 0, std::atan2(inverse.b, inverse.a) / Degree};
        placement.scale = {zoom, zoom, 1};
        object->Place(placement);
    }
}

const std::vector<Ref<CameraFilter>>& CameraFilter::Enabled() { return EnabledCameras::Instance().filters; }

void CameraFilter::OnEnable() { EnabledCameras::Instance().filters.push_back(this); }

void CameraFilter::OnDisable() { std::erase(EnabledCameras::Instance().filters, Ref(this)); }

bool CameraFilter::Covers(const Object& object) const {
    Ref<Camera> camera = GetObject().Get<Camera>();
    if (!camera) return false;
    if (std::ranges::any_of(camera->shows, [&](const Ref<Object>& shown) { return shown.Get() == &object; })) return true;
    // Climbs one parent at a time and ends at the root.
    return !object.IsRoot() && Covers(object.Parent());
}

} // namespace engine
