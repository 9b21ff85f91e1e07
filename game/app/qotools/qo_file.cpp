/*
 * Cuts paths into parts, and moves whole files between disk and strings through ReadFile and
 * WriteFile. Text is written as UTF-8 behind a mark; LoadStringFromTextFile also accepts UTF-16,
 * and the list loader splits its result into lines. SaveStringToBinFile and LoadStringFromBinFile
 * share one layout, so they must change together. Nothing is kept between calls.
 */
#include "game/app/qotools/qo_file.h"
#include "engine/core/stage.h"
#include "engine/text/utf.h"
#include <algorithm>

namespace game::QoTools {

static constexpr std::string_view Mark = "\xEF\xBB\xBF";

std::string QoFile::DataPath() { return Stage::Settings().data; }

// Both "a" and "/a" give the same path, and an empty subPath adds nothing to the content folder.
std::string QoFile::ProjectPath(std::string_view subPath) {
    std::string path = Stage::Settings().content;
    if (!subPath.empty() && subPath[0] != '/') path += '/';
    return path.append(subPath);
}

static std::string WithSlashes(std::string path) {
    std::replace(path.begin(), path.end(), '\\', '/');
    return path;
}

std::string QoFile::GetFilePath(std::string filePathName) {
    std::string path = WithSlashes(filePathName);
    size_t slash = path.rfind('/');
    return slash == path.npos ? "" : path.substr(0, slash);
}

std::string QoFile::GetFileName(std::string filePathName) {
    std::string path = WithSlashes(filePathName);
    size_t slash = path.rfind('/');
    return slash == path.npos ? "" : path.substr(slash + 1);
}

std::string QoFile::GetFileExt(std::string_view filePathName) {
    size_t dot = filePathName.rfind('.');
    return std::string(dot == filePathName.npos ? "" : filePathName.substr(dot + 1));
}

std::string QoFile::GetPureFileName(std::string filePathName) {
    // Without a slash, npos + 1 wraps to 0, so the whole text is the name: "b.tar.gz" gives
    // "b.tar".
    std::string path = WithSlashes(filePathName), name = path.substr(path.rfind('/') + 1);
    size_t dot = name.rfind('.');
    return dot == name.npos ? "" : name.substr(0, dot);
}

void QoFile::SaveStringToTextFile(std::string filePath, std::string_view textData) {
    WriteFile(filePath, std::string(Mark).append(textData));
}

static std::string DecodeUtf16(std::string_view bytes, bool isBigEndian) {
    std::u16string units;
    // Leaves out a lone last byte, which cannot form a unit.
    for (size_t at = 0; at + 1 < bytes.size(); at += 2) {
        unsigned char first = bytes[at];
        unsigned char second = bytes[at + 1];
        units += char16_t(isBigEndian ? first << 8 | second : second << 8 | first);
    }
    return ToUtf8(units);
}

std::optional<std::string> QoFile::LoadStringFromTextFile(std::string filePath) {
    std::optional<std::string> text = ReadFile(filePath);
    if (!text) return {};
    if (text->starts_with("\xFF\xFE")) text = DecodeUtf16(*text, false);
    else if (text->starts_with("\xFE\xFF")) text = DecodeUtf16(*text, true);
    // A UTF-16 mark has by now been decoded to U+FEFF, whose UTF-8 form is Mark, so one erase
    // serves all the encodings.
    if (text->starts_with(Mark)) text->erase(0, Mark.size());
    return text;
}

std::vector<std::string> QoFile::LoadStringListFromTextFile(std::string filePath) {
    std::vector<std::string> lines;
    std::string text = LoadStringFromTextFile(filePath).value_or("");
    for (size_t start = 0; start < text.size();) {
        size_t end = std::min(text.find_first_of("\r\n", start), text.size());
        lines.push_back(text.substr(start, end - start));
        // Takes "\r\n" as one break, which would otherwise add an empty line. Without a final
        // break, end is text.size(), which compare still accepts.
        start = end + (text.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return lines;
}

// In a binary file, a text follows its length. The length is written in groups of 7 bits, lowest first; another bit says that more follow.
static constexpr int GroupBits = 7;
static constexpr unsigned char GroupMask = 127, MoreFollow = 128;

void QoFile::SaveStringToBinFile(std::string filePath, std::string_view textData) {
    std::string bytes;
    size_t length = textData.size();
    // A length of 300 becomes the bytes 172 (44 with the bit MoreFollow) and 2; loading adds 44
    // and 2 << 7 again.
    for (; length > GroupMask; length >>= GroupBits) bytes += char((length & GroupMask) | MoreFollow);
    bytes += char(length);
    bytes += textData;
    WriteFile(filePath, bytes);
}

std::optional<std::string> QoFile::LoadStringFromBinFile(std::string filePath) {
    std::string bytes = ReadFile(filePath).value_or("");
    constexpr size_t MostGroups = 5;
    size_t length = 0, at = 0;
    bool moreFollow = true;
    while (moreFollow) {
        // A missing or empty file ends here, having no first byte. The limit on groups keeps the
        // shift below the width of size_t.
        if (at == bytes.size() || at == MostGroups) return {};
        unsigned char group = bytes[at];
        length |= size_t(group & GroupMask) << GroupBits * at;
        moreFollow = group & MoreFollow;
        ++at;
    }
    // A file that was cut short fails this test, and so does one with extra bytes at the end.
    return length == bytes.size() - at ? std::optional(bytes.substr(at)) : std::nullopt;
}

} // namespace game::QoTools
