/*
 * Reveals the cards of a draw and then offers the way out or a retry. SetData collects the card
 * ids and starts one of two routines: a single card is revealed by itself, while any other number
 * passes through the galaxy, one reveal for each card and a grid of all cards. Taps reach the
 * routines through the flag _isClickScreen, which TakeTap consumes. While _isPlayingEfxAction is
 * set, the back key hurries the show instead of closing the popup. The gacha screen stays hidden
 * behind the result until GoBack or OnDestroy shows it again.
 */
#include "game/gacha/popup_gacha_result.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/common/records/reward_db.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/shared_parameter.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/result/gacha_card_ani_controller.h"
#include "game/gacha/result/gacha_mileage_gain.h"
#include "game/gacha/result/gacha_retry_button.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/video_controller_common.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/publisher/crash_report.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/player/reward_effect_slot.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupGachaResult::Kind = POPUP_TYPE::GACHA_RESULT;
// The paths name children of the popup's layout, so both must change together. BtnArea holds the
// confirm and the retry button, and only videoController is marked as optional.
DESCRIBE(PopupGachaResult, Popup, FIELD(_mainBG, "MainBg"), FIELD(touchArea, "TouchArea"), FIELD(_goTitle, "SafeArea/Title"),
         FIELD(_goSkip, "SafeArea/Skip"), FIELD(_goButtonOK, "SafeArea/BtnArea"), FIELD(okButton, "SafeArea/BtnArea/Btn"),
         FIELD(_goBtnRetry, "SafeArea/BtnArea/Btn_Retry"), FIELD(_goGalaxy01, "Fx_CardGacha_Galaxy01"),
         FIELD(galaxy, "Fx_CardGacha_Galaxy01/Fx_CardGacha_Galaxy01"), FIELD(_goGoldAni, "Fx_CardGacha_Gold_rebuild_01"),
         FIELD(_goGemAni, "Fx_CardGacha_Gem_rebuild_01"), FIELD(_goCardsLayout, "SafeArea/Layouts"),
         FIELD(cardsView, "SafeArea/Layouts/CardsLayout"), FIELD(grid, "SafeArea/Layouts/CardsLayout/New_GachaCardListContainer"),
         FIELD(mileage, "SafeArea"), FIELD(topGradeOmen, "Fx_CardGacha_Galaxy01/TopGradeOmen"), FIELD(tapHint, "SafeArea/TapHint"),
         FIELD(VideoObj, "Video"), FIELD(VideoPlayObj, "Video/TapArea"), FIELD(videoController, "Video/Controller", Optional),
         METHOD(PlayEndFrame));

static constexpr double SecondsBeforeButtons = 1;

static void StopEffectSounds() { CSoundManager::StopSound(SoundCategory::Effect); }

static void ShowGachaScreen() {
    // The result can also be open without the gacha screen, and then there is nothing to show.
    if (Ref<GachaCanvasManager> screen = GachaCanvasManager::Instance()) screen->GachaUIObject()->SetActive(true);
}

// Returns the owned card. A missing one is reported, and null.
static Ref<CMemberCardItem> FindWonCard(long cardId) {
    Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(cardId);
    if (!card)
        CCorvaneCrashReport::ReportCrashLog("[GachaResult Not Find CInventoryManager]",
                                            Format("CMemberCardItem is Null..!! GDID :{0}", cardId));
    return card;
}

// A missing card is not reported here, because its reveal reports it later through FindWonCard.
static bool IsTopGrade(long cardId) {
    Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(cardId);
    return card && card->GetMemberCardItemAttr()->Grade >= TopGrade;
}

void PopupGachaResult::OnWake() {
    VideoObj->SetActive(false);
    VideoPlayObj->Bind(this, &Self::FinishVideo, ShortRest);
    if (TutorialManager::Instance().CurrentStep < TutorialSteps::Lobby) {
        _mainBG->SetColor(StyleColor("gacha-veil"));
        _mainBG->SetBottomColor(StyleColor("gacha-veil"));
    }
    // The tap is only noted here. The running routine picks it up at its next frame.
    touchArea->Bind(this, [this] { _isClickScreen = true; });
    _goSkip->Bind(this, &Self::ShowGetCards);
    okButton->Bind(this, &Self::OnBackKeyPress);
    _goBtnRetry->GetObject().Get<Button>()->Bind(this, &Self::OnBtnRetry, LongRest);
}

// Whatever has removed the popup, the player gets the screen back, unless the next result has taken over.
void PopupGachaResult::OnDestroy() {
    if (Stage::IsQuitting() || CPopupManager::FindShowPopup(Kind)) return;
    ShowGachaScreen();
}

