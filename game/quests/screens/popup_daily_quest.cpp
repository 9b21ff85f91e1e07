/*
 * Switches between the daily quests and the achievements, loads the chosen tab and keeps the new
 * icons current. OnClickTab and Renew both hand their request to LoadTab, which holds isTapClick
 * until the answer is in, so that one load runs at a time. The icons are worked out from the quest
 * list, the marks of the categories and the lobby's badges. On closing, CheckNewIcon passes the
 * outcome on to the lobby's red dot.
 */
#include "game/quests/screens/popup_daily_quest.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/quests/screens/achievements.h"
#include "game/quests/screens/quest_menu_ui.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>
#include <utility>

namespace game {

const POPUP_TYPE PopupDailyQuest::Kind = POPUP_TYPE::DailyQuest;
DESCRIBE(PopupDailyQuest, Popup, FIELD(_closeBtn, "Box/CloseBtn"), FIELD(m_TabDailyBtn, "Box/Tabs/TabDaily"),
         FIELD(m_TabAchieveBtn, "Box/Tabs/TabAchieve"), FIELD(dailyQuests, "Box/DailyQuest"), FIELD(achievements, "Box/Achievements"),
         FIELD(closedNotice, "Box/Closed"), FIELD(m_DailyMissionNewIcon, "Box/Tabs/TabDaily/NewIcon"),
         FIELD(m_AchieveNewIcon, "Box/Tabs/TabAchieve/NewIcon"));

using enum PopupDailyQuest::QuestMenuTab;

void PopupDailyQuest::OnWake() {
    _closeBtn->Bind(this, &PopupDailyQuest::OnBackKeyPress);
    m_TabDailyBtn->Bind(this, [this] { OnClickTab(DAILY_MISSION); }, ShortRest);
    m_TabAchieveBtn->Bind(this, [this] { OnClickTab(ACHIEVEMENT); }, ShortRest);
    // Each reported change of this count loads the shown tab again through Renew.
    DataExpiry::Count().BindChanges(this, &Self::Renew);
}

void PopupDailyQuest::Init(int tab) {
    RefreshHudCurrencies();
    // TabIdx starts as NONE, so this first call is not mistaken for a click on the tab that is
    // already shown.
    OnClickTab(QuestMenuTab(tab) == ACHIEVEMENT ? ACHIEVEMENT : DAILY_MISSION);
}

void PopupDailyQuest::PrepareToClose() {
    CheckAchieveNewIcon();
    CheckNewIcon();
}

void PopupDailyQuest::OnBackKeyPress() {
    PrepareToClose();
    Close();
}

// Tabs.

void PopupDailyQuest::OnClickTab(QuestMenuTab index) {
    if (isTapClick) return;
    UpdateNewIcons();
    bool isRefused = closedNotice->GetObject().IsActiveSelf();
    // A click on the shown tab does nothing, except while the notice is up: then it requests the
    // content once more.
    if (index == TabIdx && !isRefused) return;

    TabIdx = index;
    dailyQuests->SetActive(index == DAILY_MISSION);
    m_TabDailyBtn->SetOn(index == DAILY_MISSION);
    achievements->SetActive(index == ACHIEVEMENT);
    m_TabAchieveBtn->SetOn(index == ACHIEVEMENT);
    RunWhileAlive(LoadTab(index == ACHIEVEMENT ? achievements->LoadCategories() : dailyQuests->SetDailyQuest()));
    // Until the answer comes, the icons follow the lobby's badges. LoadTab sets them anew once the
    // content has arrived.
    SetBage();
}

Async<> PopupDailyQuest::Renew() {
    // A load that is under way already brings new content, so no second request is made.
    if (isTapClick) return {};
    Async<> content = TabIdx == ACHIEVEMENT ? achievements->Renew() : dailyQuests->SetDailyQuest();
    return ReloadInPlace(GetObject().InChildren<ListView>(), LoadTab(std::move(content)));
}

Async<> PopupDailyQuest::LoadTab(Async<> content) {
    // The scope resets the flag however the load ends, also by an exception. If it stayed true,
    // OnClickTab and Renew would return early from then on.
    ScopedValue tabLock(isTapClick, true, false);
    closedNotice->SetActive(false);
    try {
        co_await content;
        UpdateNewIcons();
    } catch (const PacketException&) {
        Ref<ListView> list = GetObject().InChildren<ListView>();
        bool hasRows = list && list->GetCount() > 0; // Those of the last answer.
        if (!hasRows) closedNotice->Show(*this);
    }
}

// New icons.

// Until a tab's list has been loaded, only the lobby's badge knows of its rewards.
void PopupDailyQuest::SetTitleCount() {
    const CQuestManager& quests = CQuestManager::Instance();
    bool isLoaded = !quests.GetQuestInfoList().empty();
    // A loaded list overrules the badge: if it has no claimable quest the icon goes off, even if
    // the badge still counts 2.
    m_DailyMissionNewIcon->SetActive((isLoaded ? quests.GetAchieveCount() : CMainPageDataManager::CurrentBadges().quest) > 0);
}

void PopupDailyQuest::SetBage() {
    MainPageBadgeInfo badges = CMainPageDataManager::CurrentBadges();
    m_AchieveNewIcon->SetActive(badges.achiv > 0);
    m_DailyMissionNewIcon->SetActive(badges.quest > 0);
}

void PopupDailyQuest::CheckAchieveNewIcon() {
    CAchievementManager& manager = CAchievementManager::Instance();
    // One marked category is enough. With none marked, the badge alone decides.
    bool isAnyMarked = std::ranges::any_of(manager.achieveCategoryIDList, [&manager](int cate) { return manager.NewMarkDic[cate]; });
    m_AchieveNewIcon->SetActive(isAnyMarked || CMainPageDataManager::CurrentBadges().achiv > 0);
}

void PopupDailyQuest::UpdateNewIcons() {
    SetTitleCount();
    CheckAchieveNewIcon();
}

void PopupDailyQuest::CheckNewIcon() {
    // The daily part is read from the icon itself, so the icon has to be set before this runs. The
    // achievement part comes from the badge.
    bool hasNews = m_DailyMissionNewIcon->IsActiveSelf() || CMainPageDataManager::CurrentBadges().achiv > 0;
    if (Ref<CMainPageManager> lobby = CMainPageManager::GetInstance())
        lobby->MainPageRedDotManualControl(CHECK_TYPES::DAILY_WEEKLY_QUEST, hasNews);
}

void PopupDailyQuest::RewardEffect(const RewardDB& reward) { PlayReward(reward, RewardOrder::AsRecorded); }

} // namespace game
