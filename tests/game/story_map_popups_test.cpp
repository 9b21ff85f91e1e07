/*
 * Tests the popups of the story map: star rewards, the reset of plays and the member selection.
 * Each test prepares the player's state or a scripted answer, opens a popup through `StoryPopups`
 * or a tap on the map, and checks what is shown and, for the rewards, what is sent. Only the first
 * test builds a map; the others open their popup from the managers' state alone.
 */
#include "engine/ui/graphic.h"
#include "game/story/map/popups/popup_chapter_reward.h"
#include "game/story/map/popups/popup_member_select.h"
#include "game/story/map/popups/popup_mission_reset.h"
#include "game/story/map/popups/slot_member_select.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/story_map_fixture.h"
#include <algorithm>

namespace game {
namespace {

struct MapPopups : StoryMapFixture {
    Ref<Object> In(std::string path) const { return FindObject(popup->GetObject(), path); }

    Ref<Popup> popup;
};

// Star rewards.
TEST_F(MapPopups, AStarRewardIsClaimedOnceAndClearsTheBadge) {
    // The chapter asks for 3, 6 and 30 stars, and the six come from 1102, 1104 and 1106. So row 1
    // is open, row 2 is already claimed and row 3 is out of reach.
    Reach(1107, R"(, "cur": {"reward1": 0, "reward2": 1})"); // The player has six stars.
    Arrive();
    EXPECT_TRUE(Shows("Chapter/Rewards/NewIcon"));
    Tap(At("Chapter/Rewards"));
    popup = CPopupManager::GetCurrentPopup();
    EXPECT_TRUE(In("Row2/Buttons/Received")->IsActive());
    EXPECT_EQ(In("Row3/Buttons/Receive/Box")->Get<Group>()->GetAlpha(), 0);
    EXPECT_FALSE(In("Row4")->IsActive());
    Tap(In("Row3/Buttons/Receive"));
    EXPECT_EQ(std::ranges::count(sent, CHAPTER_REWARD), 0) << "a row out of reach sends nothing";

    // This click skips `Tap`, which would play 0.2 seconds and let the answer in. The second click
    // thus comes while the first request is under way and must not send another.
    In("Row1/Buttons/Receive")->Get<Button>()->Click();
    Tap(In("Row1/Buttons/Receive"));
    EXPECT_EQ(std::ranges::count(sent, CHAPTER_REWARD), 1);
    EXPECT_EQ(bodies[CHAPTER_REWARD]["chapter"].Int(), 11);
    EXPECT_EQ(bodies[CHAPTER_REWARD]["reward"].Int(), 1);
    EXPECT_EQ(bodies[CHAPTER_REWARD]["mode"].Int(), 0);
    EXPECT_TRUE(In("Row1/Buttons/Received")->IsActive());
    EXPECT_FALSE(Shows("Chapter/Rewards/NewIcon"));
}

TEST_F(MapPopups, ARefusedStarRewardStaysUnclaimed) {
    // Missions 2102 and 2104 give four stars, one more than the first reward needs.
    Reach(2105);
    Refuse(CHAPTER_REWARD, INVALID_ARGUMENT);
    popup = StoryPopups::ShowChapterRewardPopup();
    Tap(In("Row1/Buttons/Receive"));
    EXPECT_EQ(bodies[CHAPTER_REWARD]["mode"].Int(), 1);
    EXPECT_EQ(MissionManager::GetCurrentChapterPlayData().Chapter_Rewards[0], 0);
    EXPECT_FALSE(In("Row1/Buttons/Receive")->Get<Button>()->IsEnabled());
}

TEST_F(MapPopups, TheSecondSeasonsFourthRewardUnlocksItsFilm) {
    AnotherTwoChapterData chapter;
    chapter.Index = 31;
    chapter.Chapter_GetStar_Special = 12;
    // The three earlier rewards are claimed and 12 stars meet the special score, so just the
    // fourth is left to take.
    AnotherTwoMissionManager::GetCurrentChapterPlayData() = {.TotalStarScore = 12, .CurrentStarScore = 12, .Chapter_Rewards = {1, 1, 1, 0}};
    AnotherTwoMissionManager::Instance().Loaded_ChapterData.chapterData = std::make_shared<AnotherTwoChapterData>(chapter);
    popup = StoryPopups::ShowAnotehrTwoChapterRewardPopup();
    EXPECT_FALSE(In("Film/Play")->IsActive());
    Tap(In("Row4/Buttons/Receive"));
    EXPECT_EQ(bodies[CHAPTER_REWARD]["mode"].Int(), 2);
    EXPECT_EQ(bodies[CHAPTER_REWARD]["reward"].Int(), 4);
    EXPECT_TRUE(In("Film/Play")->IsActive());
    EXPECT_FALSE(CPopupManager::IsRewardEffectPopup());
}

// Buying plays back.
TEST_F(MapPopups, AResetIsCheckedAgainstGemsWhateverItsCurrency) {
    CPlayer::Instance().Gem = 20;

    // A price equal to the 20 gems passes, a negative one is shown as 0, and 21 gold is refused
    // because it is held against the gems. The refused case comes last, so the others cannot find
    // its second popup.
    struct {
        CURRENCY_TYPE currency;
        long price;
        const char* shown;
        bool isAffordable;
    } cases[] = {{CURRENCY_TYPE::GEM, 20, "20", true}, {CURRENCY_TYPE::GEM, -5, "0", true}, {CURRENCY_TYPE::GOLD, 21, "21", false}};

    for (const auto& [currency, price, shown, isAffordable] : cases) {
        popup = StoryPopups::ShowScenarioMissionResetPopup(currency, price, 3);
        stage.Step();
        EXPECT_EQ(In("Price/Text")->Get<Text>()->GetText(), shown);
        EXPECT_EQ(In("Guide")->IsActive(), currency == CURRENCY_TYPE::GEM);
        Tap(In("Ok"));
        EXPECT_EQ(CPopupManager::IsOpen(popup), !isAffordable) << price;
        EXPECT_EQ(bool(CPopupManager::FindShowPopup(POPUP_TYPE::BUY_MONEY_NOTENOUGH)), !isAffordable) << price;
    }
}

// The member selection.
TEST_F(MapPopups, TheSelectionStepsToTheLastMemberAndIgnoresTheBackKeyWhileItSlides) {
    // As MEMBER_NONE is asked for, the list slides to the playing member. A back key at 0.5
    // seconds is lost; at 3 seconds the slide has ended and the key closes the popup.
    missions._playingMember = MEMBER_TYPE::MEMBER_GAVRO;
    Ref<PopupMemberSelect> selection = StoryPopups::ShowMemberScenarioPopup(MEMBER_TYPE::MEMBER_NONE);
    Play(0.5);
    selection->OnBackKeyPress();
    Play(2.5);
    ASSERT_TRUE(selection);
    EXPECT_EQ(selection->_selectedMember, MEMBER_TYPE::MEMBER_GAVRO);
    selection->OnBackKeyPress();
    Play(1.2);
    EXPECT_FALSE(selection);
    EXPECT_TRUE(canvas->GetStaticCanvasGraphicRaycaster());
}

TEST_F(MapPopups, AClearedMemberIsCelebratedForThreeSeconds) {
    missions._clearMemberScenario = MEMBER_TYPE::MEMBER_ELVO;
    popup = StoryPopups::ShowMemberScenarioPopup(MEMBER_TYPE::MEMBER_ELVO);
    // The effect is seen at 2 seconds and gone at 4. The member to celebrate is already reset at
    // the first look, while the effect still runs.
    Play(2);
    EXPECT_TRUE(In("ClearFx")->IsActive());
    EXPECT_EQ(In("ClearFx")->InParents<SlotMemberSelect>()->MemberType(), MEMBER_TYPE::MEMBER_ELVO);
    EXPECT_EQ(missions._clearMemberScenario, MEMBER_TYPE::MEMBER_NONE);
    Play(2);
    EXPECT_FALSE(In("ClearFx")->IsActive());
}

TEST_F(MapPopups, TheSelectionShowsItsListWhenTheTutorialsSaveIsRefused) {
    SetStep(TutorialSteps::MemberStory);
    // The list stays hidden while the save is on its way. A refusal must release it too, or the
    // player would face an empty popup.
    Refuse(TUTORIAL_STEP_SAVE, INVALID_ARGUMENT);
    popup = StoryPopups::ShowMemberScenarioPopup(MEMBER_TYPE::MEMBER_NONE);
    EXPECT_FALSE(In("List")->IsActive());
    Play(1);
    EXPECT_TRUE(In("List")->IsActive());
}

} // namespace
} // namespace game
