// Small conversions that never fail, and the texts by which downloaded files are checked.
#pragma once
#include "engine/data/hash.h"
#include "engine/text/format.h"
#include "game/player/types/member_type.h"
#include <vector>

namespace game {

enum class FileSizeUnit { NONE = -1, BYTES, KB, MB, GB, TB, PB, EB, ZB, YB };

struct Extensions {
    // No number, or one too large: 0.
    static int ToInt32(std::string_view text);
    static long ToLong(std::string_view text) { return ToInteger(text).value_or(0); }

    static std::string ToFileSize(double bytes, FileSizeUnit unit = FileSizeUnit::NONE, bool forDisplay = true); // "1.50MB", "1.00 KB"
    static std::string ThreeNonZeroDigits(double value);                                                         // "1.50", "15.0", "150"
    static std::string ToCommaString(long number);         // with the separators of the player's language
    static std::string ToMemberString(MEMBER_TYPE member); // in download tags: "bexo", "main"
    static std::string ToReplaceBackSlash(std::string value, std::string_view replace);
    static std::vector<std::string> ToSplitByCount(std::string_view str, int chunkSize); // in characters

    // As the lists of files to download hold them; a file that cannot be read: "".
    static std::string GetCRC32(std::string path) { return Crc32OfFile(path); }
    static std::string GetMD5(std::string path) { return Md5OfFile(path); }
};

struct CExtensions { // of maps
    template <class M> static void AddItem(M& dic, typename M::key_type key, typename M::mapped_type value) {
        dic.try_emplace(key, std::move(value));
    }
    template <class M> static void RemoveItem(M& dic, const typename M::key_type& key) { dic.erase(key); }
    template <class M> static auto GetItem(M& dic, const typename M::key_type& key) { // none: nullptr
        auto found = dic.find(key);
        return found == dic.end() ? nullptr : &found->second;
    }
};

} // namespace game
