// Measures how long the main thread takes to apply an answer's common data that brings 500 owned things.
#include "game/net/packet/common_data.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/text/utf.h"
#include "game/data/tables/data_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "tools/bench/bench.h"

using namespace game;

static void Read(const char* table) {
    CDataManager::SetTable(table, DataTable::Parse(ReadFile(BUILT_CONTENT "/cdn/gd/" + ToKey(table) + ".bytes").value()));
}

// Returns an answer with the player's record and 500 things: a third each are items, cards and costumes.
static std::string Answer() {
    // One list for each kind, in the order of the entries. Taking i % 3 deals the 500 things out
    // as 167, 167 and 166.
    std::string lists[3];
    const char* entries[] = {
        R"({"gdid":101600001,"cnt":1,"inven":{"idx":"{0}","gdid":101600001,"cnt":7}})",
        R"({"gdid":301100007,"cnt":1,"inven":{"idx":"{0}","gdid":301100007,"cnt":1,"lv":3,"exp":20,"z":{"CurActive":55},"feel_rw":[0,1,-1]}})",
        R"({"gdid":201000002,"cnt":1,"inven":{"idx":"{0}","gdid":201000002,"cnt":1,"read":0}})"};
    for (int i = 0; i < 500; ++i) {
        std::string entry = entries[i % 3];
        // The three characters of the placeholder give way to i + 1, so idx runs from 1 to 500 and
        // no two things share one, even across the kinds.
        entry.replace(entry.find("{0}"), 3, std::to_string(i + 1));
        // The comma goes before an entry only if its list already has one, which keeps the joined
        // text valid JSON.
        lists[i % 3] += (lists[i % 3].empty() ? "" : ",") + entry;
    }
    return R"({"uinfo":{"nick":"Comet","lv":12,"gold":5000,"gem":30},"rw":{"gold":10,"items":[)" + lists[0] + R"(],"mcards":[)" + lists[1] +
           R"(],"costums":[)" + lists[2] + "]}}";
}

static const Bench commonData("common_data", [] {
    Stage stage;
    for (const char* table : {EDataDefine::DATA_TABLE_ITEM, EDataDefine::DATA_TABLE_ITEM_COSMETIC, EDataDefine::DATA_TABLE_MEMBER_CARD})
        Read(table);
    CItemManager::LoadNormalItemData();
    CItemManager::LoadCosmeticItemData();
    CItemManager::LoadMemberCardItemData();
    // The text is built once, before the timer, while parsing it is part of each timed run.
    std::string text = Answer();
    ReportFigure("common_data.ms",
                 Median(30,
                        [&text] {
                            // The restart comes before each run but outside the timer, so that its
                            // own time is not counted. With 30 runs there is no single middle
                            // value, and Median takes the upper of the two, the sixteenth in
                            // order.
                            CInventoryManager::Instance().OnRestart();
                            return Milliseconds([&text] {
                                PacketAnswer answer{};
                                ResponseCommonProcess(answer, Json::Parse(text));
                            });
                        }),
                 "ms");
});
