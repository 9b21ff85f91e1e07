/*
 * Turns plain paths into resource records and answers what a record's extension and sprite name
 * imply. The factories share Of, which splits the path, and then set the extension themselves.
 * Loader path, pool key and asset kind are derived from the fields on each request, so they follow
 * a changed field.
 */
#include "game/data/resources/resource_data.h"
#include "game/common/base_path.h"
#include <algorithm>

namespace game {

std::string CResourceData::GetFullPathByFrom() const { return IsLoadFromFile() ? ResourceFullPathWithExtension() : ResourceFullPath(); }

// A sprite of a sheet is keyed by its own name alone, without the path of the sheet.
std::string CResourceData::PoolKey() const { return IsPacker() ? SpriteName : GetFullPathByFrom(); }

std::string CResourceData::GetMoviePath() const {
    return std::string(BasePath::RelativeResourcesPath) + "/" + ResourceFullPathWithExtension();
}

static bool IsOneOf(std::string_view extension, std::initializer_list<std::string_view> all) {
    return std::find(all.begin(), all.end(), extension) != all.end();
}

bool CResourceData::IsTexture() const { return IsOneOf(ResFileExtension, {"png", "jpg"}); }

bool CResourceData::IsSound() const { return IsOneOf(ResFileExtension, {"ogg", "mp3", "wav", "m4a"}); }

// An mp4 or xml record passes none of these tests and so gets no kind.
std::optional<AssetKind> CResourceData::ResourceType() const {
    if (IsTexture()) return AssetKind::Sprite;
    if (IsSound()) return AssetKind::Sound;
    if (IsEncrypted()) return AssetKind::Bytes;
    return {};
}

CResourceData CResourceData::ToMaskImage() const {
    CResourceData mask = *this;
    mask.ResFileName += "_mask";
    return mask;
}

// Splits UI\Shop\icon.v2.png into the folder UI/Shop and the name icon.v2: only the part from the
// last dot is dropped.
static CResourceData Of(std::string path, bool isLoadFromResourcesFolder) {
    std::replace(path.begin(), path.end(), '\\', '/');
    CResourceData data;
    size_t slash = path.rfind('/');
    data.Path = slash == path.npos ? "" : path.substr(0, slash);
    // Without a slash, npos + 1 wraps to 0, so the whole path becomes the name.
    data.ResFileName = path.substr(slash + 1);
    // Without a dot, rfind gives npos, the largest size_t, and min keeps the full length.
    data.ResFileName.resize(std::min(data.ResFileName.rfind('.'), data.ResFileName.size()));
    data.From = isLoadFromResourcesFolder ? ResourcesFrom::INTERNAL : ResourcesFrom::ASSETBUNDLE;
    return data;
}

CResourceData CResourceData::CreateWithUIPacker(std::string uiPackerPath, std::string spriteName, bool isLoadFromResourcesFolder) {
    CResourceData data = CreateTexture2dDataByPath(std::move(uiPackerPath), isLoadFromResourcesFolder);
    data.SpriteName = std::move(spriteName);
    return data;
}

CResourceData CResourceData::CreateTexture2dDataByPath(std::string texturePath, bool isLoadFromResourcesFolder) {
    CResourceData data = Of(std::move(texturePath), isLoadFromResourcesFolder);
    // The path's own extension does not matter: a/b.jpg becomes a record for a/b.png.
    data.ResFileExtension = "png";
    return data;
}

CResourceData CResourceData::FromPrefabPath(std::string prefabPath, bool isLoadFromResourcesFolder) {
    CResourceData data = Of(std::move(prefabPath), isLoadFromResourcesFolder);
    data.ResFileExtension = "xml";
    return data;
}

} // namespace game
