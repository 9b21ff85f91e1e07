// Carries one stage's picture between the five positions of the detail view's carousel.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"

namespace game {

struct CARD_MOVE {
    enum { LEFT_MORE, LEFT, CENTER, RIGHT, RIGHT_MORE };
};

class CardActionMove : public Component {
    COMPONENT(CardActionMove)
  public:
    // Returns the position that the picture rests on, or -1 before it has been placed.
    int CurIndex() const { return _curIndex; }

    // Jumps to a position. One that does not exist changes nothing.
    void SetPositionByIndex(int index);
    // Follows a drag. A positive gap leads to the next lower position, any other to the next higher one, if there is one.
    void MoveToPosition(float gap);
    // Settles on the nearer position, and then runs the callback.
    void SetResultPosition(Callback onSettled = {});

  private:
    bool HasAnchor(int index) const { return index >= 0 && index < int(_trPos.size()); }

    void StackAsOn(int index);

    std::vector<Ref<Object>> _trPos;
    float MAX_DISTANCE = 150; // the drag that leads all the way to the next position
    int _curIndex = -1, _nextIndex = -1;
    float _moveValue = 0;
    Callback settled;
};

} // namespace game
