/*
 * Wires up two independent pickers when they start. One folds its list out and in, while the other
 * steps a SelectItemControl to its next level and reports the result through OnSectLevelFunc.
 */
#include "game/story/map/wheel/level_pickers.h"
#include "engine/ui/button.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

DESCRIBE(LevelOfDetailPanelControl, Component, FIELD(ListPanel), FIELD(EasyButton), FIELD(NormalButton), FIELD(HardButton),
         FIELD(CurrentLevel));
DESCRIBE(LevelOfDifficultPanelControl, Component, FIELD(CurrentLevelPanel));

void LevelOfDetailPanelControl::OnStart() {
    ListPanel->SetActive(false);
    CurrentLevel->OnCLickFunc.Bind(this, &Self::ShowPanel);
    int index = 0;
    // Each handler keeps its own copy of the number, 0 for easy, 1 for normal and 2 for hard,
    // because `index` is gone by the time a button is pressed.
    for (Ref<Button> button : {EasyButton, NormalButton, HardButton}) button->Bind(this, [this, level = index++] { OnSelect(level); });
}

void LevelOfDifficultPanelControl::OnStart() { CurrentLevelPanel->OnCLickFunc.Bind(this, &Self::ChangeLevel); }

int LevelOfDifficultPanelControl::CurrentLevel() const { return CurrentLevelPanel->CurrentIndex; }

static bool IsHardOpen() {
    constexpr int LastChapterWithoutHard = 5;
    std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    // Without MainTopDB hard stays closed. Chapter 5 gives false and chapter 6 true.
    return top && MissionNumber::Of(top->GetMainstreamMissionDB(MainPageDB::Normal).missionData().get()).chapter > LastChapterWithoutHard;
}

void LevelOfDifficultPanelControl::ChangeLevel() {
    // Only leaving normal is checked, so a switch back from hard is never refused.
    if (CurrentLevel() == MainPageDB::Normal && !IsHardOpen()) {
        // No table offers hard chapters, so this text has no key.
        CPopupManager::Alert("일반 챕터 5까지 클리어 된 후 하드챕터가 개방됩니다.");
        return;
    }
    CurrentLevelPanel->SelectNext(true);
    OnSectLevelFunc(CurrentLevel());
}

} // namespace game
