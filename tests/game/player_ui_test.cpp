// The player's popups, as a hand on the screen and the server's answers move them.
#include "engine/data/json.h"
#include "engine/input/input.h"
#include "engine/net/scripted_http.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/common/records/reward_db.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/packet_define.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "game/shared_ui/player/popup_intimacy_list.h"
#include "game/shared_ui/player/popup_introduction.h"
#include "game/shared_ui/player/popup_item_package.h"
#include "game/shared_ui/player/popup_item_slot.h"
#include "game/shared_ui/player/popup_item_slot_layout.h"
#include "game/shared_ui/player/popup_level_up.h"
#include "game/shared_ui/player/popup_not_enough_money.h"
#include "game/shared_ui/player/popup_reward_effect.h"
#include "game/shared_ui/player/popup_user_info_profile.h"
#include "game/shared_ui/player/popup_user_name_change.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/shared_ui/player/slot_item_detail_popup.h"
#include "game/shared_ui/widgets/item_slot.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

namespace game {
namespace {

// Fixture for popup tests: the constructor loads small data tables and puts a scripted server
// behind Http. Each request is noted in requests and gets whatever answer holds at that moment, so
// a test picks the server's reply by assigning answer before the tap that sends something.
struct PlayerPopup : GameScreen {
    PlayerPopup() {
        // Items 1 and 3 are the known ones. Tests use ids such as 0 and 999, which have no row
        // here, to see how unknown items are treated. The table has to be set before its loader
        // runs, as with the two tables below.
        SetTable(EDataDefine::DATA_TABLE_ITEM, {"ID", "Name_ID", "ITEM_Type", "Item_SubType_ID", "Resource_ID", "Thumbnail_ID"},
                 {{"1", "one", "2", "1", "11", "12"}, {"3", "tag", "4", "1", "31", "32"}});
        CItemManager::LoadNormalItemData();
        // The row of a level holds the experience needed to leave it, so going from level 3 with
        // 50 to level 5 with 30 is a gain of (200 - 50) + 300 + 30 = 480. Level 2 has no row,
        // which one gauge case relies on.
        SetTable(EDataDefine::DATA_TABLE_EXP, {"Lv", "EXP", "Max_AP"}, {{"3", "200", "60"}, {"4", "300", "61"}, {"5", "400", "62"}});
        CPlayerDataManager::LoadExpData();
        SetTable(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"}, {{"Plan_MAX_LV", "4", ""}});
        CDefines::LoadConfigure();
        PacketDefine::Instance().SetServers("http://here", "http://here");
        Stage::Use<Http>(std::make_unique<ScriptedHttp>([this](const HttpRequest& request) {
            requests += request.url.substr(11) + request.body;
            return HttpResponse{.status = 200, .text = answer};
        }));
    }

    // The result of Find is used unchecked, so path must lead to an existing child that carries a
    // Text.
    static std::string TextAt(Ref<Object> object, const char* path) { return object->Find(path)->Get<Text>()->GetText(); }

    // The default reply reports success with empty content, which is enough for tests that care
    // about the request having passed and not about what came back.
    std::string answer = R"({"e": 0, "a": 120, "c": {}, "d": {}})", requests;
};

// A line holds 25 UTF-16 units and a text two lines, so anything beyond 50 units is dropped. Line
// breaks that were typed are removed before the text is split.
TEST_F(PlayerPopup, IntroductionsStandOnTwoLines) {
    // This character takes two UTF-16 units.
    std::string smile = "😀";

    // The last two cases guard the surrogate pair. After 24 letters the pair would end at unit 26,
    // so it moves whole to the second line. After 49 letters the second line already holds 24, so
    // the pair no longer fits and is dropped whole rather than cut in half.
    struct {
        std::string Typed, Shown;
    } cases[] = {
        {"short", "short"},
        {std::string(30, 'a'), std::string(25, 'a') + "\n" + std::string(5, 'a')},
        {std::string(60, 'a'), std::string(25, 'a') + "\n" + std::string(25, 'a')},
        {"a\r\nb\n", "ab"},
        {std::string(24, 'a') + smile + "b", std::string(24, 'a') + "\n" + smile + "b"},
        {std::string(49, 'a') + smile, std::string(25, 'a') + "\n" + std::string(24, 'a')},
    };

    for (const auto& each : cases) EXPECT_EQ(PopupUserInfoProfile::InTwoLines(each.Typed), each.Shown);
}

// Sends the text twice, first refused and then accepted, and checks that the popup survives the
// refusal and that success closes this popup rather than whichever one is on top.
TEST_F(PlayerPopup, AnIntroductionIsSentInOneLineAndClosesItsOwnPopup) {
    Ref<PopupUserInfoProfile> profile = PlayerPopups::UserInfoProfile();
    Ref<PopupIntroduction> popup = PlayerPopups::UserInfoIntroduction(profile);
    Ref<Object> box = popup->GetObject().Find("Box");
    Ref<Button> ok = box->Find("Buttons/Ok")->Get<Button>();
    EXPECT_FALSE(ok->CanBeTapped());
    // The profile hides its box while the introduction popup is open and shows it again once that
    // popup has closed, as the end of the test checks.
    EXPECT_FALSE(profile->GetObject().Find("Box")->IsActive());
    // Sixty letters go in and the counter reads 50: the limit is applied to the field itself, not
    // just when the text is sent.
    box->Find("Input")->Get<InputField>()->SetText(std::string(60, 'a'));
    EXPECT_EQ(TextAt(box, "Line/Count"), "50");

    answer = R"({"e": 105, "a": 120})";
    ok->Click();
    Play(0.5);
    EXPECT_TRUE(popup) << "the popup stays open after a forbidden word";
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)) << "the player is told about the forbidden word";
    // The alert has to go before the second attempt, which opens a BASE_POPUP of its own.
    CPopupManager::RemovePopupType(POPUP_TYPE::BASE_POPUP);

