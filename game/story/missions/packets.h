// The packets of the story missions and their chapters.
// A request's "mode" names the story: 0 is the group's, 1 a member's and 2 the second season's.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/net/packet/request.h"
#include "game/story/missions/mission_play_log.h"

namespace game {

// The states of a chapter's reward steps. Any but 0 means taken.
struct CHAPTER_REWARD {
    RECORD(CHAPTER_REWARD)
    int reward1 = 0, reward2 = 0, reward3 = 0, reward4 = 0;
};

struct SC_CHAPTER_PLAYDATA {
    ANSWER(SC_CHAPTER_PLAYDATA, STR_RESP_MS_MISSION_RESULT)
    std::optional<CHAPTER_REWARD> cur;
    std::vector<MissionPlayLog> list;
    std::optional<StageLock> timelock;
    long reset_time = 0;
};

struct CS_CHAPTER_PLAYDATA : CS_BaseSendData2 {
    PACKET(CS_CHAPTER_PLAYDATA, CHAPTER_PLAYDATA, SC_CHAPTER_PLAYDATA)
    long chapter = 0;
    int mode = 0;
};

struct CS_MISSION_INFO : CS_BaseSendData2 {
    PACKET(CS_MISSION_INFO, MISSION_INFO, SC_CHAPTER_PLAYDATA)
    long mission = 0;
    int mode = 1; // This packet sends 1 for the group's story too.
};

struct CS_CHAPTER_REWARD : CS_BaseSendData2 {
    PACKET(CS_CHAPTER_REWARD, CHAPTER_REWARD)
    int mode = 0;
    long chapter = 0;
    long reward = 0; // The reward steps are numbered from 1.
};

struct CS_MISSION_START : CS_BaseSendData2 {
    PACKET(CS_MISSION_START, MISSION_START)
    long chapter = 0, mission = 0;
    int mode = 0;
};

struct CS_MISSION_REWARD : CS_BaseSendData2 {
    PACKET(CS_MISSION_REWARD, MISSION_REWARD)
    long chapter = 0, mission = 0;
    int concept_ = 0; // This is 1 for a card mission.
    std::string cards; // The ids of the team's cards, as JoinCards writes them.
    int mode = 0;
};

// Asks for a sweep.
struct CS_MISSION_AUTO : CS_BaseSendData2 {
    PACKET(CS_MISSION_AUTO, MISSION_AUTO)
    long chapter = 0, mission = 0;
    int concept_ = 1, mode = 0;
};

struct CS_MISSIONPLAYCOUNT_BUY : CS_BaseSendData2 {
    PACKET(CS_MISSIONPLAYCOUNT_BUY, MISSION_COUNT_BUY)
    int mode = 0;
    long chapter = 0, mission = 0;
};

// Writes each id once, in the order of its first place, with commas between them.
std::string JoinCards(std::vector<long> ids);

} // namespace game
