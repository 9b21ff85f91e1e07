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
    void SetType(std::string text, bool isTyping); // false: all of it at once, and nobody is told
    void StopPlay(); // as far as it has come

    Ref<Text> GetText() const { return mText; }

    Event<int> actTyping; // how many letters stand there now
    Event<int> CallTypeEnd; // all of them

  private:
    Async<> Typing();
    Ref<Text> mText;
    float mTypeSpeed = 1; // seconds before each letter
    Routine typing;
    Ref<CSoundObject> sound; // of the last letter
};

} // namespace game
