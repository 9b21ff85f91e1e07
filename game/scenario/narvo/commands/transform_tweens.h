// Reads, writes and tweens the position, rotation and scale of an object.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

enum class Channel { LocalPosition, WorldPosition, LocalAngles, WorldAngles, Scale };

Vec3 ReadChannel(const Object& object, Channel channel);
void WriteChannel(Object& object, Channel channel, Vec3 value);
// Returns the world angles at which the object's x axis points at a place of the screen.
Vec3 AnglesFacing(const Object& object, Vec2 place);
// Returns a vector turned as the object is on the screen.
Vec3 TurnedWith(const Object& object, Vec3 vector);

// Owns the tweens that commands run on its object, so that they end with it and can be found again. They never replace each other.
class TransformTweens : public Component {
    COMPONENT(TransformTweens)
  public:
    enum class Library { Named, Coded };

    struct Options {
        Library library = Library::Named;
        float seconds = 1;
        Ease ease = Ease::Linear;
        std::string name;
    };

    static TransformTweens& Of(Object& object) { return *object.GetOrAdd<TransformTweens>(); }

    // Angles take the shortest way. `From` puts the object at the value at once and brings it back.
    Tween To(Channel channel, Vec3 value, const Options& options);
    Tween From(Channel channel, Vec3 value, const Options& options);
    // These add to whatever else moves the object. A punch and a shake end where they began, and use no easing.
    Tween By(Channel channel, Vec3 amount, const Options& options);
    Tween Punch(Channel channel, Vec3 amount, Options options);
    Tween Shake(Channel channel, Vec3 amount, Options options);

    void FinishAll(Library library);
    void StopAll(Library library);
    void StopNamed(const std::string& name);

  private:
    struct Entry {
        Tween tween;
        Library library;
        std::string name;
    };

    Tween Offset(Channel channel, const Options& options, std::function<Vec3(float part)> offsetAt);
    Tween Begin(const Options& options, std::function<void(float part)> show);

    std::vector<Entry> entries;
};

} // namespace game::Narvo
