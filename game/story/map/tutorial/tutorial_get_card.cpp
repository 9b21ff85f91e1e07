/*
 * Reveals one or two newly given cards as a coroutine held in `script`. Init adds both effects
 * hidden, so it must run before StageMapCardGet, which picks one of them and starts the matching
 * sequence. Both sequences are built from BuildUp, RestUntilTap and Reveal, and end in Remove.
 * Skipping puts ShowGetCard in place of the running sequence. A null m_AniEff means that no reveal
 * has started, and then a tap or a skip simply closes the overlay.
 */
#include "game/story/map/tutorial/tutorial_get_card.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/cards/widgets/effect_character_card_ui.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/story/map/main_stream_map_control.h"
#include "game/story/map/map_helpers.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE TutorialGetCard::Kind = POPUP_TYPE::TUTORIAL_CARD_GET;
DESCRIBE(TutorialGetCard, TutorialOverlay, FIELD(stage, "Stage"), FIELD(lineBox, "TextBox"), FIELD(m_CardGetText, "TextBox/Text"),
         FIELD(prompt, "Prompt"));

// Each case pairs a card with its member's line, and the key numbers don't follow the order of the
// members. MEMBER_NONE falls to the default, whose card 0 then goes through IsOwned like any
// other.
TutoCard TutorialGetCard::GetMemberIDandString(MEMBER_TYPE member) {
    switch (member) {
        using enum MEMBER_TYPE;
        case MEMBER_BEXO: return {301100007, "Tuto_Get_Card_4"};
        case MEMBER_PELUN: return {302100003, "Tuto_Get_Card_2"};
        case MEMBER_DRAVO: return {303100005, "Tuto_Get_Card_3"};
        case MEMBER_TOVIK: return {304100004, "Tuto_Get_Card_1"};
        case MEMBER_ELVO: return {305100005, "Tuto_Get_Card_7"};
        case MEMBER_FENRO: return {306100003, "Tuto_Get_Card_6"};
        case MEMBER_GAVRO: return {307100005, "Tuto_Get_Card_5"};
        default: return {};
    }
}

static Ref<Object> AddHiddenEffect(Ref<Object> parent, int assetId) {
    Ref<Object> effect = AddTemplate(parent, CAssetPathFinder::Get_Path(assetId));
    effect->SetActive(false);
    return effect;
}

void TutorialGetCard::Init() {
    m_CardGachaEffectObject = AddHiddenEffect(stage, CAssetPathFinder::STAGE_MAP_TUTO_CARD_GET_ONE);
    m_CardGachaEffectObject2 = AddHiddenEffect(stage, CAssetPathFinder::STAGE_MAP_TUTO_CARD_GET_TWO);
    dim->Get<Button>()->Bind(this, &Self::OnDimTapped);
    ShowSkipButton();
}

// During a reveal this only makes the sound, since the sequences wait for taps on `dim`
// themselves. Without one it closes the overlay, so the player is not stuck when the first card is
// not owned.
void TutorialGetCard::OnDimTapped() {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    if (!m_AniEff) Remove();
}

static bool IsOwned(const TutoCard& card) { return CInventoryManager::IsHaveMemberCardItem(card.CardID); }

void TutorialGetCard::StageMapCardGet(MEMBER_TYPE memberType, MEMBER_TYPE memberType2, Ref<MainStreamMapControl> mapControl) {
    // Stored before the ownership test, because Remove needs it even when no reveal starts.
    m_MapControl = mapControl;
    m_Tutocard = GetMemberIDandString(memberType);
    if (!IsOwned(m_Tutocard)) return;
    // A second card that is not owned leaves m_Tutocard2 empty, which selects the one-card effect,
    // clips and ending throughout.
    if (TutoCard second = GetMemberIDandString(memberType2); IsOwned(second)) m_Tutocard2 = second;

    Ref<Object> effect = m_Tutocard2 ? m_CardGachaEffectObject2 : m_CardGachaEffectObject;
    effect->SetActive(true);
    m_AniEff = effect->Find("Fx_CardGacha01")->Get<ClipPlayer>();
    m_Card = m_AniEff->Find<EffectCharacterCardUI>("Fx_CardMaking01");
    m_Card->Init(true);
    ShowCard(m_Tutocard);
    script = m_Tutocard2 ? TwoCardEffect() : CardEffect();
}