    answer = R"({"e": 0, "a": 120, "c": {"uinfo": {"comment": "hello there"}}, "d": {}})";
    // The refused attempt carried the same text, so without clearing the log the search below
    // could be satisfied by the first request.
    requests.clear();
    ok->Click();
    // This popup opens after the tap but before the answer arrives, so it lies above the
    // introduction. Closing the topmost popup on success would take away the wrong one.
    Ref<BasePopup> other = CPopupManager::Alert("meanwhile");
    Play(0.5);
    // Fifty letters without a gap show that the line break used for display is taken out before
    // sending.
    EXPECT_NE(requests.find("\"desc\":\"" + std::string(50, 'a') + "\""), std::string::npos) << requests;
    EXPECT_FALSE(popup);
    EXPECT_TRUE(other);
    EXPECT_TRUE(profile->GetObject().Find("Box")->IsActive());
    // The profile shows the comment from the server's answer, not the fifty letters that were
    // typed.
    EXPECT_EQ(TextAt(profile->GetObject().Find("Box"), "Words/Text"), "hello there");
}

// The 30 letters are shown as 25 and 5 with a break between them, and typing at the front pushes
// letters across that break. The caret has to keep its place while this happens.
TEST_F(PlayerPopup, ALongIntroductionCanBeEditedInTheMiddle) {
    CPlayer::Instance().IntroduceMent = std::string(30, 'a');
    Ref<InputField> input = PlayerPopups::UserInfoIntroduction(PlayerPopups::UserInfoProfile())->Find<InputField>("Box/Input");
    // Nothing taps the field first, so the popup must open with the field ready for typing and the
    // caret at the end of the text.
    Input::Type("b");
    Input::Press(Key::Home);
    for (const char* letter : {"W", "X", "Y", "Z"}) Input::Type(letter);
    // The two erasures take Z and then Y if the caret is still behind the last typed letter. Had
    // it jumped to the end, they would remove the b and an a instead.
    Input::Press(Key::Erase);
    Input::Press(Key::Erase);
    stage.Step();
    EXPECT_EQ(PopupUserInfoProfile::InOneLine(input->GetText()), "WX" + std::string(30, 'a') + "b");
}

// Choosing card 102 sets its own mark and must not clear the one on 101, although just one of them
// is the current picture.
TEST_F(PlayerPopup, AnotherPictureLeavesTheMarksOfEarlierOnesAlone) {
    SetTable(EDataDefine::DATA_TABLE_MEMBER_CARD, {"index"}, {{"101"}, {"102"}});
    CItemManager::LoadMemberCardItemData();
    for (const char* record : {R"({"idx": "1", "gdid": 101, "cnt": 1, "profile_used": 1})", R"({"idx": "2", "gdid": 102, "cnt": 1})"})
        CInventoryManager::SetMemberCardInvenItem(Json::Parse(record).As<CARDDB>());
    // The request is a coroutine that runs on the player, so it lives as long as the player does
    // and needs no popup to be open.
    CPlayer::Instance().RunWhileAlive(PopupUserInfoProfile::SaveProfileImage(102));
    Play(0.5);
    EXPECT_EQ(CInventoryManager::GetMemberCard(101)->ProfileUsed, 1) << "it is no new picture";
    EXPECT_EQ(CInventoryManager::GetMemberCard(102)->ProfileUsed, 1);
}

// Covers the Ok button in both states of the inventory. Without a name tag it leads to the shop
// and can be tapped from the start; with a tag it opens once the name has two letters.
TEST_F(PlayerPopup, ANameNeedsTwoLettersAndATag) {
    Ref<PopupUserInfoProfile> profile = PlayerPopups::UserInfoProfile();
    auto open = [&] { return PlayerPopups::UserNameChange(profile)->GetObject().Find("Box"); };
    Ref<Object> box = open();
    for (const char* name : {"", "a"}) {
        box->Find("Next/Input")->Get<InputField>()->SetText(name);
        EXPECT_TRUE(box->Find("Buttons/Ok")->Get<Button>()->CanBeTapped()) << "the button leads to the shop";
    }
    // Going from "moon" to "m" closes the button even without a tag, while the short names above,
    // entered before any long one, left it open. The order of the two names is therefore the point
    // of this loop.
    for (const char* name : {"moon", "m"}) box->Find("Next/Input")->Get<InputField>()->SetText(name);
    EXPECT_FALSE(box->Find("Buttons/Ok")->Get<Button>()->CanBeTapped()) << "the name was shortened";
    CPopupManager::RemovePopupType(POPUP_TYPE::USERINFO_USERNAME_CHANGE);

    // Item 3 is the name tag. The popup is closed above and opened again below so that it is built
    // with the two tags in the inventory.
    CInventoryManager::SetNormalInvenItem(Json::Parse(R"({"idx": "1", "gdid": 3, "cnt": 2})").As<ITEMDB>());
    box = open();
    EXPECT_EQ(TextAt(box, "Ticket/Count"), "2");
    Ref<Button> ok = box->Find("Buttons/Ok")->Get<Button>();
    // "별빛" has two letters but six bytes in UTF-8, so the length must be counted in letters. The
    // first element fixes the type std::pair<const char*, bool>, and the other braces are
    // converted to it.
    for (auto [name, isOpen] : {std::pair("", false), {"a", false}, {"별빛", true}, {"b", false}, {"moon", true}}) {
        box->Find("Next/Input")->Get<InputField>()->SetText(name);
        EXPECT_EQ(ok->CanBeTapped(), isOpen) << name;
    }
    answer = R"({"e": 0, "a": 160, "c": {"uinfo": {"nick": "moon"}}, "d": {}})";
    ok->Click();
    // The tap does not rename at once but opens a question in the same call, which is why it can
    // be found without playing a frame. The third button confirms.
    Ref<Popup> question = CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP);
    question->Close(ThirdButton);
    Play(0.5);
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::USERINFO_USERNAME_CHANGE));
    // The profile behind the popup must take up the new name without being opened again.
    EXPECT_EQ(TextAt(profile->GetObject().Find("Box"), "Top/About/Name/Text"), "moon");
}

