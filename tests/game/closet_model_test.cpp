// The closet's rules for previews, saving, marks and decorations.
#include "engine/data/json.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/editor/cosmetic_speech_obj.h"
#include "game/collections/closet/editor/cosmetic_sticker_obj.h"
#include "game/collections/closet/editor/sticker_gesture.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/collections/closet/menus/cosmetic_detail_info.h"
#include "game/collections/closet/menus/cosmetic_item_thumbnail.h"
#include "game/collections/closet/menus/cosmetic_tab.h"
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "game/collections/closet/screenshot.h"
#include "game/common/records/pictorial_book_records.h"
#include "game/data/tables/data_define.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member.h"
#include "game/ui/openers/collection_popups.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"
#include <algorithm>
#include <cmath>

namespace game {
namespace {
using enum COSMETIC_ITEM_TYPE;

// Holds a one-piece, a top and a bottom.
using Outfit = std::array<long, 3>;
constexpr COSMETIC_ITEM_TYPE BodySlots[] = {COSMETIC_ONEPIECE, COSMETIC_TOP, COSMETIC_BOTTOM};

// Sets up a small cosmetics table and short ways to own, wear and read clothes. In the table,
// types 1, 3 and 4 are a one-piece, a top and a bottom, type 6 is a sticker, and SetLink puts 61
// and 62 into sticker set 1 and 63 into set 2.
struct Closet : ScriptedServer {
    Closet() {
        SetTable(EDataDefine::DATA_TABLE_ITEM_COSMETIC, {"ID", "Member_Type", "Name_ID", "ITEM_Type", "SetLink"},
                 {{"11", "4", "dress", "1", "0"},
                  {"31", "4", "shirt", "3", "0"},
                  {"32", "4", "coat", "3", "0"},
                  {"41", "4", "shorts", "4", "0"},
                  {"61", "0", "heart", "6", "1"},
                  {"62", "0", "star", "6", "1"},
                  {"63", "0", "moon", "6", "2"}});
        CItemManager::LoadCosmeticItemData();
    }

    // A read of 0 makes the item unseen, which is what lights the marks.
    static void Own(long id, int read) {
        CInventoryManager::SetCostumeInvenItem(Json::Object({{"idx", std::to_string(id)}, {"gdid", id}, {"read", read}}).As<COSTUMEDB>());
    }

    static void Wear(Outfit outfit) {
        for (int i = 0; i < 3; ++i) CCosmeticManager::CurrentMember()->SetEquipCosmeticID(BodySlots[i], outfit[i]);
    }

    Outfit Previews() const {
        Outfit outfit;
        for (int i = 0; i < 3; ++i) outfit[i] = model.GetPreviewClothesPartsItemID(BodySlots[i]);
        return outfit;
    }

