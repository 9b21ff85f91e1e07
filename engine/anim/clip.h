// Clips as data: what moves of an object and of those below it, and the methods that are called on the way.
// <clips name="Open"><tracks target="Box" property="Scale" keys="0: 0; 0.3: 1 OutBack"/><events time="0.3" method="ShowCard"/></clips>
#pragma once
#include "engine/anim/property.h"
#include "engine/anim/tween.h"
#include "engine/core/object.h"

namespace engine {

struct KeyFrame {
    float time = 0;
    Numbers value;
    // Eases the way from the previous key to this one.
    Ease ease = UsualEase;
};

struct Keys {
    std::vector<KeyFrame> all;

    struct Between {
        const Numbers &from, &to;
        float part;
    };

    Between At(float time) const;
};

// Reads keys in the order of time, such as "0: 0 -80; 0.3: 0 OutBack".
bool Parse(std::string_view text, Keys& keys);
std::string Print(const Keys& keys);

struct ClipTrack {
    RECORD(ClipTrack)
    // This is the path of the animated object. An empty path means the object that plays the clip.
    std::string target;
    Property property = Property::Scale;
    Keys keys;
};

struct ClipEvent {
    RECORD(ClipEvent)
    float time = 0;
    // The method belongs to a component on the object that plays the clip.
    std::string method, argument;
};

struct ClipData {
    RECORD(ClipData)
    std::string name;
    // With 0, the clip lasts until its last key or event.
    float length = 0;
    bool loops = false;
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;
    // The name of a clip in motion.xml whose tracks this one takes over, stretched to `length` if that is given.
    std::string motion;
    // The object that the motion moves, as a path, and the seconds before it starts.
    std::string target;
    float delay = 0;
    float Length() const;
};

// Applies a clip's tracks to the objects that it animates.
class Puppet {
  public:
    void Take(Object& object, const ClipData& clip);
    void Show(const ClipData& clip, float time);
    // Restores the layout's values of whatever the current clip does not animate.
    void Restore();

  private:
    int JointOf(Object& object, Property property);
    // All properties that any clip has animated.
    std::vector<Joint> joints;
    // For each track of the current clip, the index of its joint, or -1 if the object is missing.
    std::vector<int> moved;
};

} // namespace engine
