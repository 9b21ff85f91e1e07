// Today's condition. Each reel is drawn by the rates of "TodayCondition_Slot"; the result is the player's "condition" until the day ends.
#include "server/adverts.h"
#include "server/feature.h"
#include "server/goods.h"

namespace server {

namespace {

// The numbers select rows by "SlotType" and go to the client as "slot_type", so they must match
// the table.
enum Reel { MemberReel = 1, AbilityReel = 2, BonusReel = 3 };

} // namespace

// So many new draws of a day cost gold, and the later ones gems.
constexpr long RedrawsForGold = 2, RedrawGems = 10;

// Takes the number of redraws already made: with 0 or 1 the next costs gold, from 2 on it costs 10
// gems.
static Goods RedrawPrice(const Call& call, long redraws) {
    if (redraws >= RedrawsForGold) return {GoodsType::GEM, 0, RedrawGems};
    return {GoodsType::GOLD, 0, call.SettingValue("TODAYCONDITION_REAWAKE_NEED_GOLD")};
}

// A record emptied by EndCondition has no "gdid", and so counts as not drawn.
static bool HasCondition(Call& call) { return call.player["condition"]["gdid"].Int() > 0; }

// Draws one row of the reel by its "Rate". A reel that yields no row refuses the packet, since a
// condition needs all three.
static Json Spin(Call& call, Reel reel) {
    const Row* slot = call.PickByWeight(call.Table("TodayCondition_Slot").Where("SlotType", reel), "Rate");
    if (!slot) throw Refused{GAMEDATA_FAULT};
    return Json::Object({{"slot_type", int(reel)},
                         {"effect_type", slot->Int("Effect_Type")},
                         {"effect_value", slot->Int("Effect_Value")},
                         {"icon", slot->Int("Icon_Image")}});
}

// The member reel must be spun first, because its "effect_type" selects the rows that the texts
// and picture come from. One of these is then picked without regard to rates. The given number of
// redraws is stored as "reset_cnt", which sets the price of the next one.
static Json DrawCondition(Call& call, long redraws) {
    Json member = Spin(call, MemberReel);
    std::vector<const Row*> mornings = call.Table("TodayCondition").Where("TodayMember_Type", member["effect_type"].Int());
    if (mornings.empty()) throw Refused{GAMEDATA_FAULT};
    const Row& morning = *mornings[size_t(call.Random(long(mornings.size())))];
    return Json::Object({{"gdid", morning.Id()},
                         {"member", member},
                         {"state", Spin(call, AbilityReel)},
                         {"effect", Spin(call, BonusReel)},
                         {"result_image", morning.Int("Today_ResultImage")},
                         {"result_text1", morning.Text("Today_ResultText1")},
                         {"member_text1", morning.Text("Today_MemberText_1")},
                         {"member_text2", morning.Text("Today_MemberText_2")},
                         {"member_text3", morning.Text("Today_MemberText_3")},
                         {"effect_text", morning.Text("Today_EffectText_Desc")},
                         {"reset_cnt", redraws}});
}

// Without a condition the answer is a bare "gdid" of 0. Otherwise it adds the price of the next
// redraw, from the same function that Redraw charges by, so the two agree.
static void TellCondition(Call& call) {
    AnswerAdvertStates(call, AdvertSpot::TodayCondition);
    Node& record = call.data["main"]["condition"] = Json::Object({{"gdid", 0}});
    if (!HasCondition(call)) return;
    record = call.player["condition"];
    Goods price = RedrawPrice(call, record["reset_cnt"].Int());
    record["price_type"] = int(price.type);
    record["price_value"] = price.count;
    record["remain_time"] = call.SecondsToNextDay();
}

// Replaces a condition that is already there; the first one of a day comes from Draw.
static void Redraw(Call& call) {
    if (!HasCondition(call)) throw Refused{CONDITION_RESET};
    long redraws = call.player["condition"]["reset_cnt"].Int();
    // An advert takes the place of the payment, but the redraw still counts. Watching one at a
    // "reset_cnt" of 1 makes it 2, and the next paid redraw costs gems.
    if (call.request["ad_flag"].Int(0) == 0) {
        Pay(call, RedrawPrice(call, redraws));
    } else {
        std::vector<const Row*> adverts = call.Table("InAppReward").Where("Contents_Type", long(AdvertSpot::TodayCondition));
        if (adverts.empty()) throw Refused{LEAKAGE_AD};
        WatchAdvert(call, *adverts.front());
    }
    // The new record replaces the old one whole, so the count has to be handed on, or the price
    // would start over.
    call.player["condition"] = DrawCondition(call, redraws + 1);
}

// A "type" of 0 asks for the day's free draw. Sent again, it keeps the condition and merely tells
// it, and the deed isn't counted twice. Any other type is a redraw, which counts no deed.
static void Draw(Call& call) {
    if (call.request["type"].Int(0) != 0) {
        Redraw(call);
    } else if (!HasCondition(call)) {
        call.player["condition"] = DrawCondition(call, 0);
        call.Did({"condition_drawn"});
    }
    TellCondition(call);
}

// This drops "reset_cnt" as well, so the new day starts with a free draw and redraws for gold.
static void EndCondition(Call& call) { call.player["condition"] = Json(); }

// The badge is 1 while the free draw is waiting and 0 once it is made.
static void MarkUndrawn(Call& call, Node& badge) { badge["cond"] = int(!HasCondition(call)); }

static const RegisteredFeature todayCondition({.packets = {{PacketId::CHECK_TODAYCONDITION, TellCondition},
                                                           {PacketId::GET_TODAYCONDITION, Draw}},
                                               .onNewDay = EndCondition,
                                               .countBadges = MarkUndrawn});

} // namespace server
