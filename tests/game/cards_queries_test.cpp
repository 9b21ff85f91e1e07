// A card's abilities, and the questions that the card manager answers.
#include "game/cards/list/card_order.h"
#include "game/data/shared_parameter.h"
#include "game/story/missions/mission_manager.h"
#include "tests/game/cards_fixture.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using Cards = CardManagementManager;

namespace {

using CardQueries = CardsFixture;
constexpr MEMBER_TYPE Everyone = MEMBER_TYPE::MEMBER_QUELT;

TEST_F(CardQueries, TodaysConditionRaisesAnAbilityOnlyInAMission) {
    // The bonus is tried on the second ability. A member or ability of 0 fits any, and an ability
    // of 2 fits index 1. Kind 2 is a percentage whose result is cut, not rounded: 999 with 10
    // gives 1098.9, thus 1098. Kind 1 adds the bonus itself, kind 3 changes nothing, and a stored
    // -5 stays as it is.
    struct {
        int member, ability, kind, bonus, stored, raised;
    } cases[] = {{0, 2, 2, 15, 1234, 1419}, {0, 1, 2, 15, 1234, 1234}, {1, 0, 2, 10, 999, 1098}, {0, 0, 2, 3, 1000, 1030},
                 {0, 0, 2, 10, -5, -5},     {0, 0, 1, 50, 100, 150},   {2, 0, 1, 50, 100, 100},  {0, 0, 3, 50, 100, 100}};

    Ref<CMemberCardItem> card = Own(101);
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        card->CurAbility[1] = one.stored;
        CSharedParameter::Instance().CurrentTodayConditionInfo = {.member = {.effect_type = one.member},
                                                                  .state = {.effect_type = one.ability},
                                                                  .effect = {.effect_type = one.kind, .effect_value = one.bonus}};
        // The same condition is in place for both checks, so the mission flag alone decides
        // whether the bonus counts.
        MissionManager::Instance().isTodayconditionApply = false;
        EXPECT_EQ(card->GetAbilityBuffValue(1), one.stored);
        MissionManager::Instance().isTodayconditionApply = true;
        EXPECT_EQ(card->GetAbilityBuffValue(1), one.raised);
    }
}

TEST_F(CardQueries, WeightedTermsAreTruncatedOneByOne) {
    Ref<CMemberCardItem> card = Own(101);
    card->CurAbility = {1419, 800, 650, 1000};
    EXPECT_EQ(card->GetAbilityOriginalValue(), 3869);
    EXPECT_EQ(card->GetAbilityOriginalValueByPart(1, 0, 1, 0), 2069);
    // Weights are in ten-thousandths: 1419 * 3000 gives 425.7 and 650 * 7000 gives 455, which add
    // up to 425 + 455 = 880.
    EXPECT_EQ(card->GetAbilityAddValue(3000, 0, 7000, -5), 880);
    // With two arguments the first is an index and the second a weight, so this is 1000 * 3333 /
    // 10000, cut to 333.
    EXPECT_EQ(card->GetAbilityAddValue(3, 3333), 333);
    EXPECT_EQ(Cards::GetCardAbility(*card, 30)[0], 303) << "the first growth row of an id wins";
}

TEST_F(CardQueries, AListShowsTheStageInUseAndPlaceholders) {
    Own(101, R"("status": 0)");
    Own(102, R"("before": 101)");
    CardList all = Cards::GetMemberCardList(Everyone);
    ASSERT_THAT(Ids(all), ElementsAre(102, 201, 401));
    // Card 201 is not owned, so it is listed with a count of 0 and the figures of its first level.
    EXPECT_EQ(all[1]->ItemCount, 0);
    EXPECT_EQ(all[1]->CurAbility[0], 333);
    EXPECT_EQ(all[1]->MaxExp, 1200);
    EXPECT_THAT(Ids(*Cards::GetMemberCard(SortType::MakeCard, Everyone)), ElementsAre(102));
    CInventoryManager::Instance().HideCardList = {101};
    EXPECT_TRUE(Cards::GetFilterInvenItem(Everyone).empty()) << "hiding a base card hides its evolution";
}

TEST_F(CardQueries, WalksAlongAChainStopAtWhatIsOwned) {
    Ref<CMemberCardItem> base = Own(101, R"("status": 0)");
    Ref<CMemberCardItem> first = Own(102, R"("before": 101)");
    EXPECT_EQ(Cards::GetRepresentCardIndex(*base, SecondStage), 102);
    EXPECT_EQ(Cards::GetRepresentCardIndex(*first, BaseStage), 101);
    // The chain goes on to 103 in the table, but this search ends at the last owned stage.
    EXPECT_EQ(Cards::FindFinalCard(101), first);
    EXPECT_EQ(Cards::FindOriginCard(103), 101);
    EXPECT_EQ(Cards::FindOriginCard(999), 999);
    EXPECT_EQ(Cards::FindEv2Card(101)->Index, 103);
    EXPECT_THAT(Ids(*Cards::FindCardByEvolutionMetarialItem(Stardust)), ElementsAre(102));
    // Points 102 back at 101, so a walk that does not notice where it has been would go round in
    // circles.
    CItemManager::GetMemberCardData(102)->EvCard = 101;
    EXPECT_FALSE(Cards::FindEv2Card(101)) << "a circular chain ends the walk";
    EXPECT_EQ(Cards::GetGroupCard(101).size(), 2u);
}

TEST_F(CardQueries, TheBadgeLightsForAnythingToDo) {
    // One of the two copies is the card itself and the other is locked in the album, so none is
    // spare. Level 29 is one short of evolving and 19 pieces are one short of crafting. That
    // leaves no reason for the badge, and each later step supplies one.
    Own(101, R"("lv": 29, "album_lock": [{"gdid": 1, "cnt": 1}])", 2);
    OwnItems(Stone, 10);
    OwnItems(Piece, 19);
    EXPECT_FALSE(Cards::IsBadgeByCardList());
    Own(101, R"("lv": 30)");
    EXPECT_TRUE(Cards::IsBadgeByCardList()) << "it can evolve";
    Own(101, R"("lv": 29)", 2);
    EXPECT_TRUE(Cards::IsBadgeByCardList()) << "a copy is spare";
    Own(101, R"("lv": 29)", 0);
    OwnItems(Piece, 20);
    EXPECT_TRUE(Cards::IsBadgeByCardList()) << "a card that is not owned can be crafted";
}

TEST_F(CardQueries, TheChosenAbilitySortsFirstAndMembersBreakTies) {
    CardList cards = {Own(201, R"("z": {"CurActive": 150, "CurManage": 50})"), Own(101, R"("z": {"CurActive": 260, "CurManage": 40})"),
                      Own(401, R"("z": {"CurActive": 150, "CurManage": 50})")};
    // Both 201 and 401 have 50 here. 401 comes first although 201 was put in first, so the order
    // of ties does not come from the input.
    SortCards(cards, {0, 1, 0, 0});
    EXPECT_THAT(Ids(cards), ElementsAre(401, 201, 101));
    // With equal weights the sums count: 260 + 40 against 150 + 50 twice.
    SortCards(cards, {1, 1, 1, 1});
    EXPECT_THAT(Ids(cards), ElementsAre(101, 401, 201));
}

} // namespace
