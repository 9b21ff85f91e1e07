// The event handlers for contacts of the colliders on the flowchart's object. The world is flat: 2D and 3D hear the same contacts.
#include "engine/physics/body.h"
#include "game/scenario/narvo/core/event_handler.h"

namespace game::Narvo {

namespace {

// Adds a tag test in front of the flag test of Fire: an event starts the block only if it passes
// both.
class TagFilteredEventHandler : public FlagEventHandler {
    COMPONENT(TagFilteredEventHandler)
  public:
    // Chooses the first flag of each subclass by default: Enter for contacts, ParticleCollision
    // for particles.
    TagFilteredEventHandler() { FireOn = 1; }

  protected:
    void FireFor(const Object& other, int flags) {
        // An empty filter lets every object through; otherwise one equal tag is enough.
        if (tagFilter.empty() || std::ranges::count(tagFilter, other.GetTag())) Fire(flags);
    }

  private:
    std::vector<std::string> tagFilter;
};

DESCRIBE(TagFilteredEventHandler, FlagEventHandler, FIELD(tagFilter));

// Listens to the colliders of its own object and turns each contact's phase into a flag. With
// FireOn at 5, which is Enter and Exit, a Stay gives 5 & 2 = 0 and starts nothing.
class BasePhysicsEventHandler : public TagFilteredEventHandler {
    COMPONENT(BasePhysicsEventHandler)

    enum { Enter = 1, Stay = 2, Exit = 4 };

    virtual bool HearsTriggers() const = 0;

    static int FlagOf(ContactPhase phase) {
        switch (phase) {
            case ContactPhase::Enter: return Enter;
            case ContactPhase::Stay: return Stay;
            case ContactPhase::Exit: return Exit;
        }
        // No flag matches 0, so an unknown phase never starts the block.
        return 0;
    }

    void OnStart() override {
        // Binds just the colliders that the object has at the start; one added later is not heard.
        for (Ref<Collider> collider : GetObject().All<Collider>()) collider->touched.Bind(this, &Self::OnContact);
    }

    void OnContact(const Collider::Contact& contact) {
        // Triggers and solid contacts arrive through the same event, so each handler drops the
        // other kind here.
        if (contact.isTrigger != HearsTriggers()) return;
        FireFor(contact.other->GetObject(), FlagOf(contact.phase));
    }
};

class Collision : public BasePhysicsEventHandler {
    COMPONENT(Collision)

    bool HearsTriggers() const override { return false; }
};

class Trigger : public BasePhysicsEventHandler {
    COMPONENT(Trigger)

    bool HearsTriggers() const override { return true; }
};

class Collision2D : public Collision {
    COMPONENT(Collision2D)
};

class Trigger2D : public Trigger {
    COMPONENT(Trigger2D)
};

DESCRIBE(BasePhysicsEventHandler, TagFilteredEventHandler);
DESCRIBE(Collision, BasePhysicsEventHandler);
DESCRIBE(Trigger, BasePhysicsEventHandler);
DESCRIBE(Collision2D, Collision);
DESCRIBE(Trigger2D, Trigger);

// The engine has no character controllers and its particles touch nothing, so only a script can call these two.
class CharacterControllerCollide : public TagFilteredEventHandler {
    // There is only one event, so FireOn is passed as its own flag: the block starts for a
    // matching tag unless FireOn is 0.
    COMPONENT(CharacterControllerCollide)

    void OnControllerColliderHit(Ref<Object> other) { FireFor(*other, FireOn); }
};

class Particle : public TagFilteredEventHandler {
    COMPONENT(Particle)

    enum { ParticleCollision = 1, ParticleTrigger = 2 };

    void OnParticleCollision(Ref<Object> other) { FireFor(*other, ParticleCollision); }

    // No other object is given here, so the tag filter is not applied.
    void OnParticleTrigger() { Fire(ParticleTrigger); }
};

DESCRIBE(CharacterControllerCollide, TagFilteredEventHandler, METHOD(OnControllerColliderHit));
DESCRIBE(Particle, TagFilteredEventHandler, METHOD(OnParticleCollision), METHOD(OnParticleTrigger));

} // namespace

} // namespace game::Narvo
