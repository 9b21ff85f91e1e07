// One file to fetch.
#pragma once
#include <string>

namespace game {

struct DownloadData {
    std::string Source; // its address; a table's ends in ".bytes"
    std::string Destination; // its path on the device
    std::string FileName; // as the list gives it
    long Size = 0;
    std::string Hash; // a table's checksum in decimal; of all others, their MD5
};

} // namespace game
