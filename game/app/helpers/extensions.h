// Small conversions that never fail, and the texts by which downloaded files are checked.
#pragma once
#include "engine/core/ref.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/render/sprite.h"
#include "engine/text/format.h"
#include "game/common/types/member_type.h"
#include <algorithm>
#include <filesystem>
#include <set>
#include <vector>

namespace engine {
class Image;
}

namespace game {

enum class TextEncoding;

enum class FileSizeUnit { NONE = -1, BYTES, KB, MB, GB, TB, PB, EB, ZB, YB };

struct Extensions {
    // These return 0 for a text that is no number, and for a number out of range.
    static int ToInt32(std::string_view text);
    // Rounds to the nearest integer, and halves to the even one.
    static int ToInt32(double number);
    static unsigned ToUInt32(std::string_view text);

    static long ToLong(std::string_view text) { return ToInteger(text).value_or(0); }

    // Returns "1.50MB" for a fixed unit and "1.00 KB" for NONE. The base is 1000 for display, and 1024 otherwise.
    static std::string ToFileSize(double bytes, FileSizeUnit unit = FileSizeUnit::NONE, bool forDisplay = true);
    // Returns "1.50", "15.0" or "150".
    static std::string ThreeNonZeroDigits(double value);
    // Groups the digits as the player's language does.
    static std::string ToCommaString(long number);
    // Returns the member's word in download tags, such as "bexo" or "main".
    static std::string ToMemberString(MEMBER_TYPE member);
    static std::string ToReplaceBackSlash(std::string value, std::string_view replace);
    // Cuts the text into pieces of this many characters.
    static std::vector<std::string> ToSplitByCount(std::string_view str, int chunkSize);
    static std::string GetBytes(std::string_view text, TextEncoding encoding);

    // Both return a file's hash as the download lists hold it, or an empty text if the file cannot be read.
    static std::string GetCRC32(std::string path) { return Crc32OfFile(path); }

    static std::string GetMD5(std::string path) { return Md5OfFile(path); }

    static std::string GetMD5OfText(std::string_view text) { return Md5(text); }

    static void ToFile(std::string content, std::string path) { WriteFile(path, content); }

    // These list what passes the filter at any depth below a folder: first the folder's own entries, then each subfolder's.
    using Filter = bool (*)(const std::string& path);
    static std::vector<std::filesystem::directory_entry> GetFilesByRecursive(std::string folder, Filter filter = nullptr);
    static std::vector<std::filesystem::directory_entry> GetDirectoriesByRecursive(std::string folder, Filter filter = nullptr);
    static std::vector<std::string> GetFilenamesByRecursive(std::string folder, Filter filter = nullptr);
    static std::vector<std::string> GetDirectoryNamesByRecursive(std::string folder, Filter filter = nullptr);

    // Makes a sprite of a whole decoded picture. An empty picture gives a null sprite.
    static Sprite ToSprite(Pixels texture, std::string name = "");
    static void SetImageAndNativeSize(Ref<Image> image, Sprite sprite);

    // Calls the action with each index and element.
    template <class L, class F> static void ForEach(L&& list, F action) {
        int index = 0;
        for (auto&& element : list) action(index++, element);
    }

    // Keeps the first element of each key.
    template <class T, class F> static std::vector<T> DistinctBy(std::vector<T> list, F keyOf) {
        std::set<std::decay_t<decltype(keyOf(list.front()))>> seen;
        std::erase_if(list, [&](const T& element) { return !seen.insert(keyOf(element)).second; });
        return list;
    }
};

// Operations on maps and lists that do nothing for a key that is missing or present already.
struct CExtensions {
    template <class M> static void AddItem(M& dic, typename M::key_type key, typename M::mapped_type value) {
        dic.try_emplace(key, std::move(value));
    }

    template <class T> static void AddItem(std::vector<T>& list, T item) {
        if (std::find(list.begin(), list.end(), item) == list.end()) list.push_back(std::move(item));
    }

    template <class M> static void RemoveItem(M& dic, const typename M::key_type& key) { dic.erase(key); }

    // Returns a pointer to the value, or null.
    template <class M> static auto GetItem(M& dic, const typename M::key_type& key) {
        auto found = dic.find(key);
        return found == dic.end() ? nullptr : &found->second;
    }
};

} // namespace game
