/*
 * Switches the comment box between its states and puts text into its field. SetState derives the
 * visibility of the buttons and the highlight from the state, while SetComment changes only the
 * text, so callers use both. What a tap does is bound from outside through the public buttons.
 */
#include "game/phone/feed/mobile_comment_btn_ctrl.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "game/data/resources/strings.h"
#include "game/phone/items/mobile_typing_field.h"

namespace game {

DESCRIBE(CommentBtn, Component, FIELD(Btn, "."), FIELD(mTrsDisable, "disable", Optional), FIELD(mTrsEnable, "enable", Optional));
DESCRIBE(MobileCommentBtnCtrl, Component, FIELD(mOpenBig, "Field"), FIELD(mTypeComment, "Field/Input"), FIELD(mobjEff, "Field/Highlight"),
         FIELD(mOpen, "Open"), FIELD(mObjTwoBtn, "Buttons"), FIELD(mClose, "Buttons/Close"), FIELD(mOk, "Buttons/Ok"),
         FIELD(COR_DEFAULT_TEXT), FIELD(COR_SELECT_TEXT));

void CommentBtn::SetState(bool isActive) {
    // Either look may be missing, as both are optional in the description.
    if (mTrsDisable) mTrsDisable->SetActive(!isActive);
    if (mTrsEnable) mTrsEnable->SetActive(isActive);
    Btn->SetInteractable(isActive);
}

void MobileCommentBtnCtrl::SetState(CommentBtnState state) {
    using enum CommentBtnState;
    current = state;
    SetActive(state != HIDE);
    // The pair shows while the options are open; the confirm button becomes active only once one
    // is chosen.
    mObjTwoBtn->SetActive(state == DOING_WIRTE || state == SELECT);
    mOk->SetState(state == SELECT);
    mClose->SetState(true);
    mOpen->SetState(false);
    if (state == DO_WIRTE) mOpen->Show();
    else mOpen->Hide();
    mobjEff->SetActive(state == DO_WIRTE);
    // The other states leave the field as it was. Going from DO_WIRTE to DOING_WIRTE, for example,
    // keeps it open to taps.
    if (state == DONT_WIRTE || state == DO_WIRTE) mOpenBig->SetInteractable(state == DO_WIRTE);
}

void MobileCommentBtnCtrl::SetComment(const std::string& comment) {
    if (comment.empty()) mTypeComment->ShowPrompt(GetString("Mobile_SNS_UI_003"), COR_DEFAULT_TEXT);
    else mTypeComment->TypeOut(comment, COR_SELECT_TEXT);
}

void MobileCommentBtnCtrl::StopTypingEffect() { mTypeComment->StopTyping(); }

} // namespace game
