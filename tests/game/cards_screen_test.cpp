// The card screen, where the card tour does not reach: odd answers, interruptions and exact counts.
#include "engine/input/cursor.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/cards/detail/card_action_move.h"
#include "game/cards/effects/decomposition_effect_ui.h"
#include "game/cards/fullscreen/big_screen_input_controller.h"
#include "game/cards/fullscreen/slot_profile.h"
#include "game/cards/popups/popup_card_mission.h"
#include "game/cards/popups/popup_pfofile_select.h"
#include "game/cards/tabs/card_level_up_item_slot_ui.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/data/shared_parameter.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/cards_fixture.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using enum MANAGEMENT_CATEGORY_TAB;

namespace {

// Adds to the card fixture what the tests of the open card view share: reading the chosen level-up
// items and preparing server answers. An answer is put in place before the step that sends its
// request.
struct CardScreen : CardsFixture {
    std::vector<int> Chosen() const {
        std::vector<int> counts;
        for (auto slot : detail->TutorialItemRoot()->AllInChildren<CardLevelUpItemSlotUI>()) counts.push_back(slot->UseItemCount());
        return counts;
    }

    void AnswerCard(PACKET_ID packet, std::string members) { Answer(packet, R"({"mcard": {)" + members + "}}"); }

    // Registers the terms of an evolution: 10 of one item, 1 of another and a price of 0. The
    // tests call it before the evolution tab is opened.
    void AnswerEvolutionCheck() {
        AnswerCard(CARD_EVOLUTION_CHK,
                   R"("check": {"price": {"type": 5, "value": 0}, "items": [{"gdid": 101602101, "value": 10}, {"gdid": 51, "value": 1}]})");
    }
};

// A large note is worth 1000, a small one 100, and the card needs 1200 for its level, so one large
// and two small notes fit exactly. With a single small note the sum would stop at 1100. A medium
// note then has to fill the gap, and the small one is left out because it is no longer needed.
TEST_F(CardScreen, AutoSelectionWastesNothingThatSmallerItemsCanCover) {
    for (long note : {SmallNote, MediumNote, LargeNote}) OwnItems(note, 2);
    OpenDetail(Own(201));
    Click("Btn_Lv1Select");
    EXPECT_THAT(Chosen(), ElementsAre(2, 0, 1));
    OwnItems(SmallNote, 1);
    detail->OpenUI(detail->GetCard(), false, true);
    Click("Btn_Lv1Select");
    EXPECT_THAT(Chosen(), ElementsAre(0, 1, 1));
}

TEST_F(CardScreen, AutoSelectionStopsWhereTheCardMustEvolve) {
    // The edited row makes 20 the level at which the card has to evolve. One small note lifts it
    // from 19 to 20, so the second click adds nothing although eight notes are left.
    CItemManager::GetMemberCardData(101)->EvLv = 20;
    OwnItems(SmallNote, 9);
    OpenDetail(Own(101, R"("lv": 19)"));
    Click("Btn_Lv1Select");
    Click("Btn_Lv1Select");
    EXPECT_THAT(Chosen(), ElementsAre(1, 0, 0));
}

TEST_F(CardScreen, HoldingASlotAddsItemsUntilTheCap) {
    OwnItems(LargeNote, 9);
    OpenDetail(Own(101, R"("lv": 1, "exp": 50)"));
    Press("CardItemList/Large");
    // The 50 already gained and the 1000 of the note make 1050: ten levels at 100 each, and 50
    // still missing for the next.
    EXPECT_EQ(detail->PreviewLevel(), 11);
    EXPECT_EQ(detail->NextRemainExp(), 50);
    Press("CardItemList/Large", 3);
    // Two large notes end at level 21 and the third reaches the cap of 30, so holding on leaves
    // the other six alone.
    EXPECT_THAT(Chosen(), ElementsAre(0, 0, 3));
    EXPECT_EQ(TextAt("LevelInfo/LV"), "30");
    EXPECT_EQ(TextAt("ability01/03/Text"), "+ 203");
}

TEST_F(CardScreen, ItemsChosenBeforeALockInTheAlbumStayInThePreview) {
    OwnItems(SmallNote, 5);
    OpenDetail(Own(101));
    Click("Btn_Lv1Select");
    // The album redraws the view like this.
    detail->InitCardInfo();
    detail->UpdateCardInfo();
    detail->UpdateSubUI();
    Click("Btn_Lv1Select");
    // Had the redraw dropped the first note, the second click would leave one note and level 2.
    EXPECT_THAT(Chosen(), ElementsAre(2, 0, 0));
    EXPECT_EQ(detail->PreviewLevel(), 3);
}

TEST_F(CardScreen, ItemsChosenForOneCardAreNotPreviewedForTheNextAtItsLimit) {
    OwnItems(SmallNote, 5);
    OpenDetail(Own(101));
    Click("Btn_Lv1Select");
    // At its limit the second card has no level to gain, so a total of 100 here would be a
    // leftover of the first card.
    detail->OpenUI(Own(201, R"("lv": 30)"), false, true);
    detail->UpdateSubUI(); // Paging redraws the view like this.
    EXPECT_EQ(detail->TotalAddExp, 0);
}

// No answer is prepared for the level-up, so the reply brings no card. The chosen 100 must survive
// that, and the hold on the alarms must be given back on this path too.
TEST_F(CardScreen, ALevelUpWithoutACardInItsAnswerKeepsTheChoiceAndReleasesTheAlarms) {
    OwnItems(SmallNote, 1);
    OpenDetail(Own(101));
    Press("CardItemList/Small");
    Click("Btn_LevelUp/On");
    EXPECT_EQ(detail->TotalAddExp, 100);
    EXPECT_EQ(CAlramManager::Instance().WaitCount, 0);
}

TEST_F(CardScreen, TheResultGaugeEndsForAnyExperienceAndThenFreesTheBackKey) {
    OpenDetail(Own(101, R"("lv": 2, "exp": 3)"));
    // The gauge starts at level 1 with 98 and gains 5: the sum of 103 passes 100 and ends at level
    // 2 with 3, which is what the card already holds.
    detail->UpdateLevelUp(1, 98, 5, nullptr);
    screen->BackEventProcess();
    EXPECT_TRUE(detail->GetObject().IsActive());
    EXPECT_TRUE(detail->UseExpItem);
    Play(1);
    screen->BackEventProcess();
    EXPECT_FALSE(detail->GetObject().IsActive());
    EXPECT_EQ(CAlramManager::Instance().WaitCount, 0);
}

TEST_F(CardScreen, TheEvolutionHintNamesWhatIsMissing) {
    AnswerEvolutionCheck();

    // The evolutable flag of the record decides about the level hint, which differs between the
    // first and the second evolution. Once it is 1, the hint turns to the items: 9 stones are one
    // short of the 10, and in the last row the stones suffice but the stardust for the second
    // evolution is missing.
    struct {
        long card;
        int evolutable, stones;
        const char* hint;
    } cases[] = {{101, 0, 10, "MemberCard_Evolution_Info_Need_Level"},
                 {101, 1, 9, "MemberCard_Exchange_Info_Duplication_Card"},
                 {102, 0, 10, "MemberCard_Evolution_Info_Need_Level2"},
                 {102, 1, 10, "MemberCard_Levelup_Info_Magicshop"}};

    for (const auto& one : cases) {
        OwnItems(Stone, one.stones);
        OpenDetail(Own(one.card, Format(R"("evolutable": {0})", one.evolutable)), Evolution);
        EXPECT_EQ(TextAt("Card_Evolution/Btn_Area/NoCard"), one.hint);
        EXPECT_FALSE(At("Btn_Evolution")->IsActive());
        screen->BackEventProcess();
    }
}

TEST_F(CardScreen, StonesBoughtFromTheEvolutionTabLightItsMark) {
    AnswerEvolutionCheck();
    OpenDetail(Own(101, R"("lv": 30, "evolutable": 1)"), Evolution);
    At("Card_Evolution/CardItemList")->FindDeep("plus")->Get<Button>()->Click();
    Play(0.3);
    OwnItems(Stone, 10);
    CPopupManager::BackKeyEvent();
    EXPECT_TRUE(FindObject(detail->GetObject(), "Tab/Evolution/NewIcon")->IsActive());
}

TEST_F(CardScreen, AnEvolutionWithoutACardInItsAnswerReleasesTheTabsAndTheAlarms) {
    AnswerEvolutionCheck();
    Answer(CARD_EVOLUTION, "{}");
    OwnItems(Stone, 10);
    OpenDetail(Own(101, R"("evolutable": 1)"), Evolution);
    // Presses the button itself and lets no time pass before the check, so the request has not
    // been answered yet.
    At("Btn_Evolution")->Get<Button>()->Click();
    ASSERT_FALSE(detail->IsCanTabClick()) << "the request is under way";
    Play(0.6);
    EXPECT_TRUE(detail->IsCanTabClick());
    EXPECT_EQ(CAlramManager::Instance().WaitCount, 0);
}

TEST_F(CardScreen, AnInterruptedEvolutionEffectReleasesWhatItHolds) {
    AnswerEvolutionCheck();
    // The answer carries both ends of the evolution: the old stage with status 0 and the new one
    // that names it in "before". The inventory takes them over even if the effect is cut short, as
    // the list shows at the end.
    AnswerCard(CARD_EVOLUTION, R"("result": )" + Record(101, R"("status": 0)") + R"(, "evolved": )" + Record(102, R"("before": 101)"));
    OwnItems(Stone, 10);
    OpenDetail(Own(101, R"("evolutable": 1)"), Evolution);
    Click("Btn_Evolution");
    ASSERT_FALSE(detail->IsCanTabClick());
    screen->BackEventProcess();
    EXPECT_TRUE(detail->IsCanTabClick());
    EXPECT_EQ(CAlramManager::Instance().WaitCount, 0);
    EXPECT_THAT(Ids(list->GetItemDataList()), ElementsAre(102));
}

TEST_F(CardScreen, AnEvolvedCardGrowsByTheLevelTableOfItsNewGrade) {
    AnswerEvolutionCheck();
    AnswerCard(CARD_EVOLUTION,
               R"("result": )" + Record(101, R"("status": 0)") + R"(, "evolved": )" + Record(102, R"("lv": 30, "before": 101)"));
    OwnItems(Stone, 10);
    OwnItems(LargeNote, 1);
    // Opens on the level-up tab first, so that the figures of the old grade are in use before the
    // evolution. Card 101 ends at level 30, so a preview of 31 needs the table of 102.
    OpenDetail(Own(101, R"("lv": 30, "evolutable": 1)"));
    detail->OnBtnCategoryTab(Evolution);
    Play(0.3);
    Click("Btn_Evolution");
    Play(5);
    detail->OnBtnCategoryTab(Strengthen);
    Click("Btn_Lv1Select");
    EXPECT_EQ(detail->PreviewLevel(), 31);
}

TEST_F(CardScreen, ASecondEvolutionPlaysAtTheCentreWhereverItsStagesStood) {
    Own(101, R"("status": 0)");
    OpenDetail(Own(102, R"("before": 101)"));
    Vec2 centre = At("Info/Card/New_CharacterCard")->GetWorldPosition(); // The cover is the first stage.
    At("Card_Evo2")->Get<CardActionMove>()->SetPositionByIndex(CARD_MOVE::RIGHT_MORE); // An earlier card has left it there.
    detail->ActiveFxEvoltion(false);
    for (const char* anchor : {"evo01/card", "evo02/card"}) EXPECT_EQ(At(anchor)->Child(0)->GetWorldPosition(), centre) << anchor;
}

TEST_F(CardScreen, ACoverChosenDuringAnEvolutionsEffectGoesToTheNewStage) {
    AnswerEvolutionCheck();
    AnswerCard(CARD_EVOLUTION,
               R"("result": )" + Record(102, R"("status": 0, "before": 101)") + R"(, "evolved": )" + Record(103, R"("before": 102)"));
    AnswerCard(CARD_REPRESENT_CHANGE, "");
    Own(101, R"("status": 0)");
    OwnItems(Stone, 10);
    OwnItems(Stardust, 1);
    OpenDetail(Own(102, R"("evolutable": 1, "before": 101)"), Evolution);
    Click("Btn_Evolution");
    // Asks for a new cover while the effect still runs. The view was opened for 102, yet the
    // request has to name 103, the stage that the answer brought.
    detail->RunWhileAlive(detail->SendRepresentCard(true));
    Play(0.5);
    FindObject(CPopupManager::GetPopupStack().back()->GetObject(), "Btn3")->Get<Button>()->Click();
    Play(0.3);
    EXPECT_EQ(bodies[CARD_REPRESENT_CHANGE]["gdid"].Int(), 103);
}

TEST_F(CardScreen, ACoverOfACardThatIsNotOwnedIsLeftToTheServer) {
    OpenScreen();
    NavigationManager::GoNavi(CONTENTS_TYPE::CARD_MANAGERMENT, 102);
    AnswerCard(CARD_REPRESENT_CHANGE, "");
    detail->RunWhileAlive(detail->SendRepresentCard(true));
    Play(0.5);
    ASSERT_FALSE(CPopupManager::GetPopupStack().empty());
    FindObject(CPopupManager::GetPopupStack().back()->GetObject(), "Btn3")->Get<Button>()->Click();
    Play(0.3);
    EXPECT_EQ(bodies[CARD_REPRESENT_CHANGE]["gdid"].Int(), 102);
}

TEST_F(CardScreen, TheAbilityRowsDropTodaysBuffWhenItTimesOut) {
    // The member and ability fields that are left out stay 0 and so fit this card. 333 raised by
    // 15 percent is 382.95, shown as 382.
    CSharedParameter::Instance().CurrentTodayConditionInfo = {.gdid = 1, .effect = {.effect_type = 2, .effect_value = 15}};
    OpenDetail(Own(201));
    EXPECT_EQ(TextAt("ability01/02/Text"), "382");
    EXPECT_EQ(TextAt("ability01/Buff/Text"), "15%");
    HUDTimerManager::Instance().IsTodayconditionTimeOut = true;
    // Nothing in the test asks for a redraw, so the view has to take up the timeout by itself.
    EXPECT_EQ(TextAt("ability01/02/Text"), "333");
}

TEST_F(CardScreen, TheExchangeTabCountsSpareCopiesAndShowsNoOtherCardsYield) {
    Own(401, R"("lv": 1)", 2);
    // Of five copies one is the card itself and two are locked in the album, which leaves two to
    // exchange. The third tap therefore adds nothing, and two copies yield 20.
    OpenDetail(Own(201, R"("lv": 2, "album_lock": [{"gdid": 1, "cnt": 2}])", 5), Decomposition);
    for (int tap = 0; tap < 3; ++tap) Click("Card_Exchange/CardItemList/CardItemSlot");
    EXPECT_EQ(TextAt("Item01/Count/Text"), "20");
    Click("RightButton");
    EXPECT_EQ(detail->GetCard()->GetItemID(), 401);
    // Nothing has been chosen for 401 yet, so the yield computed for 201 must not stay on view.
    EXPECT_FALSE(At("Item01")->IsActive());
}

TEST_F(CardScreen, SelectAllPicksOnlyTheCardsOfTheShownList) {
    Own(201, R"("lv": 1)", 3);
    Own(401, R"("lv": 1)", 2);
    OpenScreen();
    Click("Box/Exchange");
    list->OpenUI(MEMBER_TYPE::MEMBER_PELUN);
    Click("ExchangeAll");
    Click("SelectAll");
    // 401 has a spare copy as well but belongs to another member, whose list is not shown. For 201
    // all copies but one are picked, 2 of 3.
    ASSERT_EQ(list->GetExchangeCardList().size(), 1u);
    EXPECT_EQ(list->GetExchangeCardList().at(201)._Cnt, 2);
}

TEST_F(CardScreen, TheListOpensAlthoughItsRefreshIsRefused) {
    Own(201)->Read = 0;
    Refuse(CHARCARD_LIST, INVALID_ACTION);
    OpenScreen();
    EXPECT_THAT(Ids(list->GetItemDataList()), ElementsAre(201));
}

TEST_F(CardScreen, ALinkToAnotherCardAsksForThatCardsTermsAndPushesNoSecondBackEvent) {
    AnswerCard(CARD_MAKING_CHK, R"("check": {})");
    Ref<CMemberCardItem> other = Own(101);
    OpenDetail(Own(201), Making);
    detail->OpenUI(other, true);
    Play(0.3);
    // After the switch the last request must name 8, which belongs to the recipe of 101 and not to
    // that of 201.
    EXPECT_EQ(bodies[CARD_MAKING_CHK]["gdid"].Int(), 8);
    screen->BackEventProcess();
    list->OpenCardInfo(other, false);
    screen->RemoveBackEvent();
    // The first removal takes the event that opening may have pushed. The list is then hidden by
    // hand, so that the second removal has something to change if it finds another event.
    list->SetActive(false);
    screen->RemoveBackEvent();
    EXPECT_FALSE(list->GetObject().IsActive()) << "a leftover back event would have opened the list";
}

TEST_F(CardScreen, ALinkToACardThatIsNotOwnedShowsItsFirstLevel) {
    OpenScreen();
    NavigationManager::GoNavi(CONTENTS_TYPE::CARD_MANAGERMENT, 201);
    EXPECT_EQ(TextAt("LevelInfo/LV"), "1");
    EXPECT_EQ(TextAt("ability01/02/Text"), "333");
}

TEST_F(CardScreen, ALinkToAnEvolvedCardThatIsNotOwnedOffersItsFirstStagesRecipe) {
    AnswerCard(CARD_MAKING_CHK, R"("check": {})");
    OpenScreen();
    NavigationManager::GoNavi(CONTENTS_TYPE::CARD_MANAGERMENT, 102);
    Play(0.3);
    EXPECT_EQ(bodies[CARD_MAKING_CHK]["gdid"].Int(), 8);
}

TEST_F(CardScreen, ARefusedPhoneRewardStaysClaimable) {
    AnswerCard(CARD_LVUP_REWARD, R"("btid": 2)");
    Ref<PopupCardMission> popup = CardPopups::ShowPopupCardMissionUI(Own(201, R"("mobile_rw": [0])"));
    Play(0.5);
    std::vector<Ref<stRewardUI>> rows = popup->GetObject().AllInChildren<stRewardUI>();
    ASSERT_EQ(rows.size(), 2u);
    // Both rows are pressed, but one request goes out: type 2, the phone reward, whose state is 0.
    for (Ref<stRewardUI> row : rows) popup->OnBtnReward(row->Data());
    Play(0.5);
    EXPECT_THAT(sent, ElementsAre(CARD_LVUP_REWARD)) << "the level tier has no state, which counts as locked";
    EXPECT_EQ(bodies[CARD_LVUP_REWARD]["type"].Int(), 2);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 2u) << "the member's message is shown";
}

