#include "game/ui/popup/popup_button_layout.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

NAMES(ButtonLayOutType, ONE, TWO, THREE);
DESCRIBE(PopupButtonLayOut, Component, FIELD(Btn1, "Btn1"), FIELD(Btn2, "Btns/Btn2"), FIELD(Btn3, "Btns/Btn3"));

void PopupButtonLayOut::OnWake() {
    Btn1->Bind(this, [this] { return Press(FirstButton); });
    Btn2->Bind(this, [this] { return Press(SecondButton); });
    Btn3->Bind(this, [this] { return Press(ThirdButton); });
}

Async<> PopupButtonLayOut::Press(int button) {
    Pressed(button);
    co_await TapPause();
}

void PopupButtonLayOut::SetLayOutType(ButtonLayOutType type) {
    CurrentLayOutType = type;
    Btn1->SetActive(type != ButtonLayOutType::TWO);
    Btn2->GetObject().Parent().SetActive(type != ButtonLayOutType::ONE);
}

void PopupButtonLayOut::SetButtonText(std::string btn1, std::string btn2, std::string btn3) {
    const std::string* keys[] = {&btn1, &btn2, &btn3};
    for (int button = FirstButton; button <= ThirdButton; ++button)
        if (const std::string& key = *keys[button - FirstButton]; !key.empty()) Of(button)->Find<Text>("Text")->SetText(GetString(key));
}

void PopupButtonLayOut::SetEnabled(int button, bool enabled) { Of(button)->SetInteractable(enabled); }

Ref<Button> PopupButtonLayOut::Of(int button) const { return button == FirstButton ? Btn1 : button == SecondButton ? Btn2 : Btn3; }

} // namespace game
