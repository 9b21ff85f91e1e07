// Entering the lobby: its requests, their failures, tutorials and unlocks.
#include "engine/data/preferences.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/events/attendance_data_manager.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/mainpage_fixture.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using enum CHECK_TYPES;
using enum COSMETIC_ITEM_TYPE;
using testing::ElementsAre;
using testing::IsSupersetOf;

// Drives the lobby through its entry sequence against prepared server answers and checks which
// requests go out, what is drawn and what state is left. A test first sets the answers, the badge
// or the player's state, then calls Enter, and may change them and call ComeBack to run the
// sequence again in the same lobby. Requests are read from sent and bodies, the picture from Shows
// and At. Part of the state lives in managers reached through Instance(), which must be set before
// the entry that is to read them.
struct LobbySequence : LobbyFixture {
    // Empties sent first, so that a later expectation sees only the requests of this entry. One
    // second of play lets the sequence run.
    void ComeBack() {
        sent.clear();
        lobby->EnterContent();
        Play(1);
    }

    // The sequence holds the alarms back until its last step.
    static bool HasReachedEnd() { return CAlramManager::Instance().WaitCount == 0; }
};

TEST_F(LobbySequence, LoadsTheInventoryOnceAndTheTopDataWhenTheBadgeAsks) {
    Enter(1720);
    // ElementsAre fixes order and number, so a repeated or additional request fails here.
    EXPECT_THAT(sent, ElementsAre(TOP, CHARCARD_LIST, COSTUME_LIST, COSTUME_GET_COS));
    EXPECT_EQ(bodies[TOP]["inven"].Int(), 1);
    EXPECT_TRUE(Shows("Menus"));
    EXPECT_TRUE(HasReachedEnd());
    ComeBack();
    EXPECT_THAT(sent, ElementsAre());
    // The data is held by now, so only the badge can bring TOP back. The inventory is not loaded
    // twice, hence inven is 0 in this request.
    data.Badge->top = 1;
    ComeBack();
    EXPECT_THAT(sent, ElementsAre(TOP));
    EXPECT_EQ(bodies[TOP]["inven"].Int(), 0);
}

TEST_F(LobbySequence, AnOpenLobbyStartsAnewOnceItsDataHasExpired) {
    // 24,400 s are 6:46:40, which leads from 22:13:20 to 05:00:00 UTC.
    constexpr double SecondsToDailyReset = 24'400; // The clock begins at 22:13:20 UTC.
    Enter();
    sent.clear();
    Stage::Pause(true);
    // The long step is taken in the pause and ends shortly before the reset. The 2 and 10 seconds
    // played next stay before it, and the 20 seconds under the popup pass it.
    stage.Step(SecondsToDailyReset - 20);
    Stage::Pause(false);
    Play(2);
    EXPECT_THAT(sent, ElementsAre(TOP)) << "the player has been away";
    Play(10);
    EXPECT_THAT(sent, ElementsAre(TOP)) << "nothing has happened since";

    Ref<Popup> cover = CPopupManager::Alert("A letter");
    Play(20);
    EXPECT_THAT(sent, ElementsAre(TOP)) << "the new day waits until the lobby is uncovered";
    cover->Close();
    Play(1);
    EXPECT_THAT(sent, ElementsAre(TOP, TOP));
    EXPECT_TRUE(HasReachedEnd());
}

TEST_F(LobbySequence, AsksForMissingTopDataWhateverTheBadgeSays) {
    data.Badge.emplace();
    Answer(TOP, "{}");
    Enter();
    // Only the presence of TOP matters here, so other requests may stand beside it.
    EXPECT_THAT(sent, IsSupersetOf({TOP}));
    EXPECT_TRUE(Shows("Menus")) << "even after an answer without the record";
}

