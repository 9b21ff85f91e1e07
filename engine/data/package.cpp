/*
 * Writes package files, and reads them back asset by asset. Opening a package checks the header
 * and the table of contents and turns each row into an entry with its place in the file; the bytes
 * of an asset are read and checked only in Read. Searches take the candidates with the same last
 * name part from an index, then compare whole paths and let the caller's condition decide. The
 * index points into the list of entries, so that list must not change once the constructor has
 * filled it.
 */
#include "engine/data/package.h"
#include <algorithm>
#include <cstring>
#include <set>
#include <zlib.h>

namespace engine {

static constexpr std::string_view Signature("PACKAGE1", 8);

namespace {

// The file's first bytes.
struct Header {
    // Write appends these fields one by one but ReadTable copies the struct as a whole, so it must
    // have no padding: 8 + 4 + 4 = 16 bytes.
    char signature[8];
    std::uint32_t tableSize, tableCrc;
};

// A row of the table of contents. The asset's name follows it.
struct Row {
    // The fields go from large to small and `unused` fills the last byte, so a row has no padding:
    // 8 + 4 + 2 + 1 + 1 = 16 bytes.
    std::uint64_t size;
    std::uint32_t crc;
    std::uint16_t nameSize;
    std::uint8_t kind, unused;
};

} // namespace

static std::uint32_t CrcOf(std::string_view bytes) {
    return std::uint32_t(crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
}

// Copies the value's memory as it is, so T must be a plain type, and the machine must be
// little-endian to match the format.
template <class T> static void Append(std::string& bytes, const T& value) {
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

// Moves the value from the beginning of the bytes. Returns false if they are too few.
template <class T> static bool Take(std::string_view& bytes, T& value) {
    if (bytes.size() < sizeof value) return false;
    std::memcpy(&value, bytes.data(), sizeof value);
    bytes.remove_prefix(sizeof value);
    return true;
}

// Returns whether one path ends with the other, compared by whole folders.
static bool PathsMatch(std::string_view longer, std::string_view shorter) {
    // The swap makes the order of the arguments irrelevant. With "ui/icons/star" (13) and
    // "icons/star" (10), the character at 13 - 10 - 1 = 2 is '/', so they match. In
    // "bigicons/star" it is 'g', so they do not.
    if (longer.size() < shorter.size()) std::swap(longer, shorter);
    if (!longer.ends_with(shorter)) return false;
    return longer.size() == shorter.size() || longer[longer.size() - shorter.size() - 1] == '/';
}

// Returns the same kind for all kinds that can stand for each other.
static AssetKind ReadAs(AssetKind kind) {
    if (kind == AssetKind::Texture) return AssetKind::Sprite;
    return kind == AssetKind::Scene ? AssetKind::Template : kind;
}

// Without a slash, rfind returns npos, and npos + 1 wraps to 0, which keeps the whole name.
static std::string_view WithoutFolders(std::string_view name) { return name.substr(name.rfind('/') + 1); }

std::string Package::Write(const std::vector<Asset>& assets) {
    std::string table, data;
    std::set<std::pair<AssetKind, std::string_view>> names;
    for (const Asset& asset : assets) {
        // A row stores the length of the name in 16 bits. The same name may occur again under
        // another kind, but not under the same one.
        if (asset.name.size() > UINT16_MAX || !names.insert({asset.kind, asset.name}).second)
            throw PackageError("two assets are called " + asset.name);
        Append(table, Row{asset.bytes.size(), CrcOf(asset.bytes), std::uint16_t(asset.name.size()), std::uint8_t(asset.kind)});
        table += asset.name;
        data += asset.bytes;
    }
    std::string header(Signature);
    Append(header, std::uint32_t(table.size()));
    Append(header, CrcOf(table));
    return header + table + data;
}

Package::Package(const std::string& path) : path(path), file(path) {
    std::string table = ReadTable();
    ReadEntries(table);
    // This must wait until all entries are read. A growing vector moves its entries, which would
    // leave the pointers and the views of their names dangling.
    for (const Entry& entry : entries) byName.insert({WithoutFolders(entry.name), &entry});
}

void Package::Require(bool isValid) const {
    if (!isValid) throw PackageError(path + " is no package, or damaged");
}

std::string Package::ReadTable() const {
    std::string bytes(sizeof(Header), 0);
    Require(file.Read(0, bytes));
    Header header;
    std::memcpy(&header, bytes.data(), sizeof header);
    Require(std::string_view(header.signature, sizeof header.signature) == Signature);
    // Compares the size with the rest of the file before the table is allocated, so a damaged
    // header cannot ask for more memory than the file has bytes.
    Require(header.tableSize <= file.Length() - long(sizeof header));
    std::string table(header.tableSize, 0);
    Require(file.Read(sizeof header, table));
    Require(CrcOf(table) == header.tableCrc);
    return table;
}

void Package::ReadEntries(std::string_view table) {
    // The first asset starts right after the table. With a single asset called "star" the table
    // takes 16 + 4 = 20 bytes, so the asset starts at 36.
    long start = sizeof(Header) + table.size();
    while (!table.empty()) {
        Row row;
        Require(Take(table, row));
        Require(row.nameSize <= table.size());
        // `start` never passes the end of the file, because ReadTable checked the table's size and
        // this line checks each asset. The difference is therefore not negative when it becomes
        // unsigned.
        Require(row.size <= std::uint64_t(file.Length() - start));
        entries.push_back({AssetKind(row.kind), std::string(table.substr(0, row.nameSize)), start, long(row.size), row.crc});
        table.remove_prefix(row.nameSize);
        start += long(row.size);
    }
    // The assets must fill the file exactly, so one that was cut short or has bytes appended is
    // refused.
    Require(start == file.Length());
}

std::shared_ptr<const Package> Package::Open(std::string path) { return std::make_shared<Package>(path); }

template <class F> const Package::Entry* Package::Find(std::string_view name, F accepts) const {
    const Entry* first = nullptr;
    // Paths that match share their last part, so no other entries need to be looked at.
    auto [begin, end] = byName.equal_range(WithoutFolders(name));
    for (auto candidate = begin; candidate != end; ++candidate) {
        const Entry* entry = candidate->second;
        if (!PathsMatch(entry->name, name) || !accepts(*entry)) continue;
        // The index yields its candidates in no particular order. All entries lie in one vector,
        // so the lowest address is the one that comes first in the file.
        if (!first || entry < first) first = entry;
    }
    return first;
}

bool Package::Contains(std::string_view name) const {
    return Find(name, [](const Entry&) { return true; });
}

bool Package::Holds(std::string_view path) const {
    return Find(path, [path](const Entry& entry) { return entry.name == path; });
}

std::optional<std::string> Package::Read(AssetKind kind, std::string_view name) const {
    const Entry* entry = Find(name, [kind](const Entry& candidate) { return ReadAs(candidate.kind) == ReadAs(kind); });
    if (!entry) return {};
    std::string bytes(entry->size, 0);
    // Opening checked only the table, so the asset's own checksum is compared at each read.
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
