// Small components that only layouts name, and that read the player's state.
#include "engine/ui/text.h"
#include "game/player/state/player.h"

namespace game {

// Shows its object to adults only.
class CoppaButtonUIControl : public Component {
    COMPONENT(CoppaButtonUIControl)
  private:
    void OnWake() override;
};

// Writes the player's name into its label once.
class NickNameTextControl : public Component {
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
