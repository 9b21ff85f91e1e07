// CByteArrayReader reads numbers and texts from a buffer, one after another. Each read advances the offset past the value. A read beyond
// the buffer's end throws std::out_of_range and leaves the offset unchanged.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

// UTF-16 is little-endian.
enum class TextEncoding { Utf8, Utf16 };

class CByteArrayReader {
  public:
    // The flag tells whether the value was written in little-endian or in big-endian order.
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
    static bool GetBool(std::string_view buffer, int& offset, bool bBufferWrittenLittleEndian = true);
    // These read `length` bytes and trim the text. With bIgnoreNullTermination, NUL characters are dropped.
    static std::string GetString(std::string_view buffer, int length, int& offset, TextEncoding enc, bool bIgnoreNullTermination = true);
    static std::string GetStringFromUTF8(std::string_view buffer, int length, int& offset, bool bIgnoreNullTermination = true);
    static std::string GetStringFromUnicode(std::string_view buffer, int length, int& offset, bool bIgnoreNullTermination = true);

    // The same operations, named by the width of the value.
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
