// The screen of a call. It hosts the voice or the video view, and returns to the home screen when the call ends.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include "game/media/music_guards.h"
#include "game/phone/frame/mobile_ui.h"
#include "game/phone/mobile_param.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileVideoCallUI;
class MobileVoiceCallUI;

class MobileCallUI : public MobileUI {
    COMPONENT(MobileCallUI)
  public:
    enum class MOBILECALLTYPE { NONE = -1, VOICECALL = 0, VIDEOCALL = 1 };

    void Show(const MobileAnswer& param) override;
    void SetPaused(bool paused) override;
    // Starts the call over after a reset, or with nothing, as it was entered.
    void ReShow(MobileAnswer param);
    // Leaves for the home screen. Only the first call after a Show counts.
    void OnClickBackCall();
    // Closes the video view and ends the call.
    void VideoPlayerEnd();

  private:
    void OnDisable() override { EndCallInit(); }

    void Initialized();
    void EndCallInit();
    void SetData();
    const MobileGroupDB* FindGroup() const;
    void StartVoiceCall();
    void StartVideoCall();
    Async<> ReportVideoEnd();
    void CloseVideo();

    Ref<Object> UIObj, VideoCallObj, VideoCallTrs;
    Ref<Text> Name;
    Ref<MobileVoiceCallUI> VoiceCallObj;
    Ref<MobileVideoCallUI> mobileVideoCallUI;

    MOBILECALLTYPE curMobileCallType = MOBILECALLTYPE::NONE;
    MobileParam mParamInit;
    MobileGroupDB mobileGroupDB;
    bool isBackButtonClick = false;
    Routine reporting;
    std::optional<MusicPaused> silence; // during the call
};

} // namespace game
