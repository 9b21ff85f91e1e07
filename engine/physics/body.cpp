/*
 * Couples objects to one shared Box2D world. Enabling a Body adds it to Physics, whose routine
 * repeats a cycle: the bodies copy their objects' settings and transforms into Box2D, the world
 * advances, the results go back to the objects, and contacts are reported to the colliders.
 * Handlers thus see objects that have already moved. Between steps, lastTransform tells a move by
 * the simulation from one made elsewhere.
 */
#include "engine/physics/body.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include <algorithm>
#include <box2d/box2d.h>
#include <cmath>
#include <utility>

namespace engine {

NAMES(ForceMode, Force, Impulse);
NAMES(ColliderShape, Box, Circle);
DESCRIBE(Collider, Component, FIELD(shape), FIELD(isTrigger));
DESCRIBE(Body, Component, FIELD(mass), FIELD(gravityScale), FIELD(isStatic));

constexpr float Gravity = -9.81f, MinMass = 0.0001f, MinHalfSize = 0.01f;
constexpr int VelocityIterations = 8, PositionIterations = 3;

static b2Vec2 ToNative(Vec2 v) { return {v.x, v.y}; }

static float AngleOf(const Affine& transform) { return std::atan2(transform.b, transform.a); }

class Physics : public Singleton<Physics> {
  public:
    b2Body* Add(Body& body) {
        b2BodyDef definition;
        definition.allowSleep = false;
        bodies.push_back(&body);
        // The routine ends when the list runs empty, so the next body has to start it again and
        // must be in the list by then.
        if (!simulation.IsRunning()) simulation = Simulate();
        return physicsWorld.CreateBody(&definition);
    }

    void Remove(Body& body) {
        std::erase(bodies, &body);
        physicsWorld.DestroyBody(body.native);
    }

  private:
    struct ContactPair {
        Ref<Collider> a, b;
        bool isTrigger;

        // Box2D may name the two in either order. The trigger flag is left out, so a pair whose
        // fixtures were rebuilt still gets Stay if it goes on touching.
        bool operator==(const ContactPair& other) const { return (a == other.a && b == other.b) || (a == other.b && b == other.a); }
    };

    Async<> Simulate() {
        while (!bodies.empty()) {
            co_await FixedStep();
            if (Time::IsStopped()) continue;
            for (Body* body : bodies) body->ReadFromObject();
            physicsWorld.Step(Time::Fixed, VelocityIterations, PositionIterations);
            for (Body* body : bodies) body->WriteToObject();
            ReportContacts();
        }
    }

    static Collider* ColliderOf(b2Fixture* fixture) { return reinterpret_cast<Collider*>(fixture->GetUserData().pointer); }

    // Handlers run only after the list has been copied, so they may add and remove bodies.
    void ReportContacts() {
        std::vector<ContactPair> before = std::exchange(touching, {});
        for (b2Contact* contact = physicsWorld.GetContactList(); contact; contact = contact->GetNext()) {
            b2Fixture *a = contact->GetFixtureA(), *b = contact->GetFixtureB();
            if (contact->IsTouching()) touching.push_back({ColliderOf(a), ColliderOf(b), a->IsSensor() || b->IsSensor()});
        }
        for (const ContactPair& pair : before)
            if (!std::ranges::count(touching, pair)) Report(pair, ContactPhase::Exit);
        for (const ContactPair& pair : touching) {
            bool wasTouching = std::ranges::count(before, pair) > 0;
            Report(pair, wasTouching ? ContactPhase::Stay : ContactPhase::Enter);
        }
    }

    static void Report(const ContactPair& pair, ContactPhase phase) {
        // A handler called earlier in this pass may have destroyed one of them.
        if (!pair.a || !pair.b) return;
        pair.a->touched({phase, pair.b, pair.isTrigger});
        pair.b->touched({phase, pair.a, pair.isTrigger});
    }

