// Enciphers and deciphers whole pieces of data: AES in CBC mode with PKCS#7 padding.
#pragma once
#include <exception>
#include <string>
#include <string_view>

namespace engine {

class CipherError : public std::exception { // tells neither key nor data
  public:
    explicit CipherError(const char* text) : text(text) {}
    const char* what() const noexcept override { return text; }

  private:
    const char* text;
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
