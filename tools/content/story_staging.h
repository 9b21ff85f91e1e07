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
        // After some answers of the last choice, the figure stands elsewhere, or is not on stage.
        bool mayStandElsewhere = false, mayBeAbsent = false;
    };

    // An empty portrait keeps the one that is shown, and an empty position leaves the choice to the staging.
    void Show(pugi::xml_node block, Figure figure, bool hops);
    // An empty name hides all.
    void Hide(pugi::xml_node block, const std::string& who);
    // Lets the story go on alike from this stage and from that of another branch. Both stay as they are until the next figure is shown.
    // Then, whoever stands on only one of them leaves.
    void Join(StoryStaging other);

    // Forgets the figures, after a command that has removed them.
    void Forget() { figures.clear(); }

    // Returns null for a character who is not on the stage.
    const Figure* Find(const std::string& who) const;

  private:
    // Brings the joined stages to one state, but leaves this character, who is about to be shown, as they are.
    void Settle(pugi::xml_node block, const std::string& who);
    std::string MakeRoom(pugi::xml_node block);
    const Figure* At(const std::string& position) const;

    std::vector<Figure> figures; // The last has spoken last.
};

// Appends an element with these attributes.
pugi::xml_node AddElement(pugi::xml_node parent, const char* tag,
                          std::initializer_list<std::pair<const char*, std::string>> attributes = {});

} // namespace content