// No intimacy data is set here, so the gauge has no maximum to divide by. The value must come out
// as 0 and not as the result of a division by zero, and the list still has its seven rows.
TEST_F(PlayerPopup, GaugesWithoutAMaximumAreEmpty) {
    Ref<Object> rows = PlayerPopups::ShowPopupIntimacyList()->GetObject().Find("Box/Layout/MemberFriendlyContainer");
    EXPECT_EQ(rows->Child(0)->Find("Info/Gauge")->Get<Slider>()->value, 0);
    EXPECT_EQ(rows->ChildCount(), 7);
}

// Waits for the popup's answer as a caller in the game would. Being a Host, it ties the waiting
// coroutine to its own lifetime.
struct Spender : Host {
    int answer = 0;

    Async<> Ask(CURRENCY_TYPE type, long cost) { answer = co_await ShopPopups::BuyMoneyNotEnough(type, cost)->Answer(); }
};

TEST_F(PlayerPopup, WhatIsMissingCanBeBought) {
    CPlayer::SetPlayerDB(Json::Parse(R"({"gold": 1200, "gem": 5})").As<PlayerDB>());
    // The popup shows the shortfall and not the price: 2500 - 1200 = 1300 gold, written with a
    // separator, and 12 - 5 = 7 gems.
    for (auto [type, cost, box, missing] :
         {std::tuple(CURRENCY_TYPE::GOLD, 2500L, "Gold", "1,300"), {CURRENCY_TYPE::GEM, 12L, "Gem", "7"}}) {
        // A new spender for each currency makes answer start from 0, so the 1 checked below comes
        // from this pass. The answer arrives during the click, without a frame in between.
        Spender spender;
        spender.RunWhileAlive(spender.Ask(type, cost));
        Ref<Object> shown = CPopupManager::FindShowPopup(POPUP_TYPE::BUY_MONEY_NOTENOUGH)->GetObject().Find("Box");
        EXPECT_EQ(TextAt(shown->Find("Missing")->Find(box), "Text"), missing);
        shown->Find("Buy")->Get<Button>()->Click();
        EXPECT_EQ(spender.answer, 1);
    }
}

