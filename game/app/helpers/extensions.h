// Small conversions that never fail, and the texts by which downloaded files are checked.
#pragma once
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/text/format.h"
#include "game/common/types/member_type.h"
#include <algorithm>
#include <set>
#include <vector>

namespace game {

enum class FileSizeUnit { NONE = -1, BYTES, KB, MB, GB, TB, PB, EB, ZB, YB };

struct Extensions {
    // No number, or one too large: 0.
    static int ToInt32(std::string_view text);
    static int ToInt32(double number); // to the nearest; of two, to the even one
    static unsigned ToUInt32(std::string_view text);

    static long ToLong(std::string_view text) { return ToInteger(text).value_or(0); }

    static std::string ToFileSize(double bytes, FileSizeUnit unit = FileSizeUnit::NONE, bool forDisplay = true); // "1.50MB", "1.00 KB"
    static std::string ThreeNonZeroDigits(double value); // "1.50", "15.0", "150"
    static std::string ToCommaString(long number); // with the separators of the player's language
    static std::string ToMemberString(MEMBER_TYPE member); // in download tags: "bexo", "main"
    static std::string ToReplaceBackSlash(std::string value, std::string_view replace);
    static std::vector<std::string> ToSplitByCount(std::string_view str, int chunkSize); // in characters

    // As the lists of files to download hold them; a file that cannot be read: "".
    static std::string GetCRC32(std::string path) { return Crc32OfFile(path); }

    static std::string GetMD5(std::string path) { return Md5OfFile(path); }

    static void ToFile(std::string content, std::string path) { WriteFile(path, content); }

    // Whole paths of all that is below a folder, or of what the filter takes: it looks into the other folders, too.
    using Filter = bool (*)(const std::string& path);
    static std::vector<std::string> GetFilenamesByRecursive(std::string folder, Filter filter = nullptr);
    static std::vector<std::string> GetDirectoryNamesByRecursive(std::string folder, Filter filter = nullptr);

    template <class L, class F> static void ForEach(L&& list, F action) { // with its index
        int index = 0;
        for (auto&& element : list) action(index++, element);
    }

    template <class T, class F> static std::vector<T> DistinctBy(std::vector<T> list, F keyOf) { // the first of each key
        std::set<std::decay_t<decltype(keyOf(list.front()))>> seen;
        std::erase_if(list, [&](const T& element) { return !seen.insert(keyOf(element)).second; });
        return list;
    }
};

struct CExtensions { // of maps and lists

    template <class M> static void AddItem(M& dic, typename M::key_type key, typename M::mapped_type value) {
        dic.try_emplace(key, std::move(value));
    }

    template <class T> static void AddItem(std::vector<T>& list, T item) { // once
        if (std::find(list.begin(), list.end(), item) == list.end()) list.push_back(std::move(item));
    }

    template <class M> static void RemoveItem(M& dic, const typename M::key_type& key) { dic.erase(key); }

    template <class M> static auto GetItem(M& dic, const typename M::key_type& key) { // none: nullptr
        auto found = dic.find(key);
        return found == dic.end() ? nullptr : &found->second;
    }
};

} // namespace game
