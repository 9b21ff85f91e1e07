// Story missions and their chapters.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/missions/mission_play_log.h"
#include "game/net/packet/request.h"

namespace game {

// "mode": 0 the group's story, 1 a member's, 2 the second another-story.
struct CHAPTER_REWARD { // the state of its reward steps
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
    int mode = 1; // here for the group's story as well
};

struct CS_CHAPTER_REWARD : CS_BaseSendData2 {
    PACKET(CS_CHAPTER_REWARD, CHAPTER_REWARD)
    int mode = 0;
    long chapter = 0, reward = 0; // the step, from 1
};

struct CS_MISSION_START : CS_BaseSendData2 {
    PACKET(CS_MISSION_START, MISSION_START)
    long chapter = 0, mission = 0;
    int mode = 0;
};

struct CS_MISSION_REWARD : CS_BaseSendData2 {
    PACKET(CS_MISSION_REWARD, MISSION_REWARD)
    long chapter = 0, mission = 0;
    int concept_ = 0; // 1: played with cards
    std::string cards; // JoinCards
    int mode = 0;
};

struct CS_MISSION_AUTO : CS_BaseSendData2 { // a sweep
    PACKET(CS_MISSION_AUTO, MISSION_AUTO)
    long chapter = 0, mission = 0;
    int concept_ = 1, mode = 0;
};

struct CS_MISSIONPLAYCOUNT_BUY : CS_BaseSendData2 {
    PACKET(CS_MISSIONPLAYCOUNT_BUY, MISSION_COUNT_BUY)
    int mode = 0;
    long chapter = 0, mission = 0;
};

std::string JoinCards(std::vector<long> ids); // of the selected cards, each once

} // namespace game