    CCosmeticManager& model = CCosmeticManager::Instance();
};

TEST_F(Closet, AOnePieceAndTwoPiecesDisplaceEachOther) {
    Wear({0, 31, 0});
    model.CurrentMember()->SetDefaultCosmeticID(COSMETIC_BOTTOM, 41);
    model.UpdastePreViewClothesParts(COSMETIC_ONEPIECE, 11);
    // The top clears the one-piece 11, and since the member wears no bottom, the default 41 fills
    // the gap.
    model.UpdastePreViewClothesParts(COSMETIC_TOP, 32);
    EXPECT_EQ(Previews(), (Outfit{0, 32, 41})) << "the default bottom comes with a top";
    model.UpdastePreViewClothesParts(COSMETIC_ONEPIECE, 11);
    EXPECT_EQ(Previews(), (Outfit{11, 0, 0}));
    model.UpdastePreViewClothesParts(COSMETIC_TOP, 0);
    EXPECT_EQ(Previews()[0], 11);
}

TEST_F(Closet, ASaveSendsTheWholeOutfit) {
    // A one-piece wins over a top previewed with it. A top alone takes the worn bottom, as 32 does
    // with 41. If a one-piece is worn there is no bottom to take, so the worn one-piece is sent
    // instead. A top and a bottom together replace it.
    struct {
        Outfit worn, previewed, sent;
    } cases[] = {{{0, 31, 41}, {11, 32, 0}, {11, 0, 0}},
                 {{11, 0, 0}, {0, 32, 0}, {11, 0, 0}},
                 {{11, 0, 0}, {0, 32, 41}, {0, 32, 41}},
                 {{0, 31, 41}, {0, 32, 0}, {0, 32, 41}},
                 {{0, 0, 0}, {0, 0, 0}, {0, 0, 0}}};

    for (const auto& each : cases) {
        Wear(each.worn);
        // Sets each slot on its own, without the rule that one kind clears the other, so that the
        // first row can hold both 11 and 32.
        for (int i = 0; i < 3; ++i) model.SetPreviewClothesPartsItemID(BodySlots[i], each.previewed[i]);
        model.CompletePreviewsForSave();
        EXPECT_EQ(Previews(), each.sent);
    }
}

TEST_F(Closet, TheClothesTabListsTopsThenBottomsThenOnePieces) {
    for (long id : {11, 41, 31}) Own(id, 1);
    model.ChangeClothesPartsSlot(COSMETIC_TAB_TYPE::CLOTH, COSMETIC_NULL);
    std::vector<long> offered;
    for (int i = 0; Ref<CItem> item = model.GetClosetItem(i); ++i) offered.push_back(item->GetItemID());
    // The ids are neither in numeric order nor in the order they were added in, so the order comes
    // from the kind of clothes.
    EXPECT_EQ(offered, (std::vector<long>{31, 41, 11}));
    model.ChangeClothesPartsSlot(4);
    EXPECT_EQ(model.GetClosetItem(0)->GetItemID(), 11);
}

TEST_F(Closet, AnOpenTabFollowsAPageThatIsStillTurning) {
    Own(31, 1);
    Ref<CCosmeticCanvasManager> closet = Template::Load("UI/scenes/CosmeticUI")->Copy({})->Get<CCosmeticCanvasManager>();
    closet->EnterContent();
    Play(8);
    closet->Find<Button>("SafeArea/Bottom/MenuRoot/BotMenu/CLOTH")->Click();
    stage.Step();
    ASSERT_TRUE(model.GetClosetItem(0)) << "Tovik's shirt";
    closet->Find<ListView>("Pages")->MoveTo(1);
    // One frame is too short for the page to finish turning, yet the model already has to point at
    // the new member, for whom no clothes are owned.
    stage.Step();
    EXPECT_EQ(model.CurrentPageIndex, 1);
    EXPECT_FALSE(model.GetClosetItem(0));
}

TEST_F(Closet, OnlyCompleteSetsAreOffered) {
    using PictorialBook::CollectionData;
    PictorialBook::MemberCollectData entries;
    for (auto [set, piece, item] : {std::array{1, 1, 31}, {1, 2, 41}, {2, 1, 11}, {2, 2, 32}})
        entries.dataList.push_back(
            std::make_shared<CollectionData>(CollectionData{.Type = 1, .SubType = piece, .UniqNum = set, .ItemIndex = item}));
    // Set 1 needs 31 and 41, which are both owned. Set 2 also needs 32, which is not, so it is
    // left out although 11 is there.
    for (long id : {31, 41, 11}) Own(id, 1);
    model.SetCosmeticItemData(entries);
    ASSERT_EQ(model.GetMemberCollectData().size(), 1);
    EXPECT_EQ(model.GetMemberCollectData()[0]->dataList.back()->ItemIndex, 41);
}

TEST_F(Closet, ASetIsNewWhileAnyOfItsItemsIsUnseenAndIsReportedOnce) {
    Own(61, 1);
    Own(62, 0);
    Own(63, 1);
    model.CollectOwnedSets();
    // Set 1 is marked because of 62 alone, and clearing it reports both of its ids. The second
    // visit adds nothing to the list.
    EXPECT_EQ(model.HaveStickerTabInfo, (std::map<long, bool>{{1, true}, {2, false}}));
    for (int visit = 0; visit < 2; ++visit) model.UpdateRedDotStickerSpeech(COSMETIC_STICKER, 1);
    EXPECT_EQ(model.GetReddotClearList(), "61,62");
    EXPECT_FALSE(model.CheckClosetNewParts(COSMETIC_STICKER));
}

TEST_F(Closet, NothingBeforeAndNothingAfterIsNoChange) {
    model.InitStickerSpeechData();
    model.isChangeStickersInfo = true;
    // A saved bubble of type 0 counts as none, so with no bubble on the page there is nothing to
    // save, whatever the change flag says.
    model.CurrentMember()->equip_cosmetic_speech_Data.Type_ = 0;
    EXPECT_FALSE(model.HasPendingChanges());
}

TEST_F(Closet, AnUnknownStickerKeepsItsRecord) {
    model.CurrentMember()->equip_cosmetic_sticker_Data = {{.gdid = 999, .position = {5, 6}, .scale = {1, 1}}};
    auto page = Template::Load("UI/Cosmetic/Prefabs/MemberPage")->Copy({})->Get<CCosmeticPageObjInfo>();
    page->SetPageInfoData(model.CurrentMember(), true);
    EXPECT_EQ(page->ReadStickers(), model.CurrentMember()->equip_cosmetic_sticker_Data);
}

TEST_F(Closet, ABubbleOfAnUnknownStyleKeepsItsRecord) {
    Ref<CCosmeticCanvasManager> closet = Template::Load("UI/scenes/CosmeticUI")->Copy({})->Get<CCosmeticCanvasManager>();
    closet->Initialize();
    Play(8);
    CosmeticSpeechData speech{.Type_ = 999, .Nick = "Tovik", .Txt = "Hello!"};
    model.CurrentMember()->equip_cosmetic_speech_Data = speech;
    closet->GetCurrentCosmeticPage()->SetStickerSpeech(COSMETIC_SPEECH);
    // The table has no style 999. If the page read back anything but the stored record, the closet
    // would report a change that the player never made and send an altered bubble.
    EXPECT_FALSE(closet->HasPendingChanges());
    EXPECT_EQ(model.GetClothesSpeechDataSendToServer(), speech);
}

// Opens the closet in its sticker view with one sticker on the page that the member's saved data
// does not hold, and flags the stickers as changed.
struct Decorating : Closet {
    Decorating() {
        closet->EnterContent();
        Play(8);
        closet->ShowStickerViewArea();
        closet->GetCurrentCosmeticPage()->PlaceSticker({.gdid = 61, .scale = {1, 1}});
        model.isChangeStickersInfo = true;
    }

