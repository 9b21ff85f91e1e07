// The touch guide: while a tutorial waits for one object, a press anywhere else sends a spark flying to that object.
// Overlays aim it through TutorialManager.
#pragma once
#include "engine/tween/tween.h"
#include "game/app/core/singleton_not_create.h"
#include "game/ui/common_popups/position_data.h"

namespace game {

class TutorialTouchEffectController : public SingletonNotCreate<TutorialTouchEffectController> {
    COMPONENT(TutorialTouchEffectController)
  public:
    // Reusable copies of one effect. They are children of the guide, and are destroyed with it.
    class InnerPool : public Host {
      public:
        InnerPool(Ref<Object> effect, Ref<Object> parent) : effect(effect), parent(parent) {}

        // Makes one copy a frame until enough are idle.
        Async<> Preload();

        // Destroys surplus idle copies from time to time.
        void StartPoolChcker() { poolChecker = TrimPeriodically(); }

        Ref<Object> RentWithPosition(Vec2 worldPosition);
        // Ignores a copy that is not rented.
        void Return(Ref<Object> copy);
        void ReturnAll();

      private:
        Ref<Object> CreateInstance() const;
        void OnBeforeRent(Ref<Object> copy);
        void OnBeforeReturn(Ref<Object> copy);
        Async<> TrimPeriodically();

        Ref<Object> effect, parent;
        std::vector<Ref<Object>> idleObjects, activeObjects;
        Routine poolChecker;
    };

    // Builds the pools and begins to watch presses. Later calls do nothing.
    void Initialize();
    // Aims at `aim`, and lets presses on objects named like `realTarget` pass. A null `aim` ends all flights.
    void SetTargetObject(Ref<Object> aim, Ref<Object> realTarget);
    // Draws a random curve from a press to the target.
    PositionData MakeFlightPath(Vec2 press) const;

  private:
    void OnFixed() override;
    Async<> PreparePools();
    bool IsOnTarget(Vec2 press) const;
    Async<> Fly(Vec2 press);

    Ref<Object> fxStart, fxEnd;
    Ease ease = Ease::InSine;
    Ref<Object> targetObject, RealTargetObject;
    std::optional<InnerPool> fxStartPool, fxEndPool;
    bool isInited = false;
    bool wasHeld = false;
};

} // namespace game
