// The phone's own header: the title, and the buttons for back, the friendships and past conversations.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/common/types/member_type.h"
#include "game/phone/mobile_manager.h"
#include <string>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

struct MobileHUDParam {
    std::string Title;
    // The member of the open conversation. The tabs of the home screen have none.
    MEMBER_TYPE Member = MEMBER_TYPE::MEMBER_NONE;
    MOBILE_UI_TYPE MobileUIType = MOBILE_UI_TYPE::MAIN;
    bool IsPastSMS = false;
    // An empty back handler empties the phone's stack of them. The past button's handler receives the member.
    Handler back, past;
};

class MobileHUD : public Component {
    COMPONENT(MobileHUD)
  public:
    // Binds the buttons.
    void Init();
    // Forgets the state and clears the title, when the phone closes.
    void OnFinish();
    // Hands a back handler to the phone's stack of them.
    void SetClickEvent(const Handler& back);
    // Shows the header in a new state, and registers its back handler.
    void SetUI(const MobileHUDParam& state);

    void Hide() { SetActive(false); }

    void EnableBackKey(bool isShown);
    void EnableFriendly(bool isShown);
    // Closes the open sub-screen.
    void OnClickPastConversation();

    Ref<Object> GetBackBtn() const;

    float HudHeight() const { return mObjBase->GetSize().y; }

    float HudPosY() const { return mObjBase->GetPlacement().position.y; }

  private:
    void OnBack();
    void OnFriendly();
    Async<> OnPast();

    Ref<Object> mObjBase, mObjBg;
    Ref<Text> mTxtSubject;
    Ref<Button> mBtnBack, mBtnFriendly, mBtnPastConversation;
    MobileHUDParam HudParam;
};

} // namespace game
