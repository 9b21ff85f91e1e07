// The introduction that precedes the members' stories in the tutorial: three typed lines over a picture. It removes itself.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MemberSelectIntro : public Component {
    COMPONENT(MemberSelectIntro)
  public:
    // Ends when the introduction begins to fade away.
    Async<> StartDirection();
    // Fades it away now. A second call does nothing.
    void Close();

  private:
    Async<> IntroDirection();
    Async<> WordDirection(std::string line, double seconds);
    Async<> Finish();
    void DoFade(float alpha, float seconds);

    Ref<Text> _text;
    std::vector<Ref<Image>> _images;
    bool isFinishing = false;
};

} // namespace game
