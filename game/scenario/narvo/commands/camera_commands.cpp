// Commands that fade the screen and move the camera, and backdrops that follow it.
#include "engine/device/accelerometer.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/stage/camera_manager.h"
#include <numbers>

namespace game::Narvo {

static CameraManager& Cameras() { return *NarvoManager::Instance()->GetCameraManager(); }

namespace {

class CameraManagerCommand : public Command {
    COMPONENT(CameraManagerCommand)
  protected:
    // Hides the ContinueAfter of Command in the derived classes, which pass what the camera
    // manager's Wait() gives. The completion is taken by value so that it lives in the coroutine
    // while that is suspended.
    static Step ContinueAfter(Async<> completion, bool waits) {
        if (waits) co_await completion;
        co_return Continue();
    }

    float duration = 1;
};

DESCRIBE(CameraManagerCommand, Command, FIELD(duration));

class FadeScreen : public CameraManagerCommand {
    COMPONENT(FadeScreen)
    float targetAlpha = 1;
    bool waitUntilFinished = true;
    Color fadeColor{0x000000u};
    Sprite fadeTexture; // Only stored: the game's fade image is one colour.

    Step OnEnter() override {
        // The colour is set first, so that the fade doesn't begin in the colour of an earlier
        // command.
        Cameras().SetFadeColor(fadeColor);
        return ContinueAfter(Cameras().Fade(targetAlpha, duration).Wait(), waitUntilFinished);
    }

    std::string GetSummary() const override { return Format("Fade to {0} over {1} seconds", targetAlpha, duration); }
};

DESCRIBE(FadeScreen, CameraManagerCommand, FIELD(targetAlpha), FIELD(waitUntilFinished), FIELD(fadeColor), FIELD(fadeTexture));

// Without a camera of its own it takes the main one, else any.
class CameraCommand : public CameraManagerCommand {
    COMPONENT(CameraCommand)
  protected:
    // Searches only while no camera is set, so one chosen in the layout is kept. It runs at the
    // start and again on entry of the derived commands, which covers a camera that didn't exist
    // yet or has been destroyed since.
    bool AcquireCamera() {
        if (!targetCamera) targetCamera = Camera::Main();
        if (!targetCamera) targetCamera = engine::Stage::Find<Camera>();
        return bool(targetCamera);
    }

    Ref<Camera> targetCamera;

  private:
    void OnStart() override { AcquireCamera(); }
};

class ViewCommand : public CameraCommand {
    COMPONENT(ViewCommand)
  protected:
    Ref<View> targetView;

  private:
    bool waitUntilFinished = true;

    // Called only after OnEnter has made sure of both the camera and the view, so implementations
    // may dereference them. It starts the movement and returns its completion without waiting.
    virtual CameraManager::Completion GoToView() = 0;

    Step OnEnter() override {
        if (!AcquireCamera() || !targetView) return Continue();
        return ContinueAfter(GoToView().Wait(), waitUntilFinished);
    }

    void OnStopExecuting() override {
        // Cameras() dereferences the manager, which may already be gone when a command is stopped,
        // for instance while the scene is torn down.
        if (NarvoManager::Instance()) Cameras().Stop();
    }

    std::string GetSummary() const override { return NameOr(targetView, "Error: No view selected"); }
};

class FadeToView : public ViewCommand {
    COMPONENT(FadeToView)
    bool fadeOut = true;
    Color fadeColor{0x000000u};
    Sprite fadeTexture; // Only stored.

    CameraManager::Completion GoToView() override {
        Cameras().SetFadeColor(fadeColor);
        return Cameras().FadeToView(targetCamera, targetView, duration, fadeOut);
    }
};

// The view is read once, as a pose, when the command is entered. Moving the view during the pan
// doesn't change the destination.
class MoveToView : public ViewCommand {
    COMPONENT(MoveToView)

    CameraManager::Completion GoToView() override { return Cameras().PanToPosition(targetCamera, CameraPose::Of(*targetView), duration); }
};

DESCRIBE(CameraCommand, CameraManagerCommand, FIELD(targetCamera));
DESCRIBE(ViewCommand, CameraCommand, FIELD(targetView), FIELD(waitUntilFinished));
DESCRIBE(FadeToView, ViewCommand, FIELD(fadeOut), FIELD(fadeColor), FIELD(fadeTexture));
DESCRIBE(MoveToView, ViewCommand);

class StartSwipe : public CameraCommand {
    COMPONENT(StartSwipe)
  public:
    // Replaces the inherited default of 1 second. It has to be done in the constructor, because
    // the field belongs to the base.
    StartSwipe() { duration = 0.5f; }

  private:
    Ref<View> viewA, viewB;
    float speedMultiplier = 1;

    // Has no flag for waiting: the next command is held back until the completion of
    // StartSwipePan. Swiping is ended by a separate StopSwipe command.
    Step OnEnter() override {
        if (AcquireCamera() && viewA && viewB)
            co_await Cameras().StartSwipePan(targetCamera, viewA, viewB, duration, speedMultiplier).Wait();
        co_return Continue();
    }

