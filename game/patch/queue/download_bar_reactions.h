// Components with which other screens make room for the download bar. A layout adds them to the object that is to react.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

// Moves its object up with the bar.
class OnChangePositionByBackgroundDownloadProgress : public Component {
    COMPONENT(OnChangePositionByBackgroundDownloadProgress)
  private:
    void OnStart() override;

    Vec3 origin;
};

// Raises the bottom edge of its scroll view with the bar. On a ListView it waits until the list has been given a count.
class OnChangeScrollViewPortHeightByBackgroundDownloadProgress : public Component {
    COMPONENT(OnChangeScrollViewPortHeightByBackgroundDownloadProgress)
  private:
    void OnStart() override;
    Async<> FollowBar();
    void RaiseBottomEdge(float delta);

    Placement origin;
};

// Shows its object only while the bar is not hidden, or if "inverted", only while it is.
class OnChangeVisibleByBackgroundDownloadProgress : public Component {
    COMPONENT(OnChangeVisibleByBackgroundDownloadProgress)
  public:
    bool inverted = false;

  private:
    void OnWake() override;
    void Show(bool on);
};

} // namespace game
