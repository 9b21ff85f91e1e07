// Numbers as texts, and taken apart. The program calls few of its functions.
#pragma once
#include <cmath>
#include <string>
#include <string_view>
#include <vector>

namespace game::QoTools {

struct QoNumber {
    static std::string ToBinString(int value, int strLength, char zeroChar = '0', int sepGap = 0, std::string_view sepStr = "");
    // Parses a hexadecimal text. Throws std::invalid_argument.
    static int ToDecimalNumber(std::string_view hexNumString);
    static std::string ToFormatByte(double bytes); // "1.50 KB"
    static std::string ToIPString(int nIP);
    static unsigned ToHash(std::string_view str);

    static bool HasFraction(float fValue) { return GetFraction(fValue) > 0; }

    static float GetFraction(float fValue) { return fValue - std::trunc(fValue); }

    static float CalcPercent(float fCur, float fTotal) { return fCur / fTotal * 100; }

    static int GetDigits(int number) { return number < 0 ? 1 : int(std::to_string(number).size()); }

    static std::vector<int> GetDigitArray(int number, bool bFoward);

    static long ToULong(int a, int b, int c, int d) { return int((a & 255u) << 24 | (b & 255u) << 16 | (c & 255u) << 8 | (d & 255u)); }

    // Returns an empty list if the range holds too few distinct numbers.
    static std::vector<int> GetRandomNumbers(int min, int max, int neededCount, bool useDuplicate);
    static bool IsDigitOnly(std::string_view digitOnlyString);
    // Counts the placeholders of a format text.
    static int StringArgNum(std::string_view stringWithArg);
};

} // namespace game::QoTools
