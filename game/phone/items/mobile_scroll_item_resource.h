// The attachments of messages and posts. Each follows the download state of its event's media, and can fetch them.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/app/core/callback.h"
#include "game/patch/lists/resource_update_data.h"
#include <string>

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {
using namespace engine;

enum class ATTACH_TYPE { NONE = 0, IMG = 1, SOUND = 2, VIDEO = 3 };

class MobileScrollItemResource : public Component {
    COMPONENT(MobileScrollItemResource)
  public:
    // Takes the event, and reads the state of its media. The callback runs at every later change of that state.
    void SetEvent(long gdid, Callback onChanged = {});

    bool IsOnDevice() const { return CurState == DownloadItemState::CAN_DELETE; }

    Async<> DownloadStart();

  protected:
    void OnWake() override;

    // The cover shows while the media are missing. On it, one mark offers the download and one tells that it is running.
    Ref<Object> cover, mObjDownload, mObjProgress;
    // A video has no button of its own: its owner decides what a tap does.
    Ref<Button> mBtnDownLoad;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnQueueChanged(const std::string& tag);
    void UpdateFileState();
    void SetState(DownloadItemState state);

    Value<DownloadItemState> CurState{DownloadItemState::NONE};
    long mGroupID = 0;
    Callback _Act;
};

class MobileScrollItemImg : public MobileScrollItemResource {
    COMPONENT(MobileScrollItemImg)
  public:
    // The height of a picture that is not there.
    static constexpr float DEFAULT_SIZE = 644;

    // Shows the picture at its own size, but no wider than the limit. With `enlarge`, a narrower one grows to the limit.
    void ShowPicture(long resourceId, float widthLimit, bool enlarge);

  private:
    Ref<Image> mImg;
};

class MobileScrollItemSound : public MobileScrollItemResource {
    COMPONENT(MobileScrollItemSound)
};

class MobileScrollItemVideo : public MobileScrollItemResource {
    COMPONENT(MobileScrollItemVideo)
};

} // namespace game
