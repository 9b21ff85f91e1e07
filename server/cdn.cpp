/*
 * Answers GET and HEAD requests for the game's configuration, its two file lists and the files
 * that they name. Serve strips the version from an address and looks up the rest, first in the
 * overlay below the answers folder and then in the content folder. With an overlay, both lists are
 * built anew from the files present, and the version numbers are hashes of the lists. Config
 * writes these versions into the configuration, so a changed overlay file changes that as well.
 * The class keeps no results between requests.
 */
#include "server/cdn.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/data/json.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <filesystem>

namespace server {
using engine::Json;

constexpr std::string_view ConfigPath = "/sarvi/config/aos/release/config_v2.conf";
const std::string TableFolder = "gd/", ResourceFolder = "resources/android/";
const std::string TableListFile = TableFolder + "table_list.cn", ResourceListFile = ResourceFolder + "resources_list.json";

// Returns another version whenever the list holds anything else.
static std::string VersionOf(const std::string& list) { return std::to_string(std::hash<std::string>()(list) % 1000000000); }

// Merges objects member by member, and lists item by item.
static Json Merged(const Json& defaults, const Json& overrides) {
    // A differing kind replaces the default as a whole, so a text can take the place of a list.
    if (defaults.GetKind() != overrides.GetKind()) return overrides;
    Json merged = defaults;
    switch (overrides.GetKind()) {
        case Json::Kind::Object:
            for (int i = 0; i < overrides.Size(); ++i) merged.Set(overrides.Name(i), Merged(defaults[overrides.Name(i)], overrides[i]));
            return merged;
        case Json::Kind::List:
            merged = Json::List();
            // Items past the end of the overrides stay, so [1, 2, 3] with [9] gives [9, 2, 3]. An
            // override can lengthen a list but not shorten it.
            for (int i = 0; i < std::max(defaults.Size(), overrides.Size()); ++i)
                merged.Add(i < overrides.Size() ? Merged(defaults[i], overrides[i]) : defaults[i]);
            return merged;
        default: return overrides;
    }
}

namespace {

// The entries of a file list, to be changed by their names.
class FileList {
  public:
    explicit FileList(const std::string& text) {
        Json list = Json::Parse(text);
        for (int i = 0; i < list.Size(); ++i) entries.push_back(list[i]);
    }

    // Sets these members of the entry, which is added if it is new. Null removes the entry.
    void Change(const std::string& name, const Json& members) {
        auto entry = std::ranges::find_if(entries, [&name](const Json& candidate) { return candidate["Filename"].Text() == name; });
        // The iterator is taken anew from insert, because a vector that grows makes the old one
        // invalid.
        if (entry == entries.end()) entry = entries.insert(entry, Json::Object({{"Filename", name}}));
        for (int i = 0; i < members.Size(); ++i) entry->Set(members.Name(i), members[i]);
        // Null for an unknown name adds an entry above and erases it here, so the list stays as it
        // was.
        if (!members) entries.erase(entry);
    }

    std::string Print() const { return Json::List(entries).Print(); }

