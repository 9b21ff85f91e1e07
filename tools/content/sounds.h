// Sounds from recipes. A line is a voice; voices of one name sound together.
//
//     Sound        | Wave | Attack | Fade | Beat | Volume | Notes
//     effects/ring | bell | 0      | 0.4  | 0.1  | 40     | E6 B6*2 - C5+E5
//
// A note lasts a beat, or as many as its number says; - is a rest, + makes a chord. Notes that end in ... begin again
// until the longest voice is through: such a sound is music, and goes on from its end to its beginning.
#pragma once
#include "tools/content/text_table.h"

namespace content {

class Sounds {
  public:
    explicit Sounds(ContentBuilder& builder);

    bool Has(const std::string& name) const { return recipes.count(name); }

    std::vector<float> Play(const std::string& name) const { return Mix(recipes.at(name)); }

    // Returns a text that changes whenever the sound's recipe does.
    std::string Fingerprint(const std::string& name) const { return name + ReadFile(recipes.at(name).front().file); }

    void Make(const std::string& name, const Path& made) const;
    std::vector<std::string> Names() const;

  private:
    struct Voice {
        Path file;
        int line;
        std::string wave, notes;
        double attack, fade, beat, volume;
    };

    struct Note {
        double begin, length, pitch; // in seconds and in hertz
    };

    struct Part {
        std::vector<Note> notes;
        double length = 0;
        bool repeats = false;
    };

    using Signal = std::vector<float>;
    static Signal Mix(const std::vector<Voice>& voices);
    static Part Read(const Voice& voice); // throws ContentError
    static void Strike(Signal& mixed, const Voice& voice, const Note& note, double start);
    ContentBuilder& builder;
    std::map<std::string, std::vector<Voice>> recipes;
};

} // namespace content
