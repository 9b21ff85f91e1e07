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
    Ease ease = UsualEase; // of the way to it
};

struct Keys {
    std::vector<KeyFrame> all;

    struct Between {
        const Numbers &from, &to;
        float part;
    };

    Between At(float time) const;
};

bool Parse(std::string_view text, Keys& keys); // "0: 0 -80; 0.3: 0 OutBack", in the order of time
std::string Print(const Keys& keys);

struct ClipTrack {
    RECORD(ClipTrack)
    std::string target; // a path; none: the object itself
    Property property = Property::Scale;
    Keys keys;
};

struct ClipEvent {
    RECORD(ClipEvent)
    float time = 0;
    std::string method, argument; // of a component on the object that plays the clip
};

struct ClipData {
    RECORD(ClipData)
    std::string name;
    float length = 0; // 0: to its last key or event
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

class Puppet { // what a clip moves
  public:
    void Take(Object& object, const ClipData& clip);
    void Show(const ClipData& clip, float time);
    void Restore(); // what the present clip does not move: as the layout had it

  private:
    int JointOf(Object& object, Property property);
    std::vector<Joint> joints; // all that ever moved
    std::vector<int> moved; // by each track of the present clip; -1: its object is missing
};

} // namespace engine
