/*
 * Turns numbers into texts and lists of digits, and parses, hashes and draws them. The functions
 * keep no state of their own; only GetRandomNumbers depends on something besides its arguments,
 * the random source. Texts are examined as UTF-16 units where characters matter, so ToHash and
 * IsDigitOnly convert them first.
 */
#include "game/app/qotools/qo_number.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <bitset>
#include <charconv>
#include <stdexcept>

namespace game::QoTools {
using namespace engine;

std::string QoNumber::ToBinString(int value, int strLength, char zeroChar, int sepGap, std::string_view sepStr) {
    std::string digits = std::bitset<32>(unsigned(value)).to_string();
    // Drops the leading zeros but keeps the last digit, so 0 gives "0".
    digits.erase(0, std::min(digits.find('1'), digits.size() - 1));
    if (int(digits.size()) < strLength) digits.insert(0, size_t(strLength) - digits.size(), '0');
    std::replace(digits.begin(), digits.end(), '0', zeroChar);
    // Inserts from right to left, so that the positions still to come do not shift. With strLength
    // 8 and sepGap 4, the only position is 4.
    if (sepGap > 0)
        for (int at = (strLength - 1) / sepGap * sepGap; at > 0; at -= sepGap) digits.insert(size_t(at), sepStr);
    return digits;
}

int QoNumber::ToDecimalNumber(std::string_view hexNumString) {
    if (hexNumString.empty()) return 0;
    std::string digits = ToKey(hexNumString);
    if (digits.starts_with("0x")) digits.erase(0, 2);
    unsigned number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number, 16);
    // Digits end in a null character, so anything else at end is a leftover that was not parsed.
    // More than 32 bits also throw, while "FFFFFFFF" passes and gives -1.
    if (error != std::errc() || *end) throw std::invalid_argument("no hexadecimal number: " + digits);
    return int(number);
}

std::string QoNumber::ToFormatByte(double bytes) {
    static constexpr const char* Units[] = {"B", "KB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"};
    int unit = 0;
    for (; bytes >= 1024 && unit < 8; ++unit) bytes /= 1024;
    return Format("{0:0.00} {1}", bytes, Units[unit]);
}

std::string QoNumber::ToIPString(int nIP) { return Format("{0}.{1}.{2}.{3}", nIP & 255, nIP >> 8 & 255, nIP >> 16 & 255, nIP >> 24 & 255); }

unsigned QoNumber::ToHash(std::string_view str) {
    constexpr unsigned LargestPrimeIn24Bits = 16777213;
    unsigned hash = 0, check = 0;
    for (char16_t unit : ToUtf16(str)) {
        // The remainder stays below 24 bits, so the next shift by 8 loses nothing, and the top
        // byte is free for check. "AB" gives 0x4142 here and 3 in check, thus 0x03004142.
        hash = (hash << 8 | unit) % LargestPrimeIn24Bits;
        check ^= unit;
    }
    return check << 24 | hash;
}

std::vector<int> QoNumber::GetDigitArray(int number, bool bFoward) {
    std::string text = std::to_string(std::abs(long(number))).substr(0, size_t(GetDigits(number)));
    if (!bFoward) std::reverse(text.begin(), text.end());
    std::vector<int> digits;
    for (char digit : text) digits.push_back(digit - '0');
    return digits;
}

std::vector<int> QoNumber::GetRandomNumbers(int min, int max, int neededCount, bool useDuplicate) {
    if (min > max) std::swap(min, max);
    std::vector<int> numbers;
    // Without this test, the loop below could search forever for a number that it has not drawn
    // yet.
    if (!useDuplicate && max - min < neededCount) return numbers;
    while (int(numbers.size()) < neededCount) {
        int number = RandomInt(min, max);
        if (useDuplicate || std::find(numbers.begin(), numbers.end(), number) == numbers.end()) numbers.push_back(number);
    }
    return numbers;
}

bool QoNumber::IsDigitOnly(std::string_view text) {
    std::u16string units = ToUtf16(text);
    return std::all_of(units.begin(), units.end(), IsNumber);
}

int QoNumber::StringArgNum(std::string_view text) { return int(std::count(text.begin(), text.end(), '{')); }

} // namespace game::QoTools
