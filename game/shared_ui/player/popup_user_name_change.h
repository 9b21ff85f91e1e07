// Changes the nickname. A change costs a ticket, and a player without one is led to the shop.
#pragma once
#include "game/shared_ui/player/popup_user_info_profile.h"
#include <optional>

namespace engine {
class Button;
class InputField;
class Text;
} // namespace engine

namespace game {

class PopupUserNameChange : public Popup {
    POPUP(PopupUserNameChange)
  public:
    // Hides the profile while this popup is open.
    void Init(Ref<PopupUserInfoProfile> parent);

  private:
    static void GoToTicketShop(); // Defined in wiring/ui.cpp.
    void OnWake() override;
    // Shows the length of the new name. The OK button opens once the name is long enough, and closes when it gets too short again.
    void OnNameTyped(std::string name);
    Async<> Confirm();
    Async<> AskAndSave();
    static Async<> OfferShop(std::string message);
    // The last two show the lengths of the names, in UTF-16 units.
    Ref<Text> haveChangeCount, text_CurName, text_CurNameByte, text_NextNameByte;
    Ref<Button> btn_Back, btn_Shop, btn_Ok;
    Ref<InputField> input_NextName;
    bool isHaveChangeTicket = false, wasLongEnough = false;
    std::optional<ProfileHidden> parentHidden;
};

} // namespace game
