#include "engine/media/sound.h"
#include "engine/data/packages.h"
#include "engine/media/sound_data.h"
#include "engine/media/synthesizer.h"
#include <filesystem>
#include <map>
#include <set>

namespace engine {

constexpr double MaxDecodedLength = 10; // In seconds. Longer sounds are decoded while they play.

// Returns the built-in sound file at this path, which may lack its extension, or an empty text.
static std::string FindFile(const std::string& path) {
    std::optional<std::string> file = JoinSafely(Stage::Settings().content, path);
    if (!file) return "";
    if (FileLength(*file) >= 0) return *file;
    for (const Ending& ending : Endings)
        if (ending.kind == AssetKind::Sound && FileLength(*file + ending.text) >= 0) return *file + ending.text;
    return "";
}

static std::string NameOf(const std::string& path) { return std::filesystem::path(path).stem().string(); }

// Returns the true length, which may exceed the one that the file states. The samples of a long sound are not all kept.
static double DecodeAll(Decoder& decoder, std::vector<float>& samples) {
    double length = 0;
    MediaPiece piece;
    while (decoder.Next(piece)) {
        if (length <= MaxDecodedLength) samples.insert(samples.end(), piece.samples.begin(), piece.samples.end());
        length += piece.length;
    }
    return length;
}

// Caches each sound for as long as a copy of it lives.
struct BuiltInSounds : Singleton<BuiltInSounds> {
    // A missing sound gives a second of silence. It is looked up again once no copy is left, because a package may bring it.
    Sound Get(const std::string& path) {
        Sound sound;
        sound.data = cache[path].lock();
        if (sound) return sound;
        MediaSource source = FindSource(path);
        bool exists = source.bytes || !source.address.empty();
        if (exists) sound = Sound::Decode(source, NameOf(path));
        if (!sound) {
            bool isNew = missing.insert(path).second;
            if (isNew) Log(LogLevel::Warning, "a placeholder for \"" + path + "\": " + (exists ? "it cannot be read" : "no such sound"));
            sound = Sound::Silence(1, NameOf(path));
        }
        cache[path] = sound.data;
        return sound;
    }

  private:
    // Prefers the application's own file to a loaded package.
    static MediaSource FindSource(const std::string& path) {
        MediaSource source{.address = FindFile(path)};
        if (!source.address.empty()) return source;
        std::optional<std::string> packed = Packages::Read(AssetKind::Sound, path);
        if (packed) source.bytes = std::make_shared<const std::string>(std::move(*packed));
        return source;
    }

    std::map<std::string, std::weak_ptr<const Sound::Data>> cache;
    std::set<std::string> missing; // The paths that have been logged.
};

Sound Sound::Decode(const MediaSource& source, std::string name) {
    auto data = std::make_shared<Data>();
    data->name = std::move(name);
    try {
        std::atomic<bool> isAbandoned = false;
        Decoder decoder(source, Track::Sound, isAbandoned);
        if (!decoder.HasTrack()) return {};
        data->length = decoder.Length();
        if (data->length <= MaxDecodedLength) data->length = DecodeAll(decoder, data->samples);
        if (data->length > MaxDecodedLength) {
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
