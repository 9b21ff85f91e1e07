// The bar that rises from the bottom of the launcher while the patch downloads.
#pragma once
#include "engine/anim/tween.h"
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/patch/queue/network_change_to_lte_notification.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {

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
    void ShowNetworkType(bool canUseLte);
    void ShowOrHide(bool isShow, double seconds, Callback onComplete = {});
    void SetShownFraction(double fraction);
    void OnSlideEnded(bool isShow);

    Ref<Slider> progressBar;
    Ref<Text> progressMessage, networkType, message;
    Ref<Object> storageSpaceWarningText;
    long totalSize = 0;
    int totalCount = 0;
    Vec3 originPosition;
    Tween slide;
    Callback onSlideComplete;
    bool isHiding = false;
    NetworkChangeToLteNotification::Reference downloadUser;
};

} // namespace game
