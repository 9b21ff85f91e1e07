// Commands on bodies and colliders.
#include "engine/physics/body.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

namespace {

// Runs one action on a chosen body. OnEnter reads the body and hands it to the derived class's
// Apply, then continues at once, so a force or a stop never holds up the block. With no body the
// step does nothing and still continues; only the summary tells of the gap. Derived classes may
// therefore rely on a valid reference and need no check of their own.
class BodyCommand : public Command {
    COMPONENT(BodyCommand)
    Rigidbody2DData rb;

    virtual void Apply(Body& body) const = 0;

    Step OnEnter() override {
        if (rb.Value()) Apply(*rb.Value());
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(rb.Value(), "Error: No body selected"); }
};

enum class ForceFunction { AddForce, AddForceAtPosition, AddRelativeForce };
enum class Motion { Velocity, AngularVelocity, AngularAndLinearVelocity };
NAMES(ForceFunction, AddForce, AddForceAtPosition, AddRelativeForce);
NAMES(Motion, Velocity, AngularVelocity, AngularAndLinearVelocity);

class AddForce2D : public BodyCommand {
    COMPONENT(AddForce2D)
    ForceMode forceMode = ForceMode::Force;
    ForceFunction forceFunction = ForceFunction::AddForce;
    Vector2Data force, atPosition;
    // Multiplies both components of the force: a force of (2, 0) with a factor of 3 is applied as
    // (6, 0). A factor of 0 cancels the force, and a negative one turns it round.
    FloatData forceScaleFactor = 1;

    void Apply(Body& body) const override {
        Vec2 scaled = force.Value() * forceScaleFactor.Value();
        // atPosition is read in this case only; the other two ignore it. The last branch takes
        // whatever is left, so a new ForceFunction value would act as AddForce until it gets a
        // branch here.
        if (forceFunction == ForceFunction::AddForceAtPosition) body.AddForceAtPosition(scaled, atPosition, forceMode);
        else if (forceFunction == ForceFunction::AddRelativeForce) body.AddRelativeForce(scaled, forceMode);
        else body.AddForce(scaled, forceMode);
    }
};

class AddTorque2D : public BodyCommand {
    COMPONENT(AddTorque2D)
    ForceMode forceMode = ForceMode::Force;
    FloatData force;

    void Apply(Body& body) const override { body.AddTorque(force, forceMode); }
};

class StopMotionRigidBody2D : public BodyCommand {
    COMPONENT(StopMotionRigidBody2D)
    Motion motionToStop = Motion::AngularAndLinearVelocity;

    void Apply(Body& body) const override {
        // Both tests work by exclusion, so AngularAndLinearVelocity passes both and clears both
        // motions, while Velocity passes the first only and AngularVelocity the second only.
        if (motionToStop != Motion::AngularVelocity) body.SetVelocity({});
        if (motionToStop != Motion::Velocity) body.SetAngularVelocity(0);
    }
};

DESCRIBE(BodyCommand, Command, FIELD(rb));
DESCRIBE(AddForce2D, BodyCommand, FIELD(forceMode), FIELD(forceFunction), FIELD(force), FIELD(forceScaleFactor), FIELD(atPosition));
DESCRIBE(AddTorque2D, BodyCommand, FIELD(forceMode), FIELD(force));
DESCRIBE(StopMotionRigidBody2D, BodyCommand, FIELD(motionToStop));

class SetCollider : public Command {
    COMPONENT(SetCollider)
    std::vector<Ref<Object>> targetObjects;
    std::string targetTag;
    BooleanData activeState;

    // Objects from the list and objects with the tag are both switched. One that is in both groups
    // is switched twice, which changes nothing, as both passes set the same state.
    Step OnEnter() override {
        for (Ref<Object> target : targetObjects) Switch(target);
        for (Ref<Object> target : Object::FindTagged(targetTag)) Switch(target);
        return Continue();
    }

    void Switch(Ref<Object> target) const {
        // The list may hold empty entries; they are skipped and the rest are still handled.
        if (!target) return;
        // Only the colliders are switched. The objects themselves stay as active as they were.
        for (Ref<Collider> collider : target->AllInChildren<Collider>()) collider->SetEnabled(activeState);
    }

    std::string GetSummary() const override { return activeState ? "Enable" : "Disable"; }

    bool IsReorderableArray(std::string_view property) const override { return property == "targetObjects"; }
};

DESCRIBE(SetCollider, Command, FIELD(targetObjects), FIELD(targetTag), FIELD(activeState));

} // namespace

} // namespace game::Narvo
