/*
 * Keeps keys and values in memory and mirrors them in one JSON file with a backup. The constructor
 * fills the map, the static functions read and change it through the shared instance, and
 * hasChanged tells Write whether there is anything to do. storedSize is adjusted with each change,
 * so TrySet can test its limit without printing the whole map.
 */
#include "engine/data/preferences.h"
#include "engine/data/backup.h"
#include "engine/data/files.h"
#include <filesystem>
#include <utility>

namespace engine {

static size_t SizeOf(std::string_view key, const Json& value) { return key.size() + value.Print().size(); }

// Renames a file and a backup that are both damaged. What is left of them may still tell which account the player had.
static void SetAside(const std::string& file) {
    Log(LogLevel::Warning, file + " is damaged: all preferences are as at the first start");
    std::error_code ignored;
    for (const std::string& damaged : {file, BackupPath(file)}) std::filesystem::rename(damaged, damaged + ".damaged", ignored);
}

Preferences::Preferences() {
    const std::string& folder = Stage::Settings().data;
    if (folder.empty()) return;
    file = folder + "/preferences";
    Json stored = Json::Parse(ReadWithBackup(file).value_or(""));
    // Finding neither a file nor a backup means a first start, which is no loss. Only something
    // that exists but yields nothing usable counts as damage.
    if (!stored && ExistsWithBackup(file)) {
        SetAside(file);
        stored = Json::Object({{LostKey, 1}});
        hasChanged = true;
    }
    for (int i = 0; i < stored.Size(); ++i) {
        values[stored.Name(i)] = stored[i];
        storedSize += SizeOf(stored.Name(i), stored[i]);
    }
    Write(); // The next game must know of a loss even if this one is killed.
}

Preferences::~Preferences() { Write(); }

Json Preferences::Find(std::string_view key) {
    const Json* value = Instance().values.Find(key);
    return value ? *value : Json();
}

int Preferences::Int(std::string_view key, int otherwise) { return int(Find(key).Int(otherwise)); }

float Preferences::Float(std::string_view key, float otherwise) { return float(Find(key).Number(otherwise)); }

std::string Preferences::Text(std::string_view key, std::string_view otherwise) { return Find(key).Text(otherwise); }

bool Preferences::Has(std::string_view key) { return Instance().values.Has(key); }

// Returns 0 for a missing key.
size_t Preferences::StoredSize(std::string_view key) {
    const Json* value = Instance().values.Find(key);
    return value ? SizeOf(key, *value) : 0;
}

void Preferences::Set(std::string_view key, Json value) {
    // The old size must be read before the value is replaced. A shrink from 9 to 7 bytes adds an
    // unsigned difference that wraps around, and the sum still ends up 2 lower.
    Instance().storedSize += SizeOf(key, value) - StoredSize(key);
    Instance().values[key] = std::move(value);
    Instance().hasChanged = true;
}

bool Preferences::TrySet(std::string_view key, const Json& value) {
    constexpr size_t MostBytes = 4 << 20;
    // The entry's old size is taken off first, so at the limit a value can still be replaced by
    // one that is no longer.
    if (Instance().storedSize - StoredSize(key) + SizeOf(key, value) > MostBytes) return false;
    Set(key, value);
    return true;
}

void Preferences::Delete(std::string_view key) {
    Instance().storedSize -= StoredSize(key);
    Instance().values.Remove(key);
    Instance().hasChanged = true;
}

void Preferences::DeleteAll(std::string_view keptPrefix) {
    // Set refills the emptied map while the loop walks the old one. The size restarts at zero
    // because Set adds each kept entry again.
    OrderedMap<std::string, Json> all = std::exchange(Instance().values, OrderedMap<std::string, Json>());
    Instance().storedSize = 0;
    // Every key begins with an empty prefix, so without the first test an empty one would delete
    // nothing.
    for (const auto& [key, value] : all)
        if (!keptPrefix.empty() && key.starts_with(keptPrefix)) Set(key, value);
    Instance().hasChanged = true;
}

void Preferences::Save() { Instance().Write(); }

void Preferences::Write() {
    if (!hasChanged || file.empty()) return;
    // The destructor writes too, and an exception that left it would end the program.
    try {
        WriteWithBackup(file, Json::Object({values.begin(), values.end()}).Print());
        hasChanged = false;
    } catch (const FileError& error) {
        Log(LogLevel::Error, std::string("preferences are not saved: ") + error.what());
    }
}

} // namespace engine