void PopupGachaResult::SetData(const RewardDB& rewardDB, CASH_TYPE price_type, bool isgetMileage, Callback callBack) {
    silence.emplace();
    // A caller that offers a retry must set RetryGachaData after this call.
    RetryGachaData.reset();
    // A reward of gold alone, for example, has nothing to reveal, so the popup takes the back
    // key's way out.
    if (rewardDB.mcards.empty()) return OnBackKeyPress();

    _callBack = callBack;
    _isGoldGacha = price_type == CASH_TYPE::GOLD;
    SetRewardList(rewardDB, isgetMileage);
    ShowRewardUI();
}

// The inventory holds a copy of an evolved card under the id of its current stage.
void PopupGachaResult::SetRewardList(const RewardDB& rewardDB, bool isGetMileage) {
    cardRewards.clear();
    // A card with gdid 100 and inven.gdid 205 is looked up as 205; with inven.gdid 0 it is looked
    // up as 100.
    for (const RewardDB::cardReward& card : rewardDB.mcards) cardRewards.push_back(card.inven.gdid > 0 ? card.inven.gdid : card.gdid);
    mileage->SetGain(isGetMileage ? rewardDB.mileage.value_or(0) : 0);
}

void PopupGachaResult::ShowRewardUI() {
    _isPlayOneSkip = false;
    _isPlayingEfxAction = true;
    // A tap left over from before must not skip the first reveal.
    _isClickScreen = false;
    // The routine for many cards is kept in a member because ShowGetCards has to stop it. The
    // single reveal needs no handle, as a tap cuts it short from inside.
    if (cardRewards.size() == 1) RunWhileShown(ActionGetCardCard_One());
    else _coActionTenGacha = ActionGetCardCard_Ten();
}

// Reading clears the flag, so one tap serves one wait: the tap that cuts a reveal short does not
// also move on to the next card.
bool PopupGachaResult::TakeTap() { return std::exchange(_isClickScreen, false); }

// Any price other than gold shows the gem effect, including mileage and adverts.
void PopupGachaResult::ShowEffectOfDraw() {
    _goGoldAni->SetActive(_isGoldGacha);
    _goGemAni->SetActive(!_isGoldGacha);
}

// Waits for the end of the running reveal. Returns whether a tap has cut it short.
Async<bool> PopupGachaResult::WatchReveal() {
    while (Effect()->IsPlaying()) {
        if (TakeTap()) {
            Effect()->Skip();
            Effect()->Card()->SetActive(true);
            StopEffectSounds();
            co_return true;
        }
        co_await NextFrame();
    }
    co_return false;
}

Async<> PopupGachaResult::ActionGetCardCard_One() {
    // If the card is missing, only the reveal is left out. The title, the callback and the buttons
    // still follow, so the player is not stuck.
    if (Ref<CMemberCardItem> card = FindWonCard(cardRewards.front())) {
        ShowEffectOfDraw();
        Effect()->RevealSingle(card, {this, &Self::OnBtnDetailCard});
        CSoundManager::PlayEffect(_isGoldGacha ? effect_GachaGold_1T : effect_GachaGem_1T);
        co_await WatchReveal();
        CSoundManager::PlayEffect(SE_Get_Card);
        Effect()->Card()->Get<Button>()->SetInteractable(true);
    }
    touchArea->SetActive(false);
    _goTitle->SetActive(true);
    ShowMileage();
    _callBack();
    co_await Seconds(SecondsBeforeButtons);
    // In the tutorial no buttons are offered; the callback above carries it on.
    if (!IsGachaTutorial) OfferButtons();
    // Until this point the back key counts as a tap and does not close the popup.
    _isPlayingEfxAction = false;
}

Async<> PopupGachaResult::PlayGalaxy() {
    constexpr double SecondsBeforeSound = 1.35;
    constexpr float EndOfFlight = 0.97f;
    _goGalaxy01->SetActive(true);
    galaxy->Play(_isGoldGacha ? "Fx_Gold_Gacha_Galaxy01" : "Fx_Gem_Gacha_Galaxy01");
    // Taps during this wait are kept in the flag, so an early one ends the flight as soon as the
    // loop below begins.
    co_await Seconds(SecondsBeforeSound);
    CSoundManager::PlayEffect(_isGoldGacha ? Gold_Gacha_Galaxy : Gem_Gacha_Galaxy);
    // The omen gives away beforehand that at least one card is of the top grade.
    topGradeOmen->SetActive(std::ranges::any_of(cardRewards, IsTopGrade));
    while (galaxy->NormalizedTime() < EndOfFlight && !TakeTap()) co_await NextFrame();
    StopEffectSounds();
    _goGalaxy01->SetActive(false);
}

