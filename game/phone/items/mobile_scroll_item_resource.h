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

class MobileMedia;

enum class ATTACH_TYPE { NONE = 0, IMG = 1, SOUND = 2, VIDEO = 3 };

class MobileScrollItemResource : public Component {
    COMPONENT(MobileScrollItemResource)
  public:
    void Show() { SetActive(true); }

    void Hide() { SetActive(false); }

    bool IsOnDevice() const;

    // Asks the player and downloads the media. It does nothing if they are on the device, or the event is not known yet.
    Async<> DownloadStart();

  protected:
    // Shows a state of the media, and tells the owner. NONE changes nothing.
    virtual void SetState(DownloadItemState state);
    // Takes the event, and reads the state of its media. The callback runs at every later change of that state.
    void SetEvent(long gdid, Callback onChanged);

    // The cover shows while the media are missing. On it, one mark offers the download and one tells that it is running.
    Ref<Object> cover, mObjDownload, mObjProgress;
    // A video has no button of its own: its owner decides what a tap does.
    Ref<Button> mBtnDownLoad;

  private:
    void OnWake() override;

    Ref<MobileMedia> media;
    Callback _Act;
};

class MobileScrollItemImg : public MobileScrollItemResource {
    COMPONENT(MobileScrollItemImg)
  public:
    // The height of a picture that is not there.
    static constexpr float DEFAULT_SIZE = 644;

    // Takes a picture of an event, which ShowPicture draws. The callback runs when the state of the media changes later.
    void SetUI(long resourceId, long gdid, Callback onChanged);
    // Shows the picture at its own size, but no wider than the limit. With `enlarge`, a narrower one grows to the limit.
    void ShowPicture(float widthLimit, bool enlarge);

  private:
    Ref<Image> mImg;
    long mResID = 0;
};

class MobileScrollItemSound : public MobileScrollItemResource {
    COMPONENT(MobileScrollItemSound)
  public:
    // Takes the event of a voice. The first callback runs when the state of the media changes, the second when it becomes unknown.
    void SetUI(long gdid, Callback onChanged = {}, Callback onUnknown = {});

  private:
    void SetState(DownloadItemState state) override;

    Callback _ActFalse;
};

class MobileScrollItemVideo : public MobileScrollItemResource {
    COMPONENT(MobileScrollItemVideo)
  public:
    // Takes the event of a video. The callback runs when the state of the media changes later.
    void SetUI(long gdid, Callback onChanged = {}) { SetEvent(gdid, onChanged); }
};

} // namespace game