TEST_F(LobbySequence, TheTopDataGoesToItsOwners) {
    AnswerTop(R"({"attendance": [{"id": 3}], "condition": {"gdid": 4}, "event_mission": {"id": 5}})");
    Enter();
    // The second answer leaves all three records out. The expectations come after it, so they also
    // prove that a record missing from an answer does not wipe the one already held.
    AnswerTop("{}");
    data.Badge->top = 1;
    ComeBack();
    EXPECT_EQ(AttendanceDataManager::Instance().TodayAttendanceDB.at(0).id, 3);
    EXPECT_EQ(CSharedParameter::Instance().CurrentTodayConditionInfo.value().gdid, 4);
    EXPECT_EQ(CSharedParameter::Instance().CurrentEventStageInfo.value().id, 5);
}

TEST_F(LobbySequence, DressesTheMembers) {
    // The first entry names both a suit and a bottom: the suit 5 wins and the bottom becomes 0.
    // The second has no suit, so its bottom 7 stays. The entry with 99 must not upset the other
    // two.
    Answer(COSTUME_GET_COS, R"({"costums": {"cur": [{"btid": 1, "suit": 5, "upper": 0, "bottom": 7, "txt_box": 2, "txt": "Hi"},
                                         {"btid": 2, "suit": 0, "upper": 6, "bottom": 7}, {"btid": 99}]}})");
    Enter();
    Ref<CMember> inSuit = CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_BEXO);
    EXPECT_EQ(inSuit->GetEquipCosmeticID(COSMETIC_ONEPIECE), 5);
    EXPECT_EQ(inSuit->GetEquipCosmeticID(COSMETIC_BOTTOM), 0);
    EXPECT_EQ(inSuit->equip_cosmetic_speech_Data.Txt, "Hi");
    EXPECT_EQ(CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_PELUN)->GetEquipCosmeticID(COSMETIC_BOTTOM), 7);
    // This member has no entry in the answer and is checked for its default clothes instead.
    EXPECT_EQ(CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_GAVRO)->GetDefaultCosmeticID(COSMETIC_TOP), 32);
    EXPECT_EQ(CMemberManager::GetMemberData(MEMBER_TYPE::MEMBER_GAVRO)->GetDefaultCosmeticID(COSMETIC_ONEPIECE), 41);
}

struct Refusal {
    PACKET_ID packet;
    ERROR_CODE code;
};

struct RefusedLobby : LobbySequence, testing::WithParamInterface<Refusal> {};

// Whichever request is refused, the sequence stops behind one message, with menus and HUD hidden,
// and closing the message runs it again up to its end.
TEST_P(RefusedLobby, EndsInOneMessageAndThenTriesAgain) {
    Refuse(GetParam().packet, GetParam().code);
    Enter();
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
    // The refused request must not be repeated while its message is still open.
    EXPECT_EQ(std::ranges::count(sent, GetParam().packet), 1);
    EXPECT_FALSE(Shows("Menus"));
    EXPECT_FALSE(HUDManager::Instance()->IsHudActive());

    // The refusal has to go before the message is closed, because closing it starts the next
    // attempt, which would be refused again.
    answers.erase(GetParam().packet);
    CPopupManager::GetCurrentPopup()->Close(FirstButton);
    Play(1);
    EXPECT_TRUE(Shows("Menus"));
    EXPECT_TRUE(HUDManager::Instance()->IsHudActive());
    EXPECT_TRUE(HasReachedEnd());
}

// EXCEED_MAX_COUNT brings no message of its own.
INSTANTIATE_TEST_SUITE_P(EachRequest, RefusedLobby,
                         testing::Values(Refusal{PACKET_ID::TOP, ERROR_CODE::DB_ERROR},
                                         Refusal{PACKET_ID::CHARCARD_LIST, ERROR_CODE::DB_ERROR},
                                         Refusal{PACKET_ID::COSTUME_LIST, ERROR_CODE::DB_ERROR},
                                         Refusal{PACKET_ID::COSTUME_GET_COS, ERROR_CODE::DB_ERROR},
                                         Refusal{PACKET_ID::TOP, ERROR_CODE::EXCEED_MAX_COUNT}));

