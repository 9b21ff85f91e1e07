/*
 * Holds the book's entries and works out which are collected and which are new. LoadTable fills
 * the book and the two id lists, SetActiveCollectionList then sets the marks from the inventory
 * and the read list, and the counts only read those marks. Lists that are handed out hold shared
 * pointers to the same entries, so a mark changed through one of them shows in all. Ids that have
 * been read or downloaded are written back to the device when they are added.
 */
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "engine/data/files.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/app/system/debug.h"
#include "game/common/base_path.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include <unordered_set>

namespace game {
using enum COLLECTION_CATEGORY;

constexpr const char* readSaveDataFile = "collection_read.list";
constexpr const char* saveDataPath = "Resources/Pictorial";
constexpr const char* saveDataFile = "cn.list";

static std::string DownloadListFolder() { return BasePath::baseSavePath() + "/" + saveDataPath; }

static std::vector<long> ReadIds(const std::string& folder, const char* name) {
    try {
        return FileHelpers::ReadFileList(folder + "/" + name);
    } catch (const std::exception&) {
        return {};
    }
}

// Neither list is worth a broken screen: one that cannot be written still holds for this run.
static void WriteIds(const std::vector<long>& ids, const std::string& folder, const char* name) {
    // Only a FileError is turned into a warning here; an exception of another kind goes on to the
    // caller.
    try {
        FileHelpers::WriteFileList(ids, folder, name);
    } catch (const FileError& error) {
        CDebug::LogWarning(CDebug::TAG::PICTORIAL, "{0}", error.what());
    }
}

// The key is a pointer to a member, so one search serves both the entry id and the item id. The
// projection reaches through the shared_ptr, and the first match in table order wins.
static std::shared_ptr<CollectionData> FindEntry(COLLECTION_CATEGORY category, long CollectionData::* key, long value) {
    const CollectionList& entries = PictorialBookManager::GetCollectionDataList(category);
    auto found = std::ranges::find(entries, value, key);
    return found == entries.end() ? nullptr : *found;
}

void PictorialBookManager::LoadTable() {
    _LoadTable();
    _SetDownloadList();
    _SetReadList();
}

void PictorialBookManager::_SetDownloadList() {
    // The file is read while the capture is being made, before Publish is called, so the published
    // step is just an assignment. _SetReadList works the same way.
    CDataManager::Publish([ids = ReadIds(DownloadListFolder(), saveDataFile)] { Instance()._downloadList = ids; });
}

void PictorialBookManager::_SetReadList(std::string folder) {
    if (folder.empty()) folder = Stage::Settings().data;
    CDataManager::Publish([ids = ReadIds(folder, readSaveDataFile)] { Instance()._saveReadIDList = ids; });
}

void PictorialBookManager::_LoadTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_TABLE_COLLECTIONS);
    // Without the table the book stays as it was, and LoadTable still goes on to the two lists.
    if (!table) return;
    std::map<COLLECTION_CATEGORY, CollectionList> book;
    for (DataRow row : *table) {
        CollectionData entry{.ID = row.Long("Index"),
                             .Category = COLLECTION_CATEGORY(row.Int("CollectionCategory")),
                             .Type = row.Int("CollectionType"),
                             .SubType = row.Int("CollectionSubType"),
                             .SubCategory = row.Int("CollectionSubCategory"),
                             .UniqNum = row.Int("CollectionUniqNum"),
                             .ItemIndex = row.Long("CollectionItemIndex")};
        // There are just two lists: whatever is not a character card goes to COSMETIC. The entry
        // keeps its own Category, which SetActiveCollectionList uses to choose the item type. The
        // book is built in a local map and replaces the old one in a single step below.
        book[entry.Category == CHARACTER_CARD ? CHARACTER_CARD : COSMETIC].push_back(std::make_shared<CollectionData>(entry));
    }
    CDataManager::Publish([book] { Instance()._dicCollectionData = book; });
}

// Marks.

