// The intro's web page: the player applies for a concert with a name, and prints the ticket. The sign-up begins with that name.
#include "engine/anim/stored_tween.h"
#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/data/resources/strings.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// The page runs in a fixed order. It fades in, slides in and then accepts touches. The first press
// of the apply button fixes the name, and the second replaces the form with the ticket, whose
// print button fades out to the intro movie. Between the two presses, a tap on the typed name
// returns to editing. IsApplying tells the two presses apart.
class LandingIntroConcertWebPage : public LandingIntroBase {
    COMPONENT(LandingIntroConcertWebPage)
  public:
    void Show() override;
    // Is raised when the page has slid in.
    void OnPageAnimationEnd();

  private:
    void SetUI() override;
    void OnDisable() override;
    void SetPageText(const char* path, const char* key);
    void HoldScrollingWhilePressed(Ref<Button> button);
    void OnNameChanged(std::string name);
    void OnNameEntered(std::string name);
    void ColorApplyButton(bool hasName);
    void Apply();
    void CorrectName();
    void EventAfterProcess();
    void EndLanding();

    Ref<ScrollView> mRcScroll;
    Ref<Image> viewport;
    Ref<StoredTween> pageAnimation;
    Ref<Object> event_before_obj, effect_bg_obj, effect_Input, effect_apply, bottomTextObj, input_area, objTicketDownload, objTicket;
    Ref<Button> button_applying, button_printing;
    Ref<InputField> nickname_input_field;
    Ref<Button> typedName;
    std::string fx_TicketParticle;
    Color colorApplyActive, colorApplyNotActive;

    // Made when the ticket appears, and destroyed when the page is disabled.
    Ref<Object> ticketEffect;
    // True from the first press of the apply button until the name is corrected; it stays true
    // once the ticket is shown.
    bool IsApplying = false;
    // Whether the field holds text. Changing it recolours the apply button through the handler
    // bound in SetUI.
    Value<bool> ApplyLengthCheck = false;
};

#define PAGE "EventBefore_ScrollView/Content/EventBefore"
// Adjacent literals are joined, so PAGE "/Form" becomes one path. The scroll view and its image
// are two components of one object. OnPageAnimationEnd is registered by name, and no code in this
// class calls it.
DESCRIBE(LandingIntroConcertWebPage, LandingIntroBase, FIELD(mRcScroll, "EventBefore_ScrollView"),
         FIELD(viewport, "EventBefore_ScrollView"), FIELD(pageAnimation, "."), FIELD(event_before_obj, PAGE),
         FIELD(effect_bg_obj, "EventBefore_ScrollView/Content/EffectBG"), FIELD(bottomTextObj, PAGE "/Facts"),
         FIELD(input_area, PAGE "/Form"), FIELD(nickname_input_field, PAGE "/Form/Name/Input"), FIELD(typedName, PAGE "/Form/Name/Typed"),
         FIELD(effect_Input, PAGE "/Form/Name/Effect"), FIELD(button_applying, PAGE "/Form/Apply"),
         FIELD(effect_apply, PAGE "/Form/Apply/Effect"), FIELD(objTicket, PAGE "/Ticket"), FIELD(objTicketDownload, PAGE "/Download"),
         FIELD(button_printing, PAGE "/Download/Print"), FIELD(fx_TicketParticle), FIELD(colorApplyActive), FIELD(colorApplyNotActive),
         METHOD(OnPageAnimationEnd));
#undef PAGE

void LandingIntroConcertWebPage::SetUI() {
    // Touch and scrolling stay off until the page has slid in; OnPageAnimationEnd turns both on.
    viewport->SetTouchable(false);
    mRcScroll->scrollable = false;
    pageAnimation->Rewind();

    for (Ref<Object> shown : {event_before_obj, effect_Input, input_area, bottomTextObj}) shown->SetActive(true);
    for (Ref<Object> hidden : {effect_bg_obj, effect_apply, objTicket, objTicketDownload}) hidden->SetActive(false);
    button_printing->SetActive(false);
    typedName->SetActive(false);
    typedName->Bind(this, &Self::CorrectName);

    nickname_input_field->typed.BindChanges(this, &Self::OnNameChanged);
    nickname_input_field->ended.Bind(this, &Self::OnNameEntered);
    HoldScrollingWhilePressed(button_applying);
    button_applying->Bind(this, &Self::Apply);
    ApplyLengthCheck.Bind(this, &Self::ColorApplyButton);
}

