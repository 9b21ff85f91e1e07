// Checksums of downloaded files, in the text forms in which lists and tables hold them.
#pragma once
#include <string>
#include <string_view>

namespace engine {

// Returns 32 lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);
// Returns the checksum in decimal. From 2^31 on, the values count down from 2^33 - 1.
std::string Crc32(std::string_view bytes);
// These two return an empty text, which no list contains, if the file cannot be read.
std::string Md5OfFile(std::string path);
std::string Crc32OfFile(std::string path);

} // namespace engine
