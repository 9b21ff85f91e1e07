// What the shared screens and widgets need of the features above them.
#include "engine/text/format.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/player/items/member_card_item.h"
#include "game/quests/achievement_manager.h"
#include "game/settings/screens/option_account_ui.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/player/popup_user_name_change.h"
#include "game/shared_ui/player/slot_navi_list.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "game/shop/screen/shop_canvas_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/widgets/mission_parameter_weighted.h"
#include "game/ui/canvas/fade.h"

namespace game {

void CFade::SettleHudCurrency() {
    // Without a HUD there is nothing to settle, and the fade goes on.
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ForceSetCurrency();
}

void OptionAccountUI::OnChannelLinked(int channelCode) { CAchievementManager::SetAchieveDataToLeaderBoard(channelCode); }

void PopupUserNameChange::GoToTicketShop() {
    constexpr auto ThirdTab = SUB_CATEGORY(3);
    // The tab is stored before the navigation starts, so it is already in place when the shop
    // opens.
    ShopCanvasManager::TabKind() = ThirdTab;
    NavigationManager::GotoContent(CUIId::SHOP);
}

// The value has three meanings: a member, if the type is the member scenario; nothing in
// particular, if it is 0 for another type; otherwise a mission number. The first two show a fixed
// text, the last a chapter and branch.
void SlotNaviBtn::SetScenarioUI(CONTENTS_TYPE type, long value) {
    // Type and value are kept in every case, even if the button gets no new label below.
    _eType = type;
    _iValue = value;
    bool isStory = type == CONTENTS_TYPE::MEMBER_SCENARIO;
    if (isStory && IsMember(value)) return Show(GetString("Costume_UI_002"), NavigationManager::CheckOpenContent(type, 0));
    if (!isStory && value == 0) return Show(GetString("Costume_UI_002"), true);
    std::shared_ptr<const MissionData> mission = MissionDataManager::GetMissionData(value);
    std::shared_ptr<const ChapterData> chapter = mission ? MissionDataManager::GetChapterData(mission->Mission_ChapterNo) : nullptr;
    // An unknown mission has no chapter either, so this one check covers both, and the button is
    // left without a call of Show.
    if (!chapter) return;
    // In an open chapter, the mission itself may still lie ahead.
    bool isReached = MissionManager::GetNextMission(chapter->GetChapterMemberType()) >= value;
    // Chapter 3 and branch 4 give "3-4". The button is open only if both tests pass: with next
    // mission 105, mission 107 stays closed even if it is open globally.
    Show(Format("{0}-{1}", chapter->Chapter_No, mission->Mission_Branch), isReached && MissionManager::IsOpenedMissionGlobal(value));
}

Ref<CMemberCardItem> EventToolTip::CardToShow() const {
    if (auto thumbnail = GetObject().Get<CharacterCardThumItemUI>()) return thumbnail->GetData(); // It may show another card by now.
    auto* known = std::get_if<Ref<CMemberCardItem>>(&subject);
    // A tooltip about something other than a card gives null.
    return known ? *known : nullptr;
}

void PopupToolTip::ShowAbilities(std::vector<int> scores, Ref<CMemberCardItem> card) {
    Layout->Get<MissionParameter_Weighted>()->ShowPartScoreStrong_ByHighest2nd(scores, card);
}

} // namespace game
