/*
 * Passes texts to the native half for encryption and decryption, along with the cipher type as a
 * number, and describes the cipher without showing its key.
 */
#include "game/sdk/session/cipher.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "Cipher"};

std::string ToString(CipherType type) {
    switch (type) {
        case CipherType::RC4_40: return "RC4_40";
        case CipherType::AES_128_CBC: return "AES_128_CBC";
    }
    // Reached only by a number without an enumerator: 7 gives "7".
    return std::to_string(int(type));
}

std::string Cipher::Encrypt(std::string text) const {
    feature.Trace("Encrypt");
    return feature.Get<std::string>("qtx_cipher_encrypt", {text, int(CipherType)});
}

std::string Cipher::Decrypt(std::string text) const {
    feature.Trace("Decrypt");
    return feature.Get<std::string>("qtx_cipher_decrypt", {text, int(CipherType)});
}

std::string Cipher::ToString() const {
    // The namespace is spelled out because the member ToString hides the free function.
    return Format("[Cipher] CipherType({0}), SecretKey({1}), AESInitialVector({1})", CorvaneS::ToString(CipherType), Utils::Mask);
}

} // namespace CorvaneS
