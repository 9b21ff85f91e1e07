/*
 * Sends one named message to the components of an object at the moments set in a bit mask. The
 * engine's callbacks, the contacts of the object's colliders and two timed loops pass their flags
 * to Execute, which sends the message if the mask holds one of them. OnStart binds the contacts
 * and starts the loops that the mask asks for.
 */
#include "engine/physics/body.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"

namespace game::Narvo {

namespace {

// Calls a method of its object's components at chosen moments. By default it runs the LuaScript beside it when it first runs.
class ExecuteHandler : public Component {
    COMPONENT(ExecuteHandler)

    // Each kind of contact has three flags in a row: enter, exit, stay. Controllers, particles and joints (1 << 20 to 22) never occur.
    enum Moment {
        AfterTime = 1,
        FirstRun = 2,
        AfterFrames = 4,
        FixedStep = 8,
        LateStep = 16,
        Destroyed = 32,
        Enabled = 64,
        Disabled = 128,
        CollisionEnter = 1 << 8,
        TriggerEnter = 1 << 11,
        CollisionEnter2D = 1 << 14,
        TriggerEnter2D = 1 << 17,
        BecameInvisible = 1 << 23,
        BecameVisible = 1 << 24,
    };

    float executeAfterTime = 1, repeatEveryTime = 1;
    int executeAfterFrames = 1, repeatEveryFrame = 1;
    bool repeatExecuteTime = true, repeatExecuteFrame = true;
    int executeMethods = FirstRun;
    std::string executeMethodName = "OnExecute";
    bool isVisible = false;

    // Several flags may be passed together; one match or more gives a single call.
    void Execute(int moments) {
        if (executeMethods & moments) SendToComponents(GetObject(), executeMethodName);
    }

    void OnStart() override {
        for (Ref<Collider> collider : GetObject().All<Collider>()) collider->touched.Bind(this, &Self::OnContact);
        Execute(FirstRun);
        if (executeMethods & AfterTime) RunWhileShown(ExecuteByTime());
        if (executeMethods & AfterFrames) RunWhileShown(ExecuteByFrames());
    }

    Async<> ExecuteByTime() {
        co_await Delay(executeAfterTime);
        // With the defaults the calls come after 1, 2, 3 seconds and so on. Without repetition the
        // loop's first part still makes one call.
        for (Execute(AfterTime); repeatExecuteTime; Execute(AfterTime)) co_await Delay(repeatEveryTime);
    }

    Async<> ExecuteByFrames() {
        co_await Frames(executeAfterFrames);
        // At least one frame must pass each time: with 0, Frames would return without waiting and
        // the loop would never leave the frame.
        for (Execute(AfterFrames); repeatExecuteFrame; Execute(AfterFrames)) co_await Frames(std::max(repeatEveryFrame, 1));
    }

    static Async<> Frames(int count) {
        for (; count > 0; --count) co_await NextFrame();
    }

    void OnContact(const Collider::Contact& contact) {
        // The contact is not sorted into 2D or 3D here, so both flags are tested and either one in
        // the mask is enough.
        int enter = contact.isTrigger ? TriggerEnter | TriggerEnter2D : CollisionEnter | CollisionEnter2D;
        // The shifts follow the rows of the enum: CollisionEnter at bit 8 gives exit at bit 9 and
        // stay at bit 10.
        int exit = enter << 1, stay = enter << 2;
        switch (contact.phase) {
            case ContactPhase::Enter: return Execute(enter);
            case ContactPhase::Exit: return Execute(exit);
            case ContactPhase::Stay: return Execute(stay);
        }
    }

    void OnLate() override {
        Execute(LateStep);
        // Only a change counts. isVisible starts as false, so an object that begins on screen
        // reports BecameVisible, while one that begins off screen reports nothing.
        bool wasVisible = std::exchange(isVisible, IsOnScreen(GetObject()));
        if (isVisible != wasVisible) Execute(isVisible ? BecameVisible : BecameInvisible);
    }

    void OnFixed() override { Execute(FixedStep); }

    void OnEnable() override { Execute(Enabled); }

    void OnDisable() override { Execute(Disabled); }

    void OnDestroy() override { Execute(Destroyed); }
};

DESCRIBE(ExecuteHandler, Component, FIELD(executeAfterTime), FIELD(repeatExecuteTime), FIELD(repeatEveryTime), FIELD(executeAfterFrames),
         FIELD(repeatExecuteFrame), FIELD(repeatEveryFrame), FIELD(executeMethods), FIELD(executeMethodName));

} // namespace

} // namespace game::Narvo
