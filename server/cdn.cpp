#include "server/cdn.h"

#include "engine/data/files.h"
#include "engine/data/json.h"

namespace server {
using engine::Json;

namespace {

constexpr std::string_view ConfigPath = "/sarvi/config/aos/release/config_v2.conf";

std::string VersionOf(const std::string& list) { // another one whenever it holds anything else
    return std::to_string(std::hash<std::string>()(engine::ReadFile(list).value_or("")) % 1000000000);
}

void Replace(std::string& text, std::string_view what, const std::string& with) {
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
}

Json Merged(const Json& usual, const Json& given) { // objects member by member, lists item by item
    if (usual.GetKind() != given.GetKind()) return given;
    Json merged = usual;
    switch (given.GetKind()) {
        case Json::Kind::Object:
            for (int i = 0; i < given.Size(); ++i) merged.Set(given.Name(i), Merged(usual[given.Name(i)], given[i]));
            return merged;
        case Json::Kind::List:
            merged = Json::List();
            for (int i = 0; i < std::max(usual.Size(), given.Size()); ++i)
                merged.Add(i < given.Size() ? Merged(usual[i], given[i]) : usual[i]);
            return merged;
        default: return given;
    }
}

} // namespace

std::string Cdn::Config(const std::string& server) const {
    std::string config = engine::ReadFile(folder + "/config.json").value_or("");
    if (std::optional<std::string> given = answers.empty() ? std::nullopt : engine::ReadFile(answers + "/config.json"))
        config = Merged(Json::Parse(config), Json::Parse(*given)).Print();
    Replace(config, "{server}", server);
    Replace(config, "{tables}", TableVersion());
    Replace(config, "{resources}", ResourceVersion());
    return config;
}

std::string Cdn::TableVersion() const { return VersionOf(folder + "/gd/table_list.cn"); }

std::string Cdn::ResourceVersion() const { return VersionOf(folder + "/resources/android/resources_list.json"); }

Response Cdn::Serve(const Request& request) const {
    if (request.method != "GET" && request.method != "HEAD") return {.status = 405};
    if (request.path == ConfigPath) {
        std::string config = Config("http://" + std::string(request.Header("Host")));
        return {.status = config.empty() ? 404 : 200, .type = "application/json", .body = config};
    }
    // /cdn/<kind>/<version>/<file>: there is only ever one version, the present one.
    std::string_view path = request.path;
    size_t kind = path.find('/', 5), version = path.find('/', kind + 1);
    if (!path.starts_with("/cdn/") || version >= path.size()) return {.status = 404};
    std::string file = std::string(path.substr(5, kind - 5)) + std::string(path.substr(version));
    return {.type = "application/octet-stream", .file = engine::JoinSafely(folder, file).value_or("none")};
}

} // namespace server
