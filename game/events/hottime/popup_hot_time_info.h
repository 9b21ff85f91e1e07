// Lists the hot times, which are the server's time-limited bonuses, each with its countdown.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {
using namespace engine;

class PopupHotTimeInfo : public Popup {
    POPUP(PopupHotTimeInfo)
  public:
    struct Caption {
        std::string spriteName, text;
    };

    void Init();
    void OpenUI();
    // Returns nothing for an unknown kind of bonus.
    static std::optional<Caption> GetIcon(int kind, int value);
    void OnBackKeyPress() override;

  private:
    // Lists the bonuses until there are none, and then says so.
    Async<> FollowBonuses();
    // Adds a row for each bonus that still runs. Returns the server's time at which the last one ends, or 0 if none runs.
    long ListBonuses();

    // The template of a row.
    Ref<Object> _goObj;
    Ref<Object> list;
    Ref<Text> hint;
};

} // namespace game