  private:
    std::vector<Json> entries;
};

} // namespace

// The lists name files without their ending: "shop.bytes" becomes "shop". A name with another
// ending comes back whole.
static std::string WithoutEnding(const std::string& name, std::string_view ending) {
    return name.ends_with(ending) ? name.substr(0, name.size() - ending.size()) : name;
}

// Turns "/cdn/<kind>/<version>/<file>" into "<kind>/<file>", since only the present version exists. Any other path gives "".
static std::string FileOfAddress(std::string_view path) {
    constexpr std::string_view Root = "/cdn/";
    if (!path.starts_with(Root)) return "";
    path.remove_prefix(Root.size());
    // "/cdn/gd/123/shop.bytes" is by now "gd/123/shop.bytes". The kind ends at 2 and the version
    // at 6, which leaves "gd" and "/shop.bytes".
    size_t kindEnd = path.find('/');
    if (kindEnd == path.npos) return "";
    size_t versionEnd = path.find('/', kindEnd + 1);
    if (versionEnd == path.npos) return "";
    return std::string(path.substr(0, kindEnd)) + std::string(path.substr(versionEnd));
}

// Returns the real path of a file below a folder, or null if it is missing or a symbolic link leads out of the folder.
static std::optional<std::string> FileInside(const std::string& folder, const std::string& file) {
    std::optional<std::string> joined = engine::JoinSafely(folder, file);
    std::error_code error;
    // A null from JoinSafely becomes the empty path, for which canonical reports an error, so it
    // ends as null too.
    std::string real = std::filesystem::canonical(joined.value_or(""), error);
    // The slash at the end keeps a sibling folder out: "data2/x" starts with "data" but not with
    // "data/".
    if (error || !real.starts_with(std::filesystem::canonical(folder).string() + "/")) return std::nullopt;
    return real;
}

static std::string ReadInside(const std::string& folder, const std::string& file) {
    std::optional<std::string> path = FileInside(folder, file);
    return path ? engine::ReadFile(*path).value_or("") : "";
}

// Without the first test an empty name would point to "/cdn" at the root of the file system. The
// folder is looked for on each call, so an overlay can come and go while the server runs.
bool Cdn::HasOverlay() const { return !answers.empty() && std::filesystem::is_directory(answers + "/cdn"); }

std::string Cdn::TableList() const {
    std::string text = ReadInside(folder, TableListFile);
    if (!HasOverlay()) return text;
    FileList list(text);
    std::string overlay = answers + "/cdn/" + TableFolder;
    for (const std::string& file : engine::FilesBelow(overlay))
        list.Change(WithoutEnding(file.substr(overlay.size()), ".bytes"),
                    Json::Object({{"CRC", std::stol(engine::Crc32OfFile(file))}, {"Size", engine::FileLength(file)}}));
    return list.Print();
}

std::string Cdn::ResourceList() const {
    std::string text = ReadInside(folder, ResourceListFile);
    if (!HasOverlay()) return text;
    FileList list(text);
    std::string overlay = answers + "/cdn/" + ResourceFolder;
    for (const std::string& file : engine::FilesBelow(overlay))
        list.Change(WithoutEnding(file.substr(overlay.size()), ".ab"),
                    Json::Object(
                        {{"Hash", engine::Md5OfFile(file)}, {"Size", engine::FileLength(file)}, {"IsAssetBundle", file.ends_with(".ab")}}));
    // These changes come last, so they can overrule the hash or size just worked out, or drop a
    // file that the overlay brought.
    Json changes = Json::Parse(engine::ReadFile(answers + "/cdn/resources.json").value_or("{}"));
    for (int i = 0; i < changes.Size(); ++i) list.Change(std::string(changes.Name(i)), changes[i]);
    return list.Print();
}

std::optional<std::string> Cdn::PathOf(const std::string& file) const {
    std::optional<std::string> replaced = HasOverlay() ? FileInside(answers + "/cdn", file) : std::nullopt;
    return replaced ? replaced : FileInside(folder, file);
}

std::string Cdn::Config(const std::string& server) const {
    std::string config = ReadInside(folder, "config.json");
    if (std::optional<std::string> overrides = answers.empty() ? std::nullopt : engine::ReadFile(answers + "/config.json"))
        config = Merged(Json::Parse(config), Json::Parse(*overrides)).Print();
    // The placeholders are filled in after the merge, so the overrides may use them too.
    config = engine::Replaced(config, "{server}", server);
    config = engine::Replaced(config, "{tables}", TableVersion());
    return engine::Replaced(config, "{resources}", ResourceVersion());
}

std::string Cdn::TableVersion() const { return VersionOf(TableList()); }

std::string Cdn::ResourceVersion() const { return VersionOf(ResourceList()); }

Response Cdn::Serve(const Request& request) const {
    if (request.method != "GET" && request.method != "HEAD") return {.status = 405};
    if (request.path == ConfigPath) {
        std::string config = Config("http://" + std::string(request.Header("Host")));
        return {.status = config.empty() ? 404 : 200, .type = "application/json", .body = config};
    }
    std::string file = FileOfAddress(request.path);
    if (file.empty()) return {.status = 404};
    // The lists must be caught before PathOf, which would find the file on disk without the
    // overlay's changes. Without an overlay they are served like other files.
    if (HasOverlay() && file == TableListFile) return {.type = "application/json", .body = TableList()};
    if (HasOverlay() && file == ResourceListFile) return {.type = "application/json", .body = ResourceList()};
    std::optional<std::string> found = PathOf(file);
    if (!found) return {.status = 404};
    return {.type = "application/octet-stream", .file = *found};
}

} // namespace server