Async<> PopupGachaResult::ActionGetCardCard_Ten() {
    co_await PlayGalaxy();
    _goSkip->SetActive(true);
    ShowEffectOfDraw();
    for (size_t i = 0; i < cardRewards.size(); ++i) {
        Ref<CMemberCardItem> card = FindWonCard(cardRewards[i]);
        // A missing card is passed over without waiting for a tap.
        if (!card) continue;
        _isPlayOneSkip = false;
        CSoundManager::PlayEffect(_isGoldGacha ? effect_GachaGold_10T : effect_GachaGem_10T);
        Effect()->RevealOneOfMany(card);
        // The flag tells ShowCardEvent that this card's reveal was cut short.
        _isPlayOneSkip = co_await WatchReveal();
        Effect()->ShowNewMark();
        CSoundManager::PlayEffect(SE_Get_Card);
        // The hint is visible only during the wait for the next tap and goes at the end of each
        // round.
        Shown hint(tapHint);
        while (!TakeTap()) co_await NextFrame();
    }
    // This stops the very routine that calls it, so no work may be added after this line.
    ShowGetCards();
}

// In a draw of many, the card object stays active only if its reveal was skipped. The flag is
// cleared here, so it counts for one card.
void PopupGachaResult::ShowCardEvent() {
    bool wasSkipped = std::exchange(_isPlayOneSkip, false);
    Effect()->Card()->SetActive(cardRewards.size() == 1 || wasSkipped);
}

// The skip button, the back key and the end of the last reveal all lead here. The reveal routine
// is stopped before the effect is cleared, or it could start another card behind the grid.
void PopupGachaResult::ShowGetCards() {
    StopEffectSounds();
    _coActionTenGacha.Stop();
    _isPlayOneSkip = false;
    // The back key can lead here during the galaxy, before the reveal routine has chosen the
    // effect.
    ShowEffectOfDraw();
    Effect()->Clear();
    _goGalaxy01->SetActive(false);
    touchArea->SetActive(false);
    _goSkip->SetActive(false);
    tapHint->SetActive(false);
    _goTitle->SetActive(true);
    _goCardsLayout->SetActive(true);
    RunWhileShown(ActionShowResultCard());
}

// The cells take their places before any card appears, so that the grid is centred and stands still.
void PopupGachaResult::ReserveGridCells(int count) {
    while (grid->ChildCount() < count) grid->Child(0)->Copy(grid, Format("Slot{0}", grid->ChildCount() + 1));
    // The widgets are collected after the copies are made, so that each index of cardRewards has
    // one. With ten cells and eleven cards, the loop above has added Slot11.
    _arrCards = grid->AllInChildren<CharacterCardItemUI>(true);
    for (Ref<CharacterCardItemUI> card : _arrCards) card->Init();
    RewardEffectSlot::InEvenRows(grid, count);
    for (Ref<Object> cell : grid->Children()) cell->SetActive(true);
    cardsView->GetObject().Get<Clip>()->SetEnabled(HiddenGridHeight() > 0); // The effects of a grid that fits reach beyond it.
}

// Returns how much of the grid does not fit into its view.
float PopupGachaResult::HiddenGridHeight() const { return std::max(0.f, grid->GetSize().y - cardsView->GetObject().GetSize().y); }

// Returns the seconds to wait before the next card.
double PopupGachaResult::ShowGridCard(int index) {
    constexpr double UsualPause = 0.2, TopGradePause = 0.4;
    Ref<CMemberCardItem> card = FindWonCard(cardRewards[index]);
    // The cell of a missing card stays in place, so the later cards keep their indices, and no
    // time is lost on it.
    if (!card) return 0;

    Ref<CharacterCardItemUI> widget = _arrCards[index];
    Object& slot = widget->GetObject().Parent();
    slot.SetActive(true);
    widget->SetData(card, {this, &Self::OnBtnCardInfo});
    // The cards accept presses only once the whole grid is filled; ActionShowResultCard enables
    // them together.
    widget->GetObject().Get<Button>()->SetInteractable(false);

    int grade = card->GetMemberCardItemAttr()->Grade;
    bool isTop = grade == TopGrade;
    slot.Find("Fx_CardGacha4starGet")->SetActive(grade == RareGrade);
    slot.Find("Fx_CardGacha5starGet")->SetActive(isTop);
    slot.Get<ClipPlayer>()->Play(isTop ? "Fx_PopupGachaResult_5starCardGet" : "Fx_PopupGachaResult_CardGet");
    CSoundManager::PlayEffect(isTop ? effect_Gacha_special : effect_Gacha_normal);
    return isTop ? TopGradePause : UsualPause;
}

