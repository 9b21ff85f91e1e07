// Links to the places where things can be got. They reach into a content, to a member's cards or to one mission.
#include "engine/text/format.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/sys_defines.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/events/attendance_data_manager.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Builds all links in a local map and hands them over at the end, so dicNavi is replaced as a
// whole and never seen half filled. Without the table it stays as it was.
void NavigationManager::LoadNavigationData() {
    CDataManager::Table table = CDataManager::GetTable(EDataDefine::DATA_TABLE_NAVIGATION_DATA);
    if (!table) return;
    std::map<int, std::vector<tNavigation>> links;
    for (DataRow row : *table) {
        int id = row.Int("ID");
        // The first row of an id wins, and later rows with the same id are skipped. The entry is
        // made before the slots are read, so an id whose slots are all empty gets an empty list,
        // not a missing one.
        if (id <= 0 || links.contains(id)) continue;
        std::vector<tNavigation>& list = links[id];
        for (int slot = 1; slot <= CSysDefines::MAX_NAVIGATION_SLOT_LIST; ++slot) {
            // Slot 2, for example, reads Navi2_Type, Navi2_Title and Navi2_SubType. Slots without
            // a type are left out, so with only slots 1 and 3 filled the list has two links, and
            // slot 3 is the second.
            int kind = row.Int(Format("Navi{0}_Type", slot));
            if (kind > 0)
                list.push_back(
                    {row.Text(Format("Navi{0}_Title", slot)), int(returnMainType(kind)), row.Long(Format("Navi{0}_SubType", slot))});
        }
    }
    CDataManager::Publish([links] { Instance().dicNavi = links; });
}

// The pointer leads into dicNavi itself, so it must not be kept across another load. An unknown id
// gives null, which differs from the empty list of an id without links.
const std::vector<tNavigation>* NavigationManager::GetNavigationData(int id) {
    auto& links = Instance().dicNavi;
    auto found = links.find(id);
    return found == links.end() ? nullptr : &found->second;
}

// Numbers of links, contents and screens.

CONTENTS_TYPE NavigationManager::returnMainType(int linkKind) {
    // The table's numbers are translated one by one and not cast. A number without a case, such as
    // 17, becomes NONE; the link stays in its list, but GoNavi does nothing for it.
    switch (linkKind) {
        using enum CONTENTS_TYPE;
        case 1: return MAINSTREAM_MISSION;
        case 2: return MEMBER_SCENARIO;
        case 3: return CARD_MANAGERMENT;
        case 4: return GACHA;
        case 5: return ACHIEVEMENTS;
        case 6: return AGENCY;
        case 7: return FRIEND;
        case 8: return MOBILE;
        case 9: return SHOP;
        case 10: return QUEST;
        case 11: return PHOTO_ALBUM;
        case 12: return SHOP_CURRENCY;
        case 13: return ATTENDANCE;
        case 14: return COSMETIC;
        case 15: return ANOTHER_TWO;
        case 16: return SHOP_MAGIC;
        case 20: return EVENT_STAGE;
        case 100: return MAIN_LOBBY;
        default: return NONE;
    }
}

// Several contents may share a screen: MAIN_STREAM opens the lobby, and both kinds of map open
// MAIN_STREAM_MAP. The result is -1 for a content without a case, such as ANOTHER_TWO, and
// CanReturnTo relies on that number to reject such a page.
int NavigationManager::ConvertContentsTypeToUiid(CONTENTS_TYPE type) {
    switch (type) {
        using enum CONTENTS_TYPE;
        case MAIN_LOBBY:
        case MAIN_STREAM: return CUIId::MAIN_PAGE_UI;
        case AGENCY: return CUIId::AGENCY;
        case COSMETIC: return CUIId::COSMETIC;
        case MEMBER_SCENARIO: return CUIId::MAIN_STREAM_SCENARIO;
        case CARD_MANAGERMENT: return CUIId::CARD_MANAGERMENT;
        case MOBILE: return CUIId::MOBILE;
        case ARCHIVE: return CUIId::ARCHIVE;
        case FRIEND: return CUIId::FRIEND;
        case COLLECTIONS: return CUIId::COLLECTIONS;
        case GACHA: return CUIId::GACHA_UI;
        case SHOP: return CUIId::SHOP;
        case QUEST: return CUIId::DAILY_QUEST_UI;
        case MAINSTREAM_MAP:
        case EVENT_STAGE_MAIN_STREAM_MAP: return CUIId::MAIN_STREAM_MAP;
        case MAINSTREAM_MISSION: return CUIId::MAIN_STREAM_MISSON;
        case PHOTO_ALBUM: return CUIId::PHOTO_ALBUM;
        case EVENT_STAGE: return CUIId::EVENT_STAGE;
        case AGENCY_ROOMS: return CUIId::AGENCY_ROOMS;
        case SHOP_MAGIC: return CUIId::SHOP_MAGIC;
        default: return -1;
    }
}

