// The last block of the main tutorial. It leads from the story map through the lobby into the album, hands out the cards of the
// first photo, has the player take it, and explains the big view. The scene change on the way closes it, and the lobby opens it again.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class PopupPhotoAlbumTutorial : public TutorialOverlay {
    POPUP(PopupPhotoAlbumTutorial)
  public:
    enum class Step {
        Mission_Talk_1,
        Mission_Talk_2,
        Mission_Talk_3,
        UnLock_PhotoAlbum,
        In_PhotoAlbum_Dec,
        Action_ShowSetAlbum,
        Dec_SnapShot_1,
        Dec_SnapShot_2,
        Skip1_GetCard,
        Force_Photo,
        Dec_NeedCardPopup_1,
        Dec_NeedCardPopup_2,
        Dec_NeedCardPopup_3,
        Dec_NeedCardPopup_4,
        Skip2_Force_OKButton,
        Action_SnapShot,
        Dec_Photo,
        Force_DownLoadButton,
        Dec_DownLoadButton,
        Dec_Reward_Button_1,
        Dec_Reward_Button_2,
        Max
    };

    void Init();
    // Begins at the step that the scene and the saved tutorial step call for. For any other saved step nothing is shown.
    void OpenUI();
    void OnBackKeyPress() override;

  private:
    // The members' pictures with their text boxes, by where they stand.
    enum Speaker { OnMap, Large, AboveSet, BelowFirstPhoto, AboveViewer, BelowNeededCards, SpeakerCount };

    void OnSkip() override;

    // The script. Each step is a coroutine that ends when the next one is due.
    Async<> PlayFrom(Step first);
    Async<> EnterAlbumAndPlayFrom(Step first);
    Async<> PlayCurStep();
    Async<> WaitForAlbum();
    Async<> Finish(bool isSkip);

    Async<> LeaveStoryMap();
    Async<> UnlockAlbum();
    Async<> GuideToPlayButton(Ref<Object> play);
    Async<> ShowSet();
    Async<> ExplainSnapShot(int pose, int text);
    Async<> GiveCards();
    Async<> SaveAndShowCards();
    Async<> ForceFirstPhoto();
    Async<> ExplainNeededCards(int text, bool isDimmed);
    Async<> ForceOkButton();
    Async<> CoverOkButton(Ref<Popup> popup);
    Async<> SaveBeforeSnapShot();
    Async<> OpenViewer();
    Async<> ExplainPhoto();
    Async<> PointAtDownload();
    Async<> PointAtReward();

    void HideSpeakers();
    // Shows a speaker with one of the numbered texts, and waits for a tap. Taps are ignored while the text appears.
    Async<> Talk(Speaker speaker, int text);
    void ShowText(Speaker speaker, int text);

    void OnBtnNextStep() { dimTapped(true); }

    void PlayNextStep() override { advanced(true); }

    void OnLiftedPhotoTapped();

    std::vector<Ref<Object>> _arrGoImage;
    Ref<Object> _goDimmBG2, _goBackBtn, _goSnapShot, _goBtnGlow5, _goBtnGlow9, _goPhotoGlow, _goCardPos, _goGetCardText;
    // A copy of the part of the big view that is being explained.
    Ref<Object> viewerCopy;
    Step _eCurStep = Step::Max;
    // Set if the next save follows a skip.
    bool _isSkipLog = false;
    Event<bool> dimTapped, advanced;
};

} // namespace game
