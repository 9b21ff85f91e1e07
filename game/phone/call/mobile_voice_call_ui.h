// A voice call. It replays the lines that were heard before, plays the new ones a touch at a time, and offers the choices.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/member_type.h"
#include "game/phone/mobile_param.h"
#include <optional>
#include <vector>

namespace engine {
class Button;
class Image;
class ScrollView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileCallUI;
class VoicePlayer;

class MobileVoiceCallUI : public Component {
    COMPONENT(MobileVoiceCallUI)
  public:
    // Starts the call from its first line.
    void SetData(const MobileGroupDB& group, const MobileCallDB& call);
    // Reports how far the call has come, and ends it.
    void ExitVoiceCall();
    // Lets a paused voice go on when the player resumes. Pausing changes nothing here.
    void SetPaused(bool paused);

  private:
    void OnWake() override;

    void OnDisable() override { EndVoiceCallInit(); }

    void Init();
    void EndVoiceCallInit();
    void SetBackGround(MEMBER_TYPE caller);
    void CheckCallList();
    void PlayUnReadList();
    void CheckSoundPlay();
    void ShowData();
    void ShowText();
    void SetScriptUI(MEMBER_TYPE speaker);
    Async<> AdjustTextScroll();
    Async<> TouchDelay();
    void ShowTouchAlert(bool isShown);
    void EndSound();
    void SoundStopByTouch();

    void SetSelectData(bool isOpen);
    void OnChoiceTap(int index);
    Async<> ClickSelected(int index);
    Async<> SendEndPacket();
    Async<> ShowResult();
    Async<> SendExit();
    void OnEndTap();
    void OnResetTap();
    Async<> Reset();
    Async<MobileAnswer> SendAction(long seq, long branch, bool showLoading);
    Ref<MobileCallUI> CallScreen() const;

    Ref<Object> objLoading, CosmeticBGParent, CosmeticBGObj, SubtitleObj, TouchAlert, SelectUI, Selects, SelectedChildObj;
    Ref<Button> TouchArea, ResetButton, EndCallButton, subtitleButton;
    Ref<Image> SubtitleBg, TouchImg;
    Ref<ScrollView> SubtitleScroll;
    Ref<Text> Subtitle;
    Color MemSubtitleBGColor, userSubtitleBGColor;

    MobileGroupDB groupDB;
    MobileCallDB callDB;
    std::optional<MobileBranchDB> branchDB;
    MobileBaseDB curCallDB;
    // The lines that have been played since the view was filled.
    std::vector<MobileBaseDB> playCallList;
    int AddIntimacy = 0;
    Ref<VoicePlayer> _voicePlayer;
    bool isVoiceType = false, isEnableTouch = false, IsCompleted = false;
    // The server has refused a report, so the next exit closes the call without another one.
    bool wasReportRefused = false;
    Routine layingOut, request, resetting;
};

} // namespace game