// Entries 0 and 999 have no row in the item table and get no slot, so four entries leave two
// slots. Each slot still remembers its place in the original list.
TEST_F(PlayerPopup, SlotsKeepTheCountsOfTheirItems) {
    Ref<PopupItemSlotLayOut> slots = Object::Create("slots")->Add<PopupItemSlotLayOut>();
    slots->SetItemSlot(std::vector<PopupItemSlotLayOut::Entry>{{0, 5}, {1, 6}, {999, 7}, {3, 8}});
    // Joins the counts in child order with a space after each, so one comparison covers the number
    // of slots, their order and their values.
    auto counts = [&] {
        std::string all;
        for (Ref<Object> slot : slots->GetObject().Children()) all += TextAt(slot, "Count/Text") + " ";
        return all;
    };
    EXPECT_EQ(counts(), "6 8 ");
    // The new counts follow the original four entries. The second and fourth, 60 and 80, reach the
    // two slots; counting by visible slots would give 50 and 60.
    slots->ChangeSlotItemCount({50, 60, 70, 80});
    EXPECT_EQ(counts(), "60 80 ");
}

// A reward makes a slot even for the unknown item 999, unlike the list of entries in the test
// above. The form that takes a number copies _ItemSlot instead.
TEST_F(PlayerPopup, EachFormOfASlotRowMakesItsOwnSlots) {
    Ref<Object> row = Object::Create("slots");
    Ref<PopupItemSlotLayOut> slots = row->Add<PopupItemSlotLayOut>();
    slots->SetItemSlot(Json::Parse(R"({"items": [{"gdid": 999, "cnt": 1}, {"gdid": 1, "cnt": 2}]})").As<RewardDB>());
    // An ASSERT is used because the next line reads Child(1) and cannot go on without it.
    ASSERT_EQ(row->ChildCount(), 2);
    EXPECT_EQ(TextAt(row->Child(1), "Count/Text"), "2");

    // The slots of the previous call are cleared first, so the row ends up empty when there is
    // nothing to copy.
    slots->SetItemSlot(12L);
    EXPECT_EQ(row->ChildCount(), 0) << "there is no template";
    slots->_ItemSlot = Template::Read(R"(<Object name="Slot"><ItemSlot/><Image name="Item"/></Object>)", "slot")->Copy()->Get<ItemSlot>();
    slots->SetItemSlot(12L);
    EXPECT_EQ(row->AllInChildren<ItemSlot>().size(), 1u);
}

