// Shows one page of what a receive-all has brought. Whoever opened it turns the pages and closes it.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ListView;
} // namespace engine

namespace game {

class PopupMailReward : public Popup {
    POPUP(PopupMailReward, MAIL_REWARD_POPUP)
  public:
    void SetAllRewards(const std::vector<CIntimacyReward>& rewards);

    void OnBackKeyPress() override { OkPressed(true); }

    // This is raised by the OK button and by the back key.
    Event<bool> OkPressed;

  private:
    void OnWake() override;
    Component* RowAt(int index);

    Ref<ListView> _ScrollView;
    Ref<Button> BtnOK;
    std::vector<CIntimacyReward> _listReward;
    Vec3 listHome;
};

} // namespace game
