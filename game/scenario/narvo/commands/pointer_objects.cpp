// Objects that can be clicked and dragged, with their event handlers and commands.
#include "engine/input/cursor.h"
#include "engine/physics/body.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/commands/event_dispatcher.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

DESCRIBE(EventDispatcher, Component);

// Asks the manager again at each call and keeps nothing. Code that must later undo a registration
// has to keep the reference itself, as DispatchedHandler does.
static Ref<EventDispatcher> Dispatcher() { return NarvoManager::Instance()->GetEventDispatcher(); }

namespace {

// The cursor that the story has chosen, shared by all commands and pointer objects. Hover pictures
// are never written here, so it still holds the right cursor to go back to when a hover ends.
struct ActiveCursor : Singleton<ActiveCursor, Forgets::Nothing> {
    Sprite activeCursorTexture;
    Vec2 activeHotspot;
};

class SetMouseCursor : public Command {
    COMPONENT(SetMouseCursor)
  public:
    // Shows the cursor that the last such command set.
    static void ResetMouseCursor() {
        Cursor::SetPicture(ActiveCursor::Instance().activeCursorTexture, ActiveCursor::Instance().activeHotspot);
    }

  private:
    Sprite cursorTexture;
    Vec2 hotSpot;

    Step OnEnter() override {
        // Both values must be stored before the reset below, because ResetMouseCursor takes what
        // it shows from the shared record and not from this command.
        ActiveCursor::Instance().activeCursorTexture = cursorTexture;
        ActiveCursor::Instance().activeHotspot = hotSpot;
        ResetMouseCursor();
        return Continue();
    }

    std::string GetSummary() const override { return cursorTexture ? cursorTexture.Name() : "Error: No cursor sprite selected"; }
};

DESCRIBE(SetMouseCursor, Command, FIELD(cursorTexture), FIELD(hotSpot));

// Takes the pointer either as a widget does, where nothing covers it, or on its own colliders.
class PointerObject : public Component {
    COMPONENT(PointerObject)
  protected:
    // Guards the hover cursor only. OnPointer is called whatever this returns, so a derived class
    // must test its own switch there.
    virtual bool IsSwitchedOn() const = 0;
    virtual void OnPointer(int happened, Vec2 place) = 0;

  private:
    Sprite hoverCursor;
    bool useEventSystem = false;
    PointerTracker pointer;
    // True while this object's hover picture is on the screen. It keeps an object that never
    // changed the cursor from resetting one that another object has set.
    bool showsCursor = false;

    void OnFrame() override {
        // The result is a set of bits, as one frame can bring several happenings at once. That is
        // why each is tested on its own and not in an else chain.
        int happened =
            pointer.Step(GetObject(), useEventSystem ? PointerTracker::Target::TopmostGraphic : PointerTracker::Target::Colliders);
        // The switch is read only at the moment of entering. An object that is switched on while
        // the pointer already rests on it shows no hover cursor until the pointer comes in again.
        if ((happened & PointerTracker::Entered) && IsSwitchedOn()) {
            Cursor::SetPicture(hoverCursor);
            showsCursor = true;
        }
        // Does not ask IsSwitchedOn, so an object that was switched off under the pointer still
        // gives the cursor back.
        if (happened & PointerTracker::Left) RestoreCursor();
        OnPointer(happened, pointer.GetPosition());
    }

    // Covers an object that is disabled with the pointer still over it, before any leaving has
    // been reported.
    void OnDisable() override { RestoreCursor(); }

    void RestoreCursor() {
        // The exchange clears the flag as it reads it, so leaving and then being disabled restores
        // the cursor once. While the program quits, the flag is cleared but the cursor is left
        // alone.
        if (std::exchange(showsCursor, false) && !engine::Stage::IsQuitting()) SetMouseCursor::ResetMouseCursor();
    }
};

DESCRIBE(PointerObject, Component, FIELD(hoverCursor), FIELD(useEventSystem));

struct ObjectClickedEvent {
    Ref<Component> clickableObject;
};

class Clickable2D : public PointerObject {
    COMPONENT(Clickable2D)
  public:
    bool clickEnabled = true;

