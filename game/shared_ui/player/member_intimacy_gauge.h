// A member's picture with his intimacy.
#pragma once
#include "engine/core/component.h"
#include "game/player/state/player_db.h"

namespace engine {
class Image;
class Slider;
class Sprite;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMember;

class MemberIntimacyGauge : public Component {
    COMPONENT(MemberIntimacyGauge)
  public:
    void SetData(const Sprite& picture, Ref<CMember> member);
    void SetData(const Sprite& picture, const PlayerDB::intimacyDB& friendship); // a friend's, without group separators
    // Lets go of the sprites of its images.
    void Release();

  private:
    Ref<Image> MemberImage;
    Ref<Slider> ExpGauge;
    Ref<Text> LvValue, MemberName, IntimacyValue, IntimacyMaxValue;
};

} // namespace game
