// One entry of the card list's menu of list kinds.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/value_callback.h"

namespace engine {
class Text;
}

namespace game {

class UISortButton : public Component {
    COMPONENT(UISortButton)
  public:
    // A tap checks the entry and reports its index.
    void InitUI(int index, std::string_view labelKey, ValueCallback<int> action);

    void SetCheckIcon(bool on) { _goCheckIcon->SetActive(on); }

    void SetRedDot(bool on) { _goReddot->SetActive(on); }

    bool IsRedDot() const { return _goReddot->IsActiveSelf(); }

    // Returns the label in the player's language.
    const std::string& StringValue() const;

  private:
    void OnClick();

    int _index = -1;
    Ref<Text> label;
    Ref<Object> _goReddot, _goCheckIcon;
    ValueCallback<int> _onAction;
};

} // namespace game
