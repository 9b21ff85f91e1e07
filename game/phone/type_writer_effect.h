// Writes a text letter by letter, with the sound of typing.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace engine {
class Text;
}

namespace game {
using namespace engine;

class CSoundObject;

class TypeWriterEffect : public Component {
    COMPONENT(TypeWriterEffect)
  public:
    // Types the text out. Without `isTyping` it appears at once, and no event is raised.
    void SetType(std::string text, bool isTyping);
    // Stops typing, and leaves the letters that have been typed.
    void StopPlay();

    Ref<Text> GetText() const { return mText; }

    // Raised after each letter and after the last one, with the number of letters shown.
    Event<int> actTyping, CallTypeEnd;

  private:
    Async<> Typing();
    Ref<Text> mText;
    float mTypeSpeed = 1; // The pause before each letter, in seconds.
    Routine typing;
    Ref<CSoundObject> sound; // The sound of the last letter.
};

} // namespace game
