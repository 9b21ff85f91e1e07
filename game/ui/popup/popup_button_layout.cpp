/*
 * Turns taps on the three buttons of a standard popup into one event, Pressed, which carries a
 * PopupButton value. Waking binds the taps, and whoever listens to Pressed decides what follows,
 * because nothing here closes a popup. Labels are looked up from string keys, and the choice of
 * layout only switches objects on and off.
 */
#include "game/ui/popup/popup_button_layout.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup.h"

namespace game {

NAMES(ButtonLayOutType, ONE, TWO, THREE);
DESCRIBE(PopupButtonLayOut, Component, FIELD(Btn1, "Btn1"), FIELD(Btn2, "Btns/Btn2"), FIELD(Btn3, "Btns/Btn3"));

void PopupButtonLayOut::OnWake() {
    Btn1->Bind(this, [this] { Press(FirstButton); }, ShortRest);
    Btn2->Bind(this, [this] { Press(SecondButton); }, ShortRest);
    Btn3->Bind(this, [this] { Press(ThirdButton); }, ShortRest);
}

void PopupButtonLayOut::Press(int button) { Pressed(button); }

void PopupButtonLayOut::SetLayOutType(ButtonLayOutType type) {
    CurrentLayOutType = type;
    Btn1->SetActive(type != ButtonLayOutType::TWO);
    // Btn2 and Btn3 lie under one parent, Btns, so a single switch covers both: ONE leaves Btn1
    // alone, TWO leaves the pair, and THREE keeps both parts active.
    Btn2->GetObject().Parent().SetActive(type != ButtonLayOutType::ONE);
}

static void SetLabel(Ref<Button> button, std::string_view key) { button->Find<Text>("Text")->SetText(GetString(key)); }

void PopupButtonLayOut::SetBtn1(std::string_view key) { SetLabel(Btn1, key); }

void PopupButtonLayOut::SetBtn2(std::string_view key) { SetLabel(Btn2, key); }

void PopupButtonLayOut::SetBtn3(std::string_view key) { SetLabel(Btn3, key); }

void PopupButtonLayOut::SetButtonText(std::string btn1, std::string btn2, std::string btn3) {
    if (!btn1.empty()) SetBtn1(btn1);
    if (!btn2.empty()) SetBtn2(btn2);
    if (!btn3.empty()) SetBtn3(btn3);
}

void PopupButtonLayOut::Btn1Enable(bool enabled) { Btn1->SetInteractable(enabled); }

void PopupButtonLayOut::Btn2Enable(bool enabled) { Btn2->SetInteractable(enabled); }

void PopupButtonLayOut::Btn3Enable(bool enabled) { Btn3->SetInteractable(enabled); }

} // namespace game
