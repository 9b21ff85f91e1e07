// Short films from recipes: a picture with a title that comes and goes, and a sound.
//
//     Film               | Picture    | Title | Ground  | Seconds | Sound
//     Movie/Login/splash | brand/sign | quelt | #FFF7F0 | 3       | sounds/effects/shine
#pragma once
#include "tools/content/pictures.h"
#include "tools/content/sounds.h"

namespace content {

class Films {
  public:
    Films(ContentBuilder& builder, const Pictures& pictures, const Sounds& sounds);

    bool Has(const std::string& name) const { return recipes.count(name); }

    void Make(const std::string& name, const Path& made) const;
    void Stand(const std::string& name, const Path& made) const; // in for one that nobody has written yet: its name
    std::vector<std::string> Names() const;

  private:
    struct Recipe {
        Path file;
        int line = 1;
        std::string picture, title, ground, sound;
        double seconds = 2;
    };

    void Shoot(const Recipe& recipe, const Path& made) const;
    ContentBuilder& builder;
    const Pictures& pictures;
    const Sounds& sounds;
    std::map<std::string, Recipe> recipes;
};

} // namespace content