TEST_F(CardScreen, TheBreakUpEffectIgnoresTheBackKeyUntilItEnds) {
    Own(201);
    OpenScreen();
    Ref<DecompositionEffectUI> effect =
        Template::Load("UI/CardManagement/Decomposition")->Copy(At("PnlSafe"))->Get<DecompositionEffectUI>();
    effect->StartEffect(201, 1);
    // At 7.1 seconds the effect still runs and at 7.6 it is over, so its length lies between the
    // two.
    Play(7.1);
    screen->BackEventProcess();
    EXPECT_TRUE(effect->GetObject().IsActive());
    Play(0.5);
    screen->BackEventProcess();
    EXPECT_FALSE(effect->GetObject().IsActive());
}

TEST_F(CardScreen, AThumbnailShowsASecondAbilityAndMarksRaisedOnes) {
    CSharedParameter::Instance().CurrentTodayConditionInfo = {.state = {.effect_type = 2}, .effect = {.effect_type = 1, .effect_value = 5}};
    MissionManager::Instance().isTodayconditionApply = true;
    Ref<CharacterCardThumItemUI> widget = Template::Load("UI/CardManagement/CharacterCardThum")->Copy()->Get<CharacterCardThumItemUI>();
    widget->SetData(Own(201, R"("z": {"CurActive": 10, "CurManage": 20})"));
    // The second ability is chosen for the first row, and its 20 plus 5 is shown on the raised
    // background. The next row falls to the first ability with its plain 10.
    widget->SetCardStat(0, 1, 0, 0);
    EXPECT_EQ(widget->Find<Text>("Ability/01/BuffOn/Text")->GetText(), "25");
    EXPECT_EQ(widget->Find<Text>("Ability/02/None/Text")->GetText(), "10");
}

