/*
 * Deletes single fetched files, each checked against the download folder first, or the folder as a
 * whole.
 */
#include "game/patch/lists/download_folder.h"
#include "engine/data/files.h"
#include <filesystem>

namespace game {
namespace fs = std::filesystem;

static constexpr const char* VersionFile = "versions";

static bool IsLink(const fs::path& path) {
    std::error_code error;
    return fs::is_symlink(path, error);
}

static void DeleteFileInside(const fs::path& folder, const fs::path& file) {
    fs::path relative = file.lexically_normal().lexically_relative(folder.lexically_normal());
    // The paths are normalized as text, without touching the disk: "a/b/../c" against the folder
    // "a/b" gives "../c", which leads out.
    std::optional<std::string> inside = engine::JoinSafely(folder.string(), relative.string());
    if (!inside) return;
    fs::path parent = folder;
    // For "x/y/z" this tests x and x/y below the folder, but not z itself, because a check of the
    // text cannot see where a link leads.
    for (const fs::path& name : relative.parent_path()) {
        parent /= name;
        if (IsLink(parent)) return;
    }
    engine::DeleteAll(*inside);
}

void DeleteDownloadedFiles(std::string folder, std::vector<std::string> paths) {
    DeleteFileInside(folder, folder + "/" + VersionFile);
    for (const std::string& path : paths) DeleteFileInside(folder, path);
}

void DeleteDownloadFolder(std::string folder) {
    // The version file goes first: if the deletion fails halfway, the next patch must not take the rest for complete.
    if (!IsLink(folder)) DeleteDownloadedFiles(folder, {});
    engine::DeleteAll(folder);
}

} // namespace game
