// Goals are table rows that name a deed (see Call::Did) and a count. The deeds are counted in features/deed_counts.cpp.
#pragma once
#include "server/goods.h"

namespace server {

// Returns how often the player has ever done this. The name "level" gives the account's level instead.
long DeedsEver(const Call& call, std::string_view name);
long DeedsToday(const Call& call, std::string_view name);

// Returns whether the player can ever do this. A child's account has no friends, so goals that need them are left out.
bool IsPossible(const Call& call, std::string_view name);

// A goal as quests and achievements tell it to the client.
struct GoalProgress {
    long id, category, count, target;
    bool isRewarded;

    bool IsComplete() const { return count >= target; }

    bool IsClaimable() const { return IsComplete() && !isRewarded; }

    Json Record() const;
};

} // namespace server
