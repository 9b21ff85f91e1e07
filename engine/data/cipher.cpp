#include "engine/data/cipher.h"
#include <climits>
#include <memory>
#include <openssl/evp.h>

namespace engine {

static const EVP_CIPHER* Aes(size_t keyBytes) {
    switch (keyBytes) {
        case 16: return EVP_aes_128_cbc();
        case 24: return EVP_aes_192_cbc();
        case 32: return EVP_aes_256_cbc();
        default: throw CipherError("a key has 16, 24 or 32 bytes");
    }
}

Cipher::Cipher(std::string k, std::string s) : key(std::move(k)), start(std::move(s)) {
    Aes(key.size());
    if (start.size() != 16) throw CipherError("an initialisation vector has 16 bytes");
}

std::string Cipher::Run(std::string_view input, bool encrypts) const {
    auto bytes = [](auto& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    if (input.size() > INT_MAX - 16) throw CipherError("too much data for one piece");
    std::string output(input.size() + 16, 0);
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int size = 0, last = 0;
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    bool isDone = EVP_CipherInit_ex(context.get(), Aes(key.size()), nullptr, bytes(key), bytes(start), encrypts) &&
                  EVP_CipherUpdate(context.get(), out, &size, bytes(input), int(input.size())) &&
                  EVP_CipherFinal_ex(context.get(), out + size, &last);
    if (!isDone) throw CipherError("the data do not fit the key");
    output.resize(size + last);
    return output;
}

std::string Cipher::Encrypt(std::string_view plain) const { return Run(plain, true); }

std::string Cipher::Decrypt(std::string_view secret) const { return Run(secret, false); }

} // namespace engine
