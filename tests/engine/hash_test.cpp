// Digests and ciphers, against known answers.
#include "engine/data/hash.h"
#include "engine/data/cipher.h"
#include "engine/data/files.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Hashes, AreTheTextsThatTheListsHold) {
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(Crc32("The quick brown fox jumps over the lazy dog"), "1095738169"); // 0x414FA339
    EXPECT_EQ(Crc32("123456789"), "5168154329"); // 0xCBF43926, which is 2^31 or more

    TempFolder temp;
    std::string path = temp.folder + "/long";
    std::string content(3000000, 'x');
    WriteFile(path, content);
    EXPECT_EQ(Md5OfFile(path), Md5(content));
    EXPECT_EQ(Crc32OfFile(path), Crc32(content));
    DeleteAll(path);
    EXPECT_TRUE(Md5OfFile(path).empty());
    EXPECT_TRUE(Crc32OfFile(path).empty());
}

TEST(Ciphers, TurnDataThereAndBack) {
    std::string key("\x2b\x7e\x15\x16\x28\xae\xd2\xa6\xab\xf7\x15\x88\x09\xcf\x4f\x3c", 16), start;
    for (char c = 0; c < 16; ++c) start += c;
    std::string plain("\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a", 16);
    std::string secret = Cipher(key, start).Encrypt(plain);
    EXPECT_EQ(secret.substr(0, 16), std::string("\x76\x49\xab\xac\x81\x19\xb2\x46\xce\xe9\x8e\x9b\x12\xe9\x19\x7d", 16));
    EXPECT_EQ(secret.size(), 32u) << "a text that fills its blocks gets one more for the padding";

    for (size_t bytes : {16, 24, 32}) {
        Cipher cipher(std::string(bytes, 'k'), start);
        for (const std::string& text : {std::string(), std::string("a"), std::string(100, 'b')})
            EXPECT_EQ(cipher.Decrypt(cipher.Encrypt(text)), text);
    }
    EXPECT_THROW(Cipher(key, start).Decrypt(secret.substr(1)), CipherError);
    EXPECT_THROW(Cipher(std::string(16, 'x'), start).Decrypt(secret), CipherError);
    EXPECT_THROW(Cipher("short", start), CipherError);
    EXPECT_THROW(Cipher(key, "short"), CipherError);
}

} // namespace
