/*
 * Runs the standard popup on whatever parts its layout has. The setters and Init functions reveal
 * parts and fill them, while OnWake connects the button bar and the cross. Taps on the bar and the
 * back key meet in Press, which closes the popup with the button's number or, once WaitForButton
 * has been called, reports the number and leaves the popup open. The type of the button bar
 * decides which button counts as refusing, and the cross, the back key and IsAccepting build on
 * that.
 */
#include "game/ui/popup/base_popup.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/ui/popup/popup_input_field.h"
#include "game/ui/popup/popup_msg_layout.h"
#include "game/ui/popup/popup_value_amount.h"

namespace game {

// Popups of their own have only some of these parts.
DESCRIBE(BasePopup, Popup, FIELD(m_TextTitleLayout, "Box/Title/Text", Optional), FIELD(m_TextTitleLayout2, "Box/Title02/Text", Optional),
         FIELD(m_PopupMsgLayOut1, "Box/String2", Optional), FIELD(m_PopupMsgLayOut2, "Box/String3", Optional),
         FIELD(m_ButtonCloseLayout, "Box/CloseBtn", Optional), FIELD(m_PopupItemSlotLayerOut, "Box/SlotList", Optional),
         FIELD(m_PopupValueAmountLayOut, "Box/Value", Optional), FIELD(m_InputFieldLayOut, "Box/Input", Optional),
         FIELD(m_PopupSliderLayOut, "Box/Slider/Bar", Optional), FIELD(sliderCount, "Box/Slider/Count", Optional),
         FIELD(m_ButtonLayOut, "Box/ButtonLayout", Optional), FIELD(host, "Box/Host", Optional));

void BasePopup::OnWake() {
    if (m_ButtonLayOut) m_ButtonLayOut->Pressed.Bind(this, &Self::Press);
    // The refusing button is looked up at the tap because the layout type may be set after waking.
    // The cross calls Close directly, so it closes the popup even after WaitForButton.
    if (m_ButtonCloseLayout) m_ButtonCloseLayout->Bind(this, [this] { Close(RefusingButton()); });
}

// An empty key returns before the title is touched, so it is allowed on a layout without that
// title. Any other key needs the part to exist.
static void ShowTitle(Ref<Text> title, const std::string& key) {
    if (key.empty()) return;
    // The field is the text inside the title block, so its parent is switched on to show the whole
    // block.
    title->GetObject().Parent().SetActive(true);
    title->SetText(GetString(key));
}

void BasePopup::SetTitle(std::string key) { ShowTitle(m_TextTitleLayout, key); }

void BasePopup::SetTitle2(std::string key) { ShowTitle(m_TextTitleLayout2, key); }

static void ShowMsg(Ref<PopupMsgLayOut> block, const std::string& key) {
    if (key.empty()) return;
    block->SetActive(true);
    block->SetMsg(key);
}

void BasePopup::SetMsg(std::string key, std::string key2) {
    // An empty first key skips the second as well: SetMsg("", "B") shows neither block.
    if (key.empty()) return;
    ShowMsg(m_PopupMsgLayOut1, key);
    ShowMsg(m_PopupMsgLayOut2, key2);
}

void BasePopup::SetCloseButton() { m_ButtonCloseLayout->SetActive(true); }

void BasePopup::SetHost(std::string_view picture) {
    Sprite sprite;
    // A picture that cannot be parsed leaves the present one in place.
    if (host && Parse(picture, sprite)) host->SetSprite(sprite);
}

PopupButton BasePopup::RefusingButton() const {
    // A layout without a button bar is treated like one with a single button: there is nothing to
    // refuse with, so the result is NoButton.
    switch (m_ButtonLayOut ? m_ButtonLayOut->GetLayOutType() : ButtonLayOutType::ONE) {
        case ButtonLayOutType::TWO: return SecondButton;
        case ButtonLayOutType::THREE: return ThirdButton;
        default: return NoButton;
    }
}

// With two buttons, SecondButton refuses and ThirdButton accepts. With one, FirstButton accepts.
// NoButton is ruled out separately, so closing without a choice never counts as a yes.
bool BasePopup::IsAccepting(int answer) const { return answer != NoButton && answer != RefusingButton(); }

void BasePopup::Press(int button) {
    if (staysOpen) ButtonPressed(button);
    else Close(button);
}

Async<int> BasePopup::WaitForButton() {
    // Stays set for the rest of the popup's life, so later presses are reported too and do not
    // close it.
    staysOpen = true;
    co_return co_await ButtonPressed;
}

PopupButton BasePopup::BackKeyButton() const {
    PopupButton refusing = RefusingButton();
    // With a single button, RefusingButton gives NoButton and the back key presses FirstButton.
    // The cross would answer NoButton there.
    return refusing == NoButton ? FirstButton : refusing;
}

static Ref<Button> ButtonOf(const PopupButtonLayOut& buttons, PopupButton number) {
    if (number == ThirdButton) return buttons.GetButton3();
    return number == SecondButton ? buttons.GetButton2() : buttons.GetButton1();
}

void BasePopup::OnBackKeyPress() {
    PopupButton pressed = BackKeyButton();
    // The sound is taken from the button before Press, which may close the popup. Without a button
    // bar the key is silent.
    if (m_ButtonLayOut) CSoundManager::PlayEffect(ButtonOf(*m_ButtonLayOut, pressed)->sound);
    Press(pressed);
}

Ref<Object> BasePopup::InitPopupItemSlotLayout() {
    m_PopupItemSlotLayerOut->SetActive(true);
    return m_PopupItemSlotLayerOut;
}

Ref<PopupValueAmountLayOut> BasePopup::InitPopupValueAmount() {
    m_PopupValueAmountLayOut->SetActive(true);
    return m_PopupValueAmountLayOut;
}

Ref<PopupInputFieldLayOut> BasePopup::InitPopupInpuyFleld() {
    m_InputFieldLayOut->SetActive(true);
    return m_InputFieldLayOut;
}

Ref<Slider> BasePopup::InitPopupSlider(int maximum) {
    // The bar and its count share this parent, so both appear together.
    m_PopupSliderLayOut->GetObject().Parent().SetActive(true);
    m_PopupSliderLayOut->SetLimits(0, float(maximum));
    // The conversion drops the fraction: a slider at 3.7 shows 3.
    m_PopupSliderLayOut->now.Bind(this, [this](float count) { sliderCount->SetNumber(long(count)); });
    return m_PopupSliderLayOut;
}

} // namespace game
