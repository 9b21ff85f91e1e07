// The header of the lobby and of the content screens: level, action points, gold and gems. What the player is given is held
// back until it has flown there; what is spent goes at once.
#pragma once
#include "engine/core/geometry.h"
#include "game/app/core/singleton_not_create.h"
#include "game/common/types/reward_type.h"
#include <map>
#include <string_view>
#include <vector>

namespace game {
using namespace engine;

class HUDCurrency;
class HUDMain;
class HUDSub;
enum class HUD_TYPE { MAIN, SUB };

class HUDManager : public SingletonNotCreate<HUDManager> {
    COMPONENT(HUDManager)
  public:
    void InitObserve(); // once, when it has been made

    void Show(HUD_TYPE type, std::string_view subTitlekey = ""); // "": the title stays as it was
    void SetType(HUD_TYPE type, std::string_view subTitlekey = "");
    void Hide();
    void ShowAnimation(); // back to its place
    void HideAnimation(); // up and away
    bool IsHudActive() const;
    static void Destroy(); // at once, when there is one

    // Of the form for content screens, also while the other one is on the screen.
    void ShowContentTitle(std::string_view key);
    void SetActiveContentTitle(bool isOn);

    void HideContentTitle() { SetActiveContentTitle(false); }

    void ChangeTitleColor(Color color);
    void HideHudSubLayout(bool useMiniBack, bool IsSimple); // the latter: its background stays
    // Does the same as the short form. Only the last flag counts.
    void HideHudSubLayout(bool useMiniBack, bool isNoti, bool isFriend, bool isMail, bool isOption, bool isTopBg);

    void ForceSetCurrency(); // all as the player has it, without effects, unless rewards are flying
    void SetForceCurrencyObservable(); // nothing is held back any more
    void ActionIconAni(REWARD_TYPE type); // a reward's icon has arrived
    Ref<Object> GetIconPosition(REWARD_TYPE type) const; // where rewards fly to; none: nowhere

    void ShowAPPopup() { ShowMoneyPopup(CURRENCY_TYPE::AP); }

    void ShowMoneyPopup(CURRENCY_TYPE type);
    void ShowOption(bool isReturnAccountTab);

    // Reopens the options at the account tab, whatever became of the connection to a channel.
    void RedoOptionChannelConnectionCB() { ShowOption(true); }

    void ShowFriend();
    void ShowMail();

    Ref<HUDMain> GetHUDMain() const { return HudMain; }

    Ref<HUDSub> GetHUDSub() const { return HudSub; }

  private:
    struct Rises {
        std::vector<long> held;
        bool hasArrived = false; // an icon, for which nothing was held: the next rise need not wait
    };

    void OnEnable() override { ForceSetCurrency(); }

    void OnLevel(long level);
    void OnCurrency(REWARD_TYPE type, long value);
    void Release(REWARD_TYPE type);
    Async<> ReleaseRestAfterLastIcon(REWARD_TYPE type);
    Ref<HUDCurrency> Currency(REWARD_TYPE type) const; // in the form that is on the screen
    std::map<REWARD_TYPE, Rises> rises;
    Ref<HUDMain> HudMain;
    Ref<HUDSub> HudSub;
};

} // namespace game
