// Enciphers whole files, and deciphers them.
#pragma once
#include "engine/data/cipher.h"
#include "engine/data/files.h"

namespace game {
using namespace engine;

class AES256 : public Cipher { // by a key of 16, 24 or 32 bytes, and an initialisation vector of 16
  public:
    using Cipher::Cipher;

    std::string DecryptFile(std::string path) const { return Decrypt(Content(path)); } // throw FileError and CipherError

    void EncryptFile(std::string source, std::string destination) const { WriteFile(destination, Encrypt(Content(source))); }

  private:
    static std::string Content(const std::string& path);
};

} // namespace game
