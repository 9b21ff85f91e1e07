/*
 * Computes MD5 and CRC-32 checksums of bytes in memory or of files. Both sum classes offer the
 * same Add and Text, so the two templates work with either: they create a sum, feed it and ask for
 * its text at the end. Files are fed in pieces, so memory use does not grow with their length.
 */
#include "engine/data/hash.h"
#include "engine/data/files.h"
#include <algorithm>
#include <memory>
#include <openssl/evp.h>
#include <zlib.h>

namespace engine {

namespace {

class Md5Sum {
  public:
    Md5Sum() { EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr); }

    void Add(std::string_view piece) { EVP_DigestUpdate(context.get(), piece.data(), piece.size()); }

    // Finalizing ends the context, so call this once, after the last Add. Each byte gives two
    // digits: 0xA7 becomes "a7".
    std::string Text() {
        unsigned char digest[EVP_MAX_MD_SIZE];
        unsigned size = 0;
        EVP_DigestFinal_ex(context.get(), digest, &size);
        constexpr std::string_view HexDigits = "0123456789abcdef";
        std::string text;
        for (unsigned i = 0; i < size; ++i) {
            text += HexDigits[digest[i] >> 4];
            text += HexDigits[digest[i] & 0xF];
        }
        return text;
    }

  private:
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context{EVP_MD_CTX_new(), &EVP_MD_CTX_free};
};

class CrcSum {
  public:
    void Add(std::string_view piece) { crc = crc32_z(crc, reinterpret_cast<const unsigned char*>(piece.data()), piece.size()); }

    std::string Text() {
        bool isPositive = crc < 1UL << 31; // As a signed 32-bit number.
        // 2^31 - 1 prints as itself, 2^31 as 6442450943 and 2^32 - 1 as 4294967296.
        return std::to_string(isPositive ? crc : (1UL << 33) - 1 - crc);
    }

  private:
    unsigned long crc = 0;
};

} // namespace

template <class Sum> static std::string TextOf(std::string_view bytes) {
    Sum sum;
    sum.Add(bytes);
    return sum.Text();
}

template <class Sum> static std::string TextOfFile(const std::string& path) {
    constexpr long PieceSize = 1L << 20;
    OpenFile file(path);
    if (!file) return "";
    Sum sum;
    std::string piece;
    for (long start = 0; start < file.Length(); start += long(piece.size())) {
        // Read fills the whole piece, so the last one must shrink first: 2.5 MiB are read as 1, 1
        // and 0.5 MiB.
        piece.resize(std::min(file.Length() - start, PieceSize));
        if (!file.Read(start, piece)) return "";
        sum.Add(piece);
    }
    return sum.Text();
}

std::string Md5(std::string_view bytes) { return TextOf<Md5Sum>(bytes); }

std::string Crc32(std::string_view bytes) { return TextOf<CrcSum>(bytes); }

std::string Md5OfFile(std::string path) { return TextOfFile<Md5Sum>(path); }

std::string Crc32OfFile(std::string path) { return TextOfFile<CrcSum>(path); }

} // namespace engine
