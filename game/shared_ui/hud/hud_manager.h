// The header of the lobby and the content screens. A gain is held back until its reward icon arrives; a loss shows at once.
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
    // Subscribes to the player's values. Call it once, after creating the header.
    void InitObserve();

    // An empty key keeps the current title.
    void Show(HUD_TYPE type, std::string_view subTitlekey = "");
    void SetType(HUD_TYPE type, std::string_view subTitlekey = "");
    void Hide();
    // Rewinds the header to its place.
    void ShowAnimation();
    // Slides the header off the screen.
    void HideAnimation();
    bool IsHudActive() const;
    // Destroys the header at once, if there is one.
    static void Destroy();

    // These act on the content screens' variant, even while the lobby's is shown.
    void ShowContentTitle(std::string_view key);
    void SetActiveContentTitle(bool isOn);

    void HideContentTitle() { SetActiveContentTitle(false); }

    void ChangeTitleColor(Color color);
    // Hides the currencies. With IsSimple the background stays.
    void HideHudSubLayout(bool useMiniBack, bool IsSimple);
    // Does the same as the short form. Only the last flag counts.
    void HideHudSubLayout(bool useMiniBack, bool isNoti, bool isFriend, bool isMail, bool isOption, bool isTopBg);

    // Shows the player's amounts without effects, unless rewards are flying.
    void ForceSetCurrency();
    // Releases every gain that is held back.
    void SetForceCurrencyObservable();
    // Reports that a reward's icon has arrived, which releases the oldest held gain.
    void ActionIconAni(REWARD_TYPE type);
    // Reports that no icon will fly for the latest gain. It shows at once, or together with those before it that still wait for theirs.
    void ShowGainWithoutIcon(REWARD_TYPE type);
    // Returns the icon to which rewards of this type fly, or null.
    Ref<Object> GetIconPosition(REWARD_TYPE type) const;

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
        // An icon has arrived before its gain, so the next gain need not wait.
        bool hasArrived = false;
    };

    void OnEnable() override { ForceSetCurrency(); }

    void OnLevel(long level);
    void OnCurrency(REWARD_TYPE type, long value);
    void Release(REWARD_TYPE type);
    Async<> ReleaseRestAfterLastIcon(REWARD_TYPE type);
    // Returns the currency's widget in the visible variant, or null.
    Ref<HUDCurrency> Currency(REWARD_TYPE type) const;
    std::map<REWARD_TYPE, Rises> rises;
    Ref<HUDMain> HudMain;
    Ref<HUDSub> HudSub;
};

} // namespace game
