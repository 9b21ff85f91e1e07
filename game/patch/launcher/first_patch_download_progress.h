// The bar that rises from the bottom of the launcher while the patch downloads.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/patch/queue/network_change_to_lte_notification.h"

namespace game {

class DownloadBar;
class ResourceDownloadData;

class FirstPatchDownloadProgress : public Component {
    COMPONENT(FirstPatchDownloadProgress)
  public:
    // Returns the last reported fraction. It is exactly 1 while the bar slides out after the download, and 0 afterwards.
    static float Progress();

    // Hides the bar at once, and slides it in with the totals of the selected list.
    void SetData(const ResourceDownloadData& data);
    // Slides the bar in.
    void Show();
    // Slides the bar out, or hides it at once with isForce. Then it resets the bar and runs the callback.
    void Hide(bool isForce = false, Callback onComplete = {});
    // Sets the totals to zero.
    void ResetData();
    // Reports a download that has just begun.
    void ResetNotifier();

    // The download reports into these.
    Value<float> downloadProgress;
    Value<int> downloadedCount;
    Value<std::string> downloadState;

    Ref<Object> container;

  private:
    void OnWake() override;
    void OnDestroy() override;
    void OnProgress(float fraction);
    void UpdateMessage();
    void ShowOrHide(bool isShow, double seconds, Callback onComplete = {});
    void OnSlideEnded(bool isShow);

    Ref<DownloadBar> bar;
    Ref<Object> storageSpaceWarningText;
    long totalSize = 0;
    int totalCount = 0;
    Callback onSlideComplete;
    bool isHiding = false;
    NetworkChangeToLteNotification::Reference downloadUser;
};

} // namespace game
