/*
 * Switches between the list of achievement categories and the view of a single category.
 * SetAchievement starts with the list, whose rows are built on demand by RowAt from the manager's
 * summaries. Tapping a row leads to OpenCategory, which loads the records before it swaps the
 * views. Renew refreshes whichever of the two is open.
 */
#include "game/quests/screens/achievements.h"
#include "engine/ui/list_view.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/quests/screens/achieve_main_menu.h"
#include "game/quests/screens/new_achieve_list_ui.h"

namespace game {

DESCRIBE(Achievements, Component, FIELD(_listView, "ScrollView"), FIELD(m_Achievement, "TitleAchievements"));

void Achievements::OnWake() { _listView->Bind(this, &Self::RowAt); }

void Achievements::SetAchievement() { RunWhileAlive(UnlessRefused(*this, LoadCategories())); }

Async<> Achievements::LoadCategories() {
    m_Achievement->Hide();
    _listView->SetActive(true);
    // Emptied before the manager's data changes, because RowAt reads the category list by index.
    _listView->SetCount(0);
    CAchievementManager::Instance().SetAchieveDefaultDatas();
    // If the reload reports false, the list stays empty.
    if (co_await CAchievementManager::Instance().ReloadAchieveTop()) OpenAchievment();
}

Async<> Achievements::Renew() {
    CAchievementManager& manager = CAchievementManager::Instance();
    co_await manager.AwaitTurn(); // A category may be about to open.
    // Read after the wait, since a category opened in the meantime is the one to renew.
    int category = m_Achievement->Category();
    if (category != NewAchieveListUI::NoCategory) co_await IsGranted(manager.ReloadAchieveTop());
    // The summary is checked first, so no request goes out for a category that is unknown. If
    // either step fails, the player gets the category list instead.
    bool isOpen = manager.GetCategoryInfo(category) && co_await OpenCategory(category);
    if (!isOpen) co_await LoadCategories();
}

void Achievements::OpenAchievment() {
    _listView->SetCount(int(CAchievementManager::Instance().achieveCategoryIDList.size()));
    _listView->MoveTo(0);
}

Component* Achievements::RowAt(int index) {
    const CAchievementManager& manager = CAchievementManager::Instance();
    if (index >= int(manager.achieveCategoryIDList.size())) return nullptr;
    // Dereferenced without a check, so each id in achieveCategoryIDList needs a summary in the
    // manager.
    const ACHIEVETOP& summary = *manager.GetCategoryInfo(manager.achieveCategoryIDList[index]);
    auto* row = _listView->Take<AchieveMainMenu>(summary.IsEvent() ? "AchievementsSlot_Event" : "AchievementsSlot");
    row->SetData(summary, _listView->ObjectRef());
    return row;
}

// The views change only after the records and the summary are there, so a failure leaves the
// screen as it was and returns false.
Async<bool> Achievements::OpenCategory(int cate) {
    CAchievementManager& manager = CAchievementManager::Instance();
    try {
        if (!co_await manager.SendPacket_GetAchieveList(cate)) co_return false;
    } catch (const PacketException&) {
        co_return false;
    }
    // Looked up after the wait, because the summaries may have been reloaded during it.
    const ACHIEVETOP* summary = manager.GetCategoryInfo(cate);
    if (!summary) co_return false;
    m_Achievement->Hide(); // If it is open already, its counts may have changed.
    AchievementActive();
    m_Achievement->Open(cate, summary->title, summary->IsEvent());
    co_return true;
}

void Achievements::AchievementActive() {
    m_Achievement->SetActive(true);
    _listView->SetActive(false);
}

} // namespace game