TEST_F(CardScreen, TheProfilePictureInUseCannotBePicked) {
    Own(201);
    Ref<PopupPfofileSelect> popup = PlayerPopups::UserInfoProfileSelect();
    EXPECT_EQ(popup->GetSelectedProfileImage(), 9) << "the default picture is in use";
    const Object& pictures = popup->GetObject().InChildren<SlotProfileList>()->GetObject();
    EXPECT_TRUE(pictures.Child(1)->Find("NewIcon")->IsActiveSelf()) << "the card has never been the picture";
    pictures.Child(1)->Get<Button>()->Click();
    // This click has no effect because the default picture is in use, so the choice stays with
    // 201.
    pictures.Child(0)->Get<Button>()->Click();
    EXPECT_EQ(popup->GetSelectedProfileImage(), 201);
}

TEST_F(CardScreen, APinchZoomsAndADragPansInsideTheMargins) {
    Ref<Object> picture = Object::Create("high");
    picture->Add<BigScreenInputController>()->SetInputReady(true);
    stage.Step();
    Input::Down(0, {0, 0});
    Input::Down(1, {300, 0});
    Play(0.1);
    // The scale grows by 0.005 for each unit beyond a dead zone of 20 around the 300 at the start:
    // 321 gives 1.005, and 1000 would give 4.4 but is held at 4. Going back to 520 gives 1 + 200 *
    // 0.005 = 2, so the distance is measured from the start and not from the last step.
    std::pair<float, float> scaleByDistance[] = {{320, 1}, {321, 1.005f}, {1000, 4}, {520, 2}};
    for (auto [distance, scale] : scaleByDistance) {
        Input::Move(1, {distance, 0});
        stage.Step();
        EXPECT_FLOAT_EQ(picture->GetPlacement().scale.x, scale) << distance;
    }
    Input::Up(0, {0, 0});
    Input::Up(1, {520, 0});
    Play(0.1);
    Input::Down(0, {0, 0});
    stage.Step();
    Input::Move(0, {600, 100});
    stage.Step();
    // Sideways the picture stops at 540 although the finger went 600, while the 100 in y lie
    // within the margin.
    EXPECT_EQ(picture->GetPlacement().position, Vec3(540, 100));
}

