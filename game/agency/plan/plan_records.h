// The server's records of the agency's four departments.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class PlanPartType { NONE = 0, PART_1 = 1, PART_2 = 2, PART_3 = 3, PART_4 = 4 };
const EnumName* NamesOf(PlanPartType);

struct PlanPartData {
    RECORD(PlanPartData)
    PlanPartType kind{};
    long exp = 0, exp_max = 0, exp_next = 0, lv = 0, title = 0;
    long ability = 0, ability_nx_lv = 0; // now, and at the next level
    long first_ts = 0;
    long last = 0; // seconds left of the running study
    long finish = 0; // 1: it waits to be claimed
};

struct PlanPartData_SUB {
    RECORD(PlanPartData_SUB)
    PlanPartType kind{};
    std::string dialog_id, title_id;
    long image_id = 0, finished = 0;
};

// One option for a study: what it costs, how long it runs and what it gives.
struct PlanPartStudyItem {
    RECORD(PlanPartStudyItem)
    long item_id = 0, item_cnt = 0;
    long cost_tp = 0; // a REWARD_TYPE
    long cost = 0, seconds = 0, get_exp = 0;
    int kind_sub = 0; // its number, from 1
};

enum class COSMETIC_ITEM_TYPE;

// A costume piece by its kind and id.
struct CPiecesInfo {
    COSMETIC_ITEM_TYPE item_subType{};
    long item_id = 0;
};

} // namespace game
