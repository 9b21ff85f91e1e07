// One file to fetch.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Json;
}

namespace game {
using namespace engine;

struct ResourceInfoData;

struct DownloadData {
    std::string Source; // the address on the CDN
    std::string Destination; // the path on the device
    std::string FileName; // as the list gives it
    long Size = 0;
    std::string Hash; // a table's checksum in decimal; the MD5 of any other file
    std::shared_ptr<const ResourceInfoData> OtherValue; // the list entry of a resource; null for a table

    bool IsTable() const { return Source.ends_with(".bytes"); }

    // Hashes the file at Destination in the form of Hash. This reads the whole file, so call it on a worker.
    std::string HashOfFile() const;
    // Returns whether the file at Destination has the listed size and hash. Call it on a worker.
    bool IsAlreadyDownloadedFile() const;
    Json ToDictionary() const;
};

using DownloadList = std::vector<DownloadData>;

// Returns the sum of the entries' sizes in bytes.
long GetListSize(const DownloadList& list);

// Converts bytes to the megabytes in which the device reports its free storage.
constexpr double ToStorageMegabytes(long bytes) { return double(bytes) / 1024 / 1024; }

} // namespace game
