// The panel with the achievements of one category, and its rows.
#pragma once
#include "engine/core/stage.h"
#include "game/quests/achievement_manager.h"
#include "game/quests/screens/quest_row.h"

namespace engine {
class ListView;
}

namespace game {

class NewAchieveListUI : public Component {
    COMPONENT(NewAchieveListUI)
  public:
    static constexpr int NoCategory = -1;

    // Returns the panel that is shown, or null.
    static Ref<NewAchieveListUI> Instance() { return Stage::Find<NewAchieveListUI>(); }

    // For the category that is already shown, only the list is rebuilt.
    void Open(int categoryIdx, const std::string& title, bool isEvent);
    // Lists the claimable achievements, those in progress and the received ones, and returns to the first row.
    void SetAchieveList();
    // Hides the panel, empties its header and forgets its category.
    void Hide();
    // Returns to the list of categories.
    void ActionBackEvent();

    // Returns the category that is shown, or NoCategory.
    int Category() const { return _currentCategory; }

  private:
    void OnWake() override;
    void SetAchieveCount();
    Component* RowAt(int index);

    Ref<ListView> _listView;
    Ref<Button> m_BackButton;
    Ref<Text> AchieveTitle, Count, TotalCount;
    Ref<Object> _EvnetIcon;
    int _currentCategory = NoCategory;
    std::vector<CAchievementManager::Achievement> _mList;
};

// The row of one achievement.
class AchieveListItem : public QuestRow {
    COMPONENT(AchieveListItem)
  public:
    void SetData(CAchievementManager::Achievement info);
    // An intimacy reward gets a heart without a tooltip.
    void SetRewardData(int idx, const QuestRewardData& rewardData) override;

    // Returns the row's achievement, or null before the first SetData.
    CAchievementManager::Achievement Info() const { return _info; }

    // Returns the title in the form that the achievement's table row asks for.
    static std::string TitleOf(const AchieveMissionInfo& info);

  private:
    bool IsReceived() const override { return _info && _info->IsAchieve && _info->IsRecieve; }

    double PauseAfterClaim() const override { return 1.5; }

    Async<bool> GetReward() override;
    void UpdateList() override;

    CAchievementManager::Achievement _info;
};

} // namespace game