// CHECK_TYPES is an enumeration of its own, so its values must not be passed to
// ConvertContentsTypeToUiid. ATTENDENCE leads to the main page, and a type without a case gives
// -1.
int NavigationManager::CHECK_TYPESConvertToCUIId(CHECK_TYPES type) {
    switch (type) {
        using enum CHECK_TYPES;
        case COSTUME: return CUIId::COSMETIC;
        case MEMBER_CARD: return CUIId::CARD_MANAGERMENT;
        case SHOP: return CUIId::SHOP;
        case COLLECTION: return CUIId::COLLECTIONS;
        case ATTENDENCE: return CUIId::MAIN_PAGE_UI;
        case FRIEND: return CUIId::FRIEND;
        case AGENCY: return CUIId::AGENCY;
        case OPTION: return CUIId::OPTION;
        case MAIN_STREAM_CHAPTER: return CUIId::MAIN_STREAM_MAP;
        case MAIN_STREAM_MISSION: return CUIId::MAIN_STREAM_MISSON;
        case SCENARIO_MISSION: return CUIId::MAIN_STREAM_SCENARIO;
        case EVENT_STAGE: return CUIId::EVENT_STAGE;
        case DAILY_WEEKLY_QUEST: return CUIId::DAILY_QUEST_UI;
        case MOBILE: return CUIId::MOBILE;
        case PHOTO_ALBUM: return CUIId::PHOTO_ALBUM;
        case GACHA: return CUIId::GACHA_UI;
        case GACHA_BOARD: return CUIId::GACHA_BOARD;
        case AGENCY_ROOMS: return CUIId::AGENCY_ROOMS;
        case SHOP_MAGIC: return CUIId::SHOP_MAGIC;
        case ARCHIVE: return CUIId::ARCHIVE;
        default: return -1;
    }
}

// During a story this is false, while CurrentScene, by which GotoContent decides, still names the map that the story was opened from.
static bool IsOnMap() { return CDirector::GetCurrentSceneID() == CSceneId::MAIN_STREAM_MAP_SCENE; }

// What the value means is up to the content. Where members have their place, those above 7 are missions or cards.
void NavigationManager::GoNavi(CONTENTS_TYPE type, long value) {
    NavigationManager& self = Instance();
    switch (type) {
        using enum CONTENTS_TYPE;
        case MAIN_LOBBY:
            // The action is stored before the change starts, so it is in place when the lobby
            // opens. A value of 0 or less leaves the stored action alone.
            if (value > 0) self.NavigationAction = CHECK_TYPES(value);
            return GotoContent(CUIId::MAIN_PAGE_UI);
        case AGENCY:
        case COSMETIC:
        case FRIEND:
        case MOBILE:
        case SHOP:
        case QUEST:
        case PHOTO_ALBUM:
        case AGENCY_ROOMS:
        case ARCHIVE:
        case SHOP_MAGIC:
        // These contents ignore the value and need only their screen. A content added to this
        // group also needs a case in ConvertContentsTypeToUiid, or GotoContent gets -1.
        case EVENT_STAGE: return GotoContent(ConvertContentsTypeToUiid(type));
        case ACHIEVEMENTS: EventPopups::ShowPopupDailyQuest(1); return;
        case GACHA: return self.GoToGacha(value);
        case CARD_MANAGERMENT: return self.GoToCards(value);
        case MEMBER_SCENARIO: return self.GoToMemberStory(value);
        // Zero and all negative values reach GoToMission as -1.
        case MAINSTREAM_MISSION: return self.GoToMission(value > 0 ? value : -1);
        case ANOTHER_TWO: return self.GoToAnotherTwo(value);
        case EVENT_STAGE_MAIN_STREAM_MAP:
            return self.RunWhileAlive(UnlessRefused(self, EventStageMissionManager::ChangeSceneToMainStreamMission(type)));
        // On the map the mission is entered directly. From elsewhere the scene has to change
        // first, and the type tells that call whether the map or the mission is wanted.
        case EVENT_STAGE_MAIN_MISSION:
            return self.RunWhileAlive(UnlessRefused(self, IsOnMap() ? EventStageMissionManager::ChangeSceneToMission()
                                                                    : EventStageMissionManager::ChangeSceneToMainStreamMission(type)));
        case SHOP_CURRENCY:
            // The value counts from AP: 0 is AP itself, and 2 is the second currency after it. The
            // range check keeps the cast within these three, and other values show nothing.
            if (Ref<HUDManager> hud = HUDManager::Instance(); hud && value >= 0 && value <= 2)
                hud->ShowMoneyPopup(CURRENCY_TYPE(int(CURRENCY_TYPE::AP) + value));
            return;
        case ATTENDANCE: return self.RunWhileAlive(AttendanceDataManager::CheckAndShowAttendance(true));
        default: return;
    }
}