ITEM_TYPE PictorialBookManager::GetItemTypeFormCategory(COLLECTION_CATEGORY category) {
    if (category == CHARACTER_CARD) return ITEM_TYPE::MEMBER_CARD;
    // E_MAX is treated as styling too. Any other category gives NULL_.
    return category == COSMETIC || category == E_MAX ? ITEM_TYPE::COSMETIC : ITEM_TYPE::NULL_;
}

void PictorialBookManager::SetActiveCollectionList() {
    PictorialBookManager& self = Instance();
    // A set keeps the check quick, as it is made for the entries of the whole book.
    std::unordered_set<long> read(self._saveReadIDList.begin(), self._saveReadIDList.end());
    for (auto& [category, entries] : self._dicCollectionData) {
        for (const auto& entry : entries) {
            entry->isActive = bool(CInventoryManager::GetItem(GetItemTypeFormCategory(entry->Category), entry->ItemIndex));
            // An entry that is not owned is never new. One that is owned is new until its ID is in
            // the read list: with 5 and 8 owned and 5 read, only 8 is new. The ID stays in that
            // list, so an item that is lost and gained again does not become new a second time.
            entry->isNew = entry->isActive && !read.contains(entry->ID);
        }
    }
}

void PictorialBookManager::UpdateRead(const CollectionList& entries) {
    std::vector<long> ids;
    for (const auto& entry : entries)
        if (entry->isNew) ids.push_back(entry->ID);
    // If nothing was new, the ids are empty and the other overload returns without writing the
    // file.
    UpdateRead(ids);
}

void PictorialBookManager::UpdateRead(const std::vector<long>& entryIds) {
    if (entryIds.empty()) return;
    for (long id : entryIds) CExtensions::AddItem<long>(Instance()._saveReadIDList, id);
    SaveReadList();
}

void PictorialBookManager::MarkSeen(MemberCollectData& group) {
    // This has to come before the marks are cleared, because UpdateRead picks the ids by isNew.
    // The other way round, nothing would be remembered.
    UpdateRead(group.dataList);
    for (const auto& entry : group.dataList) entry->isNew = false;
    group.isNewIcon = false;
}

void PictorialBookManager::SaveReadList() {
    const std::vector<long>& ids = Instance()._saveReadIDList;
    if (!ids.empty()) WriteIds(ids, Stage::Settings().data, readSaveDataFile);
}

// Lookups.

const CollectionList& PictorialBookManager::GetCollectionDataList(COLLECTION_CATEGORY category) {
    // For a category without a list, operator[] adds an empty one, so the reference is always
    // valid, but even a lookup can change the map. Loading again replaces the lists, so copy one
    // that has to be kept.
    return Instance()._dicCollectionData[category];
}

MemberCollectData PictorialBookManager::GetMemberData(COLLECTION_CATEGORY category, MEMBER_TYPE member) {
    // This copies the list of pointers. The filter below shortens the copy and leaves the book
    // alone, while the entries themselves remain shared.
    MemberCollectData group{.memberType = member, .dataList = GetCollectionDataList(category)};
    if (member == MEMBER_TYPE::MEMBER_QUELT) return group;
    ITEM_TYPE itemType = GetItemTypeFormCategory(category);
    std::erase_if(group.dataList, [&](const auto& entry) { return CItemManager::GetItemMemberType(itemType, entry->ItemIndex) != member; });
    return group;
}

std::shared_ptr<CollectionData> PictorialBookManager::GetCollectionData(COLLECTION_CATEGORY category, long id) {
    return FindEntry(category, &CollectionData::ID, id);
}

std::shared_ptr<CollectionData> PictorialBookManager::GetCollectionDataInItemID(COLLECTION_CATEGORY category, long itemId) {
    return FindEntry(category, &CollectionData::ItemIndex, itemId);
}