Async<> PopupGachaResult::ActionShowResultCard() {
    constexpr float ScrollSeconds = 0.2f;
    int count = int(cardRewards.size());
    ReserveGridCells(count);
    for (int i = 0; i < count; ++i) {
        // The view moves down in equal steps: with 300 units hidden and ten cards, it is at 30
        // after the first, 150 after the fifth and 300 after the last. A grid that fits stays at
        // 0.
        cardsView->ScrollTo({0, HiddenGridHeight() * float(i + 1) / float(count)}, ScrollSeconds);
        // The argument is evaluated first, so the card appears and then its own pause follows.
        co_await Seconds(ShowGridCard(i));
    }
    cardsView->ScrollTo({}, ScrollSeconds); // The player looks through a tall grid from its first row.
    for (Ref<CharacterCardItemUI> card : _arrCards) card->GetObject().Get<Button>()->SetInteractable(true);
    CSoundManager::PlayEffect(SE_Common_LuckyBox_001);
    if (mileage->HasGain()) CSoundManager::PlayEffect(UI_Mileage_Gage);
    ShowMileage();
    co_await Seconds(SecondsBeforeButtons);
    OfferButtons();
    _isPlayingEfxAction = false;
}

void PopupGachaResult::ShowMileage() {
    silence.reset();
    // The mileage runs beside the caller, so the wait before the buttons starts at the same time.
    RunWhileShown(mileage->ActionShowMileage());
}

void PopupGachaResult::OfferButtons() {
    if (RetryGachaData) _goBtnRetry->SetRetryButton(*RetryGachaData);
    IgnoreTapsAtFirst(_goBtnRetry->GetObject()); // It appears while the player may still hurry the cards on, and spends gold at once.
    // This object holds both buttons, so it is shown last, after the retry button has been set up.
    _goButtonOK->SetActive(true);
}

void PopupGachaResult::OnBtnRetry() {
    CGachaManager& gacha = CGachaManager::Instance();
    // A press during a running request does nothing, not even the sound. An accepted one passes
    // through GachaButtonClick, so the price is checked again, and the answer removes this popup.
    if (RetryGachaData && !gacha.IsWaitClickGacha()) {
        CSoundManager::PlayTouchSound();
        gacha.GachaButtonClick(*RetryGachaData);
    }
}

void PopupGachaResult::FinishVideo() {
    if (videoController) videoController->ForceFinish();
}

void PopupGachaResult::OnBtnDetailCard(long cardId) {
    CardPopups::ShowPopupCardBigScreen(cardId, false);
    // The same callback has already run at the end of the reveal, so it can run more than once.
    _callBack();
}

void PopupGachaResult::OnBtnCardInfo(const CardClick& click) { CardPopups::ShowPopupCardBigScreen(click.Card); }

// This looks at the gem effect only, so it fits a tutorial draw whose price is not gold.
Ref<Object> PopupGachaResult::TutorialCard() const { return _goGemAni->Card(); }

// Unlike a press on the card, this does not run the callback.
void PopupGachaResult::TutorialForceDetailCard() {
    if (!cardRewards.empty()) CardPopups::ShowPopupCardBigScreen(cardRewards.front(), false);
}

void PopupGachaResult::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    GoBack();
}

// The back key works in layers: it ends a video first, then shortens a reveal, and closes the
// popup only when neither is running. While the grid is filling, it has no effect.
void PopupGachaResult::GoBack() {
    if (isPlayingVideo) return FinishVideo();
    if (_isPlayingEfxAction) {
        if (cardRewards.size() == 1) _isClickScreen = true;
        else if (_coActionTenGacha.IsRunning()) ShowGetCards();
        return;
    }
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    bool isInGacha = contents == CONTENTS_TYPE::GACHA || contents == CONTENTS_TYPE::EVENT_GACHA;
    ShowGachaScreen();
    // The popup can close before ShowMileage has released this, as it does for a reward without
    // cards.
    silence.reset();
    // Music that is already playing goes on; a track is started only when there is none.
    if (!CSoundManager::IsHaveBGM()) CSoundManager::PlayBGMSound(isInGacha ? SoundLocationType::OST_018 : SoundLocationType::MAIN_LOBBY);
    StopRoutines();
    Close();
    // The routine belongs to the other manager, because those of this popup have just been
    // stopped.
    CAlramManager::Instance().RunWhileAlive(CAlramManager::ShowHookShop());
}

void PopupGachaResult::PlayEndFrame(std::string clip) { Effect()->ShowLastFrame(clip); }

// Besides choosing the clip, this plays the grade's sound, so call it once for each reveal. Grades
// below RareGrade share the last clip and sound.
std::string PopupGachaResult::GetAniNameByGrade(int grade) {
    if (grade >= TopGrade) {
        CSoundManager::PlayEffect(CardGacha_Galaxy_5);
        return "Fx_CardGacha01_dev01";
    }
    CSoundManager::PlayEffect(grade == RareGrade ? CardGacha_Galaxy_4 : CardGacha_Galaxy_3);
    return grade == RareGrade ? "Fx_CardGacha01_dev02" : "Fx_CardGacha01_dev03";
}

} // namespace game
