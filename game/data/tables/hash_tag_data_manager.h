// The hashtags that group cards and photos into sets.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct HashtagData {
    long ID = 0, GroupID = 0;
    std::string HashTagTitle; // a string key
    int HashTagTitle_OnOff = 0;
    int TypeInfo = 0;
    long TypeInfoID = 0; // the set that it belongs to
};

class HashTagDataManager : public Singleton<HashTagDataManager> {
  public:
    static void LoadHashtagData();

    // All in the table's order, and each value once. A title counts only where it is switched on, but for the last.
    static const HashtagData* GetHashtagData(long Index); // none: nullptr, here and below
    static const HashtagData* GetHashtagDataByGroupID(long groupID);
    static std::vector<long> GetSetID_ListByGroupID(long groupID);
    static std::vector<std::string> GetHastagDataList();
    static OrderedMap<long, std::string> GetHashDataList_Pair(); // a title for each group
    static std::vector<std::string> GetHashTitleListBySetIndex(long setIndex);
    static std::string GetHashTitleListByGroupID(long groupid);

  private:
    OrderedMap<long, HashtagData> _dicHashtagTable;
};

} // namespace game
