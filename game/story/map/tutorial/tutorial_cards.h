// The moments at which the tutorial hands out members' cards on the map.
#pragma once
#include "game/common/types/member_type.h"
#include "game/common/types/tutorial_step.h"

namespace game {

struct TutorialCards {
    static constexpr int DravoBranch = 7;

    // Returns the cards that are due at a step, once the mission with this number has been played; null if none are.
    static const TutorialCards* Find(int step, int branch) {
        using namespace TutorialSteps;
        using enum MEMBER_TYPE;
        static constexpr TutorialCards All[] = {{FirstMissionResult, 3, PelunCard, MEMBER_PELUN},
                                                {CardLevelUp, DravoBranch, DravoCard, MEMBER_DRAVO},
                                                {DravoCardClosed, 9, BexoCard, MEMBER_BEXO},
                                                {BexoCard, 11, GavroCard, MEMBER_GAVRO},
                                                {GavroCard, 13, FenroAndElvoCards, MEMBER_FENRO, MEMBER_ELVO}};
        for (const TutorialCards& cards : All)
            if (cards.step == step && cards.branch == branch) return &cards;
        return nullptr;
    }

    int step, branch, stepToSave;
    MEMBER_TYPE first, second = MEMBER_TYPE::MEMBER_NONE;
};

} // namespace game
