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

class MobileCommentBtnCtrl : public Component {
    COMPONENT(MobileCommentBtnCtrl)
  public:
    enum class CommentBtnState { HIDE, DONT_WIRTE, DO_WIRTE, DOING_WIRTE, SELECT };

    void SetState(CommentBtnState state);
    // Types a comment into the box, or shows the prompt for an empty text.
    void SetComment(const std::string& comment);
    void StopTypingEffect();

    Ref<Button> mClose, mOk, mOpen, mOpenBig;

  private:
    Ref<MobileTypingField> mTypeComment;
    Ref<Object> mObjTwoBtn, mobjEff;
    Color COR_DEFAULT_TEXT, COR_SELECT_TEXT;
};

} // namespace game
