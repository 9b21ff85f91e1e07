// A camera that pans, zooms and turns, and the image effects on it.
#pragma once
#include "engine/core/object.h"
#include "engine/render/filter_kind.h"

namespace engine {

// Gives the objects that it shows the inverse of its own place, so the renderer knows nothing of cameras.
// Those objects fill the screen, and no ancestor of theirs moves.
class Camera : public Component {
    COMPONENT(Camera)
  public:
    // At this size a canvas unit stays a canvas unit.
    static constexpr float NaturalSize = 9.6f;

    // Returns the enabled camera that is marked as the main one, or null.
    static Ref<Camera> Main();

    float Aspect() const;
    // Returns the width and height of what it sees, in canvas units.
    Vec2 VisibleSize() const;
    // Returns the place among the shown objects that a point of the screen shows. Both are in canvas units.
    Vec2 ScreenToWorld(Vec2 place) const;

    // Half the height that it sees on a screen of 1080 x 1920, in world units. A taller screen shows more.
    float size = NaturalSize;
    // Of several cameras that show an object, the one of the greatest depth places it.
    float depth = 0;
    bool isMain = false;
    std::vector<Ref<Object>> shows;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnLate() override;
    bool Places(const Ref<Object>& object) const;
    float Zoom() const;
};

// While it is enabled, it changes all that has been drawn up to the last object that the camera on its object shows.
class CameraFilter : public Component {
    COMPONENT(CameraFilter)
  public:
    // Returns the filters that are enabled, in the order in which they were switched on.
    static const std::vector<Ref<CameraFilter>>& Enabled();

    // Tells whether its camera shows this object or one of its ancestors.
    bool Covers(const Object& object) const;

    FilterKind kind = FilterKind::Black;

  private:
    void OnEnable() override;
    void OnDisable() override;
};

const EnumName* NamesOf(FilterKind);

} // namespace engine