TEST_F(PlayerPopup, SlotsStandInAStandardPopup) {
    Ref<PopupItemSlot> popup = PlayerPopups::ShowPopupItemSlot();
    popup->SetSlotItem(3, 2, "one", 0);
    EXPECT_EQ(popup->GetObject().Find("Box/SlotList")->ChildCount(), 3);
    // No frame is played before the check, so the back key must take the popup off the manager's
    // list within this call.
    popup->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

// Slots are reused, so filling one three times must leave one detail popup and one tap handler,
// not three of each.
TEST_F(PlayerPopup, ASlotFilledAgainTellsOnce) {
    struct Listener : Host {
        int taps = 0;

        void Tapped() { ++taps; }
    } listener;

    Ref<SlotItem> slot = SlotItem::Create(Object::Create("list"));
    slot->TouchCallBack.Bind(&listener, &Listener::Tapped);
    CInventoryManager::SetNormalInvenItem(Json::Parse(R"({"idx": "1", "gdid": 1, "cnt": 2})").As<ITEMDB>());
    for (int i = 0; i < 3; ++i) {
        slot->SetAPSlot(CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, 1));
        slot->SetBasePopup("one");
    }
    EXPECT_EQ(slot->GetObject().AllInChildren<SlotItemDetailPopup>().size(), 1u);
    // No time passes between the two clicks. The count would be 2 if the second were accepted, and
    // 3 or more if each filling had added a handler.
    slot->GetObject().Get<Button>()->Click();
    slot->GetObject().Get<Button>()->Click();
    EXPECT_EQ(listener.taps, 1) << "a second tap right after the first is ignored";
}

TEST_F(PlayerPopup, ASlotHeldDownTellsWhatItIs) {
    Ref<Object> list = Object::Create("list");
    // The list fills its parent so that the slot's position and the touch, which are given the
    // same numbers below, meet on the screen.
    list->FillParent();
    Ref<SlotItem> slot = SlotItem::Create(list);
    slot->SetBasePopup("one");

    // The bubble opens towards the free side: to the right from the left half and to the left from
    // the right half. Low on the screen or in the middle it opens upwards, and at (200, -300)
    // being low wins over being on the right.
    struct {
        Vec3 Place;
        const char* Bubble;
    } cases[] = {{{-200, 300}, "Right"}, {{200, 300}, "Left"}, {{200, -300}, "Up"}, {{0, 300}, "Up"}};

    for (const auto& each : cases) {
        slot->GetObject().SetPosition(each.Place);
        // The moved slot gets some frames to settle before the finger goes down on it.
        Play(0.1);
        Ref<Object> bubble = slot->GetObject().Find("SlotItemDetailPopup(Clone)")->Find(each.Bubble);
        Input::Down(0, each.Place);
        // The bubble must still be hidden after 0.5 seconds and visible after 0.9, so the hold
        // time lies between the two. A shorter touch remains an ordinary tap.
        Play(0.5);
        EXPECT_FALSE(bubble->IsActive());
        Play(0.4);
        EXPECT_TRUE(bubble->IsActive()) << each.Bubble;
        Input::Up(0, each.Place);
        Play(0.1);
        EXPECT_FALSE(bubble->IsActive());
    }
}

