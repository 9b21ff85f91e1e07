/*
 * Tells whether a listed file is already on the device intact, and adds up how many bytes a list
 * holds.
 */
#include "game/patch/lists/download_data.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/data/json.h"

namespace game {

std::string DownloadData::HashOfFile() const { return IsTable() ? Crc32OfFile(Destination) : Md5OfFile(Destination); }

// The length is compared first, so a file of the wrong length is turned down without being read.
bool DownloadData::IsAlreadyDownloadedFile() const { return FileLength(Destination) == Size && HashOfFile() == Hash; }

Json DownloadData::ToDictionary() const {
    return Json::Object(
        {{"source", Source}, {"destination", Destination}, {"filename", FileName}, {"size", std::to_string(Size)}, {"hash", Hash}});
}

long GetListSize(const DownloadList& list) {
    long bytes = 0;
    for (const DownloadData& file : list) bytes += file.Size;
    return bytes;
}

} // namespace game
