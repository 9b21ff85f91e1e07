// Reads numbers and texts out of bytes, one after another. What would pass the end throws std::out_of_range, and the place
// to read from stays where it was.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

enum class TextEncoding { Utf8, Utf16 }; // UTF-16 is little-endian

class CByteArrayReader {
  public:
    // The flag says in which order the value was written.
    static std::uint8_t GetByte(std::string_view buffer, int& offset);
    static std::int8_t GetSByte(std::string_view buffer, int& offset);
    static std::uint16_t GetUShort(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static std::int16_t GetShort(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static std::uint32_t GetUInt(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static std::int32_t GetInt(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static std::uint64_t GetULong(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static std::int64_t GetLong(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static float GetFloat(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static double GetDouble(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    static bool GetBool(std::string_view buffer, int& offset);
    static std::string GetString(std::string_view buffer, int length, int& offset, TextEncoding enc, bool bIgnoreNullTermination = true);
    static std::string GetStringFromUTF8(std::string_view buffer, int length, int& offset, bool bIgnoreNullTermination = true);
    static std::string GetStringFromUnicode(std::string_view buffer, int length, int& offset, bool bIgnoreNullTermination = true);

    // The same by their widths.
    static constexpr auto GetUInt8 = &GetByte;
    static constexpr auto GetInt8 = &GetSByte;
    static constexpr auto GetUInt16 = &GetUShort;
    static constexpr auto GetInt16 = &GetShort;
    static constexpr auto GetUInt32 = &GetUInt;
    static constexpr auto GetInt32 = &GetInt;
    static constexpr auto GetUInt64 = &GetULong;
    static constexpr auto GetInt64 = &GetLong;
    static constexpr auto GetSingle = &GetFloat;
};

} // namespace game
