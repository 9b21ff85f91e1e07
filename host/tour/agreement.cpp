/*
 * Compares the running game with the server's saved file by turning each into a map from a fact's
 * name to its value as text. FactsOfGame reads the header, the player and the inventory, and
 * FactsOfServer reads the JSON. Both pass their things through AddThing, because a name or a
 * format that differed would count as a disagreement. FindDisagreement then looks for the first
 * name whose values differ.
 */
#include "host/tour/agreement.h"
#include "engine/data/files.h"
#include "engine/ui/text.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/utility.h"
#include "host/tour/finder.h"

namespace host {
using namespace game;

namespace {

// Each fact has a name, such as "item 101600001", and a value.
using Facts = std::map<std::string, std::string>;

// Ties a type of the game's inventory to the word used in its facts and to the name of its list in
// the server's file.
struct ThingKind {
    ITEM_TYPE type;
    const char *name, *serverList;
};

} // namespace

constexpr ThingKind ThingKinds[] = {
    {ITEM_TYPE::NORMAL_ITEM, "item", "items"}, {ITEM_TYPE::MEMBER_CARD, "card", "mcards"}, {ITEM_TYPE::COSMETIC, "costume", "costumes"}};

// The game keeps no count of a costume, and only a card has a level.
static void AddThing(Facts& facts, const ThingKind& kind, long id, long count, long level) {
    // A thing with a count of 0 makes no fact, so it equals one that the other side does not list
    // at all.
    if (count == 0) return;
    std::string name = Format("{0} {1}", kind.name, id);
    facts[name] = kind.type == ITEM_TYPE::COSMETIC ? "owned" : std::to_string(count);
    // A card with id 5, count 2 and level 3 gives "card 5" = "2" and "card 5's level" = "3".
    if (kind.type == ITEM_TYPE::MEMBER_CARD) facts[name + "'s level"] = std::to_string(level);
}

static std::string HeaderText(const std::string& path) {
    Ref<Object> value = FindShown("NewHUD(Clone)/*/Layout/" + path);
    // A hidden header gives a value like any other, which then differs from the server's number
    // and is reported.
    return value ? value->Get<Text>()->GetText() : "not shown";
}

static Facts FactsOfGame() {
    const CPlayer& player = CPlayer::Instance();
    Facts facts{{"the header's action points", HeaderText("AP/Points/Value")},
                {"the header's gold", HeaderText("Gold/Value")},
                {"the header's gems", HeaderText("Cash/Value")},
                {"level", std::to_string(player.Level)},
                {"mileage", std::to_string(player.GachaMileage)}};
    for (const ThingKind& kind : ThingKinds) {
        for (Ref<CItem> thing : CInventoryManager::GetInventoryItems(kind.type)) {
            // Things with a negative UniqueID are left out, so they are not reported as missing on
            // the server.
            bool isEverybodys = thing->UniqueID < 0;
            Ref<CMemberCardItem> card = thing->Casting<CMemberCardItem>();
            if (!isEverybodys) AddThing(facts, kind, thing->GetItemID(), thing->ItemCount, card ? card->CurLv : 0);
        }
    }
    return facts;
}

// The saved number is that of the last packet; more have come back since.
static long ActionPointsNow(const Json& player) {
    Json info = player["uinfo"];
    long saved = info["ap"].Int();
    // Whole periods only: 950 seconds at 300 a point refill 3. Saved points of 10 become 13, or 12
    // if that is the maximum; 20 saved points stay 20, since the maximum limits only the refill.
    long refilled = (Time::Utc() / 1000 - player["ap_charging_since"].Int()) / info["ap_loop_secs"].Int();
    return std::max(saved, std::min(saved + refilled, info["ap_max"].Int()));
}

static Facts FactsOfServer(const Json& player) {
    Json info = player["uinfo"];
    // The header is compared as text, so these numbers need the same thousands commas.
    Facts facts{{"the header's action points", Utility::GetThousandCommaText(ActionPointsNow(player))},
                {"the header's gold", Utility::GetThousandCommaText(info["gold"].Int())},
                {"the header's gems", Utility::GetThousandCommaText(info["gem"].Int())},
                {"level", info["lv"].Text()},
                {"mileage", info["mileage"].Text()}};
    for (const ThingKind& kind : ThingKinds) {
        Json things = player[kind.serverList];
        for (int i = 0; i < things.Size(); ++i)
            AddThing(facts, kind, things[i]["gdid"].Int(), things[i]["cnt"].Int(), things[i]["lv"].Int());
    }
    return facts;
}

static std::string ValueOf(const Facts& facts, const std::string& name) { return facts.contains(name) ? facts.at(name) : "none"; }

std::string FindDisagreement(const std::string& serverStateFolder) {
    std::string userId = CPlayer::Instance().UserID;
    Json player = Json::Parse(ReadFile(serverStateFolder + "/" + userId + ".json").value_or(""));
    if (!player) return "the server has no player \"" + userId + "\"";
    Facts inGame = FactsOfGame(), onServer = FactsOfServer(player);
    // Both maps are walked, since a thing that only one side has is a name in that map alone.
    // ValueOf gives "none" for the other side.
    for (const Facts* facts : {&inGame, &onServer}) {
        for (const auto& [name, value] : *facts) {
            if (ValueOf(inGame, name) == ValueOf(onServer, name)) continue;
            return name + ": " + ValueOf(inGame, name) + " in the game, " + ValueOf(onServer, name) + " on the server";
        }
    }
    return "";
}

} // namespace host
