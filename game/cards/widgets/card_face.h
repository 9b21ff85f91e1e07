// What every view of a card shows: picture, member name, property icon and stars.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItemAttr;
enum class MEMBER_TYPE;

class CardFace : public Component {
    COMPONENT(CardFace)
  public:
    // Shows as many stars as the grade says.
    void SetImageStar(int grade);
    // Returns the name of the sprite with the member's signature. It is the same for all grades.
    static std::string GetSignName(MEMBER_TYPE member, int grade);

  protected:
    // While a tutorial runs, the card's tutorial picture goes before its usual one.
    void ShowFace(const CMemberCardItemAttr& attr, bool nativeSize);

    Ref<Image> _image;
    Ref<Text> _frameName;
    Ref<Image> _frameProprety;
    std::vector<Ref<Object>> _goArrStar;
};

// Shows or hides a part that a layout may lack.
template <class T> void SetActiveIfPresent(const Ref<T>& part, bool active) {
    if (part) part->SetActive(active);
}

} // namespace game
