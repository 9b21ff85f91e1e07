// The real agency screen with small tables and a scripted server.
// Every member's steps end at 20, 40, 60, 80 and 100. Elvo's condition items 51, 52 and 53 give 5, 10 and 30.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/screen/agency_canvas_manager.h"
#include "game/app/system/defines.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/find_object.h"
#include "tests/game/scripted_server.h"

namespace game {

// The constructor fills the tables and the player before a test opens anything. A test then
// adjusts conditions or workplaces, opens the screen and plays time forward. Both arrays are read
// only when Top builds an answer, so a later change reaches the game through a new answer, as with
// Reload.
struct AgencyFixture : ScriptedServer {
    AgencyFixture() {
        std::vector<std::vector<std::string>> members;
        for (int member = 1; member <= 7; ++member)
            members.push_back({std::to_string(member), "20", "40", "60", "80", "100", "51", "52", "53"});
        // This is a second row for member 1, with limits of 1 to 5. The tests expect the limits of
        // the first row for that member, so a duplicate must not replace it.
        members.push_back({"1", "1", "2", "3", "4", "5", "0", "0", "0"});
        SetTable("Agency_Member_Condition",
                 {"Member", "Step1_Limit", "Step2_Limit", "Step3_Limit", "Step4_Limit", "Step5_Limit", "Grade1_Item", "Grade2_Item",
                  "Grade3_Item"},
                 members);
        SetTable("ItemData", {"ID", "ITEM_Type", "Item_SubType_ID", "Item_Value2", "Rare"},
                 {{"51", "3", "5", "5", "1"}, {"52", "3", "5", "10", "2"}, {"53", "3", "5", "30", "3"}});
        CAgencyManager::LoadMemberConditionTableData();
        CItemManager::LoadNormalItemData();
        SetGemRate("1", "2");
        // A stat is capped at the player's level. Level 5 leaves room above the stat's level 3,
        // and SetStatLevel(5) reaches the cap.
        CPlayer::Instance().Level = 5;
        CPlayer::Instance().GameMoney = 1000;
        SetStatLevel(3);
    }

    static void SetGemRate(std::string minutes, std::string gems) {
        // Loading again after the table is set lets a test change the rate at any time. The first
        // number is minutes, the second the gems they cost.
        SetTable("Configure", {"str_Type", "value_ID", "str_value"}, {{"AGENCY_TIME_CASH", minutes, gems}, {"Plan_MAX_LV", "30", ""}});
        CDefines::LoadConfigure();
    }

    static void SetStatLevel(long level) {
        CAgencyManager::SetMyStatData({{.kind = AgencyStatType::STAT_1, .exp = 80, .exp_max = 100, .lv = level, .ability = 60}});
    }

    // Returns an answer whose first line has these further members; the other lines are free.
    std::string Top(std::string firstLine = R"("gdid": 1)") const {
        // Members are numbered from 1 but stored from 0, so conditions[4] belongs to member 5. The
        // text of firstLine goes into the JSON as it is, after a comma: an empty string would
        // leave that comma dangling.
        std::string members;
        for (int i = 0; i < 7; ++i)
            members +=
                (i ? ", {" : "{") + Format(R"("member": {0}, "condition": {1}, "kind": {2})", i + 1, conditions[i], workplaces[i]) + "}";
        return R"({"agent": {"info": [{"kind": 1, )" + firstLine + R"(}, {"kind": 2}, {"kind": 3}, {"kind": 4}], "member": [)" + members +
               "]}}";
    }

    void OpenScreen(std::string firstLine = R"("gdid": 1)") {
        // The answer has to be ready first, because EnterContent sends the request.
        Answer(AGENCY_TOP, Top(firstLine));
        root = Template::Load("UI/scenes/PlanUI")->Copy({}, "PlanUI");
        CAgencyCanvasManager::Instance()->EnterContent();
        Play(0.2);
    }

    void Reload(std::string firstLine) {
        Answer(AGENCY_TOP, Top(firstLine));
        CAgencyManager::Instance().RunWhileAlive(CAgencyManager::LoadAgencyTop());
        Play(0.2);
    }

    // Finds an object by the name of an ancestor and the path below it, in the top popup or else on the screen.
    Ref<Object> At(std::string path) const {
        // The popup is searched first, so a path that exists in both places means the popup's
        // object. The helpers below use the result unchecked: a path has to exist, even if its
        // object is inactive.
        Ref<Popup> popup = CPopupManager::GetCurrentPopup();
        Ref<Object> inPopup = popup ? FindObject(popup->GetObject(), path) : nullptr;
        return inPopup ? inPopup : FindObject(*root, path);
    }

    bool Shows(std::string path) const { return At(path)->IsActive(); }

    std::string TextAt(std::string path) const { return At(path)->Get<Text>()->GetText(); }

    bool CanTap(std::string path) const { return At(path)->Get<Button>()->CanBeTapped(); }

    void Tap(std::string path, double seconds = 0.3) {
        // A failed assertion leaves Tap but not the test that called it, which goes on with its
        // next line.
        ASSERT_TRUE(CanTap(path)) << path;
        At(path)->Get<Button>()->Click();
        Play(seconds);
    }

    static bool IsOpen(POPUP_TYPE type) { return bool(CPopupManager::FindShowPopup(type)); }

    long Sent(PACKET_ID packet) const { return std::ranges::count(sent, packet); }

    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    // Elvo, at index 4, starts at 0 and is too tired to work. A workplace is the number of the
    // line where the member works, and 0 means none.
    std::array<int, 7> conditions{30, 50, 70, 90, 0, 100, 100}, workplaces{};
    Ref<Object> root;
};

} // namespace game
