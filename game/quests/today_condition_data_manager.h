// Today's condition: a bonus to one ability of one member's cards, which the server draws. The current one is kept in CSharedParameter.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/json.h"
#include "game/common/records/today_condition_info.h"
#include "game/common/singleton.h"

namespace game {

struct ADStateDataList;

// A row of the table "TodayCondition". Its texts are string keys.
struct TodayConditionData {
    RECORD(TodayConditionData)
    long ID = 0;
    int Member = 0, StatType = 0, EffectValue = 0;
    long ResultImage = 0;
    std::string ResultText, MemberText1, MemberText2, MemberText3, EffectDesc;
    // The table has no columns for these, so they stay 0.
    long MemberIcon = 0, StatIcon = 0, EffectIcon = 0;
    int EffectType = 0;
};

// A row of the table "TodayCondition_Slot": one item of a reel.
struct TodayConditionSlotData {
    RECORD(TodayConditionSlotData)
    int ID = 0;
    // The reel: 1 member, 2 ability, 3 bonus.
    int SlotType = 0;
    int EffectType = 0, EffectValue = 0;
    long IconImage = 0;
};

class CTodayConditionDataManager : public Singleton<CTodayConditionDataManager, Forgets::Nothing> {
  public:
    enum class DrawKind { First, Paid, Advert };

    static void LoadTodayConditionTable();
    static void LoadTodayConditionSlotTable();

    // Both return null if there is no such row.
    static const TodayConditionData* GetTodayConditionData(long id) { return Instance().todayConditionDic.Find(id); }

    static const TodayConditionSlotData* GetTodayConditionSlotData(int id) { return Instance().todayConditionSlotDic.Find(id); }

    // Returns the reel's rows in table order.
    static std::vector<TodayConditionSlotData> GetTodayConditionSlotList(int slotType);
    // Returns the result's position on its reel, or 0 if it is not there.
    static int GetSlotIndex(const TodayConditionInfo_SlotInfo& result);

    // Asks for today's condition. Throws PacketException.
    static Async<> SendPacket() { return Instance().Check(); }

    // Draws a condition and returns whether the answer had one. Throws PacketException.
    Async<bool> Draw(DrawKind kind, std::string transactionId);
    // Refreshes the condition's button on the story map that is shown, if any.
    static void RefreshMapButton();

    // Returns the bonus of the current condition as a text, such as "+150" or "20%". Without a condition it is empty.
    static std::string GetEffectValue();
    // These three describe the current condition. Without one they are empty.
    static std::string GetTodayconditionDesc();
    static std::string getMemberTypeString();
    static std::string getStatTypeString();
    // Returns the colour of ability 0 to 3, and transparent black for any other index.
    static Color GetStatTypeColor(int abilityIndex);

    // Holds the advert states of the last answer that had any, or null.
    std::shared_ptr<const ADStateDataList> adStateDataList;

  private:
    Async<> Check();
    void KeepAdStates(const Json& data);

    OrderedMap<long, TodayConditionData> todayConditionDic;
    OrderedMap<int, TodayConditionSlotData> todayConditionSlotDic;
};

} // namespace game
