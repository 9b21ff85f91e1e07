// A score as the synthesiser plays it, with the small inaccuracies of people.
#pragma once
#include "tools/content/music/score.h"

namespace content {

struct Performance {
    struct Channel {
        // The sound's place in the sound font.
        int bank, program;
        // These three are MIDI controllers, from 0 to 127.
        int volume, pan, reverb;

        auto operator<=>(const Channel&) const = default;
    };

    // A key that is struck, or released if the velocity is 0.
    struct Event {
        int frame;
        int channel, key, velocity;

        auto operator<=>(const Event&) const = default;
    };

    explicit Performance(const Score& score);
    // Returns a text that changes whenever the music does.
    std::string Fingerprint() const;
    // Returns the music as interleaved stereo samples. It can follow itself: what still sounds at its end is mixed into its beginning.
    // Throws std::runtime_error.
    std::vector<float> Render() const;

    std::vector<Channel> channels;
    // In the order in which they happen.
    std::vector<Event> events;
    int frameCount;

  private:
    int FindOrAddChannel(const Score::Player& player);
    void AddNotes(const Score& score, const Score::Player& player);
};

} // namespace content
