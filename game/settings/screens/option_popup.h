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
    POPUP(OptionPopup, OPTION_POPUP)
  public:
    void SwitchingTab(bool isGame); // else to the account
    void OnBackKeyPress() override; // one step: what lies over the pages closes first

  private:
    void OnWake() override;
    void ShowPage(int tab);
    void OpenNotification();
    void CloseOptions();

    Ref<ToggleGroup> tabs;
    Ref<Object> gamePage, accountPage;
    Ref<OptionNotification> notifications;
    Ref<OptionAccountUI> account;
    Ref<Button> ok;
};

} // namespace game
