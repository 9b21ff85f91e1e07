#include "game/patch/lists/resource_info_data.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/data/json.h"
#include "engine/text/utf.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/file_updater.h"
#include <algorithm>
#include <unordered_set>

namespace game {

ResourceInfoData ResourceInfoData::CreateWith(const std::string& file, const std::string& willRemovePath) {
    std::string name = Replaced(file, "\\", "/");
    // The separators are already changed here, so willRemovePath has to be given with forward
    // slashes.
    if (!willRemovePath.empty()) name = Replaced(name, willRemovePath, "");
    return {.Hash = Md5OfFile(file), .Filename = name, .Size = FileLength(file), .ExtraValue = file};
}

ResourceInfoData& ResourceInfoData::SetUpdateByOthers(const ResourceInfoData* localFile) {
    if (!localFile || localFile->Update == State::NOT_EXSIST_IN_LOCAL) {
        Update = State::NEW;
        return *this;
    }
    // A local entry just parsed still has the state NEW, which NeedsDownload accepts, so without a
    // prior SetUpdateByFile even an equal file comes out UPDATED.
    bool isOtherVersion = localFile->Update == State::NOT_UPDATED && (localFile->Hash != Hash || localFile->Size != Size);
    Update = isOtherVersion || localFile->NeedsDownload() ? State::UPDATED : State::NOT_UPDATED;
    return *this;
}

ResourceInfoData& ResourceInfoData::SetUpdateByFile(const std::string& file, bool validateHash, bool isGameData) {
    checkedPath = file;
    checkedSize = FileLength(file);
    // The cheap tests come first, and a file is hashed only when its size matches. Without
    // validateHash, equal size is enough for NOT_UPDATED.
    if (checkedSize < 0) Update = State::NOT_EXSIST_IN_LOCAL;
    else if (checkedSize != Size) Update = State::UPDATED;
    else if (validateHash && Hash != (isGameData ? Crc32OfFile(file) : Md5OfFile(file))) Update = State::UPDATED;
    else Update = State::NOT_UPDATED;
    return *this;
}

std::string ResourceInfoData::LocalFilePath(const std::string& localPath) const {
    // "system_bgms/a" is stored as "system_bgm/a", while an asset bundle keeps its name unchanged.
    return localPath + "/" + (IsAssetBundle ? Filename : Replaced(Filename, "system_bgms", "system_bgm"));
}

DownloadData ResourceInfoData::ToDownloadData(const std::string& cdnPath, const std::string& localPath) const {
    // The address uses the listed name, not the one of LocalFilePath. OtherValue is a copy, so
    // later state changes of the entry do not reach it.
    return {.Source = cdnPath + "/" + Filename + (IsAssetBundle ? ".ab" : ""),
            .Destination = LocalFilePath(localPath),
            .FileName = Filename,
            .Size = Size,
            .Hash = Hash,
            .OtherValue = std::make_shared<ResourceInfoData>(*this)};
}

Json ResourceInfoData::RealFileInfo() const {
    if (checkedPath.empty()) return Json::Object();
    return Json::Object({{"file_path", checkedPath}, {"filename", Filename}, {"size", std::to_string(checkedSize)}, {"hash", ""}});
}

bool ResourceInfoData::HasTag(std::string_view tag) const { return std::ranges::find(Tags, tag) != Tags.end(); }

bool ResourceInfoData::BelongsToMobileEvent() const {
    return std::ranges::any_of(Tags, [](const std::string& tag) { return tag.starts_with(MobileEventTagPrefix); });
}

ResourceList ParseResourceList(std::string_view text) {
    Json items = ParseListFile(text);
    ResourceList list;
    std::unordered_set<std::string> names;
    for (int i = 0; i < items.Size(); ++i) {
        Json item = items[i];
        ResourceInfoData entry{.Hash = item["Hash"].Text(),
                               .Filename = item["Filename"].Text(),
                               .Size = item["Size"].Int(0),
                               .IsAssetBundle = item["IsAssetBundle"].Bool()};
        Json tags = item["Tags"];
        for (int tag = 0; tag < tags.Size(); ++tag) entry.Tags.push_back(tags[tag].Text());
        // The name is taken before the safety check, so a refused entry also shuts out later ones
        // of the same name.
        bool isNew = names.insert(entry.Filename).second;
        if (isNew && IsSafeListEntry(entry.Filename, entry.Size)) list.push_back(std::make_shared<ResourceInfoData>(std::move(entry)));
    }
    return list;
}

// WriteLocalListWithCdnTags compares this text with the stored file, so a change of format leads
// to a rewrite there.
std::string PrintResourceList(const ResourceList& list) {
    std::string text = "[";
    for (const auto& entry : list) {
        if (text.size() > 1) text += ',';
        text += Json::Object({{"Hash", entry->Hash},
                              {"Filename", entry->Filename},
                              {"Size", entry->Size},
                              {"IsAssetBundle", entry->IsAssetBundle},
                              {"Tags", Json::List({entry->Tags.begin(), entry->Tags.end()})}})
                    .Print();
    }
    return text + "]";
}

ResourceList GetListFromLocalFile(const std::string& path) {
    try {
        return ParseResourceList(ReadFile(path).value_or(""));
    } catch (const ListFormatError&) {
        return {};
    }
}

} // namespace game
