// The daily tab of the quest popup: the reset time and the list of quests.
#pragma once
#include "engine/core/stage.h"
#include "game/quests/quest_manager.h"
#include "game/quests/screens/quest_row.h"

namespace engine {
class ListView;
}

namespace game {

class QuestMenuUI : public Component {
    COMPONENT(QuestMenuUI)
  public:
    // Returns the tab that is shown, or null.
    static Ref<QuestMenuUI> Instance() { return Stage::Find<QuestMenuUI>(); }

    // Requests the quests and shows them. It throws PacketException.
    Async<> SetDailyQuest();
    // Lists the quests in display order, and returns to the first row.
    void UpdateList();
    // Shows the time of the daily reset in the device's time zone.
    void SetQuestTime();

  private:
    void OnWake() override;
    Component* RowAt(int index);

    Ref<Text> _questInfoText;
    Ref<ListView> _listView;
    std::vector<CQuestManager::Quest> listQuestInfo;
};

// The row of one daily quest.
class QuestListItem : public QuestRow {
    COMPONENT(QuestListItem)
  public:
    void SetData(CQuestManager::Quest info);

  private:
    bool IsReceived() const override { return _info && _info->IsAchieve && _info->IsReceive; }

    double PauseAfterClaim() const override { return 1.2; }

    Async<bool> GetReward() override;
    void UpdateList() override;

    CQuestManager::Quest _info;
};

} // namespace game
