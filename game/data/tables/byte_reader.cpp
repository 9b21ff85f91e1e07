/*
 * Decodes values from a byte buffer in sequence, with the caller's offset as the only state. Each
 * number goes through Read and each text of at least one byte through GetString; both get their
 * bytes from Take, the single place that checks bounds and advances the offset. Numbers are then
 * put into the machine's byte order, while texts are converted to UTF-8 and trimmed.
 */
#include "game/data/tables/byte_reader.h"
#include "engine/data/utf8.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <bit>
#include <cstring>
#include <stdexcept>

namespace game {

// The offset moves only after the check has passed. With 10 bytes, offset 8 and length 4, only 2
// bytes remain, so it throws and the offset stays 8. The result is a view into the buffer, not a
// copy.
static std::string_view Take(std::string_view buffer, int length, int& offset) {
    // The order matters: negatives are ruled out before the casts to size_t, and the offset is
    // compared with the size before the subtraction, which could otherwise wrap around.
    if (offset < 0 || length < 0 || size_t(offset) > buffer.size() || size_t(length) > buffer.size() - size_t(offset))
        throw std::out_of_range("the bytes end before the value does");
    std::string_view taken = buffer.substr(size_t(offset), size_t(length));
    offset += length;
    return taken;
}

template <class T> static T Read(std::string_view buffer, int& offset, bool littleEndian = true) {
    std::string_view taken = Take(buffer, sizeof(T), offset);
    char bytes[sizeof(T)];
    std::copy(taken.begin(), taken.end(), bytes);
    // Reverses only if the buffer and the machine disagree. The bytes 01 02 give 513 when read as
    // little-endian and 258 as big-endian, on either kind of machine.
    if (littleEndian != (std::endian::native == std::endian::little)) std::reverse(bytes, bytes + sizeof(T));
    T value;
    // Copying avoids a misaligned access and also serves float and double.
    std::memcpy(&value, bytes, sizeof value);
    return value;
}

using R = CByteArrayReader;

std::uint8_t R::GetByte(std::string_view buffer, int& offset) { return Read<std::uint8_t>(buffer, offset); }

std::int8_t R::GetSByte(std::string_view buffer, int& offset) { return Read<std::int8_t>(buffer, offset); }

std::uint16_t R::GetUShort(std::string_view buffer, int& offset, bool little) { return Read<std::uint16_t>(buffer, offset, little); }

std::int16_t R::GetShort(std::string_view buffer, int& offset, bool little) { return Read<std::int16_t>(buffer, offset, little); }

std::uint32_t R::GetUInt(std::string_view buffer, int& offset, bool little) { return Read<std::uint32_t>(buffer, offset, little); }

std::int32_t R::GetInt(std::string_view buffer, int& offset, bool little) { return Read<std::int32_t>(buffer, offset, little); }

std::uint64_t R::GetULong(std::string_view buffer, int& offset, bool little) { return Read<std::uint64_t>(buffer, offset, little); }

std::int64_t R::GetLong(std::string_view buffer, int& offset, bool little) { return Read<std::int64_t>(buffer, offset, little); }

float R::GetFloat(std::string_view buffer, int& offset, bool little) { return Read<float>(buffer, offset, little); }

double R::GetDouble(std::string_view buffer, int& offset, bool little) { return Read<double>(buffer, offset, little); }

// Any byte but 0 counts as true. The order flag has no effect on a single byte.
bool R::GetBool(std::string_view buffer, int& offset, bool little) { return Read<std::uint8_t>(buffer, offset, little) != 0; }

static std::string Decode(std::string_view bytes, TextEncoding enc) {
    if (enc == TextEncoding::Utf8) return engine::MendUtf8(std::string(bytes));
    std::u16string units;
    // An odd last byte is dropped: 5 bytes give 2 units. The casts to unsigned char keep bytes
    // from 0x80 up from being sign-extended into the other half.
    for (size_t i = 0; i + 1 < bytes.size(); i += 2)
        units += char16_t(static_cast<unsigned char>(bytes[i]) | static_cast<unsigned char>(bytes[i + 1]) << 8);
    return engine::ToUtf8(units);
}

std::string R::GetString(std::string_view buffer, int length, int& offset, TextEncoding enc, bool bIgnoreNullTermination) {
    // A zero or negative length consumes nothing, and the offset is not checked.
    if (length < 1) return "";
    std::string text = Decode(Take(buffer, length, offset), enc);
    // This removes NULs anywhere in the text instead of stopping at the first, and does so before
    // trimming.
    if (bIgnoreNullTermination) std::erase(text, '\0');
    return std::string(engine::Trimmed(text));
}

std::string R::GetStringFromUTF8(std::string_view buffer, int length, int& offset, bool bIgnoreNullTermination) {
    return GetString(buffer, length, offset, TextEncoding::Utf8, bIgnoreNullTermination);
}

// The length still counts bytes, so five UTF-16 units need 10.
std::string R::GetStringFromUnicode(std::string_view buffer, int length, int& offset, bool bIgnoreNullTermination) {
    return GetString(buffer, length, offset, TextEncoding::Utf16, bIgnoreNullTermination);
}

} // namespace game
