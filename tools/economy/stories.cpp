/*
 * Gives the missions of three differently built tables one common face. A Mission holds a kind and
 * a table row, and its methods use the kind to find the column to read. AllStories builds the
 * lists that are played in order. Missions point to rows instead of copying them, so the tables
 * must outlive them.
 */
#include "tools/economy/stories.h"
#include "server/mission_score.h"

namespace economy {

// The columns that the three mission tables name differently.
struct Columns {
    const char *table, *chapter, *kind, *feathers, *dailyPlays, *goal;
};

// StoryKind is used as the index, so the entries must stay in the order of its values. The empty
// names are never looked up: DailyPlays answers 0 for the group, and Goal returns the second
// season's own row.
constexpr Columns ColumnsOf[] = {
    {"Mainstream_Mission", "Mission_ChapterNo", "Mission_Att", "Mission_Feather", "", "Mission_Concept"},
    {"Scenario_Mission", "Scenario_ChapterNo", "Scenario_Att", "Scenario_Feather", "Scenario_Limit", "Scenario_Concept"},
    {"anotherstory_mission", "ChapterNo", "StageType", "Feather", "MissionPlayLimit", ""}};

static const Columns& NamesFor(StoryKind kind) { return ColumnsOf[int(kind)]; }

bool Mission::HasCards() const { return row->Int(NamesFor(kind).kind) == server::CardMissionKind; }

long Mission::Feathers() const { return row->Int(NamesFor(kind).feathers); }

long Mission::DailyPlays() const { return kind == StoryKind::Group ? 0 : row->Int(NamesFor(kind).dailyPlays); }

const server::Row& Mission::Goal(server::Tables& tables) const {
    if (kind == StoryKind::SecondSeason) return *row;
    return tables.Get(kind == StoryKind::Group ? "Mainstream_Concept" : "Scenario_Concept").At(row->Int(NamesFor(kind).goal));
}

long Mission::GoalValue(server::Tables& tables, const std::string& column) const {
    // For the same "Para1", the second season reads Para1 and the others read Concept_Para1.
    return Goal(tables).Int((kind == StoryKind::SecondSeason ? "" : "Concept_") + column);
}

std::vector<std::vector<Mission>> AllStories(server::Tables& tables) {
    // The group's story is first, then one per member chapter, and the second season last. Player
    // depends on this order, reading forwards and sweeping backwards.
    std::vector<std::vector<Mission>> stories(1);
    for (const server::Row& row : tables.Get("Mainstream_Mission").Rows()) stories.front().push_back({StoryKind::Group, &row});
    for (const server::Row& chapter : tables.Get("Scenario_Chapter").Rows()) {
        stories.emplace_back();
        for (const server::Row* row : tables.Get("Scenario_Mission").Where("Scenario_ChapterNo", chapter.Id()))
            stories.back().push_back({StoryKind::Member, row});
    }
    stories.emplace_back();
    for (const server::Row& row : tables.Get("anotherstory_mission").Rows()) stories.back().push_back({StoryKind::SecondSeason, &row});
    return stories;
}

} // namespace economy
