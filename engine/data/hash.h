// The digests by which downloaded files are checked, as texts: lists and tables hold them in exactly these forms.
#pragma once
#include <string>
#include <string_view>

namespace engine {

std::string Md5(std::string_view bytes); // 32 lower-case digits
std::string Crc32(std::string_view bytes); // decimal; from 2^31 on it counts down from 2^33 - 1
std::string Md5OfFile(std::string path); // cannot be read: "", which no list holds
std::string Crc32OfFile(std::string path);

} // namespace engine
