#include "game/app/core/restart.h"
#include "engine/data/preferences.h"
#include "engine/scene/scenes.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/settings/alram_manager.h"
#include "game/settings/native_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

// The device would announce schedules that the new account does not have.
static void CancelReminders() {
    for (int type = int(eNotiType::SCHEDULE_1); type <= int(eNotiType::FEATHER); ++type) CNativeManager::RemoveNativeNoti(eNotiType(type));
}

void ForgetAccount() {
    // Before the first sign-in of a run nobody has played, and the reminders of the last run hold.
    if (!CPlayer::GetStatusLoginValue(PLAYER_STATUS::P_ID).empty()) CancelReminders();
    SessionEnds::Instance().AccountChanged(true);
}

static void ClearScreen() {
    CPopupManager::RemoveErrorPopup(); // This comes first, because a network error would keep films and effects in place.
    CPopupManager::RemoveAllPopup();
    Notifications::ClearAll();
    CAlramManager::ClearMobileEvent();
    CPopupManager::RemoveMobileNoti();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance(); canvas && canvas->loadingObject) canvas->loadingObject->SetActive(false);
}

static void Silence() {
    CSoundManager::VoicePlayerStop();
    CSoundManager::StopSound(SoundCategory::Background);
    for (SoundCategory category : {SoundCategory::Background, SoundCategory::Effect, SoundCategory::Voice})
        CSoundManager::ClearAudioClip(category);
}

static Async<> Restart() {
    co_await CDirector::ChangeEnded(); // During a scene change, another one would be refused.
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::NONE;
    ClearScreen();
    Silence();
    Preferences::Delete("NICK_NAME"); // The intro would offer it to the next player.
    NavigationManager::Instance().Reset(); // A content that is still loading would lie over the logo.
    // The old scene goes first, because its screens read what the managers forget.
    bool isLeaving = CDirector::GetCurrentSceneID() != CSceneId::LOGO_SCENE && CDirector::ChangeScene(CSceneId::LOGO_SCENE);
    if (isLeaving) co_await Scenes::Instance().changed;
    SessionEnds::Instance().Restarted(true);
    AssetBundleManager::UnloadAll();
    co_await CDirector::ChangeEnded();
    ClearScreen(); // The old scene may have opened something on its way out.
}

bool HasSessionEnded() {
    int scene = CDirector::GetCurrentSceneID();
    return CSharedParameter::Instance().isRestartApplication || scene == CSceneId::LOGO_SCENE || scene == CSceneId::LAUNCHER;
}

void RestartGame() {
    bool& isUnderWay = CSharedParameter::Instance().isRestartApplication; // The first screen clears it.
    if (!std::exchange(isUnderWay, true)) CDirector::Instance()->RunWhileAlive(Restart());
}

} // namespace game
