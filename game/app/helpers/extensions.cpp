/*
 * Converts numbers, sizes, texts and pictures, and lists folders. The number conversions go
 * through a wider type and give 0 when the result does not fit. File sizes are first divided down
 * and then share ThreeNonZeroDigits for their digits. The listings that return entries wrap the
 * ones that return names, so both have the same order and filter.
 */
#include "game/app/helpers/extensions.h"
#include "engine/text/utf.h"
#include "engine/ui/image.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/tables/byte_reader.h"
#include <cmath>
#include <filesystem>
#include <functional>

namespace game {

int Extensions::ToInt32(std::string_view text) {
    long number = ToLong(text);
    // The cast and back shows whether the number fits: 3000000000 changes in an int, so the result
    // is 0.
    return number == int(number) ? int(number) : 0;
}

int Extensions::ToInt32(double number) {
    double whole = std::nearbyint(number);
    // The range is checked before the cast, because casting a double that does not fit is
    // undefined. NaN fails both comparisons and gives 0 too.
    return whole >= INT32_MIN && whole <= INT32_MAX ? int(whole) : 0;
}

unsigned Extensions::ToUInt32(std::string_view text) {
    long number = ToLong(text);
    // A negative number turns into a large positive one in the cast, so it compares unequal and
    // gives 0.
    return number == unsigned(number) ? unsigned(number) : 0;
}

std::string Extensions::ThreeNonZeroDigits(double value) {
    if (value >= 100) return Format("{0:0,0}", value);
    return Format(value >= 10 ? "{0:0.0}" : "{0:0.00}", value);
}

std::string Extensions::ToFileSize(double bytes, FileSizeUnit unit, bool forDisplay) {
    static constexpr const char* Units[] = {"bytes", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"};
    double step = forDisplay ? 1000 : 1024;
    if (unit != FileSizeUnit::NONE) {
        // The unit's number is the count of divisions: MB is 2, so 1500000 for display becomes 1.5
        // and then "1.50MB".
        for (int i = 0; i < int(unit); ++i) bytes /= step;
        return ThreeNonZeroDigits(bytes) + Units[int(unit)];
    }
    int fitting = 0;
    // The comparison is strict, so exactly 1000 bytes for display stay in bytes, while 1500 become
    // "1.50 KB". The second condition stops at the last entry of Units.
    for (; bytes > step && fitting < int(FileSizeUnit::YB); ++fitting) bytes /= step;
    return ThreeNonZeroDigits(bytes) + " " + Units[fitting];
}

std::string Extensions::ToCommaString(long number) { return CountTexts::GetThousandCommaText(number); }

std::string Extensions::ToMemberString(MEMBER_TYPE member) {
    static constexpr const char* Words[] = {"main",  "main",  "bexo", "pelun", "dravo",      "tovik",   "elvo",
                                            "fenro", "gavro", "vosk", "user",  "another_s2", "totalmax"};
    int number = int(member);
    // Words starts at member -1, hence the + 1. The upper bound follows the enum and not the
    // array, so a member added before TOTAL_MAX needs its word at the same place. Numbers outside
    // are printed as digits.
    return number >= -1 && number <= int(MEMBER_TYPE::TOTAL_MAX) ? Words[number + 1] : std::to_string(number);
}

std::string Extensions::ToReplaceBackSlash(std::string value, std::string_view replace) {
    return Replaced(std::move(value), "\\", replace);
}

std::vector<std::string> Extensions::ToSplitByCount(std::string_view str, int chunkSize) {
    std::vector<std::string> pieces;
    while (!str.empty()) {
        std::string_view piece = Cut(str, chunkSize);
        // An empty piece would remove nothing from the text, and the loop would not end.
        if (piece.empty()) piece = Cut(str, 2); // A surrogate pair is never split.
        pieces.emplace_back(piece);
        str.remove_prefix(piece.size());
    }
    return pieces;
}

std::string Extensions::GetBytes(std::string_view text, TextEncoding encoding) {
    if (encoding == TextEncoding::Utf8) return std::string(text);
    std::string bytes;
    // Each UTF-16 unit is stored low byte first and without a byte order mark, so "A" becomes the
    // bytes 41 00. Every encoding but Utf8 ends up here.
    for (char16_t unit : ToUtf16(text)) bytes += {char(unit & 0xFF), char(unit >> 8)};
    return bytes;
}

static std::vector<std::filesystem::directory_entry> EntriesOf(const std::vector<std::string>& paths) {
    std::vector<std::filesystem::directory_entry> entries;
    for (const std::string& path : paths) entries.emplace_back(path);
    return entries;
}

std::vector<std::filesystem::directory_entry> Extensions::GetFilesByRecursive(std::string folder, Filter filter) {
    return EntriesOf(GetFilenamesByRecursive(folder, filter));
}

std::vector<std::filesystem::directory_entry> Extensions::GetDirectoriesByRecursive(std::string folder, Filter filter) {
    return EntriesOf(GetDirectoryNamesByRecursive(folder, filter));
}

std::vector<std::string> Extensions::GetFilenamesByRecursive(std::string folder, Filter filter) {
    std::vector<std::string> files = FilesBelow(folder);
    if (filter) std::erase_if(files, std::not_fn(filter));
    return files;
}

std::vector<std::string> Extensions::GetDirectoryNamesByRecursive(std::string folder, Filter filter) {
    std::vector<std::string> folders, below;
    // Links are left out, so a link to a folder above cannot make the recursion endless. A folder
    // that cannot be opened throws.
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.is_directory() && !entry.is_symlink()) folders.push_back(entry.path());
    // The file system gives entries in no fixed order. Sorting makes the result repeatable.
    std::sort(folders.begin(), folders.end());
    for (const std::string& inner : folders)
        for (std::string& name : GetDirectoryNamesByRecursive(inner, filter)) below.push_back(std::move(name));
    // The filter comes after the descent, so a folder that fails it is dropped, but its subfolders
    // are still searched and may be listed.
    if (filter) std::erase_if(folders, std::not_fn(filter));
    folders.insert(folders.end(), below.begin(), below.end());
    return folders;
}

Sprite Extensions::ToSprite(Pixels texture, std::string name) {
    return texture.rgba.empty() ? Sprite() : Sprite::Of(std::move(texture), std::move(name));
}

void Extensions::SetImageAndNativeSize(Ref<Image> image, Sprite sprite) {
    image->SetSprite(sprite);
    // Without a sprite there is no native size to take, so the image keeps its size.
    if (sprite) image->SetNativeSize();
}

} // namespace game
