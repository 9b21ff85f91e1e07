/*
 * Lets other objects react to the background download bar through the static values of
 * BackgroundDownloadProgress. Two components follow MoveDelta and compute each placement from the
 * one stored at their start; the third follows State.
 */
#include "game/patch/queue/download_bar_reactions.h"
#include "engine/ui/list_view.h"
#include "game/patch/queue/background_download_progress.h"

namespace game {

DESCRIBE(OnChangePositionByBackgroundDownloadProgress, Component);
DESCRIBE(OnChangeScrollViewPortHeightByBackgroundDownloadProgress, Component);
DESCRIBE(OnChangeVisibleByBackgroundDownloadProgress, Component, FIELD(inverted));

void OnChangePositionByBackgroundDownloadProgress::OnStart() {
    origin = GetObject().GetPlacement().position;
    // The delta is the whole rise, not a step, so it is added to the stored origin and does not
    // accumulate.
    BackgroundDownloadProgress::MoveDelta().Bind(this,
                                                 [this](float delta) { GetObject().SetPosition({origin.x, origin.y + delta, origin.z}); });
}

void OnChangeScrollViewPortHeightByBackgroundDownloadProgress::OnStart() {
    origin = GetObject().GetPlacement();
    RunWhileAlive(FollowBar());
}

Async<> OnChangeScrollViewPortHeightByBackgroundDownloadProgress::FollowBar() {
    Ref<ListView> list = GetObject().Get<ListView>();
    // Without a ListView the reference is null and the wait ends at once.
    co_await Until([list] { return !list || list->IsSetUp(); });
    BackgroundDownloadProgress::MoveDelta().Bind(this, &Self::RaiseBottomEdge);
}

// The top edge stays where it is. A list lays its rows out again when it is resized, and keeps its scroll position.
void OnChangeScrollViewPortHeightByBackgroundDownloadProgress::RaiseBottomEdge(float delta) {
    Placement raised = origin;
    raised.size.y -= delta;
    // With a height of 800, a pivot of 0.5 and a delta of 100, the height becomes 700 and the
    // position rises by 50. The top stays at 400 above the old position, while the bottom goes
    // from -400 to -300. With a pivot of 1 the position does not change.
    raised.position.y += delta * (1 - origin.pivot.y);
    GetObject().Place(raised);
}

void OnChangeVisibleByBackgroundDownloadProgress::OnWake() {
    using ProgressState = BackgroundDownloadProgress::ProgressState;
    // SHOWING, SHOW and HIDING all count as visible, and the second comparison flips the result
    // when inverted is set.
    BackgroundDownloadProgress::State().Bind(this, [this](ProgressState state) { Show((state != ProgressState::HIDE) != inverted); });
}

void OnChangeVisibleByBackgroundDownloadProgress::Show(bool on) {
    Ref<Group> group = GetObject().GetOrAdd<Group>();
    group->SetAlpha(on ? 1 : 0);
    group->SetTouchable(on);
}

} // namespace game
