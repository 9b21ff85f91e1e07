#include "engine/data/package.h"
#include <algorithm>
#include <cstring>
#include <set>
#include <zlib.h>

namespace engine {

namespace {

constexpr std::string_view Mark("PACKAGE1", 8);

struct Head {
    char mark[8];
    std::uint32_t tableSize, tableCrc;
};

struct Row {
    std::uint64_t size;
    std::uint32_t crc;
    std::uint16_t nameSize;
    std::uint8_t kind, unused;
};

std::uint32_t CrcOf(std::string_view bytes) {
    return std::uint32_t(crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
}

template <class T> void Put(std::string& bytes, const T& value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }

template <class T> bool Take(std::string_view& bytes, T& value) {
    if (bytes.size() < sizeof value) return false;
    std::memcpy(&value, bytes.data(), sizeof value);
    bytes.remove_prefix(sizeof value);
    return true;
}

// Returns whether one path ends with the other, compared by whole parts.
bool EndAlike(std::string_view a, std::string_view b) {
    if (a.size() < b.size()) std::swap(a, b);
    return a.ends_with(b) && (a.size() == b.size() || a[a.size() - b.size() - 1] == '/');
}

AssetKind Plain(AssetKind kind) {
    if (kind == AssetKind::Texture) return AssetKind::Sprite;
    return kind == AssetKind::Scene ? AssetKind::Template : kind;
}

std::string_view WithoutFolders(std::string_view name) { return name.substr(name.rfind('/') + 1); }

} // namespace

std::string Package::Write(const std::vector<Asset>& assets) {
    std::string table, data;
    std::set<std::pair<AssetKind, std::string_view>> names;
    for (const Asset& asset : assets) {
        if (asset.Name.size() > UINT16_MAX || !names.insert({asset.Kind, asset.Name}).second)
            throw PackageError("two assets are called " + asset.Name);
        Put(table, Row{asset.Bytes.size(), CrcOf(asset.Bytes), std::uint16_t(asset.Name.size()), std::uint8_t(asset.Kind)});
        table += asset.Name;
        data += asset.Bytes;
    }
    std::string bytes(Mark);
    Put(bytes, std::uint32_t(table.size()));
    Put(bytes, CrcOf(table));
    return bytes + table + data;
}

Package::Package(const std::string& path) : path(path), file(path) {
    auto need = [&](bool fine) {
        if (!fine) throw PackageError(path + " is no package, or damaged");
    };
    std::string head(sizeof(Head), 0);
    Head is;
    need(file.Read(0, head));
    std::memcpy(&is, head.data(), sizeof is);
    need(std::string_view(is.mark, sizeof is.mark) == Mark && is.tableSize <= file.Length() - long(sizeof is));
    std::string table(is.tableSize, 0);
    need(file.Read(sizeof is, table) && CrcOf(table) == is.tableCrc);

    long start = sizeof is + table.size();
    for (std::string_view rest = table; !rest.empty();) {
        Row row;
        need(Take(rest, row) && row.nameSize <= rest.size() && row.size <= std::uint64_t(file.Length() - start));
        entries.push_back({AssetKind(row.kind), std::string(rest.substr(0, row.nameSize)), start, long(row.size), row.crc});
        rest.remove_prefix(row.nameSize);
        start += long(row.size);
    }
    need(start == file.Length());
    for (const Entry& entry : entries) byName.insert({WithoutFolders(entry.name), &entry});
}

std::shared_ptr<const Package> Package::Open(std::string path) { return std::make_shared<Package>(path); }

// Returns the first entry where several folders have one.
template <class F> const Package::Entry* Package::Find(std::string_view name, F fits) const {
    const Entry* found = nullptr;
    auto [from, to] = byName.equal_range(WithoutFolders(name));
    for (auto at = from; at != to; ++at) {
        const Entry* entry = at->second;
        if (EndAlike(entry->name, name) && fits(*entry) && (!found || entry < found)) found = entry;
    }
    return found;
}

bool Package::Contains(std::string_view name) const {
    return Find(name, [](const Entry&) { return true; });
}

bool Package::Holds(std::string_view path) const {
    return Find(path, [path](const Entry& e) { return e.name == path; });
}

std::optional<std::string> Package::Read(AssetKind kind, std::string_view name) const {
    const Entry* entry = Find(name, [kind](const Entry& e) { return Plain(e.kind) == Plain(kind); });
    if (!entry) return {};
    std::string bytes(entry->size, 0);
    if (!file.Read(entry->start, bytes) || CrcOf(bytes) != entry->crc) throw PackageError(entry->name + " is damaged in " + path);
    return bytes;
}

std::vector<std::string> Package::Names(AssetKind kind) const {
    std::vector<std::string> names;
    for (const Entry& entry : entries)
        if (entry.kind == kind) names.push_back(entry.name);
    return names;
}

} // namespace engine
