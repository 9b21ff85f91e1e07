// Makes films from the art kit. A line of films/*.txt is a shot, and the lines of one name are a film:
//
//     Film        | Seconds | Camera | Scene          | Figures           | Sound              | EN
//     Movie/hello | 3       | in     | upright street | bexo wave talking | sounds/music/story | Hello!
//
// Figures blink, and one that is `talking` moves its mouth and babbles the line. The words become captions.
#pragma once
#include "tools/content/film_shot.h"
#include "tools/content/sounds.h"

namespace content {

class Films {
  public:
    Films(ContentBuilder& builder, const Pictures& pictures, const Sounds& sounds);

    // Adds the shots of a table in the form above. Throws ContentError.
    void AddShots(const TextTable& table);

    std::vector<std::string> Names() const;

    bool Has(const std::string& name) const { return films.contains(name); }

    // Returns the captions as string tables, each named after the table that the game looks for them in.
    const std::vector<TextTable>& Captions() const { return captions; }

    // Renders a film, unless nothing that it is made of has changed. Throws ContentError.
    void Make(const std::string& name, const Path& output) const;
    // Renders a short, silent film with the name of one that nobody has written yet.
    void MakePlaceholder(const std::string& name, const Path& output) const;

  private:
    void ReadShot(const TextTable& table, const TextTable::Row& row);
    void SetLine(Shot& shot, LocalizedText line) const;
    void AddCaption(const TextTable& table, const TextTable::Row& row, const std::vector<Shot>& film);
    std::vector<float> MixSound(const std::vector<Shot>& film) const;

    ContentBuilder& builder;
    const Pictures& pictures;
    const Sounds& sounds;
    std::map<std::string, std::vector<Shot>> films;
    std::vector<TextTable> captions;
};

} // namespace content
