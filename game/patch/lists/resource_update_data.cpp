/*
 * Compares the CDN's resource list with the device's and picks the files to fetch, in total or by
 * tag. CheckUpdateStateSync gives the CDN's entries their states and gathers them in Updated,
 * together with local ones to be deleted; the selecting methods filter that list, so they need it
 * to have run. SelectDownloads deletes dropped files on the way and throws when nothing is left.
 * As a file arrives, SaveDownloadedFileInfo records it in Local and the stored list. Cdn, Updated
 * and the selections share their entries, so a changed state shows in each of them.
 */
#include "game/patch/lists/resource_update_data.h"
#include "engine/data/files.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/resources_list_writer.h"
#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace game {
using enum ResourceInfoData::State;
using NameIndex = std::unordered_map<std::string_view, const ResourceInfoData*>;

// Of several entries with one name, the first counts.
static NameIndex IndexByName(const ResourceList& list) {
    // The keys are views of the entries' own names, so the entries must outlive the index.
    NameIndex index(list.size());
    for (const auto& entry : list) index.try_emplace(entry->Filename, entry.get());
    return index;
}

static const ResourceInfoData* Find(const NameIndex& index, const std::string& name) {
    auto found = index.find(name);
    return found == index.end() ? nullptr : found->second;
}

static ResourceList::iterator Find(ResourceList& list, const std::string& name) {
    return std::ranges::find_if(list, [&name](const auto& entry) { return entry->Filename == name; });
}

template <class Predicate> static ResourceList Filter(const ResourceList& list, Predicate keeps) {
    ResourceList kept;
    for (const auto& entry : list)
        if (keeps(*entry)) kept.push_back(entry);
    return kept;
}

static ResourceList Distinct(const ResourceList& list) {
    std::unordered_set<std::string_view> seen;
    return Filter(list, [&seen](const ResourceInfoData& entry) { return seen.insert(entry.Filename).second; });
}

static void Append(ResourceList& list, const ResourceList& more) { list.insert(list.end(), more.begin(), more.end()); }

static bool HasState(const ResourceList& list, ResourceInfoData::State state) {
    return std::ranges::any_of(list, [state](const auto& entry) { return entry->Update == state; });
}

// With a and b on the CDN and b and c on the device, a becomes NEW, c becomes DELETE, and b gets
// its state from the local entry, whose file must have been checked before.
void ResourceUpdateData::CheckUpdateStateSync() {
    NameIndex local = IndexByName(Local);
    for (const auto& entry : Cdn) entry->SetUpdateByOthers(Find(local, entry->Filename));

    Updated = Cdn;
    NameIndex cdn = IndexByName(Cdn);
    for (const auto& entry : Local) {
        if (cdn.contains(entry->Filename)) continue;
        entry->Update = DELETE;
        Updated.push_back(entry);
    }
}

void ResourceUpdateData::WriteLocalListWithCdnTags() {
    NameIndex cdn = IndexByName(Cdn);
    for (const auto& entry : Local)
        if (const ResourceInfoData* listed = Find(cdn, entry->Filename)) entry->Tags = listed->Tags;
    // Without a change there is no write, so that a patched game also starts on a full device.
    std::string list = PrintResourceList(Local);
    if (ReadFile(LocalListFile) != list) WriteFile(LocalListFile, list);
}

// An empty list also counts as a first download, so a single tag without files gives an empty
// result rather than NotFoundUpdateFileException.
bool ResourceUpdateData::IsFirstDownload(const ResourceList& list) {
    return std::ranges::all_of(list, [](const auto& entry) { return entry->Update == NEW; });
}

ResourceList ResourceUpdateData::GetUpdateListByTag(const std::string& tag, bool ignoreUpdate) const {
    if (tag.empty() || tag == TAG_FOR_DOWNLOAD_ALL) return Updated;
    // Without ignoreUpdate only UPDATED entries pass, so a file that is still NEW stays out.
    return Filter(Updated, [&](const ResourceInfoData& entry) { return entry.HasTag(tag) && (ignoreUpdate || entry.Update == UPDATED); });
}

ResourceList ResourceUpdateData::GetListByTag(const std::string& tag, bool& isFirstDownload) const {
    ResourceList list = GetUpdateListByTag(tag, true);
    if (!IsFirstDownload(list)) return Filter(list, [](const ResourceInfoData& entry) { return !entry.HasTag(TAG_FOR_UPDATE_NONE); });
    // The flag is only ever raised, so a caller that goes through several tags learns whether one
    // of them was new. It has to start as false.
    isFirstDownload = true;
    return list;
}

ResourceList ResourceUpdateData::SelectDownloads(ResourceList candidates, const std::string& description) {
    // Deletion comes before the exception, so files that the CDN dropped go even when there is
    // nothing to fetch. The list of candidates is a copy, and Updated keeps its entries.
    DeleteUnusedFiles(candidates);
    std::erase_if(candidates, [](const auto& entry) { return !entry->NeedsDownload(); });
    if (candidates.empty()) throw NotFoundUpdateFileException("ResourceUpdater", description);
    return candidates;
}

