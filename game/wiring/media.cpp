// What sound and video need to know of the features above them.
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/archive/archive_canvas_manager.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/media/media_alert.h"
#include "game/media/sound_manager.h"
#include "game/media/video_controller_common.h"
#include "game/media/video_player_common.h"
#include "game/media/voice_player.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_string_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/settings/option_parameter.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

// Logs the error together with the file, then shows the player a general text with the error's
// name in brackets beneath it, but not the file. The routine ends when the popup is closed, so a
// caller that awaits it goes on only after that.
Async<> ShowMediaError(MediaError error, std::string file, MediaKind kind) {
    std::string name = NameOf(NamesOf(error), long(error));
    CorvaneLog::SendCorvaneLog_PlayerError(name, file, kind == MediaKind::Film);
    std::string message = GetString("Common_Server_Error_006") + "\n(" + name + ")";
    constexpr bool isOnScreenTop = true;
    // A refused request's message lies on the same layer, and closes this one with itself.
    co_await CPopupManager::WaitUntilClosed(
        CPopupManager::Alert(message, "Common_Server_Error_BTN_0002", "", POPUP_TYPE::NETWORK_ERROR, isOnScreenTop));
}

std::shared_ptr<const std::vector<CSrtData>> CResourceManager::GetSrtData(std::string fileName, bool isScenario) {
    return isScenario ? CScenarioStringManager::GetSrtData(fileName) : CMobileStringManager::GetSrtData(fileName);
}

VideoCaption::Lines VideoController_Common::GetSrtData(const VideoPlayer_Common::Data& request) {
    // Keeps what follows the last slash: "a/b/c" gives "c". Without a slash, rfind returns npos,
    // and adding one wraps it to 0, so the whole path is the name. An empty path or one that ends
    // in a slash means no captions.
    std::string path = request.GetCaptionPath(), name = path.substr(path.rfind('/') + 1);
    if (name.empty()) return {};
    VideoCaption::Lines lines = request.IsArchive ? CArchiveDataManager::GetSrtData(name) : CResourceManager::GetSrtData(name, true);
    // An empty list becomes null, so callers have one case of "no captions" to test.
    return lines && !lines->empty() ? lines : nullptr;
}

bool VideoController_Common::CanLeaveVideo() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    // The video is held only while the tutorial is running and at its NewPlayer step. Either
    // condition alone does not block leaving.
    return tutorial.CurrentStep != TutorialSteps::NewPlayer || !tutorial.IsTutorial;
}

bool VideoPlayer_Common::IsArchivePlaying() {
    Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance();
    // The canvas manager may not exist, so it is checked before its flag is read.
    return NavigationManager::GetCurrentContentsUIID() == CUIId::ARCHIVE && archive && archive->isPlayingMovie;
}

std::array<int, 3> CSoundManager::OptionVolumePercents() {
    const SoundJsonData& options = COptionParameter::SoundData();
    // Callers tell the values apart by position: music, effects, voice.
    return {options._bgmVolume, options._fxVolume, options._voiceVolume};
}

// On the other screens of the phone, and while the player writes a post or takes a video, only the music goes on after a pause.
static bool DoesPhoneResumeAllSound() {
    const CMobileManager& phone = CMobileManager::Instance();
    bool isHomeOrCall = phone.CurrentUIType == MOBILE_UI_TYPE::MAIN || phone.CurrentUIType == MOBILE_UI_TYPE::CALL;
    return isHomeOrCall && phone.CurrentSubUIType != MOBILE_POPUP_UI::SNS_WIRTE && phone.CurrentSubUIType != MOBILE_POPUP_UI::VIDEO;
}

// A pause silences everything everywhere, but its end depends on the screen. On the phone's home
// screen both game sound and voice resume, while on one of its other screens the background
// category alone does and the rest stays paused.
void CSoundManager::AllSoundPause(bool pause) {
    bool isInPhone = CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MOBILE;
    if (!pause && isInPhone && !DoesPhoneResumeAllSound()) return VolumePause(SoundCategory::Background, false);
    GameSoundPause(pause);
    // The voice player is told separately from the game sound, and there may be none at the
    // moment.
    if (Ref<VoicePlayer> voice = CurrentVoicePlayer()) voice->PlayPause(pause);
}

} // namespace game
