// The roulette that draws today's condition: an alarm clock whose three reels spin, stop on the server's result, and reveal it.
#pragma once
#include "game/quests/today_condition_data_manager.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class StoredTween;
class Text;
} // namespace engine

namespace game {

class ClosedNotice;
class CSoundObject;
class RedrawButtons;
class TodayConditionReel;

class PopupTodayCondition : public Popup {
    POPUP(PopupTodayCondition)
  public:
    enum class UI_STATE { NONE = -1, START = 0, ANIMATION = 1, RESULT = 2 };

    // Asks for the condition, and then shows the clock or the result.
    void SetData();
    // While the reels are being stopped, this jumps to the reveal. Otherwise it closes the popup.
    void OnBackKeyPress() override;

    UI_STATE State() const { return cur_state; }

  private:
    using DrawKind = CTodayConditionDataManager::DrawKind;

    void OnWake() override;
    void OnDestroy() override;
    void CheckRenewalMapIcon();

    // Requests and notices.
    Async<> SendPacket_Check();
    Async<> SendPacket_Result(DrawKind kind, std::string transactionId = "");
    Async<> ShowResetNotice(bool refreshesMap);
    Async<> CheckReawake();
    Async<> WatchTimeOut();
    Async<> OfferGold();

    // The states; defined in roulette_states.cpp.
    void EnterState(UI_STATE state);
    void InitStart();
    void InitResult();
    void SetResultData();
    void ShowMessage(bool isShown);
    void ShowResultIcons();
    void SetResultBox();

    // Spinning, stopping and revealing; defined in roulette_states.cpp.
    void OnTouch();
    void OnSkip();
    void RouletteAniStart(bool isRewake);
    Async<> AcceptStopTap();
    Async<> RewakeRouletteAni();
    void RouletteAniStop();
    Async<> RouletteAniStopAfter();
    void StopRouletteSound();
    void RouletteStopAfter();
    Async<> Reveal();
    Async<> RemoveClock();
    void HideWhiteDim();
    void AllStopAni();

    Ref<Text> TitleText, WakeUpMsgText, BuffGuide, RemainTime;
    Ref<Button> CloseButton, SkipButton, TouchButton;
    Ref<Object> TopStringObj, StartObj, BottomStartText, BottomAniText, BG_Bottom, RouletteObj;
    Ref<Object> ResultAniBoxObj, BuffContentObj, RemainTimeObj, sunRing;
    Ref<Image> MemberImg;
    Ref<StoredTween> clockBoxTween, messageTween;
    Ref<ClipPlayer> ClockAni, WhiteDimAni, BuffBoxAni;
    Ref<RedrawButtons> redrawButtons;
    Ref<ClosedNotice> closedNotice;
    std::vector<Ref<TodayConditionReel>> reel;

    UI_STATE cur_state = UI_STATE::NONE;
    TodayConditionInfo conditionData;
    bool isEnableTouchButton = false, isEnableSkip = false, isSendingPacket = false;
    // Set while the result is shown for a condition that was already active, and therefore without a reveal.
    bool isStartResult = false;
    // Set from the moment that the result is known until its reveal begins.
    bool isStopRouletteAni = false;
    // Set once the story map's button is out of date.
    bool isChangeGdid = false;
    Routine spinning, revealing, removingClock, timeOutWatch;
    Ref<CSoundObject> cSoundObject;
};

} // namespace game
