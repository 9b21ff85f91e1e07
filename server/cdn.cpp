#include "server/cdn.h"

#include "engine/data/files.h"

namespace server {

namespace {

constexpr std::string_view Config = "/sarvi/config/aos/release/config_v2.conf";

std::string VersionOf(const std::string& list) { // another one whenever it holds anything else
    return std::to_string(std::hash<std::string>()(engine::ReadFile(list).value_or("")) % 1000000000);
}

void Replace(std::string& text, std::string_view what, const std::string& with) {
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
}

} // namespace

std::string Cdn::TableVersion() const { return VersionOf(folder + "/gd/table_list.cn"); }
std::string Cdn::ResourceVersion() const { return VersionOf(folder + "/resources/android/resources_list.json"); }

Response Cdn::Serve(const Request& request) const {
    if (request.method != "GET" && request.method != "HEAD") return {.status = 405};
    if (request.path == Config) {
        std::string config = engine::ReadFile(folder + "/config.json").value_or("");
        if (config.empty()) return {.status = 404};
        Replace(config, "{server}", "http://" + std::string(request.Header("Host")));
        Replace(config, "{tables}", TableVersion());
        Replace(config, "{resources}", ResourceVersion());
        return {.type = "application/json", .body = config};
    }
    // /cdn/<kind>/<version>/<file>: there is only ever one version, the present one.
    std::string_view path = request.path;
    size_t kind = path.find('/', 5), version = path.find('/', kind + 1);
    if (!path.starts_with("/cdn/") || version >= path.size()) return {.status = 404};
    std::string file = std::string(path.substr(5, kind - 5)) + std::string(path.substr(version));
    return {.type = "application/octet-stream", .file = engine::JoinSafely(folder, file).value_or("none")};
}

} // namespace server
