// Small components that only layouts name, and that read the player's state.
#include "engine/ui/text.h"
#include "game/player/state/player.h"

namespace game {

class CoppaButtonUIControl : public Component { // there for adults only
    COMPONENT(CoppaButtonUIControl)
  private:
    void OnWake() override;
};

class NickNameTextControl : public Component { // writes the player's name into its text
    COMPONENT(NickNameTextControl)
  private:
    void OnWake() override;
};

DESCRIBE(CoppaButtonUIControl, Component);

DESCRIBE(NickNameTextControl, Component);

void CoppaButtonUIControl::OnWake() { SetActive(CPlayer::GetCoppaState() == COPPA_STATUS::ADULT); }

void NickNameTextControl::OnWake() {
    const std::string& name = CPlayer::Instance().NickName;
    GetObject().Get<Text>()->SetPlayerText(name);
}

} // namespace game