  private:
    bool IsSwitchedOn() const override { return clickEnabled; }

    void OnPointer(int happened, Vec2) override {
        if ((happened & PointerTracker::Clicked) && clickEnabled) Dispatcher()->Raise(ObjectClickedEvent{this});
    }
};

DESCRIBE(Clickable2D, PointerObject, FIELD(clickEnabled));

// Common part of the drag events, which lets one function such as IsMine judge them all. The inner
// braces in DragStartedEvent{{this}} fill this base, and leave targetCollider empty.
struct DragEvent {
    Ref<Component> draggableObject;
    Ref<Collider> targetCollider; // Only for entering and leaving.
};

struct DragStartedEvent : DragEvent {};

struct DragCancelledEvent : DragEvent {};

struct DragCompletedEvent : DragEvent {};

struct DragEnteredEvent : DragEvent {};

struct DragExitedEvent : DragEvent {};

// Needed early because Draggable2D keeps references to these handlers. EndDrag calls into the
// class, so its body has to stand after the full definition.
class DragCompleted;

class Draggable2D : public PointerObject {
    COMPONENT(Draggable2D)
  public:
    // Completion handlers sign in here while they are enabled, so that EndDrag can ask them
    // whether the drop counts. Entries are not checked for duplicates, but UnregisterHandler
    // erases every equal one.
    void RegisterHandler(Ref<DragCompleted> handler) { dragCompletedHandlers.push_back(handler); }

    void UnregisterHandler(Ref<DragCompleted> handler) { std::erase(dragCompletedHandlers, handler); }

    bool dragEnabled = true;

  private:
    bool returnOnCancelled = true, returnOnCompleted = true;
    float returnDuration = 1;
    // delta is the pointer's offset from the object at the press, which keeps the object from
    // jumping to the pointer. With the object at (4, 1) and a press at (5, 3), delta is (1, 2); a
    // pointer dragged to (8, 3) then puts the object at (7, 1).
    Vec2 startingPosition, delta;
    // Where the drag wants the object. OnPointer fills it and OnLate applies and empties it, so in
    // frames without a drag nothing overwrites a position set by others.
    std::optional<Vec2> newPosition;
    Tween returning;
    std::vector<Ref<DragCompleted>> dragCompletedHandlers;

    bool IsSwitchedOn() const override { return dragEnabled; }

    // Only a body that can move notices the still triggers that it is dragged over.
    void OnStart() override {
        for (Ref<Collider> collider : GetObject().All<Collider>()) collider->touched.Bind(this, &Self::OnContact);
        Ref<Body> body = GetObject().Get<Body>();
        // A static body is made movable, and then its gravity is set to zero so that it does not
        // fall. A body that could already move keeps its gravity.
        if (body && std::exchange(body->isStatic, false)) body->gravityScale = 0;
    }

    void OnPointer(int happened, Vec2 place) override {
        // A press is taken even while dragging is off, so that delta and startingPosition are
        // right if dragging is switched on before the release.
        if (happened & PointerTracker::Pressed) BeginDrag(place);
        if (!dragEnabled) return;
        // Must come before the release below: when both fall in one frame, EndDrag still drops the
        // object at the newest position.
        if (happened & PointerTracker::Dragged) newPosition = place - delta;
        if (happened & PointerTracker::Released) EndDrag();
    }

    void OnLate() override {
        if (newPosition) GetObject().SetWorldPosition(*std::exchange(newPosition, std::nullopt));
    }

    // An object that is caught on its way back keeps its home.
    void BeginDrag(Vec2 place) {
        delta = place - GetObject().GetWorldPosition();
        if (!returning.IsPlaying()) startingPosition = GetObject().GetWorldPosition();
        // Stops the way home so that the tween does not pull against the drag. It has to follow
        // the test above, which needs to know whether the tween was still playing.
        if (dragEnabled) returning.Stop();
        Dispatcher()->Raise(DragStartedEvent{{this}});
    }

