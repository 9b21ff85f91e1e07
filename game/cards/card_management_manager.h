// The member cards' tables, and where their screen opens.
#pragma once
#include "engine/core/stage.h"
#include "game/common/types/member_type.h"

namespace game {

class CMemberCardItem;

class CardManagementManager : public Singleton<CardManagementManager> {
  public:
    static void LoadCustomLvUpData();
    static void LoadCustomMakingData();
    static void LoadCustomBreakData();
    static void LoadCustomEvolutionData();
    static void LoadLvData();
    // Returns whether something can be done with a card: evolving, crafting, a reward, or a spare copy.
    static bool IsBadgeByCardList();

    MEMBER_TYPE _NaviMemberType = MEMBER_TYPE::MEMBER_NONE;
    Ref<CMemberCardItem> _NaviMemberData;
    std::vector<long> HideCardList; // the cards that the lists leave out
};

} // namespace game
