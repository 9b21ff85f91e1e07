// Sounds. A short one is decoded whole; of a long one, as music is, only the file is kept and decoded while it plays.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace engine {

class Sound { // a value: copies share their data
  public:
    Sound() = default;
    static Sound Load(std::string path); // an ogg, mp3, wav or m4a file; none, and a log line: not readable
    static Sound Read(std::shared_ptr<const std::string> file, std::string name); // the same from memory
    static Sound Silence(double seconds, std::string name); // in place of one that nobody has made yet
    // Makes a sound of mono samples at the mixer's rate, SoundRate.
    static Sound FromSamples(std::span<const float> mono, std::string name);
    // Makes a sound of one recipe line (see synthesizer.h). A line that is no recipe is logged and gives a null sound.
    static Sound Synthesize(const std::string& recipe);

    explicit operator bool() const { return bool(data); }

    bool operator==(const Sound&) const = default;
    const std::string& Name() const; // its file's, without folder and ending
    double Length() const; // in seconds

  private:
    friend class Voice;
    friend struct BuiltInSounds;
    struct Data;
    static Sound Decode(const struct MediaSource& source, std::string name);
    std::shared_ptr<const Data> data;
};

bool Parse(std::string_view path, Sound& sound); // a built-in one, with or without its ending

} // namespace engine
