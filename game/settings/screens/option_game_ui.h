// The options of the game: volumes, language, picture, vibration, and the pages that the player has a right to read.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Button;
class Dropdown;
class Text;
class Toggle;
} // namespace engine

namespace game {
using namespace engine;

class OptionGameUI : public Component {
    COMPONENT(OptionGameUI)
  private:
    void OnWake() override;
    void SetLanguage();
    void SetQuality();
    void SetVibration();
    void SetService();
    Async<> ChangeLanguage(int to);
    void SetNoteState(bool isAllOn);

    Ref<Dropdown> language, quality;
    Ref<Text> _notiState;
    Ref<Toggle> vibration;
    Ref<Button> _btnTermofService, _btnPolicy, _btnPrivacy;
};

} // namespace game
