// What the home screen shows in place of an empty list.
#pragma once
#include "engine/core/object.h"
#include "game/phone/mobile_manager.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

// The tip that tells how a tab gets its content.
class TipBox : public Component {
    COMPONENT(TipBox)
  public:
    // Shows the tip of a tab, and points at that tab.
    void SetTipBox(MOBILE_UI_TYPE tab);

  private:
    void ShowTip(const char* key, float edgeX);

    Ref<Text> mTxtTip;
    Ref<Object> mRtEdge;
};

class MobileEmpty : public Component {
    COMPONENT(MobileEmpty)
  public:
    // Shows the text of a tab, and its tip once the phone's tutorial is behind the player.
    void Show(MOBILE_UI_TYPE tab);

  private:
    Ref<Text> mTxtEmpty;
    Ref<TipBox> mTipBox;
};

} // namespace game
