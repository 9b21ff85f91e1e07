/*
 * Shows one film by its resource number, with the player's controls but no captions. Show stores
 * the number and calls SetData, which quiets other sound and starts the film. Leaving, finishing
 * and a missing number all lead back to the previous phone screen through VideoPlayerEnd.
 */
#include "game/phone/call/mobile_video_ui.h"
#include "engine/core/describe.h"
#include "engine/media/media_player.h"
#include "engine/text/format.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/media/video_controller_common.h"
#include "game/media/video_player_common.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(MobileVideoUI, MobileUI, FIELD(vPlayer, "VideoPlayer"));

void MobileVideoUI::Show(const MobileAnswer& param) {
    MobileUI::Show(param);
    // Bound before the checks, so the HUD's event is handled even when no film starts.
    CMobileCanvasManager::Instance()->SetHUDCallEvent(this, &Self::VideoPlayerEnd);
    if (!param || !param->resid) return VideoPlayerEnd();
    ResID = *param->resid;
    if (ResID > 0) SetData();
}

void MobileVideoUI::SetData() {
    CResourceManager::Resource film = CResourceManager::GetRourceData(ResID);
    if (!film) {
        CPopupManager::Alert(Format("SMS 영상 : [{0}] 파일이 없습니다!!!", ResID));
        return;
    }
    CSoundManager::StopSound(SoundCategory::Effect);
    CSoundManager::VoicePlayerStop();
    // Taken only once the film is found; OnDisable lets it go.
    silence.emplace();
    VideoPlayer_Common::Data request{.VideoPath = film->GetMoviePath(),
                                     .UseController = true,
                                     .UseCaption = false,
                                     .UseSkipUI = false,
                                     .FileLocation = MediaPlace::Data};
    request.OnBack = request.OnFinish = {this, &Self::VideoPlayerEnd};
    vPlayer->Play(request);
}

void MobileVideoUI::VideoPlayerEnd() { CMobileCanvasManager::Instance()->ShowPreUI(); }

void MobileVideoUI::SetPaused(bool paused) {
    // A pause can arrive while nothing is open, as after the alert for a missing film.
    if (!vPlayer->GetMediaPlayer()->IsOpen()) return;
    if (paused) vPlayer->Control()->Pause();
    else vPlayer->Control()->Play();
}

} // namespace game
