// A voice call. It replays the lines that were heard before, plays the new ones a touch at a time, and offers the choices.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/member_type.h"
#include "game/phone/mobile_param.h"
#include <optional>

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
    void SetData(const MobileGroupDB& group, const MobileCallDB& call);
    // Reports how far the call has come, and ends it.
    void ExitVoiceCall();
    // Lets a paused voice go on.
    void Resume();

  private:
    void OnWake() override;
    void OnDisable() override;
    void CheckCallList();
    void HearNextLine();
    void ShowData(const MobileBaseDB& line);
    void ShowText();
    void SetScriptUI(MEMBER_TYPE speaker);
    Async<> AdjustTextScroll();
    void ShowTouchAlert(bool isShown);
    void EndSound();
    void OnTouch();

    void SetSelectData(bool isOpen);
    Async<> OnChoiceTap(int index);
    Async<> ClickSelected(int index);
    Async<> SendEndPacket();
    Async<> ShowResult();
    Async<> SendExit();
    Async<> OnEndTap();
    Async<> OnResetTap();
    Async<> Reset();
    Async<MobileAnswer> Act(long seq, long branch, bool showLoading);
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
    size_t playedCount = 0;
    int AddIntimacy = 0;
    Ref<VoicePlayer> _voicePlayer;
    bool isVoiceType = false, isEnableTouch = false, IsCompleted = false;
    // The server has refused a report, so the next exit closes the call without another one.
    bool wasReportRefused = false;
    Routine layingOut, request, resetting;
};

} // namespace game
