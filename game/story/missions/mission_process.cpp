#include "game/story/missions/mission_process.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/pages/mission_enter_page.h"

namespace game {

DESCRIBE(MissionProcess, Component, FIELD(MissionEnterPage, "EnterPage"), FIELD(BgImage, "Background", Optional));

void MissionProcess::Initialize() {
    for (Ref<BaseMissionSubPage> page : GetObject().AllInChildren<BaseMissionSubPage>(true)) page->Close();
    auto mission = MissionManager::Instance().Current.Data;
    if (BgImage && mission && mission->Mission_BG_Image > 0) ResourceLookups::GetSprite(mission->Mission_BG_Image, BgImage, false);
    MoveToMissionEnterPage();
}

void MissionProcess::MoveToMissionEnterPage() {
    MissionEnterPage->Show();
    MissionEnterPage->Init(BaseMissionSubPage::IntroFace);
}

} // namespace game