    void EndDrag();

    // Turns contacts with triggers into drag events. The other collider travels along as
    // targetCollider, which handlers compare with their own target; contacts with solid colliders
    // and phases other than entering and leaving are ignored.
    void OnContact(const Collider::Contact& contact) {
        if (!dragEnabled || !contact.isTrigger) return;
        if (contact.phase == ContactPhase::Enter) Dispatcher()->Raise(DragEnteredEvent{{this, contact.other}});
        if (contact.phase == ContactPhase::Exit) Dispatcher()->Raise(DragExitedEvent{{this, contact.other}});
    }
};

DESCRIBE(Draggable2D, PointerObject, FIELD(dragEnabled), FIELD(returnOnCancelled), FIELD(returnOnCompleted), FIELD(returnDuration));

// A handler that listens to one type of the dispatcher's events while it is enabled.
template <class E> class DispatchedHandler : public EventHandler {
  protected:
    virtual void OnEvent(const E& event) = 0;

    void OnEnable() override {
        // Kept so that OnDisable removes the listener from the same dispatcher it was added to.
        eventDispatcher = Dispatcher();
        eventDispatcher->template AddListener<E>(this, &DispatchedHandler::OnEvent);
    }

    void OnDisable() override {
        // The dispatcher can be gone before the handler; then there is nothing left to remove.
        if (eventDispatcher) eventDispatcher->template RemoveListener<E>(this);
    }

    Ref<EventDispatcher> eventDispatcher;
};

class ObjectClicked : public DispatchedHandler<ObjectClickedEvent> {
    COMPONENT(ObjectClicked)
    Ref<Clickable2D> clickableObject;
    int waitFrames = 1;

    void OnEvent(const ObjectClickedEvent& event) override {
        // The block starts waitFrames frames later instead of in the midst of the dispatch. The
        // clicked object is never null, so a handler with no clickable chosen answers to nothing.
        if (event.clickableObject.Get() == clickableObject.Get()) RunWhileShown(ExecuteBlockAfterFrames(waitFrames));
    }

    std::string GetSummary() const override { return NameOr(clickableObject, "None"); }
};

DESCRIBE(ObjectClicked, EventHandler, FIELD(clickableObject), FIELD(waitFrames));

template <class E> class DragHandler : public DispatchedHandler<E> {
  protected:
    // Both the object and the collider must match. Start and cancel events carry no collider, and
    // DragStarted and DragCancelled do not describe targetObject, so for them two empty references
    // are compared and the object alone decides.
    bool IsMine(const DragEvent& event) const {
        return event.draggableObject.Get() == draggableObject.Get() && event.targetCollider == targetObject;
    }

    void OnEvent(const E& event) override {
        if (IsMine(event)) this->ExecuteBlock();
    }

    std::string GetSummary() const override { return NameOr(draggableObject, "None"); }

    Ref<Draggable2D> draggableObject;
    Ref<Collider> targetObject;
};

class DragStarted : public DragHandler<DragStartedEvent> {
    COMPONENT(DragStarted)
};

class DragCancelled : public DragHandler<DragCancelledEvent> {
    COMPONENT(DragCancelled)
};

class DragEntered : public DragHandler<DragEnteredEvent> {
    COMPONENT(DragEntered)
};

class DragExited : public DragHandler<DragExitedEvent> {
    COMPONENT(DragExited)
};

class DragCompleted : public DragHandler<DragCompletedEvent> {
    COMPONENT(DragCompleted)
  public:
    bool IsOverTarget() const { return overTarget; }

  private:
    bool overTarget = false;