    std::string GetSummary() const override {
        if (!viewA) return "Error: No view selected for View A";
        if (!viewB) return "Error: No view selected for View B";
        return viewA->GetObject().GetName() + " to " + viewB->GetObject().GetName();
    }
};

class StopSwipe : public Command {
    COMPONENT(StopSwipe)

    Step OnEnter() override {
        Cameras().StopSwipePan();
        return Continue();
    }
};

DESCRIBE(StartSwipe, CameraCommand, FIELD(viewA), FIELD(viewB), FIELD(speedMultiplier));
DESCRIBE(StopSwipe, Command);

class ShakeCamera : public Command {
    COMPONENT(ShakeCamera)
    float duration = 0.5f;
    Vec2 amount{20, 20}; // In canvas units.
    bool waitUntilFinished = false;

    // Takes the main camera and no other, unlike the commands derived from CameraCommand. It
    // passes a tween to the ContinueAfter of Command.
    Step OnEnter() override {
        Ref<Camera> camera = Camera::Main();
        if (!camera) return Continue();
        Tween shake = TransformTweens::Of(camera->GetObject()).Shake(Channel::WorldPosition, amount, {.seconds = duration});
        return ContinueAfter(shake, waitUntilFinished);
    }

    std::string GetSummary() const override { return Format("For {0} seconds.", duration); }
};

DESCRIBE(ShakeCamera, Command, FIELD(duration), FIELD(amount), FIELD(waitUntilFinished));

// Moves its object by a part of the way from the main camera to a backdrop.
class Parallax : public Component {
    COMPONENT(Parallax)
    Ref<Image> backgroundSprite;
    Vec2 parallaxScale{0.25f, 0};
    float accelerometerScale = 0.5f;
    Vec3 startPosition, acceleration, velocity;

    void OnStart() override {
        startPosition = GetObject().GetPlacement().position;
        if (!backgroundSprite) backgroundSprite = GetObject().InParents<Image>();
    }

    void OnFrame() override {
        Ref<Camera> camera = Camera::Main();
        if (!backgroundSprite || !camera) return;
        const Object& backdrop = backgroundSprite->GetObject();
        Vec2 centre = camera->ScreenToWorld(backdrop.ToWorld() * backdrop.GetRect().Center());
        // A backdrop whose centre lies 100 units to the right of the camera moves the object by 25
        // at the default scale of 0.25. The vertical scale of 0 leaves the height alone.
        Vec3 offset = (centre - camera->GetObject().GetWorldPosition()) * parallaxScale;
        if (std::optional<Vec3> reading = Accelerometer::Instance().Read()) {
            SmoothToward(*reading);
            offset = offset + TiltOffset();
        }
        // Adds to the position stored at the start, not to the present one, or the offset would
        // grow with every frame.
        GetObject().SetPosition(startPosition + offset);
    }

    // Advances a critically damped spring by one frame.
    void SmoothToward(Vec3 reading) {
        // The frequency comes to 20 per second, so at 60 frames per second decay is about 0.72.
        // From rest at 0 with a reading of 1, the first frame gives a drift of -0.33 and moves the
        // acceleration to about 0.04; it gathers speed from there. Distance and drift have to be
        // worked out before velocity and acceleration are overwritten.
        constexpr float SmoothSeconds = 0.1f, Frequency = 2 / SmoothSeconds;
        float decay = std::exp(-Frequency * Time::Frame());
        Vec3 distance = acceleration - reading;
        Vec3 drift = (velocity + distance * Frequency) * Time::Frame();
        velocity = (velocity - drift * Frequency) * decay;
        acceleration = reading + (distance + drift) * decay;
    }

    // A player holds the device at a slant, so the acceleration is rotated by 45 degrees about the x axis.
    // The scales give the offset in world units; it is returned in canvas units.
    Vec3 TiltOffset() const {
        // The sine and cosine of 45 degrees are equal, so one constant serves for both. An
        // acceleration of (0, -0.71, -0.71), a device held at just that slant, turns into about
        // (0, 0, -1) and so gives no vertical offset.
        constexpr float Sine = std::numbers::sqrt2_v<float> / 2;
        Vec3 rotated(acceleration.x, (acceleration.y - acceleration.z) * Sine, (acceleration.y + acceleration.z) * Sine);
        // The larger of the two scales counts for both axes, so tilting also moves the object
        // vertically when parallaxScale.y is 0. The defaults give 0.25 * 0.5 = 0.125 before the
        // conversion of units.
        return rotated * (std::max(parallaxScale.x, parallaxScale.y) * accelerometerScale / WorldUnits);
    }
};

DESCRIBE(Parallax, Component, FIELD(backgroundSprite), FIELD(parallaxScale), FIELD(accelerometerScale));

} // namespace

} // namespace game::Narvo
