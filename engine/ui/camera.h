// Cameras that pan, zoom and turn, and the image filters on them.
#pragma once
#include "engine/core/object.h"
#include "engine/render/filter_kind.h"

namespace engine {

// Gives the objects that it shows the inverse of its own transform, so the renderer needs no cameras.
// These objects must fill the screen, and none of their ancestors may move.
class Camera : public Component {
    COMPONENT(Camera)
  public:
    // The size at which the camera neither enlarges nor shrinks.
    static constexpr float NaturalSize = 9.6f;

    // Returns the enabled camera that is marked as the main one, or null.
    static Ref<Camera> Main();

    // Returns the size of the visible area, in canvas units.
    Vec2 VisibleSize() const;
    // Returns the world position that is visible at a position on the screen. Both are in canvas units.
    Vec2 ScreenToWorld(Vec2 position) const;

    // Half the height of the visible area on a screen of 1080 x 1920, in world units. A taller screen shows more.
    float size = NaturalSize;
    // If several cameras show an object, the one with the greatest depth controls its placement.
    float depth = 0;
    bool isMain = false;
    // The objects that the camera shows.
    std::vector<Ref<Object>> shows;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnLate() override;
    // Returns whether no camera of a greater depth shows the object.
    bool ControlsPlacementOf(const Ref<Object>& object) const;
    float Zoom() const;
};

// Filters everything that has been drawn up to the last object of the camera on the same object.
class CameraFilter : public Component {
    COMPONENT(CameraFilter)
  public:
    // Returns the enabled filters, in the order in which they were enabled.
    static const std::vector<Ref<CameraFilter>>& Enabled();

    // Returns whether its camera shows this object or one of its ancestors.
    bool Covers(const Object& object) const;

    FilterKind kind = FilterKind::Black;

  private:
    void OnEnable() override;
    void OnDisable() override;
};

const EnumName* NamesOf(FilterKind);

} // namespace engine
