// A sign-in channel belongs to another game account: the player loads that account, or keeps the current one.
#pragma once
#include "game/ui/popup/popup.h"
#include <string>

namespace engine {
class Button;
class PointerEvents;
class Text;
} // namespace engine

namespace game {

class PopupDataChoice : public Popup {
    POPUP(PopupDataChoice)
  public:
    void Init();
    // Shows the account that the channel belongs to.
    void SetLoadDataInfo(std::string level, std::string nickname);
    // Shows the account that is signed in.
    void SetCurrentDataInfo(std::string level, std::string nickname);
    // Keeps the current account.
    void OnBackKeyPress() override;

    // Closes the popup without choosing either account.
    void CloseDataChoicePopup() { Close(); }

  private:
    void KeepCurrentData();
    Async<> AskToLoadData();

    Ref<PointerEvents> BtnClose;
    Ref<Text> LoadDataLevelObj, LoadDataNicknameObj, CurrentDataLevelObj, CurrentDataNicknameObj;
    Ref<Button> LoadDataButtonObj, CurrentDataButtonObj;
};

} // namespace game
