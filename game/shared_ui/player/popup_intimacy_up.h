// Celebrates a new intimacy level with a member. It closes at the first touch, or by itself.
#pragma once
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class PopupIntimacyUp : public Popup {
    POPUP(PopupIntimacyUp)
  public:
    void SetLevelUpData(MEMBER_TYPE member, long previousLevel, long currentLevel);

  private:
    Async<> CloseLater();
    Ref<Text> preLevelText, curLevelText;
    Ref<Image> MemeberIcon;
};

} // namespace game
