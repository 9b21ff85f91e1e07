// The model of the pictorial book, which lists every member card and styling item.
// It asks no server: what is collected follows from the inventory, and what has been seen is kept on the device.
#pragma once
#include "game/common/records/pictorial_book_records.h"
#include "game/common/singleton.h"
#include "game/common/types/reward_type.h"
#include <map>
#include <optional>
#include <string>

namespace game {
using namespace engine;
using PictorialBook::COLLECTION_CATEGORY;
using PictorialBook::CollectionData;
using PictorialBook::CollectionList;
using PictorialBook::MemberCollectData;

struct stDownloadPath {
    std::string SavePath, UrlPath;
};

struct CollectCount {
    int collected = 0, total = 0;

    bool operator==(const CollectCount&) const = default;
};

class PictorialBookManager : public Singleton<PictorialBookManager, Forgets::Nothing> {
  public:
    // Reads the table and the two lists on the device, on a worker. A damaged list counts as empty.
    static void LoadTable();

    // Marks the entries as collected and as new, by the inventory as it is now. The marks stay until the next call.
    static void SetActiveCollectionList();
    // Remembers that the player has seen the new ones among these entries. Their marks are left alone.
    static void UpdateRead(const CollectionList& entries);
    static void UpdateRead(const std::vector<long>& entryIds);
    // Does the same, and clears the new marks of the group and of its entries.
    static void MarkSeen(MemberCollectData& group);
    static void SaveReadList();

    static ITEM_TYPE GetItemTypeFormCategory(COLLECTION_CATEGORY category);
    // Returns the category's entries in table order.
    static const CollectionList& GetCollectionDataList(COLLECTION_CATEGORY category);
    // Returns the entries of one member, or all of them for the whole group.
    static MemberCollectData GetMemberData(COLLECTION_CATEGORY category, MEMBER_TYPE member);
    // These two return the first match, or null.
    static std::shared_ptr<CollectionData> GetCollectionData(COLLECTION_CATEGORY category, long id);
    static std::shared_ptr<CollectionData> GetCollectionDataInItemID(COLLECTION_CATEGORY category, long itemId);
    // Returns the entries of the styling set that holds this item. It is empty for an item outside any set.
    static CollectionList GetSetItemList(long itemId);

    static int GetActiveCount(COLLECTION_CATEGORY category) { return GetCount(category).collected; }

    static CollectCount GetCount(COLLECTION_CATEGORY category);
    static CollectCount GetTotalCount();
    static CollectCount GetMemberCount(COLLECTION_CATEGORY category, ITEM_TYPE itemType, MEMBER_TYPE member);
    static bool IsSameMemberType(ITEM_TYPE itemType, MEMBER_TYPE member, long itemId);

    // The card pictures that the book has downloaded, by resource id.
    static const std::vector<long>& DownloadList() { return Instance()._downloadList; }

    static bool IsDownLoadList(long resourceId);
    static void AddDownLoadList(long resourceId);
    // These two return nothing for an unknown resource, and for one whose path leads out of its folder.
    static std::optional<stDownloadPath> GetDownloadPath(long resourceId);
    static std::optional<stDownloadPath> GetDownloadMoviePath(long resourceId);

  private:
    static void _LoadTable();
    static void _SetDownloadList();
    // An empty folder stands for the data folder.
    static void _SetReadList(std::string folder = "");

    std::map<COLLECTION_CATEGORY, CollectionList> _dicCollectionData;
    std::vector<long> _downloadList, _saveReadIDList;
};

} // namespace game
