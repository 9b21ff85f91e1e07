// Effects and voices, from the tables in sounds/, and music, from the scores in music/.
//
//     Sound | Wave | Attack | Fade | Beat | Volume | Notes        A row is a track (see engine/media/synthesizer.h),
//     sounds/effects/ring | bell | 0 | 0.4 | 0.1 | 40 | E6 B6*2   and the rows of one name play together.
//
//     Sound | Who | KR | EN | JP                                  A row is a line that a character babbles.
//
// music/lobby.txt makes sounds/music/lobby (see music/README.md).
#pragma once
#include "engine/media/synthesizer.h"
#include "tools/content/cast.h"
#include "tools/content/media_file.h"
#include "tools/content/music/performance.h"
#include <memory>

namespace content {

class Sounds {
  public:
    explicit Sounds(ContentBuilder& builder);
    // Adds a spoken line that is written at the given place. It throws ContentError for an unknown speaker or a name in use.
    void AddVoice(const std::string& name, const std::string& speaker, const LocalizedText& text, const Path& file, int line);

    const Cast& Characters() const { return cast; }

    bool Has(const std::string& name) const { return recipes.contains(name); }

    std::vector<std::string> Names() const;
    Audio Play(const std::string& name) const;
    // Returns a text that changes whenever the sound does.
    std::string Fingerprint(const std::string& name) const;
    // Writes the sound to a file of the output folder, unless that file is up to date.
    void Make(const std::string& name, const Path& output) const;

  private:
    struct Recipe {
        Path file;
        int line;
        // Everything that the samples depend on, as one text.
        std::string source;
        std::vector<engine::SynthTrack> tracks;
        const Character* speaker = nullptr;
        LocalizedText text;
        std::shared_ptr<const Performance> music;
    };

    void AddMusic(const Path& file);
    void AddTrack(const TextTable& table, const TextTable::Row& row);
    ContentError NameInUse(const std::string& name, const Path& file, int line) const;

    ContentBuilder& builder;
    Cast cast;
    std::map<std::string, Recipe> recipes;
};

} // namespace content