CollectionList PictorialBookManager::GetSetItemList(long itemId) {
    CollectionList entries = GetCollectionDataList(COSMETIC);
    // A SubCategory above 0 is the number of a set, and 0 or less means that the item stands
    // alone.
    auto piece = std::ranges::find_if(entries, [&](const auto& entry) { return entry->ItemIndex == itemId && entry->SubCategory > 0; });
    if (piece == entries.end()) return {};
    int set = (*piece)->SubCategory;
    // What remains is the whole set in table order, the requested item included. For an item with
    // SubCategory 3, these are all styling entries with 3.
    std::erase_if(entries, [set](const auto& entry) { return entry->SubCategory != set; });
    return entries;
}

// Counts.

CollectCount PictorialBookManager::GetCount(COLLECTION_CATEGORY category) {
    const CollectionList& entries = GetCollectionDataList(category);
    return {int(std::ranges::count(entries, true, &CollectionData::isActive)), int(entries.size())};
}

CollectCount PictorialBookManager::GetTotalCount() {
    CollectCount cards = GetCount(CHARACTER_CARD), styling = GetCount(COSMETIC);
    // The parts are summed before any share is taken: 10 of 40 cards and 5 of 60 styling items
    // give 15 of 100.
    return {cards.collected + styling.collected, cards.total + styling.total};
}

// The caller names the item type separately, and it has to fit the category, since each entry's
// ItemIndex is looked up under it.
CollectCount PictorialBookManager::GetMemberCount(COLLECTION_CATEGORY category, ITEM_TYPE itemType, MEMBER_TYPE member) {
    CollectCount count;
    for (const auto& entry : GetCollectionDataList(category)) {
        // An entry whose item has no info matches no member, so it is missing from the total as
        // well as from the collected count.
        if (!IsSameMemberType(itemType, member, entry->ItemIndex)) continue;
        ++count.total;
        if (entry->isActive) ++count.collected;
    }
    return count;
}

bool PictorialBookManager::IsSameMemberType(ITEM_TYPE itemType, MEMBER_TYPE member, long itemId) {
    auto attr = CItemManager::GetItemInfo(itemType, itemId);
    return attr && attr->MemberType == member;
}

// Downloaded pictures.

bool PictorialBookManager::IsDownLoadList(long resourceId) { return std::ranges::count(DownloadList(), resourceId) > 0; }

void PictorialBookManager::AddDownLoadList(long resourceId) {
    CExtensions::AddItem<long>(Instance()._downloadList, resourceId);
    // The whole list is written after each addition, so a picture is remembered without a separate
    // save.
    WriteIds(DownloadList(), DownloadListFolder(), saveDataFile);
}

std::optional<stDownloadPath> PictorialBookManager::GetDownloadPath(long resourceId) {
    auto resource = CResourceManager::GetRourceData(resourceId);
    if (!resource) return {};
    std::string file = resource->ResourceFullPathWithExtension();
    std::optional<std::string> path = JoinSafely(BasePath::baseSavePath(), file);
    if (!path) return {};
    // The target folder is made in advance by cutting the path at its last slash: "a/b/c.png"
    // gives "a/b".
    FileHelpers::CreatePathIfNotExist(path->substr(0, path->rfind('/')));
    // UrlPath stays empty when the resource's Path begins with neither "Card" nor "Movie", so
    // check it before a download.
    stDownloadPath paths{.SavePath = *path};
    if (resource->Path.starts_with("Card")) paths.UrlPath = BasePath::Instance().baseURL + "/" + file;
    if (resource->Path.starts_with("Movie")) paths.UrlPath = resource->GetMoviePath();
    return paths;
}

// Unlike GetDownloadPath, this builds on the resources folder, creates no folder and takes the
// movie address whatever the Path begins with.
std::optional<stDownloadPath> PictorialBookManager::GetDownloadMoviePath(long resourceId) {
    auto resource = CResourceManager::GetRourceData(resourceId);
    if (!resource) return {};
    std::optional<std::string> path = JoinSafely(BasePath::ResourcesPath(), resource->ResourceFullPathWithExtension());
    if (!path) return {};
    return stDownloadPath{*path, resource->GetMoviePath()};
}

} // namespace game