    b2World physicsWorld{{0, Gravity}};
    std::vector<Body*> bodies;
    std::vector<ContactPair> touching;
    Routine simulation;
};

void Collider::OnWake() {
    if (!GetObject().Get<Body>()) GetObject().Add<Body>([](Body& body) { body.isStatic = true; });
}

bool Collider::Contains(Vec2 position) const {
    if (!IsEnabled() || !GetObject().IsActive()) return false;
    Rect area = GetObject().GetRect();
    Vec2 local = GetObject().ToLocal(position);
    if (shape == ColliderShape::Box) return area.Contains(local);
    return (local - area.Center()).Length() <= std::min(area.width, area.height) / 2;
}

void Body::OnEnable() {
    native = Physics::Instance().Add(*this);
    ReadFromObject();
}

void Body::OnDisable() {
    Physics::Instance().Remove(*this);
    native = nullptr;
    // With the old list kept, UpdateFixtures could find no change after the next OnEnable and
    // leave the new native body without shapes.
    fixtures.clear();
    // No ordinary transform equals this one, so the next ReadFromObject places the native body.
    lastTransform = {0, 0, 0, 0};
}

void Body::ReadFromObject() {
    native->SetType(isStatic ? b2_staticBody : b2_dynamicBody);
    native->SetGravityScale(gravityScale);
    Affine transform = GetObject().ToWorld();
    if (transform != lastTransform) native->SetTransform(ToNative(transform * Vec2() * WorldUnits), AngleOf(transform));
    // UpdateFixtures takes its scale from this, so it has to be current first.
    lastTransform = transform;
    UpdateFixtures();
}

void Body::WriteToObject() {
    if (isStatic) return;
    Object& object = GetObject();
    // Box2D counts full turns, and AngleOf does not. With 6.4 against 0.017 the difference is
    // 6.383, and taking off a turn of 6.283 leaves the real change of 0.1.
    float rotation = std::remainder(native->GetAngle() - AngleOf(lastTransform), 2 * Pi);
    object.SetAngles(object.GetPlacement().angles + Vec3(0, 0, rotation / Degree));
    object.SetWorldPosition(Vec2{native->GetPosition().x, native->GetPosition().y} * (1 / WorldUnits));
    // The transform is read back rather than computed, so that rounding does not look like a move
    // by something else.
    lastTransform = object.ToWorld();
}

void Body::UpdateFixtures() {
    Rect rect = GetObject().GetRect();
    // The lengths of the two axes give the scale without the turn, which the native body has
    // already: a = 0 and b = 2 mean a quarter turn at scale 2.
    Vec2 scale = Vec2{std::hypot(lastTransform.a, lastTransform.b), std::hypot(lastTransform.c, lastTransform.d)} * WorldUnits;
    Rect area{rect.x * scale.x, rect.y * scale.y, rect.width * scale.x, rect.height * scale.y};
    std::vector<Fixture> wanted;
    for (Ref<Collider> collider : GetObject().All<Collider>())
        if (collider->IsEnabled()) wanted.push_back({collider, area, collider->isTrigger});
    // Rebuilding destroys the native contacts, so it waits for a real change.
    if (wanted != fixtures) {
        while (b2Fixture* old = native->GetFixtureList()) native->DestroyFixture(old);
        fixtures = wanted;
        for (const Fixture& fixture : fixtures) AddFixture(fixture);
    }
    // Box2D would turn a mass of 0 into 1.
    float usedMass = std::max(mass, MinMass);
    float rectangleInertia = usedMass * (area.width * area.width + area.height * area.height) / 12;
    b2MassData massData{usedMass, {0, 0}, fixtures.empty() ? usedMass : rectangleInertia};
    // This comes last because Box2D recomputes the mass when a fixture is destroyed or the type
    // changes.
    native->SetMassData(&massData);
}

void Body::AddFixture(const Fixture& fixture) {
    float halfWidth = std::max(fixture.area.width / 2, MinHalfSize), halfHeight = std::max(fixture.area.height / 2, MinHalfSize);
    b2PolygonShape box;
    box.SetAsBox(halfWidth, halfHeight, ToNative(fixture.area.Center()), 0);
    b2CircleShape circle;
    circle.m_p = ToNative(fixture.area.Center());
    circle.m_radius = std::min(halfWidth, halfHeight);
    b2FixtureDef definition;
    definition.shape = fixture.collider->shape == ColliderShape::Box ? static_cast<b2Shape*>(&box) : &circle;
    definition.isSensor = fixture.isTrigger;
    // ColliderOf reads this back. Fixtures are brought up to date before each step, so the pointer
    // of a disabled collider is gone before contacts are reported.
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(fixture.collider.Get());
    native->CreateFixture(&definition);
}

// The centre of mass is the object's origin, so a force applied there does not turn the body.
void Body::AddForce(Vec2 force, ForceMode mode) { AddForceAtPosition(force, GetObject().GetWorldPosition(), mode); }

void Body::AddForceAtPosition(Vec2 force, Vec2 position, ForceMode mode) {
    if (!native) return;
    // An impulse of 6 on a mass of 2 changes the velocity by 3 at once, so a new mass or position
    // must reach Box2D first. A force only acts during the next step and is then cleared.
    ReadFromObject();
    if (mode == ForceMode::Force) native->ApplyForce(ToNative(force), ToNative(position * WorldUnits), true);
    else native->ApplyLinearImpulse(ToNative(force), ToNative(position * WorldUnits), true);
}

void Body::AddRelativeForce(Vec2 force, ForceMode mode) {
    // At 90 degrees, (1, 0) becomes (0, 1).
    b2Vec2 turned = b2Mul(b2Rot(AngleOf(GetObject().ToWorld())), ToNative(force));
    AddForce({turned.x, turned.y}, mode);
}

void Body::AddTorque(float torque, ForceMode mode) {
    if (!native) return;
    if (mode == ForceMode::Force) native->ApplyTorque(torque, true);
    else native->ApplyAngularImpulse(torque, true);
}

Vec2 Body::GetVelocity() const { return native ? Vec2{native->GetLinearVelocity().x, native->GetLinearVelocity().y} : Vec2(); }

void Body::SetVelocity(Vec2 velocity) {
    if (native) native->SetLinearVelocity(ToNative(velocity));
}

float Body::GetAngularVelocity() const { return native ? native->GetAngularVelocity() / Degree : 0; }

void Body::SetAngularVelocity(float degreesPerSecond) {
    if (native) native->SetAngularVelocity(degreesPerSecond * Degree);
}

} // namespace engine
