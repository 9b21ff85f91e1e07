// Fades the screen of a story, and pans its camera.
#pragma once
#include "engine/render/sprite.h"
#include "engine/ui/camera.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Marks a place for the camera: the position and rotation of its object, and a size.
class View : public Component {
    COMPONENT(View)
  public:
    float viewSize = 0.5f;
    Vec2 primaryAspectRatio{4, 3}, secondaryAspectRatio{2, 1};

  private:
    void OnFrame() override { GetObject().SetScale({1, 1, 1}); }
};

// Where a camera stands: its position in canvas units, its angle in degrees, and its size.
struct CameraPose {
    Vec2 position;
    float angle = 0, size = Camera::NaturalSize;

    static CameraPose Of(const Camera& camera);
    static CameraPose Of(const View& view);
};

// Every operation begins inside the call and goes on whether or not its result is awaited.
// A wait is cancelled when Stop or a newer pan ends the work. Without a camera, a pan does nothing.
class CameraManager : public Component {
    COMPONENT(CameraManager)
  public:
    // Tells when an operation has ended.
    class Completion {
      public:
        Async<> Wait() const;

      private:
        friend class CameraManager;
        enum class State { Running, Done, Stopped };
        static Async<> WaitFor(std::shared_ptr<State> state);
        std::shared_ptr<State> state = std::make_shared<State>(State::Running);
    };

    // A running fade is not stopped: both then write the alpha.
    Completion Fade(float targetAlpha, float duration);
    Completion FadeToView(Ref<Camera> camera, Ref<View> view, float duration, bool fadeOut);
    void SetFadeColor(Color color) const;

    bool IsFading() const { return isFading; }

    Completion PanToPosition(Ref<Camera> camera, CameraPose target, float duration);
    Completion PanToPath(Ref<Camera> camera, const std::vector<Ref<View>>& views, float duration);
    // It is complete when the opening pan has arrived; from then on the player drags the camera between the views.
    Completion StartSwipePan(Ref<Camera> camera, Ref<View> viewA, Ref<View> viewB, float duration, float speedMultiplier);
    void StopSwipePan();
    void Stop();

    void SetCameraZ(Ref<Camera> camera) const;
    static Vec2 CalcCameraPosition(Vec2 position, const View& viewA, const View& viewB);
    static float CalcCameraSize(Vec2 position, const View& viewA, const View& viewB);

    Sprite swipePanIcon;
    Vec2 swipeIconPosition{1, 0}; // Parts of the screen, from its top left corner.
    bool setCameraZ = true;
    float cameraZ = -10;

  private:
    void OnFrame() override;
    void OnLate() override;
    static Async<> Track(Async<> work, std::shared_ptr<Completion::State> state);
    Completion Begin(Async<> work);
    Async<> FadeInternal(float targetAlpha, float duration);
    Async<> FadeToViewInternal(Ref<Camera> camera, CameraPose target, float duration, bool fadeOut);
    Async<> PanInternal(Ref<Camera> camera, CameraPose target, float duration, int pan);
    Async<> PanToPathInternal(Ref<Camera> camera, std::vector<Vec3> path, float duration, int pan);
    Async<> SwipeAfter(Completion arrival, Ref<Camera> camera);
    void SetPose(Camera& camera, const CameraPose& pose) const;
    Vec2 TakeDrag();
    void ShowSwipeIcon();

    float fadeAlpha = 0;
    bool isFading = false;
    int panCount = 0; // Counts the calls of PanToPosition, each of which ends the pans before it.
    bool swipePanActive = false;
    float swipeSpeedMultiplier = 1;
    Ref<Camera> swipeCamera;
    Ref<View> swipePanViewA, swipePanViewB;
    Vec2 previousMousePos;
    Ref<Object> swipeIcon;
};

} // namespace game::Narvo
