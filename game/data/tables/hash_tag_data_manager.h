// The hashtags that group cards and photos into sets.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

struct HashtagData {
    RECORD(HashtagData)
    long ID = 0, GroupID = 0;
    // The string key of the title.
    std::string HashTagTitle;
    int HashTagTitle_OnOff = 0;
    int TypeInfo = 0;
    // The set that the hashtag belongs to.
    long TypeInfoID = 0;
};

class HashTagDataManager : public Singleton<HashTagDataManager, Forgets::Nothing> {
  public:
    static void LoadHashtagData();

    // Both return the first matching row, or null.
    static const HashtagData* GetHashtagData(long Index);
    static const HashtagData* GetHashtagDataByGroupID(long groupID);
    // The lists are in table order and hold each value once. A list of titles holds only those that are switched on.
    static std::vector<long> GetSetID_ListByGroupID(long groupID);
    static std::vector<std::string> GetHastagDataList();
    // Maps each group to its first title that is switched on.
    static OrderedMap<long, std::string> GetHashDataList_Pair();
    static std::vector<std::string> GetHashTitleListBySetIndex(long setIndex);
    // Returns the first title of the group, switched on or not.
    static std::string GetHashTitleListByGroupID(long groupid);

  private:
    OrderedMap<long, HashtagData> _dicHashtagTable;
};

} // namespace game
