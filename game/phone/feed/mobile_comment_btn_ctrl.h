// The comment box of a post, with the buttons that open, confirm and close its choices.
#pragma once
#include "engine/core/object.h"
#include <string>

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class MobileTypingField;

// A button of the comment box, with a look for each of its two states.
class CommentBtn : public Component {
    COMPONENT(CommentBtn)
  public:
    void Show() { SetActive(true); }

    void Hide() { SetActive(false); }

    // Shows the active or the inactive look. Only an active button takes taps.
    void SetState(bool isActive);

    Ref<Button> Btn;

  private:
    // A button that is only ever in one state needs neither look.
    Ref<Object> mTrsDisable, mTrsEnable;
};

class MobileCommentBtnCtrl : public Component {
    COMPONENT(MobileCommentBtnCtrl)
  public:
    enum class CommentBtnState { HIDE, DONT_WIRTE, DO_WIRTE, DOING_WIRTE, SELECT };

    CommentBtnState State() const { return current; }

    // Shows the buttons that belong to this state.
    void SetState(CommentBtnState state);
    // Types a comment into the box, or shows the prompt for an empty text.
    void SetComment(const std::string& comment);
    void StopTypingEffect();

    Ref<CommentBtn> mClose, mOk, mOpen;
    Ref<Button> mOpenBig;

  private:
    Ref<MobileTypingField> mTypeComment;
    Ref<Object> mObjTwoBtn, mobjEff;
    Color COR_DEFAULT_TEXT, COR_SELECT_TEXT;
    CommentBtnState current = CommentBtnState::HIDE;
};

} // namespace game
