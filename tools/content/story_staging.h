// Decides where the speakers of a story stand, and writes the portrait commands that put them there.
#pragma once
#include <pugixml.hpp>
#include <string>
#include <vector>

namespace content {

// One character stands in the middle, and two stand left and right. A third takes the place of whoever spoke longest ago.
class StoryStaging {
  public:
    struct Figure {
        std::string who, portrait, position;
        // A figure that the script has placed keeps its position when another enters.
        bool isPinned = false;
    };

    // An empty portrait keeps the one that is shown, and an empty position leaves the choice to the staging.
    void Show(pugi::xml_node block, Figure figure, bool hops);
    // An empty name hides all.
    void Hide(pugi::xml_node block, const std::string& who);
    // Brings the stage to the state of another branch of the story, so that both can go on together.
    void Match(pugi::xml_node block, const StoryStaging& other);

    // Forgets the figures, after a command that has removed them.
    void Forget() { figures.clear(); }

    // Returns null for a character who is not on the stage.
    const Figure* Find(const std::string& who) const;

  private:
    std::string MakeRoom(pugi::xml_node block);
    const Figure* At(const std::string& position) const;

    std::vector<Figure> figures; // The last has spoken last.
};

// Appends an element with these attributes.
pugi::xml_node AddElement(pugi::xml_node parent, const char* tag,
                          std::initializer_list<std::pair<const char*, std::string>> attributes = {});

} // namespace content
