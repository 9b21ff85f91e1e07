// A field that shows a prompt or types out the player's chosen words, and scrolls to keep their end in view.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include <string>

namespace engine {
class ScrollView;
} // namespace engine

namespace game {
using namespace engine;

class TypeWriterEffect;

class MobileTypingField : public Component {
    COMPONENT(MobileTypingField)
  public:
    void ShowPrompt(const std::string& prompt, Color color);
    void TypeOut(const std::string& words, Color color);
    void StopTyping();
    void ScrollToTop();
    // Raised when the words have been typed out to the last letter.
    const Event<int>& Typed() const;

  private:
    void OnWake() override;
    void FollowTyping(int typedCount);

    Ref<TypeWriterEffect> writer;
    Ref<ScrollView> scroll;
};

} // namespace game
