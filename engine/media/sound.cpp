#include "engine/media/sound.h"
#include "engine/data/packages.h"
#include "engine/media/sound_data.h"
#include "engine/media/synthesizer.h"
#include <filesystem>
#include <map>
#include <set>

namespace engine {

namespace {

constexpr double LongestWhole = 10; // Longer sounds, in seconds, are decoded while they play.

// The path may lack its extension.
std::string FindFile(const std::string& path) {
    std::optional<std::string> place = JoinSafely(Stage::Settings().content, path);
    if (!place || FileLength(*place) >= 0) return place.value_or("");
    for (const Ending& ending : Endings)
        if (ending.Kind == AssetKind::Sound && FileLength(*place + ending.Text) >= 0) return *place + ending.Text;
    return "";
}

std::string NameOf(const std::string& path) { return std::filesystem::path(path).stem().string(); }

// Returns the true length. Of a long sound, not all samples are kept.
double ReadWhole(Decoder& decoder, std::vector<float>& samples) {
    double length = 0;
    for (MediaPiece piece; decoder.Next(piece); length += piece.length)
        if (length <= LongestWhole) samples.insert(samples.end(), piece.samples.begin(), piece.samples.end());
    return length;
}

} // namespace

// Shares each sound while anybody holds it.
struct BuiltInSounds : Singleton<BuiltInSounds> {
    Sound Get(const std::string& path) {
        Sound sound;
        if ((sound.data = loaded[path].lock())) return sound;
        MediaSource source{.address = FindFile(path)};
        if (source.address.empty())
            if (auto packed = Packages::Read(AssetKind::Sound, path))
                source.bytes = std::make_shared<const std::string>(std::move(*packed));
        bool isThere = source.bytes || !source.address.empty();
        if (isThere) sound = Sound::Decode(source, NameOf(path));
        if (!sound) { // Its package may come later.
            if (missing.insert(path).second)
                Log(LogLevel::Warning, "a placeholder for \"" + path + "\": " + (isThere ? "it cannot be read" : "no such sound"));
            sound = Sound::Silence(1, NameOf(path));
        }
        loaded[path] = sound.data;
        return sound;
    }

  private:
    std::map<std::string, std::weak_ptr<const Sound::Data>> loaded;
    std::set<std::string> missing; // These have been logged.
};

Sound Sound::Decode(const MediaSource& source, std::string name) {
    auto data = std::make_shared<Data>();
    data->name = std::move(name);
    try {
        std::atomic<bool> abandoned = false;
        Decoder decoder(source, Track::Sound, abandoned);
        if (!decoder.HasTrack()) return {};
        data->length = decoder.Length();
        if (data->length <= LongestWhole) data->length = ReadWhole(decoder, data->samples);
        if (data->length > LongestWhole) {
            data->samples = {};
            data->source = source;
        }
    } catch (MediaError) {
        return {};
    }
    Sound sound;
    sound.data = data;
    return sound;
}

Sound Sound::Load(std::string path) {
    Sound sound = Decode({path}, NameOf(path));
    if (!sound) Log(LogLevel::Warning, "no sound can be read from " + path);
    return sound;
}

Sound Sound::Read(std::shared_ptr<const std::string> file, std::string name) {
    Sound sound = Decode({.bytes = std::move(file)}, name);
    if (!sound) Log(LogLevel::Warning, "no sound can be read from " + name);
    return sound;
}

Sound Sound::Silence(double seconds, std::string name) {
    auto data = std::make_shared<Data>();
    data->name = std::move(name);
    data->length = seconds;
    Sound sound;
    sound.data = data;
    return sound;
}

Sound Sound::FromSamples(std::span<const float> mono, std::string name) {
    auto data = std::make_shared<Data>();
    data->name = std::move(name);
    data->length = double(mono.size()) / SoundRate;
    data->samples.reserve(2 * mono.size());
    for (float sample : mono) data->samples.insert(data->samples.end(), {sample, sample});
    Sound sound;
    sound.data = data;
    return sound;
}

Sound Sound::Synthesize(const std::string& recipe) {
    try {
        SynthTrack track = ParseSynthTrack(recipe);
        return FromSamples(MixSynthTracks({&track, 1}, SoundRate), "synthesized");
    } catch (const RecipeError& error) {
        Log(LogLevel::Warning, "no sound can be made of \"" + recipe + "\": " + error.what());
        return {};
    }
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
