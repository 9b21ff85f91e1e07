/*
 * Decides whether the player fulfils a requirement, given as a kind and two numbers. The kind
 * settles what the numbers mean: an amount, a range, or the id of something owned or achieved.
 * MeetsRequirement passes on the three values stored with a content, and CheckCondition compares
 * them with the player's state or asks a helper. Nothing is changed on the way.
 */
#include "game/player/state/require_manager.h"
#include "game/app/navigation/content_open_data.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/quests/achieve_data_manager.h"
#include "game/quests/achievement_manager.h"

namespace game {

static bool IsCollected(COLLECTION_CATEGORY category, long id) {
    auto entry = PictorialBookManager::GetCollectionData(category, id);
    return entry && entry->isActive;
}

// The id leads to the achievement's category, and the category to the list of achieved ids. An
// unknown id or a category without a list counts as not achieved.
static bool IsAchieved(int id) {
    const AchieveMissionData* achievement = CAchieveDataManager::Instance().AchieveMissionDataDic.Find(id);
    if (!achievement) return false;
    const auto* achieved = CAchievementManager::Instance().AchieveList.Find(achievement->AchieveMissionCategory);
    return achieved && achieved->Has(id);
}

// A number below FirstItemId names a category instead of an item: the main one, and in the last two digits the one within it.
static long CountOwned(long item) {
    constexpr long FirstItemId = 600, CategoriesWithin = 100;
    if (item >= FirstItemId) return CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, item, 0, 0);
    // For example, 203 asks for main category 2 and category 3 within it, with item id 0.
    return CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, 0, int(item / CategoriesWithin), int(item % CategoriesWithin));
}

bool CRequireManager::CheckCondition(CHECK_TYPES type, long value1, long value2) {
    long held = CPlayer::GetCheckStatusValue(type);
    switch (type) {
        using enum CHECK_TYPES;
        case GOLD:
        case GEM:
        case PVP_POINT:
        case AP:
        case HEART:
        // For these kinds the amount is in value2, and value1 must be 0.
        case GACHA_MILEAGE: return value1 == 0 && held >= value2;
        case LEVEL:
        // Both limits are inclusive, and a value2 of 0 or less means no upper limit: 10 and 20
        // accept 10 to 20, while 10 and 0 accept 10 and above.
        case TUTORIAL: return held >= value1 && (value2 <= 0 || held <= value2);
        case ACHIEVE_LEVEL: return held >= value1;
        case MEMBER_CARD: return IsCollected(COLLECTION_CATEGORY::CHARACTER_CARD, value1);
        case COSTUME: return IsCollected(COLLECTION_CATEGORY::COSMETIC, value1);
        case ACHIEVEMENT: return IsAchieved(int(value1));
        // An item number below 1 fails before anything is counted, even if value2 is 0.
        case ITEM_CUR_COUNT: return value1 >= 1 && CountOwned(value1) >= value2;
        default: return false;
    }
}

bool CRequireManager::MeetsRequirement(const ContentOpenData& content) {
    return CheckCondition(content.ContentsOpenReq, content.ContentsLvValue1, content.ContentsLvValue2);
}

} // namespace game
