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
    POPUP(PopupMailReward)
  public:
    // Shows a page from its top. A single row is centred and does not scroll.
    void SetAllRewards(const std::vector<CIntimacyReward>& rewards);
    // Waits until the player confirms the page, with the OK button or the back key.
    Async<> GetAllRewards();
    // Returns the number of rows.
    int ScrollItemCnt() const;

    void OnBackKeyPress() override { okPressed(true); }

  private:
    void OnWake() override;
    Component* onGetItemByIndex(int index);

    Event<bool> okPressed;
    Ref<ListView> _ScrollView;
    Ref<Button> BtnOK;
    std::vector<CIntimacyReward> _listReward;
    Vec3 listHome;
};

} // namespace game
