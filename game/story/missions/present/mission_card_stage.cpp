/*
 * Presents cards by copying a template into the container and cross-fading the new copy with the
 * one before it. ShowCard chooses the template by what is on the device, then fills the copy with
 * a film or, through ShowPicture, with a still. p_currentSlot and p_prevSlot hold the two living
 * copies. One media player serves all cards: it is closed before each new card and follows the
 * mission's pause state.
 */
#include "game/story/missions/present/mission_card_stage.h"
#include "engine/anim/animator.h"
#include "engine/anim/stored_tween.h"
#include "engine/data/files.h"
#include "engine/media/media_player.h"
#include "engine/ui/image.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/loading/resource_data_save.h"
#include "game/cards/card_management_manager.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/patch/lists/resource_updater.h"
#include "game/patch/lists/updater_factory.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/option_parameter.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/widgets/select_item_control.h"
#include <filesystem>

namespace game {

DESCRIBE(MissionCardStage, Component, FIELD(high, "High"), FIELD(low, "Low"), FIELD(container, "CardContainer"),
         FIELD(m_MediaPlayer, "Movie", Optional));

constexpr float CrossFadeSeconds = 1;

// Asks for the local file, so a resource that is known in the data but not downloaded counts as
// missing.
static bool CheckDownloadFile(const CResourceData& resource) {
    return UpdaterFactory::GetResourceFileUpdater().HasLocalResourceByTag(resource.ToDownlodTag());
}

static void RestartTweens(const Object& object, std::initializer_list<const char*> ids) {
    for (const char* id : ids)
        for (Ref<StoredTween> tween : StoredTween::On(object, id, true)) tween->Restart();
}

static void PlayTwinkle(const Object& slot, const char* state) {
    Ref<Object> twinkle = slot.Find("Fx_FadeTwincle01");
    twinkle->SetActive(true);
    twinkle->Get<Animator>()->Play(state);
}

long MissionCardStage::ShownCardId(const CMemberCardItem& card) {
    return CardManagementManager::GetRepresentCardIndex(card, card.represent);
}

void MissionCardStage::OnWake() {
    // The templates stay hidden; ShowCard activates only their copies.
    high->SetActive(false);
    low->SetActive(false);
    // Both handlers are bound only if there is a player, which is why OnPauseState and
    // IgnoreOnError use it without a check.
    if (!m_MediaPlayer) return;
    m_MediaPlayer->happened.Bind(this, &Self::OnMediaPlayerEvent);
    CPauseManager::Instance().isMissionPauseState.BindChanges(this, &Self::OnPauseState);
}

void MissionCardStage::Clear() {
    HideMovie();
    ObjectHelpers::DestroyAllChild(container);
    // The references are dropped with the copies, so that the next ShowCard finds no earlier card
    // to fade out.
    p_currentSlot = {};
    p_prevSlot = {};
}

bool MissionCardStage::ShowCard(const CMemberCardItem& card) {
    auto shown = CItemManager::GetMemberCardData(ShownCardId(card));
    // If the representing stage has no data, the card's own attributes stand in.
    if (!shown) shown = card.GetMemberCardItemAttr();
    auto resource = CResourceManager::GetRourceData(shown->ResourceID > 0 ? shown->ResourceID : shown->ThumbnailID);
    // With no ResourceID, the resource is the thumbnail's, so isLarge can hold although there is
    // no large picture. hasLargePicture below therefore tests the id again.
    bool isLarge = resource && CheckDownloadFile(*resource) && !resource->IsPacker();

    // For cards A, B and C in turn, the third call destroys A, makes B the previous slot and
    // copies a template for C. Shifting before destroying would lose the reference to A.
    if (p_prevSlot) p_prevSlot->Destroy();
    p_prevSlot = p_currentSlot;
    p_currentSlot = (isLarge ? high : low)->Copy(container);
    p_currentSlot->SetActive(true);
    PlayTwinkle(*p_currentSlot, "Fx_Play01");
    if (p_prevSlot) {
        PlayTwinkle(*p_prevSlot, "Fx_Play02");
        FadeTo(*p_prevSlot, 0, CrossFadeSeconds);
    }
    HideMovie();
    if (!resource) return false;
    // A film that cannot be opened from disk goes on to ShowPicture and appears as its thumbnail.
    if (resource->IsMovie() && SetMovieCardFromDisk(*resource)) {
        p_currentSlot->Find("CardImg")->SetActive(false);
        return false;
    }
    bool hasLargePicture = isLarge && shown->ResourceID > 0 && !resource->IsMovie();
    ShowPicture(*shown, hasLargePicture ? resource : nullptr);
    return !resource->IsMovie();
}

void MissionCardStage::ShowPicture(const CMemberCardItemAttr& card, std::shared_ptr<const CResourceData> largePicture) {
    constexpr float StartAlpha = 0.5f;
    constexpr int GradesWithBackground = 3;
    Ref<Image> image = p_currentSlot->Find("CardImg")->Get<Image>();
    image->SetSprite(ResourceLookups::GetSprite(largePicture ? card.ResourceID : card.ThumbnailID));
    if (largePicture) p_currentSlot->GetOrAdd<ResourceDataSave>()->SaveResourceData(largePicture);
    // The new card starts half visible rather than invisible, so the stage does not go empty while
    // the earlier one fades.
    GameObjectHelperUtils::SetCanvasGroupAlpha(p_currentSlot, StartAlpha);
    FadeTo(*p_currentSlot, 1, CrossFadeSeconds);
    RestartTweens(image->GetObject(), {"CARDIMG_SCALE", "CARDIMG_COLOR"});

    Ref<SelectItemControl> backgrounds = p_currentSlot->Find("CardBGs")->Get<SelectItemControl>();
    // Grades 1 to 3 use backgrounds 0 to 2, so grade 2 selects index 1. A higher grade shows none.
    if (card.Grade > GradesWithBackground) return backgrounds->DeselectAll();
    backgrounds->Select(card.Grade - 1);
    RestartTweens(backgrounds->GetObject(), {"CARDBG_SCALE", "CARDBG_COLOR"});
}

// Films.

bool MissionCardStage::SetMovieCardFromDisk(const CResourceData& film) {
    std::optional<std::string> file = JoinSafely(ResourceUpdater::SavePath(), film.ResourceFullPathWithExtension());
    // With an error code, exists reports a file system error as a missing file instead of
    // throwing.
    std::error_code ignored;
    if (!m_MediaPlayer || !file || !std::filesystem::exists(*file, ignored)) return false;
    m_MediaPlayer->SetActive(true);
    // A running voice is stopped first, since the film plays at the voice volume and the two would
    // overlap.
    CSoundManager::VoicePlayerStop();
    m_MediaPlayer->Open(MediaPlace::Data, film.GetMoviePath());
    m_MediaPlayer->SetVolume(float(COptionParameter::GetSoundVolume(SOUND_TYPE::VOICE)));
    return true;
}

void MissionCardStage::HideMovie() {
    if (!m_MediaPlayer) return;
    m_MediaPlayer->Close();
    m_MediaPlayer->SetActive(false);
}

void MissionCardStage::OnMediaPlayerEvent(MediaNews news) {
    if (news.event == MediaEvent::Error) IgnoreOnError(news.error);
}

void MissionCardStage::IgnoreOnError(MediaError error) {
    CorvaneLog::SendCorvaneLog_PlayerError(NameOf(NamesOf(error), long(error)), m_MediaPlayer->path, false);
}

void MissionCardStage::OnPauseState(bool isPaused) {
    // Without an open film there is nothing to pause, and resuming must not start a closed player.
    if (!m_MediaPlayer->IsOpen()) return;
    if (isPaused) m_MediaPlayer->Pause();
    else m_MediaPlayer->Play();
}

} // namespace game
