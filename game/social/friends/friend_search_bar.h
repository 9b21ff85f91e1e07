// The row above the find-friends tab: a search by nickname, new suggestions, and the invitation by text message.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace engine {
class Button;
class InputField;
} // namespace engine

namespace game {
using namespace engine;

// The buttons of the friends screen stay unusable for this long after a tap.
constexpr double FriendButtonLockSeconds = 1.2;

class FriendSearchBar : public Component {
    COMPONENT(FriendSearchBar)
  public:
    // Empties the search text.
    void OnClick_SearchCancelButton();
    void SetRefreshEnabled(bool isEnabled);
    // Offers to write an invitation, and ends when its button may be tapped again.
    void OnClickSMS();

    // Raised with the words to search for, joined by commas.
    Event<std::string> SearchWanted;
    Event<bool> RefreshWanted;

  private:
    void OnWake() override;
    void OnTyped(const std::string& text);
    void OnClick_SearchButton();
    void OnRefresh();

    Ref<InputField> m_inputField;
    Ref<Button> m_objSearchCloseButton, m_FriendSeachButton, m_RequestRefreshButton, m_SmsFriendButton;
    Ref<Object> m_ObjFriendSeachButtonOff;
};

} // namespace game
