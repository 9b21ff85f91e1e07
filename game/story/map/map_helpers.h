// Small steps that the parts of the story map share.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/member_type.h"
#include "game/media/sound_type.h"
#include <string>
#include <vector>

namespace game {

struct MissionData;

// Where a mission stands in its story. Both numbers are 0 for an unknown mission.
struct MissionNumber {
    static MissionNumber Of(const MissionData* mission);
    static MissionNumber LastPlayed();

    // Compares both numbers on their own, as the tutorials' gates do: 2-1 has not reached 1-14.
    bool HasReached(int leastChapter, int leastBranch) const { return chapter >= leastChapter && branch >= leastBranch; }

    int chapter = 0, branch = 0;
};

// Returns whether the chapter in play belongs to a member's story.
bool IsMemberStory();

// Shows the header in its form for content screens, titled with the story in play.
void ShowStoryHeader();

// Returns the colour of the numbers that stand on the map of the story in play.
Color MapTextColor();

// Returns NONE for anyone but the seven members.
SoundLocationType MusicOfMemberStory(MEMBER_TYPE member);

// Returns the name of the global countdown until a member's last story opens.
std::string LastScenarioCountdown(MEMBER_TYPE member);

// Returns whether the main tutorial runs and stands in the hundred steps that begin with this one.
bool IsInTutorialBlock(int firstStep);

// Returns whether the player has come to the mission after which the tutorial shows the members' stories.
bool IsMemberStoryTutorialDue();

} // namespace game