// On a first download every entry is NEW, so there is nothing to delete or leave out.
ResourceList ResourceUpdateData::GetTotalDownloadList() { return IsFirstDownload(Updated) ? Updated : SelectDownloads(Updated, "total"); }

ResourceList ResourceUpdateData::GetOnStartDownloadList() {
    bool isFirstDownload = false;
    ResourceList list = GetListByTag(TAG_FOR_DOWNLOAD_ON_START, isFirstDownload);
    if (isFirstDownload) return list;
    // A file tagged only for updates is added when UPDATED, but not when NEW. One with both tags
    // may come twice, hence Distinct.
    Append(list, GetUpdateListByTag(TAG_FOR_UPDATE_ON_START, false));
    return SelectDownloads(Distinct(list), std::string("[") + TAG_FOR_DOWNLOAD_ON_START + " | " + TAG_FOR_UPDATE_ON_START + "]");
}

ResourceList ResourceUpdateData::GetResourceListByTag(const std::string& tag) {
    if (tag == TAG_FOR_DOWNLOAD_ALL) return GetTotalDownloadList();
    bool isFirstDownload = false;
    ResourceList list = GetListByTag(tag, isFirstDownload);
    return isFirstDownload ? list : SelectDownloads(list, "[" + tag + "]");
}

ResourceList ResourceUpdateData::GetResourceListByTag(const Tags& tags) {
    bool isFirstDownload = false;
    ResourceList list;
    for (const std::string& tag : tags) {
        if (tag == TAG_FOR_DOWNLOAD_ALL) return GetTotalDownloadList();
        Append(list, GetListByTag(tag, isFirstDownload));
    }
    // Two transfers at once would write a file that has two of the tags.
    list = Distinct(list);
    if (!isFirstDownload) return SelectDownloads(list, DescribeTags(tags));
    // The CDN no longer has the files that are to be deleted.
    return Filter(list, [](const ResourceInfoData& entry) { return entry.Update != DELETE; });
}

DownloadItemState ResourceUpdateData::CheckState(const std::string& tag) const {
    ResourceList list = GetUpdateListByTag(tag, true);
    // An update outranks missing files: one UPDATED and one NEW entry give CAN_UPDATE. A tag
    // without entries gives CAN_DOWNLOAD.
    if (HasState(list, UPDATED)) return DownloadItemState::CAN_UPDATE;
    return list.empty() || HasState(list, NEW) ? DownloadItemState::CAN_DOWNLOAD : DownloadItemState::CAN_DELETE;
}

ResourceList ResourceUpdateData::GetListInLocal(const Tags& tags) const {
    ResourceList list;
    // A file that has two of the tags appears twice.
    for (const std::string& tag : tags) Append(list, Filter(Local, [&tag](const ResourceInfoData& entry) { return entry.HasTag(tag); }));
    return list;
}

DownloadList ResourceUpdateData::ToDownloadList(const ResourceList& list) const {
    DownloadList downloads;
    downloads.reserve(list.size());
    for (const auto& entry : list) downloads.push_back(entry->ToDownloadData(CdnPath, LocalPath));
    return downloads;
}

void ResourceUpdateData::DeleteUnusedFiles(const ResourceList& list) {
    ResourceList dropped = Filter(list, [](const ResourceInfoData& entry) { return entry.Update == DELETE; });
    // The files go before their entries: if a deletion throws, Local still lists the rest for the
    // next comparison.
    for (const auto& entry : dropped) DeleteAll(entry->LocalFilePath(LocalPath));
    RemoveFromLocal(dropped);
    SaveLocalList();
}

void ResourceUpdateData::RemoveFromLocal(const ResourceList& list) {
    // The list must not be Local itself, since the index holds views of names that erasing could
    // free.
    NameIndex removed = IndexByName(list);
    std::erase_if(Local, [&removed](const auto& entry) { return removed.contains(entry->Filename); });
}

void ResourceUpdateData::SaveDownloadedFileInfo(const std::string& filename) {
    // The entry found here is shared with Updated, so once it is marked NOT_UPDATED, a later
    // SelectDownloads leaves it out.
    auto listed = Find(Cdn, filename);
    if (listed == Cdn.end()) return;
    (*listed)->Update = NOT_UPDATED;

    // Local gets a copy: an entry that is compared with itself could never be found missing.
    auto fetched = std::make_shared<ResourceInfoData>(**listed);
    if (auto local = Find(Local, filename); local != Local.end()) *local = fetched;
    else Local.push_back(fetched);
    ResourcesListWriter::Write(Local, LocalListFile, false);
}

void ResourceUpdateData::SaveLocalList() const { ResourcesListWriter::Write(Local, LocalListFile, true); }

} // namespace game