TEST_F(CardScreen, TheMousePansAZoomedPicture) {
    Ref<Object> picture = Object::Create("high");
    picture->SetScale({2, 2, 1});
    Ref<BigScreenInputController> input = picture->Add<BigScreenInputController>();
    input->SetInputReady(true);
    stage.Step();
    Cursor::Hover(Vec2{10, 10});
    Input::Down(0, {10, 10});
    stage.Step();
    Cursor::Hover(Vec2{110, -40});
    Input::Move(0, {110, -40});
    stage.Step();
    EXPECT_EQ(input->GetInputType(), BigScreenInputController::InputType::Mouse);
    EXPECT_EQ(picture->GetPlacement().position, Vec3(100, -50));
}

TEST_F(CardScreen, AStagePictureSettlesPastHalfWayAndStaysOnAnOuterAnchor) {
    Own(101, R"("lv": 30, "status": 0)");
    OpenDetail(Own(102, R"("lv": 30, "before": 101)"));
    Ref<CardActionMove> picture = detail->GetObject().InChildren<CardActionMove>(true);

    // The anchors lie 150 apart, so 75 is half way and still falls back, while 76 goes on to the
    // next. A drag of -900 moves one anchor and no further, and a picture on an outer anchor stays
    // there when it is pushed outwards.
    struct {
        int from;
        float drag;
        int settled;
    } cases[] = {{CARD_MOVE::CENTER, 75, CARD_MOVE::CENTER},        {CARD_MOVE::CENTER, 76, CARD_MOVE::LEFT},
                 {CARD_MOVE::CENTER, -900, CARD_MOVE::RIGHT},       {CARD_MOVE::LEFT_MORE, 150, CARD_MOVE::LEFT_MORE},
                 {CARD_MOVE::RIGHT_MORE, 0, CARD_MOVE::RIGHT_MORE}, {CARD_MOVE::RIGHT_MORE, -150, CARD_MOVE::RIGHT_MORE}};

    for (auto [from, drag, settled] : cases) {
        picture->SetPositionByIndex(from);
        picture->MoveToPosition(drag);
        picture->SetResultPosition();
        EXPECT_EQ(picture->CurIndex(), settled) << drag << " from " << from;
    }
}

TEST_F(CardScreen, AStagePictureFollowsANewDragWhileTheLastOneSettles) {
    Own(101, R"("lv": 30, "status": 0)");
    OpenDetail(Own(102, R"("lv": 30, "before": 101)"));
    Ref<CardActionMove> picture = detail->GetObject().InChildren<CardActionMove>(true);
    picture->SetPositionByIndex(CARD_MOVE::CENTER);
    picture->MoveToPosition(150);
    picture->SetResultPosition();
    // Starts while the picture still glides to its anchor. If that movement were not ended, it
    // would pull the picture away during the 0.3 seconds below.
    picture->MoveToPosition(-75);
    Vec2 dragged = picture->GetObject().GetWorldPosition();
    Play(0.3);
    EXPECT_EQ(picture->GetObject().GetWorldPosition(), dragged);
}

} // namespace