// Runs the gauge from one level and experience to another and compares the total gain, the final
// level and whether the level-up popup opens.
TEST_F(PlayerPopup, TheLevelGaugeFillsLevelByLevel) {
    Ref<Object> object = Template::Load("UI/Common/LevelExpPanel")->Copy();
    Ref<LevelExpPanelControl> panel = object->Get<LevelExpPanelControl>();
    CPlayer::SetPlayerDB(Json::Parse(R"({"lv": 5, "ap_max": 62})").As<PlayerDB>());

    // The gains are 150 - 50 = 100 within level 3, then 150 + 300 + 30 = 480 and 150 + 300 + 0 =
    // 450 across two levels. From level 2, which has no row in the table, just the 10 points of
    // level 3 count and no popup opens.
    struct {
        long Level, Exp, ToLevel, ToExp;
        const char* Gained;
        bool OpensPopup;
    } cases[] = {{3, 50, 3, 150, " 100", false}, {3, 50, 5, 30, " 480", true}, {3, 50, 5, 0, " 450", true}, {2, 0, 3, 10, " 10", false}};

    for (const auto& each : cases) {
        panel->FromLevel(each.Level, each.Exp);
        panel->ToLevel(each.ToLevel, each.ToExp);
        panel->Play();
        Play(5);
        EXPECT_EQ(TextAt(object, "Info/Line/Gain"), each.Gained);
        EXPECT_EQ(TextAt(object, "Level/Text"), std::to_string(each.ToLevel));
        Ref<Popup> popup = CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_UP);
        EXPECT_EQ(bool(popup), each.OpensPopup) << each.Gained;
        // Both cases that open the popup start at level 3 and pass through 4, so the popup must
        // name the level at the very beginning and not the last one passed.
        if (popup) EXPECT_EQ(TextAt(popup->ObjectRef(), "Box/Level/01/BeforeLV"), "3");
        // A popup left over from one case would be found by the next and spoil its check.
        CPopupManager::RemovePopupType(POPUP_TYPE::LEVEL_UP);
    }
}

TEST_F(PlayerPopup, TheLevelGaugeRunsOnWhileHidden) {
    Ref<LevelExpPanelControl> panel = Template::Load("UI/Common/LevelExpPanel")->Copy()->Get<LevelExpPanelControl>();
    CPlayer::SetPlayerDB(Json::Parse(R"({"lv": 5, "ap_max": 62})").As<PlayerDB>());
    panel->FromLevel(3, 50);
    panel->ToLevel(5, 30);
    panel->Play();
    // The panel is hidden before the first frame of its run. The count must go on regardless,
    // because the level-up popup depends on reaching the end.
    panel->SetActive(false);
    Play(5);
    EXPECT_EQ(TextAt(panel->ObjectRef(), "Level/Text"), "5");
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_UP));
}

TEST_F(PlayerPopup, RewardsGoByThemselvesOrWithTheirCurrency) {
    using enum REWARD_TYPE;
    // The gold entry has an amount of 0 and gets no effect. The other one is still there after 1.9
    // seconds and has gone by itself after 2.2.
    PlayerPopups::ShowRewardEffect({{NONE, 1, 5}, {GOLD, 0, 0}}, 0);
    Play(1.9);
    EXPECT_EQ(CPopupManager::GetRewardEffectTypeList(), std::vector{NONE});
    Play(0.3);
    EXPECT_FALSE(CPopupManager::IsRewardEffectPopup());

    // The last argument delays the effects by a second, so the removal after half a second finds
    // nothing to remove. The picture entry, which has no id, gets no effect.
    PlayerPopups::ShowRewardEffect({{GOLD, 0, 5}, {GEM, 0, 5}, {GOLD, 0, 7}, {PICTURE, 0, 7}}, 1);
    Play(0.5);
    CPopupManager::RemoveRewardEffectPopup(GOLD);
    Play(1);
    // The extra parentheses keep the commas inside the braces from being read as separate macro
    // arguments.
    EXPECT_EQ(CPopupManager::GetRewardEffectTypeList(), (std::vector{GOLD, GEM, GOLD}))
        << "a removal before the effects appear removes none";
    // One call removes both gold effects, and the NONE used further down clears whatever is left,
    // here the gems.
    CPopupManager::RemoveRewardEffectPopup(GOLD);
    EXPECT_EQ(CPopupManager::GetRewardEffectTypeList(), std::vector{GEM});
    CPopupManager::RemoveRewardEffectPopup(NONE);
    EXPECT_FALSE(CPopupManager::IsRewardEffectPopup());
}

// Counts how often the popup's answer resumes a waiting caller, so that a close that answered
// twice or not at all would show.
struct Buyer : Host {
    int answers = 0;

    Async<> Wait(Ref<PopupItemPackage> popup) {
        co_await popup->Answer();
        ++answers;
    }
};