// The page is stored first because MoveToPage takes no argument, and a screen that is yet to open
// could not be told otherwise. If the gacha is already open, it is not loaded again: the popups
// above it are closed and it moves to the page.
void NavigationManager::GoToGacha(long page) {
    CGachaManager::Instance().NaviGachaPage = page;
    if (CSharedParameter::Instance().CurrentContents != CONTENTS_TYPE::GACHA) return GotoContent(CUIId::GACHA_UI);
    CPopupManager::RemoveAllPopup();
    if (Ref<GachaCanvasManager> screen = GachaCanvasManager::Instance()) screen->MoveToPage();
}

// Stories. The present content stays until the next one opens: the server may refuse.
void NavigationManager::GoToMemberStory(long value) {
    // A value of 0 or less lets the player choose. A member's number, such as 3, leads to the map
    // of that member's stories, and a number above the members is taken as a mission.
    if (value <= 0) {
        StoryPopups::ShowAnotherSeasonSelectPopup();
    } else {
        RunWhileAlive(UnlessRefused(*this, IsMember(value) ? MissionManager::ChangeSceneToMemberScenarioMap(MEMBER_TYPE(value))
                                                           : MissionManager::ChangeSceneToMainStreamMission(value)));
    }
}

void NavigationManager::GoToMission(long mission) {
    // IsOnMap asks the director for the scene. Within a story the answer is false, so the change
    // takes the longer way through ChangeSceneToMainStreamMission.
    RunWhileAlive(UnlessRefused(
        *this, IsOnMap() ? MissionManager::ChangeSceneToMission(mission) : MissionManager::ChangeSceneToMainStreamMission(mission)));
}

void NavigationManager::GoToAnotherTwo(long mission) {
    // Without a mission the season is opened as a whole. Otherwise the choice is the same as in
    // GoToMission, with the second season's own manager.
    if (mission <= 0) return AnotherTwoMissionManager::GoToAnother2();
    RunWhileAlive(UnlessRefused(*this, IsOnMap() ? AnotherTwoMissionManager::ChangeSceneToMission(mission)
                                                 : AnotherTwoMissionManager::ChangeSceneToMainStreamMission(mission)));
}

// Cards: the list of a member's, or one card, which the player need not own.
static Ref<CMemberCardItem> CardToShow(const CardManagementManager::Attr& attr) {
    Ref<CMemberCardItem> owned = CInventoryManager::GetMemberCard(attr->Index);
    // A card that the player does not own is shown through a placeholder made from its table data.
    if (!owned) return CardManagementManager::PlaceholderOf(attr);
    // An owned card without a status has been replaced by its evolved stage.
    return owned->status ? owned : CInventoryManager::GetMemberCard(attr->EvCard);
}

// The value is a member, a card or neither. A member's number, such as 5, gives that member and no
// card; a number above MemberCount is a card's index and gives the card together with its member;
// 0 or less gives MEMBER_NONE and no card.
void NavigationManager::GoToCards(long value) {
    CardManagementManager& cards = CardManagementManager::Instance();
    Ref<CMemberCardItem> card;
    MEMBER_TYPE member = IsMember(value) ? MEMBER_TYPE(value) : MEMBER_TYPE::MEMBER_NONE;
    if (value > MemberCount) {
        auto attr = CItemManager::GetMemberCardData(value);
        // An unknown card ends the call before anything is changed, so the present screen and its
        // popups stay.
        if (!attr) return;
        card = CardToShow(attr);
        member = attr->MemberType;
    }
    // From another content both fields are written even if there is no card, so a card left by an
    // earlier link does not open with this one.
    if (CSharedParameter::Instance().CurrentContents != CONTENTS_TYPE::CARD_MANAGERMENT) {
        cards._NaviMemberType = member; // The screen opens with these two.
        cards._NaviMemberData = card;
        return GotoContent(CUIId::CARD_MANAGERMENT);
    }
    // The screen is already open, so it is changed in place. If its member is the card's, the
    // details open at once; otherwise that member's list opens first, and the card is opened from
    // there.
    if (card) {
        cards._NaviMemberData = card;
        if (cards._NaviMemberType == member) ManagementCardInfoUI::Instance()->OpenUI(card, true);
        else {
            ManagementCardListUI::Instance()->OpenUI(member);
            ManagementCardListUI::Instance()->OpenCardInfo(card, true);
        }
    } else if (IsMember(value)) {
        // A link to a member alone drops the stored choice and closes the details before the list
        // opens.
        cards._NaviMemberType = MEMBER_TYPE::MEMBER_NONE;
        cards._NaviMemberData = {};
        ManagementCardInfoUI::Instance()->CloseUI();
        ManagementCardListUI::Instance()->OpenUI(member);
    }
    // A value of 0 or less gets here without having changed the screen, and only closes the
    // popups.
    CPopupManager::RemoveAllPopup();
}

} // namespace game
