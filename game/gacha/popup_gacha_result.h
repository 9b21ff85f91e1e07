// Presents the cards of a draw: one reveal for a single card; for several a galaxy, a reveal of each, and a grid of all.
// The cards must be in the inventory already.
#pragma once
#include "game/app/core/callback.h"
#include "game/gacha/gacha_data.h"
#include "game/media/music_guards.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Animator;
class Button;
class Image;
class ScrollView;
} // namespace engine

namespace game {

class CharacterCardItemUI;
class CMemberCardItem;
class GachaCardAniController;
class GachaMileageGain;
class GachaRetryButton;
class VideoController_Common;
struct CardClick;
struct RewardDB;

class PopupGachaResult : public Popup {
    POPUP(PopupGachaResult)
  public:
    // Starts the presentation; a record without cards closes the popup. The callback runs when the reveal of a single card has
    // ended, and again at every tap on that card.
    void SetData(const RewardDB& rewardDB, CASH_TYPE price_type, bool isgetMileage, Callback callBack);
    // Hurries the presentation on, or closes the popup once that is over.
    void GoBack();
    // Does so with the sound of a tap.
    void OnBackKeyPress() override;
    // The reveal clips call this to have the card shown or hidden.
    void ShowCardEvent();

    // The popup plays no film, so there is nothing to pause.
    void PauseVideo(bool) {}

    // Shows the last frame of one of the reveal's clips.
    void PlayEndFrame(std::string clip);
    // Plays the sound of a grade, and returns the name of its clip.
    std::string GetAniNameByGrade(int grade);

    bool IsPlayingEfxAction() const { return _isPlayingEfxAction; }

    // Returns the revealed card of a draw that was not paid in gold. It has a Button.
    Ref<Object> TutorialCard() const;

    Ref<Object> TutorialOkButton() const { return _goButtonOK; }

    // Opens the first card on the full screen.
    void TutorialForceDetailCard();

    // The tutorial's result offers neither OK nor a retry: the tutorial shows TutorialOkButton itself.
    bool IsGachaTutorial = false;
    // The retry button draws this product again. Set it after SetData.
    std::optional<GachaData> RetryGachaData;

  private:
    void OnWake() override;
    void OnDestroy() override;
    void SetRewardList(const RewardDB& rewardDB, bool isGetMileage);
    void ShowRewardUI();
    Async<> ActionGetCardCard_One();
    Async<> ActionGetCardCard_Ten();
    Async<> PlayGalaxy();
    Async<bool> WatchReveal();
    void ShowGetCards();
    void ReserveGridCells(int count);
    float HiddenGridHeight() const;
    Async<> ActionShowResultCard();
    double ShowGridCard(int index);
    void ShowMileage();
    void OfferButtons();
    void ShowEffectOfDraw();
    bool TakeTap();
    void OnBtnDetailCard(long cardId);
    void OnBtnCardInfo(const CardClick& click);
    void OnBtnRetry();
    void FinishVideo();

    Ref<GachaCardAniController> Effect() const { return _isGoldGacha ? _goGoldAni : _goGemAni; }

    Ref<Image> _mainBG;
    Ref<Object> _goTitle, _goButtonOK, _goGalaxy01, _goCardsLayout, grid, topGradeOmen, tapHint, VideoObj;
    Ref<Button> touchArea, _goSkip, okButton, VideoPlayObj;
    Ref<ScrollView> cardsView;
    // Null unless the layout brings a film.
    Ref<VideoController_Common> videoController;
    Ref<Animator> galaxy;
    Ref<GachaCardAniController> _goGoldAni, _goGemAni;
    Ref<GachaMileageGain> mileage;
    Ref<GachaRetryButton> _goBtnRetry;
    std::vector<Ref<CharacterCardItemUI>> _arrCards;

    std::vector<long> cardRewards;
    Routine _coActionTenGacha;
    Callback _callBack;
    std::optional<MusicPaused> silence; // during the presentation
    bool _isPlayingEfxAction = false, _isClickScreen = false, _isPlayOneSkip = false, _isGoldGacha = false, isPlayingVideo = false;
};

} // namespace game