TEST_F(LobbySequence, ATutorialTakesOverAtItsSteps) {
    Enter(1599);
    // The false steps from 1650 to 1800 lie between two tutorials. The pair 2099 and 2100 marks
    // the edge: one step earlier a tutorial still takes over, at 2100 the sequence runs through.
    std::pair<int, bool> cases[] = {{1500, true}, {1650, false}, {1720, false}, {1800, false}, {1850, true}, {2099, true}, {2100, false}};
    for (auto [step, takesOver] : cases) {
        CPlayer::Instance().TutorialStep = step;
        NavigationManager::Instance().IsGotoContent = true;
        ComeBack();
        Play(1);
        // A step that takes over leaves WaitCount above its end value, as 1500 does. At 1650 it
        // must be 0 again, so a new entry may not add a hold that nobody releases.
        EXPECT_EQ(HasReachedEnd(), !takesOver) << step;
        EXPECT_FALSE(NavigationManager::Instance().IsGotoContent) << step;
        // A popup left by one step would cover the lobby at the next one.
        CPopupManager::RemoveAllPopup();
    }
}

TEST_F(LobbySequence, TheSkippedMemberStoryTutorialCentresItsButton) {
    TutorialManager& tutorial = TutorialManager::Instance();
    // Both flags serve a single entry: it centres the button and then clears them.
    tutorial.Temp_MemberStoryTutorialContiuning = tutorial.Temp_MemberStoryTutorialSKip = true;
    Enter(1800);
    EXPECT_NEAR(At("SCENARIO_MISSION")->GetPlacement().position.x, 0, 0.5);
    EXPECT_FALSE(tutorial.Temp_MemberStoryTutorialContiuning);
    EXPECT_FALSE(tutorial.Temp_MemberStoryTutorialSKip);
}

TEST_F(LobbySequence, TheMenusWaitForTheSeasonSelection) {
    Ref<Popup> selection = CPopupManager::SetPopupUI<Popup>(POPUP_TYPE::BASE_POPUP);
    // A plain popup takes the type of the season selection, which is enough for the sequence to
    // wait for it.
    selection->PopupType = POPUP_TYPE::ANOTHER_SEASON_SELECT_POPUP;
    MissionManager::Instance()._isPlayingMemberScenario = true;
    Enter();
    EXPECT_FALSE(Shows("Menus"));
    CPopupManager::RemoveAllPopup();
    Play(1.5);
    EXPECT_TRUE(Shows("Menus"));
    EXPECT_NEAR(At("SCENARIO_MISSION")->GetPlacement().position.x, 0, 0.5);
    EXPECT_FALSE(MissionManager::Instance()._isPlayingMemberScenario);
}

TEST_F(LobbySequence, ARefusalOpensNoSecondSeasonSelection) {
    MissionManager::Instance()._isPlayingMemberScenario = true;
    MissionManager::Instance()._clearMemberScenario = MEMBER_TYPE::MEMBER_BEXO;
    Refuse(TOP, DB_ERROR);
    Enter();
    // The answer is replaced before the message closes, so that the second attempt gets through to
    // the point where a selection could open.
    AnswerTop("{}");
    CPopupManager::GetCurrentPopup()->Close(FirstButton);
    Play(1);
    // The message has just been closed, so the one popup left is the selection opened by the first
    // attempt. If the second attempt opened its own, there would be two.
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
    EXPECT_FALSE(Shows("Menus")) << "the selection is still open";
    CPopupManager::RemoveAllPopup();
    Play(1);
    EXPECT_TRUE(Shows("Menus"));
}

