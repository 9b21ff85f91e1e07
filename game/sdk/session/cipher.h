// The session's cipher. The native half does the work with its own key; the key held here is never passed back.
#pragma once
#include <string>

namespace CorvaneS {

enum class CipherType { RC4_40 = 0, AES_128_CBC = 1 };
std::string ToString(CipherType type);

struct Cipher {
    CorvaneS::CipherType CipherType{};
    std::string SecretKey, AESInitialVector;

    // Both return the empty text where there is no native half.
    std::string Encrypt(std::string text) const;
    std::string Decrypt(std::string text) const;
    std::string ToString() const;
};

} // namespace CorvaneS