void TutorialGetCard::ShowCard(const TutoCard& card) {
    m_Card->OpenUI(CInventoryManager::GetMemberCard(card.CardID));
    m_CardGetText->SetText(GetString(card.MemberString));
}

// The reveals. Taps count only while no clip plays.

Async<> TutorialGetCard::CardEffect() {
    co_await BuildUp("Fx_CardGacha_Tut01_01", "Fx_CardGacha_Tut01_02");
    co_await Reveal("Fx_CardGacha_Tut01_03");
    Remove();
}

Async<> TutorialGetCard::TwoCardEffect() {
    constexpr float ChangeRestsAt = 2.f / 3;
    co_await BuildUp("Fx_CardGacha_Tut02_01", "Fx_CardGacha_Tut02_02");
    co_await Reveal("Fx_CardGacha_Tut02_05");
    // Hides the first member's line while the cards change. Reveal shows the box again, by then
    // with the second text.
    lineBox->SetActive(false);
    m_AniEff->Play("Fx_CardGacha_Tut02_04");
    co_await ClipReaches(m_AniEff, "Fx_CardGacha_Tut02_04", ChangeRestsAt);
    co_await RestUntilTap();
    // The card is swapped while the change clip is stopped, so the same reveal clip can then play
    // for the second card.
    ShowCard(*m_Tutocard2);
    co_await Reveal("Fx_CardGacha_Tut02_05");
    Remove();
}

Async<> TutorialGetCard::BuildUp(std::string entryClip, std::string buildUpClip) {
    constexpr float RestsAt = 0.5f;
    m_AniEff->Play(entryClip);
    // The entry clip runs to its end, but the build-up clip is stopped on the way, at RestsAt,
    // until a tap.
    co_await m_AniEff->End();
    m_AniEff->Play(buildUpClip);
    co_await ClipReaches(m_AniEff, buildUpClip, RestsAt);
    co_await RestUntilTap();
}

Async<> TutorialGetCard::RestUntilTap() {
    m_AniEff->Stop();
    Shown shown(prompt);
    co_await NextTap(dim);
}

Async<> TutorialGetCard::Reveal(std::string clip) {
    m_AniEff->Play(clip);
    CSoundManager::PlayEffect(SE_CardGacha_Galaxy);
    co_await m_AniEff->End();
    CSoundManager::PlayEffect(SE_Get_Card);
    lineBox->SetActive(true);
    co_await NextTap(dim);
}

// Skipping asks no question.
void TutorialGetCard::OnSkipButton() {
    // Cuts off the reveal's sounds. The click must come after this, or it would be stopped with
    // them.
    CSoundManager::StopSound(SoundCategory::Effect);
    CSoundManager::PlayEffect(UI_Common_Button_L);
    OnSkip();
}

void TutorialGetCard::OnBackKeyPress() {
    if (HasSkip()) OnSkip();
}

void TutorialGetCard::OnSkip() {
    if (!m_AniEff) return Remove();
    // With the button gone, a second press cannot start the final picture again.
    ShowSkipButton(false);
    script = ShowGetCard();
}

Async<> TutorialGetCard::ShowGetCard() {
    // The two-card reveal ends on the second card, so a skip at any point goes straight to that
    // one, even if the first has not been shown yet.
    if (m_Tutocard2) ShowCard(*m_Tutocard2);
    m_AniEff->Play(m_Tutocard2 ? "Fx_CardGacha_Tut02_03" : "Fx_CardGacha_Tut01_04");
    lineBox->SetActive(true);
    co_await NextTap(dim);
    Remove();
}

void TutorialGetCard::Remove() {
    if (m_MapControl) m_MapControl->PlayLastSlotEffect();
    ShowStoryHeader();
    TutorialManager& tutorial = TutorialManager::Instance();
    // Only a reveal at the DravoCard step moves the tutorial on. The manager runs the save,
    // because this overlay closes right after.
    if (tutorial.CurrentStep == TutorialSteps::DravoCard)
        tutorial.RunWhileAlive(TutorialManager::SaveTutorialStep(TutorialSteps::DravoCardClosed, false, true));
    Close();
}

} // namespace game
