#include "game/phone/feed/mobile_comment_btn_ctrl.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "game/data/resources/strings.h"
#include "game/phone/items/mobile_typing_field.h"

namespace game {

DESCRIBE(MobileCommentBtnCtrl, Component, FIELD(mOpenBig, "Field"), FIELD(mTypeComment, "Field/Input"), FIELD(mobjEff, "Field/Highlight"),
         FIELD(mOpen, "Open"), FIELD(mObjTwoBtn, "Buttons"), FIELD(mClose, "Buttons/Close"), FIELD(mOk, "Buttons/Ok"),
         FIELD(COR_DEFAULT_TEXT), FIELD(COR_SELECT_TEXT));

void MobileCommentBtnCtrl::SetState(CommentBtnState state) {
    using enum CommentBtnState;
    SetActive(state != HIDE);
    mObjTwoBtn->SetActive(state == DOING_WIRTE || state == SELECT);
    mOk->SetInteractable(state == SELECT);
    mOpen->SetActive(state == DO_WIRTE);
    mOpen->SetInteractable(false);
    mobjEff->SetActive(state == DO_WIRTE);
    if (state == DONT_WIRTE || state == DO_WIRTE) mOpenBig->SetInteractable(state == DO_WIRTE);
}

void MobileCommentBtnCtrl::SetComment(const std::string& comment) {
    if (comment.empty()) mTypeComment->ShowPrompt(GetString("Mobile_SNS_UI_003"), COR_DEFAULT_TEXT);
    else mTypeComment->TypeOut(comment, COR_SELECT_TEXT);
}

void MobileCommentBtnCtrl::StopTypingEffect() { mTypeComment->StopTyping(); }

} // namespace game
