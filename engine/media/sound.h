// Sounds. Short ones are decoded when they are loaded. Long ones, such as music, are decoded while they play.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// A value whose copies share their data.
class Sound {
  public:
    Sound() = default;
    // Loads an ogg, mp3, wav or m4a file. One that cannot be read is logged and gives a null sound.
    static Sound Load(std::string path);
    // Like Load, for a file in memory.
    static Sound Read(std::shared_ptr<const std::string> file, std::string name);
    // Returns silence, as a placeholder for a missing sound.
    static Sound Silence(double seconds, std::string name);
    // Makes a sound of mono samples at the mixer's rate, SoundRate.
    static Sound FromSamples(std::span<const float> mono, std::string name);
    // Makes a sound of one recipe line (see synthesizer.h). A line that is no recipe is logged and gives a null sound.
    static Sound Synthesize(const std::string& recipe);

    explicit operator bool() const { return bool(data); }

    bool operator==(const Sound&) const = default;
    // Returns the file's name, without folder and extension.
    const std::string& Name() const;
    // Returns the length in seconds.
    double Length() const;

  private:
    friend class Voice;
    friend struct BuiltInSounds;
    struct Data;
    static Sound Decode(const struct MediaSource& source, std::string name);
    std::shared_ptr<const Data> data;
};

// Loads a built-in sound, named with or without its extension.
bool Parse(std::string_view path, Sound& sound);

} // namespace engine
