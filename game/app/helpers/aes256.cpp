/*
 * Reads whole files for the cipher; a missing result becomes a FileError with ENOENT.
 */
#include "game/app/helpers/aes256.h"
#include <cerrno>

namespace game {

std::string AES256::Content(const std::string& path) {
    std::optional<std::string> content = ReadFile(path);
    if (!content) throw FileError(path, ENOENT);
    return *content;
}

} // namespace game