    Ref<CosmeticStickerObj> Sticker() const { return closet->GetCurrentCosmeticPage()->GetStickers().at(0); }

    // Selects a sticker, and moves a finger that is still down.
    void Drag(Ref<CosmeticStickerObj> sticker, Vec2 position) {
        // The sticker is selected before the finger goes down, and the drag handler is then called
        // directly. The finger is still down when this returns, so the caller decides how the drag
        // ends.
        sticker->Find<Button>("Image")->Click();
        Input::Down(0, {});
        stage.Step();
        sticker->GetObject().Get<PointerEvents>()->dragged({.position = position});
    }

    Ref<CCosmeticCanvasManager> closet = Template::Load("UI/scenes/CosmeticUI")->Copy({})->Get<CCosmeticCanvasManager>();
    // Taken from closet, so it has to be declared after it: members are set up in the order of
    // their declaration.
    Ref<StickerViewController> panel = closet->GetStickerViewController();
};

TEST_F(Decorating, AStickerStaysWhereTheBackKeyEndedItsDrag) {
    Drag(Sticker(), {100, 50});
    // The back key ends the drag while the finger is still down. The later release must neither
    // move the sticker nor leave the stored position different from the one shown.
    closet->BackEventProcess();
    Input::Up(0, {100, 50});
    stage.Step();
    float shown = Sticker()->GetObject().GetPlacement().position.x;
    EXPECT_NE(shown, 0);
    EXPECT_EQ(closet->GetCurrentCosmeticPage()->ReadStickers().at(0).position.x, shown);
}

TEST_F(Decorating, PreviewingTheWornOutfitAlsoReadsThePage) {
    Wear({0, 31, 41});
    model.change_sticker_Data.reset();
    closet->SetPreviewClothesPartsItems();
    EXPECT_EQ(Previews(), (Outfit{0, 31, 41}));
    EXPECT_EQ(model.change_sticker_Data, closet->GetCurrentCosmeticPage()->ReadStickers());
}

TEST_F(Decorating, AStickerCannotBeDraggedOffThePage) {
    Drag(Sticker(), {9000, -9000});
    Vec2 page = closet->GetCurrentCosmeticPage()->GetObject().GetSize();
    StickerPair placed = closet->GetCurrentCosmeticPage()->ReadStickers().at(0).position;
    // Positions count from the middle of the page, so half its size is the furthest in each
    // direction.
    EXPECT_EQ(placed, (StickerPair{page.x / 2, -page.y / 2}));
}

TEST_F(Decorating, UndoPutsAMovedStickerBackWhereItWasSaved) {
    CosmeticStickerData saved{.gdid = 61, .position = {30, 40}, .scale = {1, 1}};
    model.CurrentMember()->equip_cosmetic_sticker_Data = {saved};
    closet->GetCurrentCosmeticPage()->SetStickerSpeech(COSMETIC_STICKER);
    Drag(Sticker(), {100, 50});
    closet->BackEventProcess();
    closet->ReturnCosmeticSticker();
    ASSERT_TRUE(closet->IsSaveButtonShown());
    closet->Find<Button>("SafeArea/Closet/Decision/RestoreRoot/Restore")->Click();
    stage.Step();
    EXPECT_EQ(closet->GetCurrentCosmeticPage()->ReadStickers().at(0).position, saved.position);
}

TEST_F(Decorating, AStickerThatWaitedToBeSavedAndIsDeletedLeavesNoChange) {
    closet->ReturnCosmeticSticker();
    EXPECT_TRUE(closet->IsSaveButtonShown());
    closet->Find<Button>("SafeArea/Bottom/MenuRoot/BotMenu/STICKER")->Click();
    // The sticker was never saved, so without it the page equals the saved state again and there
    // is nothing left to save.
    panel->DeleteSticker(Sticker());
    EXPECT_FALSE(closet->IsSaveButtonShown());
}

TEST_F(Closet, ThePageShowsWhatTheServerHasSaved) {
    Ref<CCosmeticCanvasManager> closet = Template::Load("UI/scenes/CosmeticUI")->Copy({})->Get<CCosmeticCanvasManager>();
    closet->EnterContent();
    Play(8);
    closet->TryOn(COSMETIC_TOP, 31);
    // The server answers with the one-piece 11 although the top 31 was tried on. The page has to
    // follow the answer and drop the preview.
    Answer(COSTUME_SET_COS, R"({"costums": {"cur": [{"btid": 4, "suit": 11}]}})");
    closet->Find<Button>("SafeArea/Closet/Decision/Save")->Click();
    Play(1);
    Ref<CCosmeticPageObjInfo> page = closet->GetCurrentCosmeticPage();
    EXPECT_EQ(page->Find<Image>("Figure/OnePiece")->GetColor().Alpha(), 1);
    EXPECT_EQ(page->Find<Image>("Figure/Top")->GetColor().Alpha(), 0);
}

TEST_F(Closet, TheWornStripFramesWhatIsOnlyTriedOn) {
    Wear({0, 31, 41});
    Ref<Object> strip = Template::Load("UI/Cosmetic/Prefabs/WornStrip")->Copy({});
    // A one-piece is shown in the top's place and hides the bottom's. The blue frame means that 11
    // is not what is worn; for 31, which is worn, it goes away.
    strip->Get<CCosmeticItemThumbnail>()->SetThumbnailSprite(COSMETIC_ONEPIECE, 11);
    EXPECT_TRUE(strip->Find("Top/BlueBG")->IsActive());
    EXPECT_FALSE(strip->Find("Bottom")->IsActive());
    strip->Get<CCosmeticItemThumbnail>()->SetThumbnailSprite(COSMETIC_TOP, 31);
    EXPECT_FALSE(strip->Find("Top/BlueBG")->IsActive());
    EXPECT_TRUE(strip->Find("Bottom")->IsActive());
}

TEST_F(Closet, TheCategoryListMarksUnseenItemsAndFillsTheClothesList) {
    Own(41, 0);
    Ref<CCosmeticTab> tab = Template::Load("UI/Cosmetic/Prefabs/CategoryTab")->Copy({})->Get<CCosmeticTab>();
    model.CheckClothPartsReddot();
    tab->SetOpenPartList(true);
    tab->OnClickCosmeticTab(0);
    EXPECT_TRUE(tab->IsOpenPartList()) << "the current category does nothing";
    tab->OnClickCosmeticTab(3);
    EXPECT_FALSE(tab->IsOpenPartList());
    EXPECT_EQ(model.GetClosetItem(0)->GetItemID(), 41);
    // The list is closed again by now, so the marks' own flags are read.
    EXPECT_TRUE(tab->GetObject().Find("OpenList/Bottom/NewIcon")->IsActiveSelf());
    EXPECT_FALSE(tab->GetObject().Find("OpenList/Top/NewIcon")->IsActiveSelf());
}

TEST_F(Closet, ATouchedPartFlashesAndTheFigureMovesAside) {
    Ref<CCosmeticCanvasManager> closet = Template::Load("UI/scenes/CosmeticUI")->Copy({})->Get<CCosmeticCanvasManager>();
    auto page = Template::Load("UI/Cosmetic/Prefabs/MemberPage")->Copy({})->Get<CCosmeticPageObjInfo>();
    Ref<Image> top = page->Find<Image>("Figure/Top");
    Ref<Object> effect = top->GetObject().Find("PartsEffectRoot/Fx");
    top->SetActive(true);
    // Set by hand, so that the end of the figure's move has something to clear. The page is a copy
    // of its own outside this closet.
    closet->isHideAnimationPlaying = true;
    page->EnablePartsEffect(COSMETIC_TOP);
    page->PlayMemberPanel();
    stage.Step();
    EXPECT_NE(top->GetColor(), Color());
    EXPECT_TRUE(effect->IsActive());
    Play(8);
    EXPECT_EQ(top->GetColor(), Color());
    EXPECT_FALSE(effect->IsActive());
    EXPECT_FALSE(closet->isHideAnimationPlaying) << "the end of the move is reported";
}

TEST_F(Closet, AnAlphaButtonIgnoresPixelsBelowItsThreshold) {
    std::string half = R"(<Image name="Button" size="200 100"><CCosmeticAlphaButton AlphaThreshold="0.5"/></Image>)";
    std::string standard = R"(<Image name="Button" size="200 100"><CCosmeticAlphaButton/></Image>)";
    // The thresholds lie between two alpha steps: 0.5 of 255 is 127.5, and the standard passes 26
    // but not 25, as a threshold of 0.1 would.
    for (const auto& [layout, clear, visible] : {std::tuple(standard, 25, 26), std::tuple(half, 127, 128)}) {
        Ref<Object> button = Template::Read(layout, "alpha_button")->Copy({});
        // One row of two pixels with four bytes each, alpha last. On a button 200 wide the left
        // pixel covers -100 to 0 and the right one 0 to 100, so -50 and 50 hit one each.
        Pixels pixels{2, 1, {0, 0, 0, static_cast<unsigned char>(clear), 0, 0, 0, static_cast<unsigned char>(visible)}};
        button->Get<Image>()->SetSprite(Sprite::Of(pixels));
        auto isHitAt = [&](float x) { return std::ranges::count(Input::HitsAt({x, 0}), button) == 1; };
        EXPECT_FALSE(isHitAt(-50)) << clear;
        EXPECT_TRUE(isHitAt(50)) << visible;
        button->Destroy();
    }
}

TEST_F(Closet, TheItemPopupNamesItsItem) {
    Own(32, 1);
    Ref<CCosmeticDetailInfo> popup = CollectionPopups::ShowPopupCosmeticItemInfoPress(CInventoryManager::GetItem(ITEM_TYPE::COSMETIC, 32));
    EXPECT_EQ(popup->Find<Text>("Box/Title/Text")->GetText(), "coat");
}

TEST_F(Closet, TheBubbleLimitsWhatIsTyped) {
    Ref<Object> bubble = Template::Load("UI/Cosmetic/Prefabs/SpeechBubble")->Copy({});
    Ref<CosmeticSpeechObj> speech = bubble->Add<CosmeticSpeechObj>();
    model.CosmeticState = CCosmeticManager::COSMETIC_STATE::CLOSET_STICKER_PAGE;
    speech->SetData("", "");
    for (const char* plus : {"Name/Plus", "StoryText/Plus"}) {
        speech->Find<Button>(plus)->Click();
        // The text has 121 letters and a line break. The break is dropped, and the letters are cut
        // to 20 for the name and to 100 for the story.
        Input::Type("a\n" + std::string(120, 'a'));
        stage.Step();
    }
    EXPECT_EQ(speech->Read(), (CosmeticSpeechData{-1, std::string(20, 'a'), std::string(100, 'a')}));
}

TEST(SpeechBubble, WrapsAfterEveryFullLine) {
    std::string line(25, 'a');
    EXPECT_EQ(CosmeticSpeechObj::WrapStory(line), line);
    // Old breaks are taken out first: 1 + 25 letters become a full line and one letter over.
    EXPECT_EQ(CosmeticSpeechObj::WrapStory("a\n" + line), line + "\na");
    // The 101st letter is dropped, because four lines of 25 make up the limit of 100.
    EXPECT_EQ(CosmeticSpeechObj::WrapStory(std::string(101, 'a')), line + "\n" + line + "\n" + line + "\n" + line);
}

TEST(SpeechBubble, BreaksBetweenWordsAndKeepsTheBlanks) {
    std::string story = "I love this winter costume most of all";
    std::string wrapped = CosmeticSpeechObj::WrapStory(story);
    // The first line has 19 characters with its blank; "costume" would make it 26, above the 25 of
    // a line. The blank stays at the end of the line, so taking out the break again does not join
    // the two words.
    EXPECT_EQ(wrapped, "I love this winter \ncostume most of all");
    EXPECT_EQ(CosmeticSpeechObj::WrapStory(wrapped), wrapped) << "a saved story is wrapped anew";
    // A word longer than a line is split where the line is full: 3 + 22 characters, then the other
    // 8.
    EXPECT_EQ(CosmeticSpeechObj::WrapStory("Ah " + std::string(30, 'a')), "Ah " + std::string(22, 'a') + "\n" + std::string(8, 'a'));
    EXPECT_EQ(CosmeticSpeechObj::WrapStory(std::string(25, 'a') + " b"), std::string(25, 'a') + " \nb");

    std::string longWords;
    while (longWords.size() < 100) longWords += "extraordinary ";
    // Two of these words need 27 characters, so each full word takes a line of its own, and the
    // text would need more lines than there are.
    EXPECT_EQ(std::ranges::count(CosmeticSpeechObj::WrapStory(longWords), '\n'), 4) << "the bubble holds five lines";
}

// 1797602709 is 14:05:09 in UTC, so the expected name holds where that is the local time.
TEST(Screenshots, AreNamedByTheLocalTime) { EXPECT_EQ(Screenshot::GalleryFileName(1797602709), "Screenshot_18-12-2026-14-05-09.png"); }

// Finger 0 rests at the origin and finger 1 lies at the given distance and angle from it, so both
// pinch and turn come from finger 1 alone.
std::vector<Finger> TwoFingers(float distance, float degrees = 0, Phase phase = Phase::Moved) {
    return {{0, {0, 0}, phase}, {1, Vec2{std::cos(degrees * Degree), std::sin(degrees * Degree)} * distance, phase}};
}

TEST(StickerPinch, ScalesBeyondADeadZoneAndWithinLimits) {
    // Stands for an empty result. It cannot be mistaken for a scale, since the smallest is 0.6.
    constexpr float NoPinch = 0;
    // The scale is 1 plus 0.005 for each unit of the spread less 5, held between 0.6 and 3: a
    // spread of 6 gives 1.005, -6 gives 1 - 11 * 0.005 = 0.945, and 105 gives 1.5. Without the
    // limits -105 would give 0.45 and 900 would give 5.475.
    for (auto [spread, scale] : {std::pair{5.f, NoPinch}, {6.f, 1.005f}, {-6.f, 0.945f}, {105.f, 1.5f}, {-105.f, 0.6f}, {900.f, 3.f}}) {
        StickerGesture gesture;
        gesture.Step(TwoFingers(200, 0, Phase::Began), 1);
        auto pinch = gesture.Step(TwoFingers(200 + spread), 1);
        EXPECT_NEAR(pinch ? pinch->scale : NoPinch, scale, 1e-4) << spread;
    }
}

TEST(StickerPinch, TurnsAFrameLateAndIgnoresASmallReversal) {
    StickerGesture gesture;
    gesture.Step(TwoFingers(200, 0, Phase::Began), 1);
    std::vector<long> turns;
    // The distance of 300 against 200 at the start keeps each step a pinch, so the result can be
    // read without a check. The 20 degrees from 10 to 30 in the third step appear in the fourth,
    // and the 3 degrees back give no turn.
    for (float degrees : {0, 10, 30, 30, 30, 27, 27}) turns.push_back(std::lround(gesture.Step(TwoFingers(300, degrees), 1)->turn));
    EXPECT_EQ(turns, (std::vector<long>{0, 0, 0, 20, 0, 0, 0}));
}

TEST(StickerPinch, EndsWithTheFirstFingerAndGoesOnAsAMoveWithoutTheSecond) {
    // The number is the finger that stays down. If finger 0 has gone the gesture is over; if
    // finger 1 has gone it carries on with one finger. The second frame shows that the state
    // lasts.
    for (auto [remaining, state] : {std::pair{1, StickerGesture::State::Over}, {0, StickerGesture::State::OneFinger}}) {
        StickerGesture gesture;
        gesture.Step(TwoFingers(200, 0, Phase::Began), 1);
        gesture.Step(TwoFingers(300), 1);
        for (int frame = 0; frame < 2; ++frame) gesture.Step({TwoFingers(300)[remaining]}, 1);
        EXPECT_EQ(gesture.GetState(), state);
    }
}

} // namespace
} // namespace game