TEST_F(LobbySequence, EveryQueuedUnlockPlaysAndTheSequenceGoesOn) {
    Enter(1650);
    EXPECT_TRUE(Shows("Agency/IconLock"));
    EXPECT_TRUE(menus->GetMidMenu()->GetLockState(PHOTO_ALBUM));
    // At 1650 the contents are still locked. From this step on they may open, and the next entry
    // plays their unlocks.
    CPlayer::Instance().TutorialStep = 2100;
    EXPECT_EQ(data.WillOpenContentList.size(), 3u) << "the agency, the album, and the member stories, which have no button here";

    // One second is enough for the album's lock and for the sequence, but not for the agency's
    // effect, so the sequence does not wait for that effect. A content without a button must not
    // stop it either.
    ComeBack();
    EXPECT_TRUE(HasReachedEnd());
    EXPECT_FALSE(menus->GetMidMenu()->GetLockState(PHOTO_ALBUM));
    EXPECT_TRUE(Shows("Agency/IconLock")) << "its effect plays on";
    Play(1.5);
    EXPECT_FALSE(Shows("Agency/IconLock"));
    EXPECT_FALSE(Shows("TodayCondition")) << "only three contents open during play";

    // Checked anew, the contents must leave the list empty, or their unlocks would be due once
    // more.
    CMainPageDataManager::CheckMainPageContentOpen_OnlyClient();
    EXPECT_TRUE(data.WillOpenContentList.empty());
    EXPECT_TRUE(CMainPageDataManager::CheckForContentOpen(AGENCY));
}

TEST_F(LobbySequence, ALinkToAMenuOpensItOnceFromAnotherSceneAndFromTheLobby) {
    // Set before the lobby is entered, as when the link was followed in another scene. The second
    // half uses GoNavi while the lobby is already open. In both cases the action must return to
    // NULL_, or the menu would be due again.
    NavigationManager::Instance().NavigationAction = OPTION;
    Enter();
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
    EXPECT_EQ(NavigationManager::Instance().NavigationAction, NULL_);

    CPopupManager::RemoveAllPopup();
    NavigationManager::GoNavi(CONTENTS_TYPE::MAIN_LOBBY, long(OPTION));
    Play(1);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1u);
    EXPECT_EQ(NavigationManager::Instance().NavigationAction, NULL_);
}

TEST_F(LobbySequence, FinishingEndsASequenceThatWaits) {
    Refuse(TOP, DB_ERROR);
    Enter();
    // The sequence is still waiting behind the message when it is finished. Closing the message
    // afterwards must not wake it, so no request may follow.
    manager->OnFinish();
    sent.clear();
    CPopupManager::GetCurrentPopup()->Close(FirstButton);
    Play(1);
    EXPECT_THAT(sent, ElementsAre());
    EXPECT_FALSE(CMainPageManager::GetInstance());
}

TEST_F(LobbySequence, ARunningMainQuestShowsOnADeviceThatMissedItsOpening) {
    // The fake setting would leave out the step that draws the button.
    CDNConfigManager::Instance().isFakeAdIOS = false;
    // The badge goes straight to 2, without the 1 that makes the opening due, and the icon must
    // appear all the same.
    AnswerTop("{}", R"({"mquest": 2})");
    Enter();
    EXPECT_TRUE(Shows("MainQuest/Icon"));
    EXPECT_TRUE(HasReachedEnd());
}

TEST_F(LobbySequence, TheMainQuestsOpeningIsOwedOnlyOnce) {
    CMainPageDataManager::SetBadgeInfo(MainPageBadgeInfo{.mquest = 2});
    EXPECT_FALSE(Preferences::Has("SHOW_OPEN_MAIN_QUEST"));
    CMainPageDataManager::SetBadgeInfo(MainPageBadgeInfo{.mquest = 1});
    EXPECT_EQ(Preferences::Int("SHOW_OPEN_MAIN_QUEST"), 1);
    // Stands for an opening that has been shown. The key now exists with 0, which differs from a
    // missing key: another 1 in the badge does not raise it again.
    Preferences::Set("SHOW_OPEN_MAIN_QUEST", 0);
    CMainPageDataManager::SetBadgeInfo(MainPageBadgeInfo{.mquest = 1});
    EXPECT_EQ(Preferences::Int("SHOW_OPEN_MAIN_QUEST"), 0);
}

} // namespace
} // namespace game