TEST_F(PlayerPopup, APackageAnswersOnceHoweverItCloses) {
    // Gold of 0 and the unknown item 999 are left out of the list, which leaves the 3 ap and item
    // 1.
    RewardDB reward = Json::Parse(R"({"gold": 0, "ap": 3, "items": [{"gdid": 1, "cnt": 2}, {"gdid": 999, "cnt": 1}]})").As<RewardDB>();
    for (bool isBack : {false, true}) {
        Buyer buyer;
        Ref<PopupItemPackage> popup = PlayerPopups::ShowPopupItemPackage(reward, "", "");
        buyer.RunWhileAlive(buyer.Wait(popup));
        EXPECT_EQ(popup->GetObject().Find("FX_Item_gain/ItemGroup")->AllInChildren<Text>().size(), 2u)
            << "it lists the feathers and the known item";
        Play(0.5);
        if (isBack) popup->OnBackKeyPress();
        else popup->GetObject().Find("FX_Item_gain/ButtonLayout/Btn00")->Get<Button>()->Click();
        // The back key closes the popup almost at once, while the button is given up to three
        // seconds. Both ways must end with one answer and the popup destroyed.
        Play(isBack ? 0.1 : 3);
        EXPECT_EQ(buyer.answers, 1);
        EXPECT_FALSE(popup);
    }
}

// Gains that the server grants, one after another; a level only where one was gained.
TEST_F(PlayerPopup, FriendsComeCloserOneAfterAnother) {
    // Member 2 starts at level 3, which is what the level popup later compares with. Member 4 has
    // no earlier record, so its gain is expected without a level popup.
    CMemberManager::SetIntimacyData(Json::Parse(R"({"intimacy": [{"btid": 2, "lv": 3, "exp": 1, "exp_max": 9}]})").As<PlayerDB>(), true);
    answer = R"({"e": 0, "a": 120, "d": {}, "c": {"uinfo": {"intimacy": [{"btid": 2, "lv": 5, "exp": 1, "exp_max": 9}]},
                 "rw": {"intimacy": [{"btid": 2, "amount": 40}, {"btid": 4, "amount": 5}]}}})";
    CPlayer& player = CPlayer::Instance();
    // Saving a picture serves as a simple request here; what matters is the intimacy part of the
    // answer it brings back.
    player.RunWhileAlive(PopupUserInfoProfile::SaveProfileImage(77));
    std::string seen;
    for (int frame = 0; frame < 30 * 16; ++frame) {
        // The new gain of 7 has to queue behind the popups of the first answer. Member 2 is
        // already at level 5 by then, so no level popup follows it.
        if (frame == 10) { // A second answer comes while the first gain shows.
            answer = R"({"e": 0, "a": 120, "d": {}, "c": {"uinfo": {"intimacy": [{"btid": 2, "lv": 5, "exp": 8, "exp_max": 9}]},
                         "rw": {"intimacy": [{"btid": 2, "amount": 7}]}}})";
            player.RunWhileAlive(PopupUserInfoProfile::SaveProfileImage(78));
        }
        stage.Step();
        for (POPUP_TYPE type : {POPUP_TYPE::INTIMACY_MEMBER_POPUP, POPUP_TYPE::INTIMACY_LEVEL_POPUP})
            if (Ref<Popup> popup = CPopupManager::FindShowPopup(type)) {
                // The object named PresentLevel shows the level before the gain and PreviousLevel
                // the one reached, so a rise from 3 to 5 reads "3>5".
                std::string now = type == POPUP_TYPE::INTIMACY_LEVEL_POPUP
                                      ? TextAt(popup->ObjectRef(), "Box/LevelStatus/PresentLevel/PresentLevelMeshPro") + ">" +
                                            TextAt(popup->ObjectRef(), "Box/LevelStatus/PreviousLevel/PreviousLevelMeshPro")
                                      : popup->GetObject().FindDeep("GaugeCount")->Get<Text>()->GetText();
                // A popup stays up for many frames, so a text is added when it differs from the
                // last one noted. Two equal gains in a row would count once, which is why the
                // amounts 40, 5 and 7 differ.
                if (!seen.ends_with(now + " ")) seen += now + " ";
            }
    }
    EXPECT_EQ(seen, "+40 3>5 +5 +7 ");
}

} // namespace
} // namespace game
