// A chord such as Am7 or D/F#, and what a player makes of it.
#pragma once
#include <string>
#include <vector>

namespace content {

class Chord {
  public:
    // Throws ScoreError.
    explicit Chord(const std::string& name);

    const std::string& Name() const { return name; }

    // Returns whether this MIDI key is one of the chord's notes, in any octave.
    bool Contains(int key) const;
    // Returns the key of a step: 1 is the bass note, as low as it lies at or above `lowest`. Steps 3, 5 and 7 are the chord's
    // notes above that, and 8 is its octave. Throws ScoreError for any other step.
    int Step(int step, int lowest) const;
    // Returns the keys of the close position that lies near `middle` and moves least from the previous one, which may be empty.
    std::vector<int> Voicing(int middle, const std::vector<int>& previous) const;

  private:
    std::string name;
    // The semitones of the chord's notes above its root.
    std::vector<int> intervals;
    // Both are semitones above C.
    int root, bass;
};

} // namespace content
