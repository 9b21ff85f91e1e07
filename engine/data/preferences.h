// Numbers and texts that are stored on the device under a key. They share one file, which is written by Save and when the game ends.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "engine/data/json.h"

namespace engine {

class Preferences : public Singleton<Preferences> {
  public:
    // This key is set at the start that finds the file and its backup damaged. Whoever has told the player deletes it.
    static constexpr const char* LostKey = "preferences_lost";

    Preferences();
    ~Preferences() override;
    static int Int(std::string_view key, int otherwise = 0);
    static float Float(std::string_view key, float otherwise = 0);
    static std::string Text(std::string_view key, std::string_view otherwise = "");
    // Stores a number or a text.
    static void Set(std::string_view key, Json value);
    // Does the same for downloaded content, such as a story's script, which must not fill the disk. Returns false, and stores nothing, if
    // all preferences together would take more than a few megabytes.
    static bool TrySet(std::string_view key, const Json& value);
    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    // Keeps the keys that begin with this prefix, unless it is empty.
    static void DeleteAll(std::string_view keptPrefix = "");
    // Writes the preferences. A failure is logged, and the next call tries again.
    static void Save();

  private:
    static Json Find(std::string_view key);
    static size_t StoredSize(std::string_view key);
    void Write();
    OrderedMap<std::string, Json> values;
    // The length of all keys and values in the file.
    size_t storedSize = 0;
    // If this is empty, the preferences live in memory only.
    std::string file;
    bool hasChanged = false;
};

} // namespace engine
