/*
 * Finds a chapter's neighbours in its story and decides whether the player may enter it.
 * Neighbours are looked up in the loaded chapter list for the same scene type and member. Entry
 * combines how far the player's missions have come with the player's level and, for a member's
 * chapter, that member's intimacy.
 */
#include "game/story/missions/chapter_data.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"

namespace game {

static ChapterData::Chapter NeighbourOf(const ChapterData& chapter, int distance) {
    auto story = MissionDataManager::GetChapterList(chapter.SceneType(), chapter.GetChapterMemberType());
    for (int i = 0; i < int(story.size()); ++i) {
        if (story[i]->Index != chapter.Index) continue;
        // The position is signed, so the first chapter with distance -1 gives -1 and fails the
        // range check instead of wrapping round.
        int neighbour = i + distance;
        return neighbour >= 0 && neighbour < int(story.size()) ? story[neighbour] : nullptr;
    }
    return nullptr;
}

ChapterData::Chapter ChapterData::GetPrevChapter() const { return Chapter_No == 1 ? nullptr : NeighbourOf(*this, -1); }

ChapterData::Chapter ChapterData::GetNextChapter() const { return NeighbourOf(*this, 1); }

// Compares chapter numbers through the player's next mission: if that lies in chapter 3, chapters
// 1 to 3 pass and 4 does not. Without such a mission, or its chapter, the answer is no.
bool ChapterData::CheckEnterableByArrive() const {
    auto next = MissionDataManager::GetMissionData(MissionManager::GetNextMission(GetChapterMemberType()));
    return next && next->Chapter && next->Chapter->Chapter_No >= Chapter_No;
}

bool ChapterData::CheckEnterableByUserLevel() const { return CPlayer::Instance().Level >= Chapter_Open; }

bool ChapterData_MemberScenario::HasIntimacy() const {
    Ref<CMember> member = CMemberManager::GetMemberData(ScenarioC_QUELT);
    return member && member->IntimacyLevel >= ScenarioC_Intimacy;
}

std::string ChapterData_MemberScenario::GetShortageLevelMsg() const {
    constexpr const char* Messages[] = {"Intimacy_Bexo_Achieve_Text_1",  "Intimacy_Pelun_Achieve_Text_1", "Intimacy_Dravo_Achieve_Text_1",
                                        "Intimacy_Tovik_Achieve_Text_1", "Intimacy_Elvo_Achieve_Text_1",  "Intimacy_Fenro_Achieve_Text_1",
                                        "Intimacy_Gavro_Achieve_Text_1"};
    // Member values count from 1 and the array from 0, so value 1 takes the first key. The check
    // comes first to keep other values from indexing the array.
    return IsMember(ScenarioC_QUELT) ? Messages[int(ScenarioC_QUELT) - 1] : "";
}

} // namespace game
