// Rigid bodies and colliders in two dimensions. The simulation runs in the fixed step, and only while there are bodies.
// Forces and velocities are in world units (WorldUnits to a canvas unit), and angles in degrees.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

class b2Body;

namespace engine {

enum class ForceMode { Force, Impulse };
enum class ColliderShape { Box, Circle };
enum class ContactPhase { Enter, Stay, Exit };
const struct EnumName* NamesOf(ForceMode);
const EnumName* NamesOf(ColliderShape);

// Covers the rectangle of its object, or the largest circle inside it. If the object has no Body, it gets a static one.
class Collider : public Component {
    COMPONENT(Collider)
  public:
    struct Contact {
        ContactPhase phase;
        Ref<Collider> other;
        // Says that one of the two is a trigger, so they pass through each other.
        bool isTrigger;
    };

    // Returns whether the collider is enabled and covers this position, which is in canvas units of the screen.
    bool Contains(Vec2 position) const;

    // Raised after each step, once for every collider that this one touches or has just left.
    Event<Contact> touched;

    ColliderShape shape = ColliderShape::Box;
    bool isTrigger = false;

  private:
    void OnWake() override;
};

// Moves its object by the laws of physics. If something else moves the object, the body follows.
class Body : public Component {
    COMPONENT(Body)
  public:
    void AddForce(Vec2 force, ForceMode mode);
    // The position is in canvas units of the screen.
    void AddForceAtPosition(Vec2 force, Vec2 position, ForceMode mode);
    // The force is turned with the body.
    void AddRelativeForce(Vec2 force, ForceMode mode);
    void AddTorque(float torque, ForceMode mode);
    Vec2 GetVelocity() const;
    void SetVelocity(Vec2 velocity);
    float GetAngularVelocity() const;
    void SetAngularVelocity(float degreesPerSecond);

    float mass = 1, gravityScale = 1;
    bool isStatic = false;

  private:
    friend class Physics;

    struct Fixture {
        Ref<Collider> collider;
        Rect area;
        bool isTrigger;
        bool operator==(const Fixture&) const = default;
    };

    void OnEnable() override;
    void OnDisable() override;
    void ReadFromObject();
    void WriteToObject();
    void UpdateFixtures();
    void AddFixture(const Fixture& fixture);

    b2Body* native = nullptr; // Null while the component is disabled.
    std::vector<Fixture> fixtures;
    // Holds the object's transform after the last step, which shows whether something else has moved it.
    Affine lastTransform{0, 0, 0, 0};
};

} // namespace engine
