// Puts each picture, sound and film into the application, into a package, or beside the packages as a file of its own. The table
// ResourceData says where each belongs. Files that it does not name belong to the application.
#pragma once
#include "tools/content/films.h"
#include "tools/content/phone_event.h"
#include "tools/content/story_scene.h"
#include "tools/content/tables.h"

namespace content {

// The package of an asset, and its name there. Both follow from its path in the table.
struct PackageLocation {
    std::string package, asset;
    static PackageLocation Of(std::string path, std::string name);
};

class Resources {
  public:
    explicit Resources(ContentBuilder& builder) : builder(builder) {}

    // Adds the resource rows of the picture recipes, the captions of the films, and what the scripts make.
    // Call it before the tables are checked.
    void AddRowsTo(Tables& tables);
    void Make(const Tables& tables);

  private:
    struct Packed {
        std::string name, ending;
        Path file;
    };

    void AddPhoneEvent(const Script& script, Tables& tables);
    void AddResource(const TextTable& table, const TextTable::Row& row);
    void AddStory(const StoryScene& story);
    // Adds the assets that the table does not name.
    void AddUnlisted();
    // Adds a job that makes the file, unless there is one.
    void Make(const std::string& name, const std::string& ending, const Path& output);
    void AddLayouts(const Tables& tables);
    void WritePackages();
    void WriteList();

    ContentBuilder& builder;
    Pictures pictures{builder};
    Sounds sounds{builder};
    Films films{builder, pictures, sounds};
    std::vector<StoryScene> stories;
    std::set<Path> scheduled;
    // Maps a name to the attachment of a phone event.
    std::map<std::string, PhoneEvent::Attachment> attachments;
    // The pictures that layouts and stories show.
    std::set<std::string> shownPictures;
    // The sources that the table or a story places, with their extensions.
    std::set<std::string> listedFiles;
    std::map<std::string, std::vector<Packed>> packages;
    // Maps a file to its download tags. A package's name has no extension.
    std::map<std::string, std::set<std::string>> downloads;
};

// Builds the tables and the resources, in the order in which they need each other. Faults are reported to the builder.
void BuildAll(ContentBuilder& builder);

} // namespace content
