// The data of clips: which properties of an object and its descendants they animate, and which methods they call on the way.
// <clips name="Open"><tracks target="Box" property="Scale" keys="0: 0; 0.3: 1 OutBack"/><events time="0.3" method="ShowCard"/></clips>
#pragma once
#include "engine/anim/property.h"
#include "engine/core/object.h"
#include "engine/tween/tween.h"

namespace engine {

struct KeyFrame {
    float time = 0;
    Numbers value;
    // Applies between the previous key and this one.
    Ease ease = DefaultEase;
};

struct Keys {
    std::vector<KeyFrame> all;

    struct Segment {
        const Numbers &from, &to;
        // The eased progress between the two.
        float progress;
    };

    // Returns the keys around this time. Before the first key and after the last one, both are that key.
    Segment At(float time) const;
};

// Reads keys such as "0: 0 -80; 0.3: 0 OutBack". Returns false unless their times ascend.
bool Parse(std::string_view text, Keys& keys);
std::string Print(const Keys& keys);

struct ClipTrack {
    RECORD(ClipTrack)
    // The path of the animated object. An empty path means the object that plays the clip.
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
    // With 0, the clip moves in every frame. Fewer steps save drawing where something large moves slowly.
    float stepsPerSecond = 0;
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;
    // The name of a clip in motion.xml whose tracks this one takes over, stretched to `length` if that is given.
    std::string motion;
    // The object that the motion moves, as a path, and the seconds before it starts.
    std::string target;
    float delay = 0;
    float Length() const;
};

// Connects a clip's tracks with the properties that they animate.
class ClipBindings {
  public:
    // Binds the clip to this object and its descendants.
    void Bind(Object& object, const ClipData& clip);
    // Sets the animated properties to the values that the clip has at this time.
    void Apply(const ClipData& clip, float time);
    // Restores the properties that former clips animated and the current one does not.
    void RestoreOthers();

  private:
    // Returns the index of the property's binding, which is made on first use.
    int BindingFor(Object& object, Property property);
    // Holds all properties that any clip has animated.
    std::vector<PropertyBinding> bindings;
    // For each track of the current clip, the index of its binding, or -1 if the object is missing.
    std::vector<int> trackBindings;
};

} // namespace engine
