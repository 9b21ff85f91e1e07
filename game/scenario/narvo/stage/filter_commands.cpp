// Commands that switch the image effects of a camera.
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/camera.h"
#include "game/scenario/narvo/core/command.h"

namespace game::Narvo {

namespace {

constexpr Color FilterColor{77, 26, 102, 255};

// After NONE, these follow the engine's FilterKind.
enum class FilterType { NONE, BLACK, SEPIA, OLD_TV_SCREEN, OLD_TV_TUBE, BLOOM };
NAMES(FilterType, NONE, BLACK, SEPIA, OLD_TV_SCREEN, OLD_TV_TUBE, BLOOM);

} // namespace

// Switches the filters of one kind on an object and leaves its other filters alone. The
// subtraction skips NONE, so SEPIA, which is 2, becomes kind 1. NONE would give -1 and must not be
// passed in.
static void SwitchFilter(const Object& camera, FilterType type, bool isOn) {
    for (Ref<CameraFilter> filter : camera.All<CameraFilter>())
        if (filter->kind == FilterKind(int(type) - 1)) filter->SetEnabled(isOn);
}

// The background camera shows its colour filters through its first child. Returns that, or null for any other camera.
static Ref<Object> FilterCameraOf(const Object& camera) { return camera.GetName() == "ScenarioCamera_bg" ? camera.Child(0) : nullptr; }

namespace {

// Adds one filter to those already on. On the background camera, black and sepia go to the first
// child, while the other types stay on the camera itself.
class CameraFilterOn : public Command {
    COMPONENT(CameraFilterOn)
    Ref<Camera> targetCamera;
    FilterType filterType = FilterType::NONE;

    Step OnEnter() override {
        // NONE has no matching filter kind, so it must not reach SwitchFilter.
        if (!targetCamera || filterType == FilterType::NONE) return Continue();
        Ref<Object> target = targetCamera->ObjectRef();
        bool isColorFilter = filterType == FilterType::BLACK || filterType == FilterType::SEPIA;
        if (Ref<Object> filterCamera = isColorFilter ? FilterCameraOf(*target) : nullptr) {
            // Black is switched on twice, on the camera and on its child; sepia goes to the child
            // alone.
            if (filterType == FilterType::BLACK) SwitchFilter(*target, filterType, true);
            target = filterCamera;
            // CameraFilterOff deactivates this child, so enabling the filter on it would not be
            // enough.
            target->SetActive(true);
        }
        SwitchFilter(*target, filterType, true);
        return Continue();
    }

    std::string GetSummary() const override {
        if (!targetCamera) return "Error : No camera selected";
        if (filterType == FilterType::NONE) return "Error : No filter selected";
        return Format("{0} set {1}", targetCamera->GetObject().GetName(), NameOf(NamesOf(filterType), long(filterType)));
    }

    Color GetButtonColor() const override { return FilterColor; }
};

DESCRIBE(CameraFilterOn, Command, FIELD(targetCamera), FIELD(filterType));

// Takes back what CameraFilterOn did for the colour filters, without needing to know which one was
// on.
class CameraFilterOff : public Command {
    COMPONENT(CameraFilterOff)
    Ref<Camera> targetCamera;

    Step OnEnter() override {
        if (!targetCamera) return Continue();
        Ref<Object> target = targetCamera->ObjectRef();
        if (Ref<Object> filterCamera = FilterCameraOf(*target)) {
            // Must come before target is redirected to the child, since black was also enabled on
            // the camera itself.
            SwitchFilter(*target, FilterType::BLACK, false);
            target = filterCamera;
            target->SetActive(false);
        }
        // For the background camera this clears the child's filters, so they stay off when the
        // child is next activated.
        for (Ref<CameraFilter> filter : target->All<CameraFilter>()) filter->SetEnabled(false);
        return Continue();
    }

    std::string GetSummary() const override {
        return targetCamera ? "Off all camera filter on " + targetCamera->GetObject().GetName() : "Error : No camera selected";
    }

    Color GetButtonColor() const override { return FilterColor; }
};

DESCRIBE(CameraFilterOff, Command, FIELD(targetCamera));

} // namespace

} // namespace game::Narvo
