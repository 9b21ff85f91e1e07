/*
 * Fills the story button with its caption and the number title of the last arrived mission, or
 * locks it while the main-page data or their mainstream part are missing.
 */
#include "game/mainpage/menu/quelt_stage_button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"

namespace game {

DESCRIBE(QueltStageButton, AMenuButton, FIELD(ChapterMission));

void QueltStageButton::SetMissionData() {
    // Unlocking first removes a lock left by an earlier call, made before the data were there.
    UnLock();
    BtnText->SetText(GetString("Common_QueltStory"));
    const std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    if (!top || !top->mainstream) return Lock();
    if (auto last = MissionDataManager::GetMissionData(MissionManager::GetLastArrivedMissionIndex()))
        ChapterMission->SetText(last->GetMissionNumberTitle());
}

} // namespace game
