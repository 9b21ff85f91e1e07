// Enciphers whole files, and deciphers them. The program does not use it.
#pragma once
#include "engine/data/cipher.h"
#include "engine/data/files.h"

namespace game {
using namespace engine;

// The key has 16, 24 or 32 bytes, and the initialisation vector has 16.
class AES256 : public Cipher {
  public:
    using Cipher::Cipher;

    // Both throw FileError and CipherError.
    std::string DecryptFile(std::string path) const { return Decrypt(Content(path)); }

    void EncryptFile(std::string source, std::string destination) const { WriteFile(destination, Encrypt(Content(source))); }

  private:
    static std::string Content(const std::string& path);
};

} // namespace game
