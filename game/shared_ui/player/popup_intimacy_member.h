// Shows the intimacy gained with a member, and closes by itself. Its answer is 1 if the intimacy level rose.
#pragma once
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class ClipPlayer;
class Image;
class Text;
} // namespace engine

namespace game {

class PopupIntimacyMember : public Popup {
    POPUP(PopupIntimacyMember)
  public:
    void SetIntimacy(MEMBER_TYPE member, long gained);

    void OnBackKeyPress() override { Close(IsLevelUp); }

  private:
    Async<> Play();
    Ref<ClipPlayer> Animated;
    Ref<Image> MemeberIcon;
    Ref<Text> IntimacyExpUp;
    bool IsLevelUp = false;
};

} // namespace game