void LandingIntroConcertWebPage::SetPageText(const char* path, const char* key) {
    event_before_obj->Find(path)->Get<Text>()->SetText(GetString(key));
}

void LandingIntroConcertWebPage::Show() {
    SetActive(true);
    // The slide waits for the fade to end, so that the player sees the whole of it.
    FadeIn({this, [this] { pageAnimation->Forwards(); }});
}

void LandingIntroConcertWebPage::OnPageAnimationEnd() {
    mRcScroll->scrollable = true;
    viewport->SetTouchable(true);
}

// A drag that begins on the button would otherwise move the page under the finger. GetOrAdd reuses
// pointer events that the button already has.
void LandingIntroConcertWebPage::HoldScrollingWhilePressed(Ref<Button> button) {
    Ref<PointerEvents> pointer = button->GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this] { mRcScroll->scrollable = false; });
    pointer->up.Bind(this, [this] { mRcScroll->scrollable = true; });
}

// Spaces count as text here, so a name of two spaces colours the button; Apply trims the name and
// refuses it.
void LandingIntroConcertWebPage::OnNameChanged(std::string name) {
    effect_Input->SetActive(name.empty());
    ApplyLengthCheck = !name.empty();
}

void LandingIntroConcertWebPage::OnNameEntered(std::string name) {
    // Apply hides the field, and an ending reported after that must not light the effect again.
    if (!nickname_input_field->GetObject().IsActiveSelf()) return;
    effect_apply->SetActive(!name.empty());
    ApplyLengthCheck = !name.empty();
}

void LandingIntroConcertWebPage::ColorApplyButton(bool hasName) {
    for (const char* path : {"BG/left", "BG/right", "BG/body"})
        button_applying->Find<Image>(path)->SetColor(hasName ? colorApplyActive : colorApplyNotActive);
}

void LandingIntroConcertWebPage::Apply() {
    // Checked at both presses: the hidden field still holds the text the second time.
    if (Trimmed(nickname_input_field->GetText()).empty()) {
        CPopupManager::ShowOneButton("Landing_UI_024", "Common_OK");
        return;
    }
    PlayButtonSound();
    if (IsApplying) return EventAfterProcess();
    IsApplying = true;
    typedName->SetActive(true);
    typedName->Find<Text>("Text")->SetPlayerText(nickname_input_field->GetText());
    // The label shows the text as typed, but the intro keeps it trimmed: " Ann " becomes "Ann".
    _Intro->NameOnTicket = Trimmed(nickname_input_field->GetText());
    SetPageText("Form/Apply/Text", "Landing_UI_004");
    nickname_input_field->SetActive(false);
}

// Undoes the first press. NameOnTicket keeps the old name until the next press of the apply button
// overwrites it.
void LandingIntroConcertWebPage::CorrectName() {
    IsApplying = false;
    typedName->SetActive(false);
    SetPageText("Form/Apply/Text", "Landing_UI_012");
    nickname_input_field->SetActive(true);
    nickname_input_field->Focus();
}

// Runs on the second press. The print button gets its handlers here, as it stays hidden until
// then.
void LandingIntroConcertWebPage::EventAfterProcess() {
    SetPageText("Title", "Landing_UI_027");
    input_area->SetActive(false);
    bottomTextObj->SetActive(false);
    button_applying->SetActive(false);

    button_printing->SetActive(true);
    HoldScrollingWhilePressed(button_printing);
    button_printing->Bind(this, &Self::EndLanding);

    objTicket->SetActive(true);
    objTicketDownload->SetActive(true);
    ticketEffect = ObjectHelpers::AddChild(objTicket, Template::Load(fx_TicketParticle));
    SetPageText("Notice/Title", "Landing_UI_029");
    SetPageText("Notice/Text", "Landing_UI_030");
}

void LandingIntroConcertWebPage::EndLanding() {
    FadeOutTo(LANDING_INTRO_STEP::INTRO_MOVIE);
    PlayButtonSound();
}

void LandingIntroConcertWebPage::OnDisable() {
    // The page can be disabled before the ticket was shown, and then there is no effect to
    // destroy.
    if (ticketEffect) ticketEffect->Destroy();
}

} // namespace game
