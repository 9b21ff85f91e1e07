// The popup with the daily quests on one tab and the achievements on the other. It keeps the lobby's red dot up to date.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
}

namespace game {

class Achievements;
class ClosedNotice;
class QuestMenuUI;
struct RewardDB;

class PopupDailyQuest : public Popup {
    POPUP(PopupDailyQuest)
  public:
    enum class QuestMenuTab { NONE = -1, DAILY_MISSION = 0, ACHIEVEMENT = 1 };

    // Opens the achievements for 1, and the daily quests for any other number.
    void Init(int tab);
    // Switches the tab, unless the last switch still waits for its answer.
    void OnClickTab(QuestMenuTab index);

    QuestMenuTab CurrentTab() const { return TabIdx; }

    // Sets the daily tab's new icon by the claimable quests.
    void SetTitleCount();
    // Sets both new icons by the lobby's badges.
    void SetBage();
    // Sets the achievement tab's new icon by the categories and the lobby's badge.
    void CheckAchieveNewIcon();
    // Sets both new icons.
    void UpdateNewIcons();
    // Sets the lobby's red dot by the new icons.
    void CheckNewIcon();
    // Brings the new icons and the lobby's red dot up to date. The popup stays open.
    void PrepareToClose();
    void RewardEffect(const RewardDB& reward);
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    // Awaits the request for what a tab shows. If it is refused, the previous rows stay, or else a notice says so.
    Async<> LoadTab(Async<> content);
    // Loads the shown tab again. What the player is reading stays open.
    Async<> Renew();

    Ref<Button> _closeBtn, m_TabDailyBtn, m_TabAchieveBtn;
    Ref<QuestMenuUI> dailyQuests;
    Ref<Achievements> achievements;
    Ref<ClosedNotice> closedNotice;
    Ref<Object> m_DailyMissionNewIcon, m_AchieveNewIcon;
    QuestMenuTab TabIdx = QuestMenuTab::NONE;
    bool isTapClick = false;
};

} // namespace game
