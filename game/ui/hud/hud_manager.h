// The header of the lobby and of the content screens: level, action points, gold and gems.
#pragma once
#include "engine/core/object.h"
#include "game/player/types/reward_type.h"
#include <string_view>

namespace game {
using namespace engine;

class HUDMain;
class HUDSub;
enum class HUD_TYPE { MAIN, SUB };

class HUDManager : public Component {
    COMPONENT(HUDManager)
  public:
    static Ref<HUDManager> Instance(); // none: there is no header now
    void InitObserve();
    void Show(HUD_TYPE type, std::string_view subTitlekey = "");
    void SetType(HUD_TYPE type, std::string_view subTitlekey = "");
    void Hide();
    void ShowAnimation();
    void HideAnimation();
    bool IsHudActive() const;
    void ForceSetCurrency(); // without effects
    void SetForceCurrencyObservable();
    void ActionIconAni(REWARD_TYPE type);                // a reward's icon has arrived
    Ref<Object> GetIconPosition(REWARD_TYPE type) const; // where rewards fly to; none: nowhere
    void ShowAPPopup();
    void ShowMoneyPopup(CURRENCY_TYPE type);
    void ShowOption(bool isReturnAccountTab);
    void ShowFriend();
    void ShowMail();
    static void Destroy(); // at once, when there is one

    Ref<HUDMain> HudMain;
    Ref<HUDSub> HudSub;
};

} // namespace game
