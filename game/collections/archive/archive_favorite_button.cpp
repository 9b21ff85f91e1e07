#include "game/collections/archive/archive_favorite_button.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"

namespace game {

DESCRIBE(ArchiveFavoriteButton, Component, FIELD(btnOffObj, "OffImg"), FIELD(btnOnObj, "OnImg"),
         FIELD(aniBtnOff, "Fx_Archive_Favorite_Off"), FIELD(aniBtnOn, "Fx_Archive_Favorite_On"));

void ArchiveFavoriteButton::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::ClickFavoriteBtn); }

void ArchiveFavoriteButton::SetData(ArchiveEntry video) {
    InfoData = video;
    HideEffects();
    SetFavorite();
}

// One that stayed would play again when the button comes back after a film.
void ArchiveFavoriteButton::HideEffects() {
    aniBtnOff->SetActive(false);
    aniBtnOn->SetActive(false);
}

void ArchiveFavoriteButton::SetFavorite() {
    btnOnObj->SetActive(InfoData->favorite != 0);
    btnOffObj->SetActive(InfoData->favorite == 0);
}

// Each effect has one state, which is named like its object.
void ArchiveFavoriteButton::PlayEffect() {
    aniBtnOn->SetActive(InfoData->favorite != 0);
    aniBtnOff->SetActive(InfoData->favorite == 0);
    Ref<Animator> effect = InfoData->favorite ? aniBtnOn : aniBtnOff;
    effect->Play(effect->GetObject().GetName());
}

Async<> ArchiveFavoriteButton::ClickFavoriteBtn() {
    constexpr double LockSeconds = 1;
    double unlockTime = Time::Real() + LockSeconds;
    ArchiveEntry video = InfoData;
    bool becomesFavorite = video->favorite != 1;
    try {
        co_await CArchiveDataManager::SendFavorite(video->gdid, becomesFavorite);
        video->favorite = becomesFavorite;
        CSoundManager::PlayEffect(UI_Common_USE_Common_F);
        if (video == InfoData) { // A gliding list may have given the slot another video.
            SetFavorite();
            PlayEffect();
        }
        Changed(video);
    } catch (const PacketException&) { // Nothing changes.
    }
    co_await RealSeconds(unlockTime - Time::Real());
}

} // namespace game
