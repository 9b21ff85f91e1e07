// The entries of the book of all cards and styling items.
#pragma once
#include "game/common/types/member_type.h"
#include <algorithm>
#include <memory>
#include <vector>

namespace game::PictorialBook {

enum class COLLECTION_CATEGORY { CHARACTER_CARD = 1, COSMETIC = 2, E_MAX = 3 };
// Says whether a styling entry is a piece of a set.
enum class COSMETIC_TYPE { NONE, SET, PARTS };

// One row of the table "CollectionBook". The book's manager and its screens share it.
struct CollectionData {
    long ID = 0;
    COLLECTION_CATEGORY Category{};
    // The COSMETIC_TYPE of a styling entry.
    int Type = 0;
    int SubType = 0; // 1 marks the first piece of a set
    // The item set of a styling entry, or 0.
    int SubCategory = 0;
    // The displayed number, which the pieces of a set share.
    int UniqNum = 0;
    long ItemIndex = 0;
    // Tells whether the player owns it.
    bool isActive = false;
    // Tells whether the player owns it and has not seen it in the book yet.
    bool isNew = false;
};

using CollectionList = std::vector<std::shared_ptr<CollectionData>>;

// Entries that a screen shows together: those of one member, or of one styling set.
struct MemberCollectData {
    MEMBER_TYPE memberType = MEMBER_TYPE::MEMBER_QUELT;
    bool isNewIcon = false;
    float collectionRate = 0;
    CollectionList dataList;
    int uniqueNum = 0;

    int CollectedCount() const { return int(std::ranges::count(dataList, true, &CollectionData::isActive)); }

    // Returns the collected share from 0 to 1. Without entries it is 0.
    float CollectedShare() const { return dataList.empty() ? 0 : float(CollectedCount()) / float(dataList.size()); }

    bool HasNewEntry() const { return std::ranges::any_of(dataList, &CollectionData::isNew); }
};

} // namespace game::PictorialBook
