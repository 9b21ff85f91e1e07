/*
 * Moves a picture between fixed anchors, taking both position and scale from them. A jump places
 * it at once, a drag blends it between the current anchor and a neighbour, and the release tweens
 * it to whichever is nearer. The drag leaves its target and progress in _nextIndex and _moveValue
 * for the release to read.
 */
#include "game/cards/detail/card_action_move.h"
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include <cmath>

namespace game {

DESCRIBE(CardActionMove, Component, FIELD(_trPos), FIELD(MAX_DISTANCE));

constexpr float HalfWay = 0.5f;
constexpr float SettleSeconds = 0.2f;

// The nearer to the centre, the later a picture is drawn.
void CardActionMove::StackAsOn(int index) { GetObject().SetSiblingIndex(CARD_MOVE::CENTER - std::abs(index - CARD_MOVE::CENTER)); }

void CardActionMove::SetPositionByIndex(int index) {
    if (!HasAnchor(index)) return;
    Tween::StopAll(ObjectRef());
    _curIndex = index;
    GetObject().SetWorldPosition(_trPos[index]->GetWorldPosition());
    GetObject().SetScale(_trPos[index]->GetPlacement().scale);
    StackAsOn(index);
}

void CardActionMove::MoveToPosition(float gap) {
    int next = gap > 0 ? _curIndex - 1 : _curIndex + 1;
    if (!HasAnchor(_curIndex) || !HasAnchor(next)) return;
    Tween::StopAll(ObjectRef()); // The last drag may still be settling.
    _nextIndex = next;
    // With a MAX_DISTANCE of 150, a gap of 75 gives 0.5, which is not above HalfWay, so a release
    // there goes back.
    _moveValue = Clamp(std::abs(gap) / MAX_DISTANCE, 0, 1);
    const Object& from = *_trPos[_curIndex];
    const Object& to = *_trPos[next];
    // Counts from the anchor and not from the last frame, so repeated calls do not add up.
    GetObject().SetWorldPosition(from.GetWorldPosition() + (to.GetWorldPosition() - from.GetWorldPosition()) * _moveValue);
    GetObject().SetScale(from.GetPlacement().scale + (to.GetPlacement().scale - from.GetPlacement().scale) * _moveValue);
    bool isOutermost = _curIndex == CARD_MOVE::LEFT_MORE || _curIndex == CARD_MOVE::RIGHT_MORE;
    if (!isOutermost) StackAsOn(_moveValue > HalfWay ? next : _curIndex);
}

void CardActionMove::SetResultPosition(Callback onSettled) {
    if (_moveValue > HalfWay) _curIndex = _nextIndex;
    _nextIndex = -1;
    _moveValue = 0;
    if (!HasAnchor(_curIndex)) return;
    settled = onSettled;
    MoveToWorld(GetObject(), _trPos[_curIndex]->GetWorldPosition(), SettleSeconds).AtEnd(this, [this] { settled(); });
    ScaleTo(GetObject(), _trPos[_curIndex]->GetPlacement().scale, SettleSeconds);
}

} // namespace game
