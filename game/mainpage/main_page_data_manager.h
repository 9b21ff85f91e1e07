// The lobby's data, and the requests that fetch it.
#pragma once
#include "game/app/navigation/content_open_data.h"
#include "game/common/singleton.h"
#include "game/mainpage/main_page_records.h"
#include <deque>
#include <map>

namespace game {

// The point in a member's story after which the second season may open.
struct Another2TutorialCheckData {
    MEMBER_TYPE memType{};
    long chapterNumber = 0;
    int branchNumber = 0;
};

class CMainPageDataManager : public Singleton<CMainPageDataManager, Forgets::AtRestart> {
  public:
    using CarouselRows = std::map<long, MainLobbyMidButtonData>;

    // The preference that holds 1 while the main quest's opening animation is owed.
    static constexpr const char* SHOW_OPEN_MAIN_QUEST = "SHOW_OPEN_MAIN_QUEST";

    static void SetBadgeInfo(OptionalBadges badge);
    // Returns the badge counters, which are all 0 until the server has sent any.
    static MainPageBadgeInfo CurrentBadges();
    // Forgets what belongs to the signed-in account.
    void OnRestart();

    // Empties both content lists, and refills them at every later change of the tutorial step.
    static void InitObserve();

    static void Initilize() { InitObserve(); }

    // Marks what is open at the first lobby entry after a login as announced, so that it plays no unlock effect.
    static void AtFirstCheckAlreadyOpenContent();
    // Refills both content lists.
    static void CheckMainPageContentOpen_OnlyClient();
    static bool CheckForContentOpen(CHECK_TYPES content);

    // Reads the table "Mainlobby", on a worker.
    static void LoadMainlobbyTableData();

    static const CarouselRows& GetMainlobbyTableData() { return Instance().MainLobbyMidButtonTableData; }

    static std::vector<MainLobbyMidButtonData> GetSortedMainLobbyMidButtonData();

    // Returns whether the top data has come, and neither the badge nor the data's age asks for it anew.
    static bool IsTopDataUpToDate();

    // All requests throw PacketException when the server refuses.
    static Async<> LoadMainOnLoginData();
    static Async<> LoadMainTopData();
    // These four do nothing if the inventory has been loaded. They decide when they are called, and send when they are awaited.
    static Async<> LoadTodayCondition();
    static Async<> LoadInvenMemberCardList();
    static Async<> LoadInvenMemberCostumList();
    static Async<> LoadCosmeticEquipList();

    // Returns whether the mission lies past its member's open point of the second season.
    static bool Another2TutorialCheck(std::shared_ptr<const MissionData> mission);

    std::optional<MainPageDB> MainTopDB;
    OptionalBadges Badge;
    // The open contents that have been announced, and those whose unlock effect is still to play.
    std::vector<ContentOpenData> AlreadyOpenedContentList;
    std::deque<ContentOpenData> WillOpenContentList;
    // The user id of the LOGIN answer.
    long auth_login_uid = 0;

  private:
    void OnTutorialStepChanged(long step);
    void ReadOpenPoints();

    CarouselRows MainLobbyMidButtonTableData;
    long topDataExpiry = 0; // the count of DataExpiry when the top data was requested
    std::map<MEMBER_TYPE, Another2TutorialCheckData> Another2CheckDataList;
};

} // namespace game
