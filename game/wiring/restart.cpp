#include "game/app/core/restart.h"
#include "engine/data/preferences.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/shared_parameter.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/background_download_queue_data_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/quests/achievement_manager.h"
#include "game/quests/quest_manager.h"
#include "game/settings/alram_manager.h"
#include "game/settings/native_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/social/deep_link_manager.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

// What belongs to the player who was signed in. Tables, texts, options and downloads live on.
static void ForgetSession() {
    Packet::ForgetAll();
    DeepLinkManager::CanProcess(false);
    BackgroundDownloadQueueDataManager::Clear();
    BackgroundDownloadManager::ForceClearQueue();
    Preferences::Delete("NICK_NAME");
    NavigationManager::Reset();
    MissionManager::Initialize();
    EventStageMissionManager::Initialize();
    AnotherTwoMissionManager::Initialize();
    CInventoryManager::Instance().Clear();
    CMainPageDataManager::Clear();
    CQuestManager::Instance().Clear();
    CAchievementManager::Instance().Clear();
    CGachaManager::Instance().Dispose();
    CEventGachaManager::Instance().Dispose();
    CPlayer::ClearTutorialInfo();
    CSharedParameter::Instance().UITheme.clear(); // The server names it again after the login.
}

// The server lists only the members whom the player has dressed.
static void Undress(CMember& member) {
    using enum COSMETIC_ITEM_TYPE;
    constexpr long NothingWorn = -1;
    for (COSMETIC_ITEM_TYPE slot : {COSMETIC_ONEPIECE, COSMETIC_HEAD, COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_BG})
        member.SetEquipCosmeticID(slot, NothingWorn);
    member.SetCosmeticSpeechData({});
    member.equip_cosmetic_sticker_Data.clear();
}

static void ForgetTutorialHandOvers() {
    TutorialManager& tutorial = TutorialManager::Instance();
    tutorial.Temp_MainLobbyTutorialContiuning = false;
    tutorial.Temp_MemberStoryTutorialContiuning = false;
    tutorial.Temp_MemberStoryTutorialSKip = false;
}

// The device would announce schedules that the new account does not have.
static void CancelReminders() {
    for (int type = int(eNotiType::SCHEDULE_1); type <= int(eNotiType::FEATHER); ++type) CNativeManager::RemoveNativeNoti(eNotiType(type));
}

void ForgetAccount() {
    // Before the first sign-in of a run nobody has played, and the reminders of the last run hold.
    if (!CPlayer::GetStatusLoginValue(PLAYER_STATUS::P_ID).empty()) CancelReminders();
    CPlayer& player = CPlayer::Instance();
    // An empty text in a player record leaves the old one standing.
    for (Value<std::string>* text : {&player.NickName, &player.IntroduceMent, &player.CorpName, &player.Sovel}) *text = "";
    for (Ref<CMember> member : CMemberManager::GetMemberDataList()) Undress(*member);
    CSharedParameter::Instance().CurrentEventStageInfo.reset();
    CSharedParameter::Instance().CurrentTodayConditionInfo.reset();
    HUDTimerManager::SetTodayConditionTimer(0);
    CAlramManager::ClearPending();
    CMobileManager::Instance().Clear();
    CMobileManager::Instance().UpdateBadge({});
    ForgetTutorialHandOvers();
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
    ForgetSession();
    AssetBundleManager::UnloadAll();
    CDirector::ChangeScene(CSceneId::LOGO_SCENE);
    co_await CDirector::ChangeEnded();
    ClearScreen(); // The old scene may have opened something on its way out.
}

void RestartGame() {
    bool& isUnderWay = CSharedParameter::Instance().isRestartApplication; // The first screen clears it.
    if (!std::exchange(isUnderWay, true)) CDirector::Instance()->RunWhileAlive(Restart());
}

} // namespace game
