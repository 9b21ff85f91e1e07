/*
 * Keeps the input field, its two-line form, the letter count and the OK button in step. Read is
 * the centre: a change of the text reaches it, whether the player types or Init and Empty set the
 * text. It leaves the text without its break in SelectedInputText, and Confirm sends just that.
 */
#include "game/shared_ui/player/popup_introduction.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupIntroduction::Kind = POPUP_TYPE::USERINFO_PROFILE_INTRODUCTION;
DESCRIBE(PopupIntroduction, Popup, FIELD(InputText, "Box/Input"), FIELD(TextClearBtn, "Box/Line/Clear"),
         FIELD(CurrentCharCount, "Box/Line/Count"), FIELD(MaxCharCount, "Box/Line/Most"), FIELD(OkBtn, "Box/Buttons/Ok"),
         FIELD(CancelBtn, "Box/Buttons/Cancel"));

void PopupIntroduction::OnWake() {
    MaxCharCount->SetText("/" + std::to_string(PopupUserInfoProfile::MAX_CHAR));
    // Init relies on this binding, since setting the stored text must reach Read to fill the count
    // and the OK button.
    InputText->typed.Bind(this, &PopupIntroduction::Read);
    TextClearBtn->Bind(this, &PopupIntroduction::Empty);
    CancelBtn->Bind(this, &PopupIntroduction::OnBackKeyPress);
    OkBtn->Bind(this, &PopupIntroduction::Confirm);
}

void PopupIntroduction::Init(Ref<PopupUserInfoProfile> parent) {
    parentHidden.emplace(parent);
    const std::string& words = CPlayer::Instance().IntroduceMent;
    InputText->SetText(words);
    InputText->Focus();
}

// Returns the place in the wrapped text that follows the same letters as the caret did in the typed one.
static int CaretAfterWrapping(const std::string& typed, int caret, const std::string& wrapped) {
    // The break isn't a letter, so it is left out of the count and added back if it lies before
    // the caret. With "abc\nde" as the wrapped text, 4 letters cut to "abc\n" and give 5, behind
    // the "d". 3 letters cut to "abc" and give 3, before the break.
    int letters = Length(PopupUserInfoProfile::InOneLine(Cut(typed, caret)));
    bool isAfterBreak = Cut(wrapped, letters).find('\n') != std::string_view::npos;
    return isAfterBreak ? letters + 1 : letters;
}

void PopupIntroduction::Read(std::string text) {
    // InTwoLines must leave its own result unchanged, or the rewriting below would never end. The
    // count and the button are updated by the call that finds nothing left to wrap.
    std::string shown = PopupUserInfoProfile::InTwoLines(text);
    // Setting the text calls this function again.
    if (shown != text) return InputText->SetText(shown, CaretAfterWrapping(text, InputText->GetCaret(), shown));
    SelectedInputText = PopupUserInfoProfile::InOneLine(text);
    CurrentCharCount->SetText(std::to_string(Length(SelectedInputText)));
    bool isHint = SelectedInputText == GetString("Common_UI_002");
    OkBtn->SetInteractable(!SelectedInputText.empty() && !isHint);
}

void PopupIntroduction::Empty() {
    InputText->SetText("");
    InputText->Focus();
}

Async<> PopupIntroduction::Confirm() { return PopupUserInfoProfile::SaveIntroduceMent(SelectedInputText); }

} // namespace game
