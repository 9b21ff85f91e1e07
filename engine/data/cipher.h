// Encrypts and decrypts data with AES in CBC mode and PKCS#7 padding.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// The message contains neither the key nor the data.
struct CipherError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Cipher {
  public:
    // Takes a key of 16, 24 or 32 bytes and an initialisation vector of 16. Throws CipherError for other lengths.
    Cipher(std::string key, std::string initialVector);
    std::string Encrypt(std::string_view plain) const;
    // Throws CipherError if the key, the initialisation vector or the data are wrong.
    std::string Decrypt(std::string_view encrypted) const;

  private:
    std::string Run(std::string_view input, bool encrypts) const;
    std::string key, initialVector;
};

} // namespace engine
