/*
 * Answers questions about one mission row by looking up its neighbours, hashtag cards and titles
 * in the loaded tables.
 */
#include "game/anotherstory/another_two_data.h"
#include "engine/text/format.h"
#include "game/anotherstory/another_two_data_manager.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"

namespace game {

bool AnotherTwoData::IsLastMissionOfChapter() const {
    // The season's last mission names itself as its next one, so without endsSeason it would seem
    // to go on within its chapter.
    auto next = endsSeason ? nullptr : AnotherTwoDataManager::GetMissionData(Mission_NextMission);
    return !next || next->Mission_ChapterNo != Mission_ChapterNo;
}

std::shared_ptr<const AnotherTwoData> AnotherTwoData::PrevMission() const {
    // The second test keeps a self-linked last mission from being its own predecessor.
    for (const auto& mission : AnotherTwoDataManager::GetAllMissionData())
        if (mission->Mission_NextMission == Index && mission->Index != Index) return mission;
    // A mission without a predecessor yields a copy of itself, so the result is not null.
    return std::make_shared<AnotherTwoData>(*this);
}

std::vector<std::vector<long>> AnotherTwoData::GetHashTagCards() const {
    std::vector<std::vector<long>> groups;
    for (int group : HashTagGroupID) groups.push_back(HashTagDataManager::GetSetID_ListByGroupID(group));
    return groups;
}

std::string AnotherTwoData::GetTitle() const { return GetString(Concept_Title); }

// Chapter 2 with branch 5 gives "2-5".
std::string AnotherTwoData::GetMissionNumberTitle() const { return Chapter ? Format("{0}-{1}", Chapter->Chapter_No, Mission_Branch) : ""; }

std::string AnotherTwoData::GetFullTitle() const { return Chapter ? Format("{0} {1}", GetMissionNumberTitle(), GetTitle()) : GetTitle(); }

} // namespace game
