// Enciphers and deciphers whole pieces of data: AES in CBC mode with PKCS#7 padding.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

struct CipherError : std::runtime_error { // tells neither key nor data
    using std::runtime_error::runtime_error;
};

class Cipher {
  public:
    Cipher(std::string key, std::string start); // 16, 24 or 32 bytes; the initialisation vector, 16 bytes. Else it throws
    std::string Encrypt(std::string_view plain) const;
    std::string Decrypt(std::string_view secret) const; // throws where key, start or data are wrong

  private:
    std::string Run(std::string_view input, bool encrypts) const;
    std::string key, start;
};

} // namespace engine