    void OnEnable() override {
        // Comes first because it sets eventDispatcher, which the next two lines use. The handler
        // then listens to three event types: entering and leaving keep overTarget up to date, and
        // completion runs the block.
        DragHandler::OnEnable();
        // Events about other targets leave the flag as it is. Entering the own target gives true;
        // entering and leaving a second one keeps it true, since IsMine is false for both; leaving
        // the own target gives false.
        eventDispatcher->AddListener<DragEnteredEvent>(this, [this](const DragEvent& event) { overTarget |= IsMine(event); });
        eventDispatcher->AddListener<DragExitedEvent>(this, [this](const DragEvent& event) { overTarget &= !IsMine(event); });
        if (draggableObject) draggableObject->RegisterHandler(this);
    }

    void OnDisable() override {
        // Removes only the completion listener. The two that OnEnable added here must be removed
        // here as well, or the dispatcher would go on calling a disabled handler.
        DragHandler::OnDisable();
        if (draggableObject) draggableObject->UnregisterHandler(this);
        if (!eventDispatcher) return;
        eventDispatcher->RemoveListener<DragEnteredEvent>(this);
        eventDispatcher->RemoveListener<DragExitedEvent>(this);
    }

    void OnEvent(const DragCompletedEvent& event) override {
        // IsMine would not do here, as the completion event names no collider; overTarget takes
        // its place. Because of the short circuit, the end of another object's drag leaves the
        // flag untouched.
        if (event.draggableObject.Get() == draggableObject.Get() && std::exchange(overTarget, false)) ExecuteBlock();
    }
};

DESCRIBE(DragStarted, EventHandler, FIELD(draggableObject));
DESCRIBE(DragCancelled, EventHandler, FIELD(draggableObject));
DESCRIBE(DragEntered, EventHandler, FIELD(draggableObject), FIELD(targetObject));
DESCRIBE(DragExited, EventHandler, FIELD(draggableObject), FIELD(targetObject));
DESCRIBE(DragCompleted, EventHandler, FIELD(draggableObject), FIELD(targetObject));

void Draggable2D::EndDrag() {
    // Applies a position that is still waiting, so that listeners see the object where it was
    // dropped and the way home starts from there.
    OnLate();
    // One handler over its target is enough, and with no handlers the drag counts as cancelled.
    // This must be settled before the event is raised, because the handlers clear their flags
    // while they answer it.
    bool isCompleted = std::ranges::any_of(dragCompletedHandlers, [](Ref<DragCompleted> handler) { return handler->IsOverTarget(); });
    if (isCompleted) Dispatcher()->Raise(DragCompletedEvent{{this}});
    else Dispatcher()->Raise(DragCancelledEvent{{this}});
    if (!(isCompleted ? returnOnCompleted : returnOnCancelled)) return;
    TransformTweens::Options options{TransformTweens::Library::Coded, returnDuration, Ease::OutExpo};
    // Only x and y were remembered at the press, so the depth is taken from the present placement.
    Vec3 home(startingPosition.x, startingPosition.y, GetObject().GetPlacement().position.z);
    // Kept so that BeginDrag can tell an object on its way home from one at rest.
    returning = TransformTweens::Of(GetObject()).To(Channel::WorldPosition, home, options);
}

class SetClickable2D : public Command {
    COMPONENT(SetClickable2D)
    Ref<Clickable2D> targetClickable2D;
    BooleanData activeState;

    Step OnEnter() override {
        // Changes the switch and not the component, which goes on following the pointer while
        // clicks are off.
        if (targetClickable2D) targetClickable2D->clickEnabled = activeState;
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(targetClickable2D, "Error: No Clickable2D component selected"); }
};

class SetDraggable2D : public Command {
    COMPONENT(SetDraggable2D)
    Ref<Draggable2D> targetDraggable2D;
    BooleanData activeState;

    Step OnEnter() override {
        // Sets the switch alone. Signed-in handlers and the remembered home stay as they are.
        if (targetDraggable2D) targetDraggable2D->dragEnabled = activeState;
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(targetDraggable2D, "Error: No Draggable2D component selected"); }
};

DESCRIBE(SetClickable2D, Command, FIELD(targetClickable2D), FIELD(activeState));
DESCRIBE(SetDraggable2D, Command, FIELD(targetDraggable2D), FIELD(activeState));

} // namespace

} // namespace game::Narvo
