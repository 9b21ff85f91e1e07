// The player's settings: a page for the game, and one for the account.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ToggleGroup;
} // namespace engine

namespace game {

class OptionAccountUI;
class OptionNotification;

class OptionPopup : public Popup {
    POPUP(OptionPopup)
  public:
    // Selects the game tab.
    void Open() { SwitchingTab(true); }

    // Selects the game tab, or else the account tab.
    void SwitchingTab(bool isGame);
    // Closes the zoomed card, or else the notification page, or else the popup.
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void ShowPage(int tab);
    void OpenNotification();

    Ref<ToggleGroup> tabs;
    Ref<Object> gamePage, accountPage;
    Ref<OptionNotification> notifications;
    Ref<OptionAccountUI> account;
    Ref<Button> ok;
};

} // namespace game
