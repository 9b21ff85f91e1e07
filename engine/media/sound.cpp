#include "engine/media/sound.h"
#include <filesystem>
#include <map>
#include "engine/media/sound_data.h"

namespace engine {

namespace {

constexpr double LongestWhole = 10;                 // seconds; longer ones are decoded while they play
constexpr size_t MostSamples = 2 * SoundRate * 600; // of a file that does not say how long it is

std::string FindFile(const std::string& path) {
    std::string place = MediaSource::In(Stage::Settings().content, path).address;
    if (place.empty()) return "";
    for (const char* ending : {"", ".ogg", ".mp3", ".wav", ".m4a"})
        if (std::error_code error; std::filesystem::is_regular_file(place + ending, error)) return place + ending;
    return "";
}

} // namespace

struct BuiltInSounds : Singleton<BuiltInSounds> { // each is read once while anybody has it
    Sound Get(const std::string& path) {
        Sound sound;
        if ((sound.data = loaded[path].lock())) return sound;
        std::string file = FindFile(path);
        if (!file.empty()) sound = Sound::Load(file);
        if (!sound) {
            if (file.empty()) Log(LogLevel::Warning, "no sound " + path);
            sound = missing.emplace_back(Sound::Silence(1, std::filesystem::path(path).stem().string())); // kept: one line is enough
        }
        loaded[path] = sound.data;
        return sound;
    }

  private:
    std::map<std::string, std::weak_ptr<const Sound::Data>> loaded;
    std::vector<Sound> missing;
};

Sound Sound::Decode(const MediaSource& source, std::string name) {
    auto data = std::make_shared<Data>();
    data->name = std::move(name);
    try {
        std::atomic<bool> abandoned = false;
        Decoder decoder(source, Track::Sound, abandoned);
        if (!decoder.HasTrack()) throw MediaError::LoadFailed;
        data->length = decoder.Length();
        if (data->length > LongestWhole) data->source = source;
        else {
            for (MediaPiece piece; data->samples.size() < MostSamples && decoder.Next(piece);)
                data->samples.insert(data->samples.end(), piece.samples.begin(), piece.samples.end());
            data->samples.shrink_to_fit();
            data->length = double(data->samples.size() / 2) / SoundRate;
        }
    } catch (MediaError) {
        Log(LogLevel::Warning, "no sound can be read from " + (source.bytes ? data->name : source.address));
        return {};
    }
    Sound sound;
    sound.data = data;
    return sound;
}
Sound Sound::Load(std::string path) {
    std::string name = std::filesystem::path(path).stem().string();
    return Decode({.address = std::move(path)}, std::move(name));
}
Sound Sound::Read(std::shared_ptr<const std::string> file, std::string name) { return Decode({.bytes = std::move(file)}, std::move(name)); }
Sound Sound::Silence(double seconds, std::string name) {
    auto data = std::make_shared<Data>();
    data->name = std::move(name);
    data->length = seconds;
    Sound sound;
    sound.data = data;
    return sound;
}
const std::string& Sound::Name() const {
    static const std::string none;
    return data ? data->name : none;
}
double Sound::Length() const { return data ? data->length : 0; }

bool Parse(std::string_view path, Sound& sound) {
    sound = path.empty() ? Sound() : BuiltInSounds::Instance().Get(std::string(path));
    return true;
}

} // namespace engine
