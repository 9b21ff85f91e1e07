// The screen of one conversation. It plays the messages one at a time, offers the replies, and ends with the result popup.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include "game/common/records/reward_db.h"
#include "game/common/types/member_type.h"
#include "game/media/music_guards.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/phone/frame/mobile_ui.h"
#include "game/phone/mobile_param.h"
#include <optional>

namespace engine {
class Button;
class Image;
class ListView;
} // namespace engine

namespace game {
using namespace engine;

class MobileReplyPanel;
class PopupMobileTutorial;
class VoicePlayer;

class MobileSMSUI : public MobileUI {
    COMPONENT(MobileSMSUI)
  public:
    void Show(const MobileAnswer& param) override;
    void Hide() override;
    void SetPaused(bool paused) override;

    // Ends whatever is playing, and forgets the member, the conversation and its background.
    void Initialized();
    // Tells the list that a row has another height. An index beyond the rows scrolls to the end.
    void ResetScrollRefreshNot(int row);
    // Stops this voice if it is playing, and otherwise plays it in place of any other.
    Async<> ToggleVoice(long resourceId);
    // Shows a conversation that the player has chosen from the past ones.
    void ShowPastConversation(const MobileGroupDB& group, MobileParam pastData);

    // The voice that a bubble is playing, or null.
    Ref<VoicePlayer> CurVoiceObject;

  private:
    void OnWake() override;
    void OnDisable() override;
    void EndVisit();
    void SetHUD(const MobileParam& param);

    bool IsNotFirstEvent() const { return iComplete || iResetCnt > 0; }

    void OnClickBackSMS();
    void OnStopSound();

    Component* RowAt(int row);
    void ResetScroll();
    void ScrollToEnd();
    void FitList(float coveredHeight);
    void OnDownloadBarState(BackgroundDownloadProgress::ProgressState state);

    void SetData();
    bool SetBranch();
    void OnSend();
    Async<> SendReply(int branch);
    // Shows the message that was read last, after its pause, and with dots while its member types. Returns the message's number.
    Async<int> SetRespReadSMS(int grade);
    // Plays on until a choice waits or the conversation has ended. `shownSeq` is the message shown last, or NoMessage.
    Async<> ReSetSMSList(int shownSeq);
    Async<> CloseConversation(int lastSeq);
    Async<MobileAnswer> ReadOnServer(long gdid, int seq, int branch);
    Async<MobileAnswer> SendClosingRead(int lastSeq);
    Async<> EndGame();

    bool IsTutorialChoice() const;
    void OnPanelChanged(bool isOpen);
    void OnPanelOpened();
    void DisableTutorial();
    void OnSaveRefused();

    void OnReset();
    Async<> Reset();
    Async<> OnClickPastConversation(MEMBER_TYPE member);

    Ref<Image> BgImg;
    Ref<ListView> mLoopListView;
    Ref<Object> objLoading;
    Ref<MobileReplyPanel> replies;
    Ref<Button> ResetButton;
    Ref<PopupMobileTutorial> overlay;
    Placement _ScrollRectOrigin;
    float ProgressHeight = 0;

    MobileParam mPrmInit;
    bool iComplete = false, isShowPast = false;
    int iResetCnt = 0;
    // The conversation has ended in this visit.
    bool IsComplete = false;
    static constexpr int NoMessage = -1;
    // The message that its member is typing, or NoMessage.
    int typingSeq = NoMessage;
    std::optional<RewardDB> _rewardDB;
    // All waits of a visit are in these two, so none of them can reach the next conversation.
    Routine playing, resetting;
    std::optional<MusicLowered> music;
};

} // namespace game
