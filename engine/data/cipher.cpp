/*
 * Encrypts and decrypts byte strings through OpenSSL's EVP interface. The constructor checks the
 * lengths of key and vector, because OpenSSL later receives both as bare pointers. Encrypt and
 * Decrypt share Run, which makes a new context for each call and turns a failed step into
 * CipherError.
 */
#include "engine/data/cipher.h"
#include <climits>
#include <memory>
#include <openssl/evp.h>

namespace engine {

constexpr size_t BlockSize = 16;

static const EVP_CIPHER* AesCbc(size_t keyBytes) {
    switch (keyBytes) {
        case 16: return EVP_aes_128_cbc();
        case 24: return EVP_aes_192_cbc();
        case 32: return EVP_aes_256_cbc();
        default: throw CipherError("a key has 16, 24 or 32 bytes");
    }
}

Cipher::Cipher(std::string newKey, std::string newVector) : key(std::move(newKey)), initialVector(std::move(newVector)) {
    AesCbc(key.size()); // This throws if the key's length is wrong.
    if (initialVector.size() != BlockSize) throw CipherError("an initialisation vector has 16 bytes");
}

static const unsigned char* BytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::string Cipher::Run(std::string_view input, bool encrypts) const {
    // OpenSSL counts in int, so the input and one more block have to fit in one.
    if (input.size() > INT_MAX - BlockSize) throw CipherError("too much data for one piece");
    std::string output(input.size() + BlockSize, 0); // The padding adds up to one block.
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int size = 0, lastSize = 0;
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    // The steps stop at the first failure. The final one adds the padding, or checks and strips it
    // when decrypting.
    bool isDone = EVP_CipherInit_ex(context.get(), AesCbc(key.size()), nullptr, BytesOf(key), BytesOf(initialVector), encrypts) &&
                  EVP_CipherUpdate(context.get(), out, &size, BytesOf(input), int(input.size())) &&
                  EVP_CipherFinal_ex(context.get(), out + size, &lastSize);
    if (!isDone) throw CipherError("the data do not fit the key");
    // Cuts off the unused room: 20 bytes encrypt to 16 + 16 = 32 of the 36 reserved, and decrypt
    // to 20 again.
    output.resize(size + lastSize);
    return output;
}

std::string Cipher::Encrypt(std::string_view plain) const { return Run(plain, true); }

std::string Cipher::Decrypt(std::string_view encrypted) const { return Run(encrypted, false); }

} // namespace engine
