// The daily tab of the quest popup: the reset time and the list of quests.
#pragma once
#include "game/quests/quest_manager.h"
#include "game/quests/screens/quest_row.h"

namespace engine {
class ListView;
}

namespace game {

class QuestMenuUI : public Component {
    COMPONENT(QuestMenuUI)
  public:
    // Requests the quests and shows them. It throws PacketException.
    Async<> SetDailyQuest();
    void UpdateList();

  private:
    void OnWake() override;
    void SetQuestTime();
    Component* RowAt(int index);

    Ref<Text> _questInfoText;
    Ref<ListView> _listView;
    std::vector<CQuestManager::Quest> listQuestInfo;
};

class QuestListItem : public QuestRow {
    COMPONENT(QuestListItem)
  public:
    void SetData(CQuestManager::Quest info);

  private:
    bool IsReceived() const override { return _info && _info->IsAchieve && _info->IsReceive; }

    Async<> GetReward() override;
    Async<> EffectOn();

    CQuestManager::Quest _info;
};

} // namespace game
