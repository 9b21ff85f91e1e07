/*
 * Turns tables, layouts, stories and phone talks into the files of the application, the packages
 * and the single downloads. AddRowsTo runs first and fills the tables, the stories and the
 * attachments, which Make then reads. Before RunJobs, Make mostly records work: it queues jobs and
 * collects package members in packages and tags in downloads. RunJobs must come before
 * WritePackages, which reads the finished files back, and WriteList comes last because it hashes
 * what the others wrote. Two sets keep the steps apart: scheduled holds the outputs that have a
 * job, and listedFiles tells AddUnlisted what already has a place.
 */
#include "tools/content/resources.h"
#include "engine/data/hash.h"
#include "engine/data/json.h"
#include "engine/data/manifest.h"
#include "tools/content/script_reader.h"
#include <algorithm>
#include <fnmatch.h>

namespace content {

using engine::AssetKind;
using engine::Json;

const Path Downloads = "cdn/resources/android";

// The name matters only for endings that are not listed here, such as the xml of a layout.
// UI/scenes/Login is then a Scene and UI/common/Button a Template. The test minds case, and an
// asset name keeps the case of its folders unless it has a package of its own.
static AssetKind KindOf(const std::string& name, const std::string& ending) {
    if (ending == "png") return AssetKind::Sprite;
    if (ending == "sheet") return AssetKind::Sheet;
    if (ending == "ogg") return AssetKind::Sound;
    if (ending == "mp4") return AssetKind::Bytes;
    if (ending == "txt") return AssetKind::Text;
    return name.starts_with("UI/scenes/") || name.starts_with("mission/") ? AssetKind::Scene : AssetKind::Template;
}

// Calls the function with each value of an attribute in a layout, and its line. A value that begins with $ is a parameter of the layout,
// and is left out. So are elements that do not begin as asked.
template <class F> static void ForEachValue(const std::string& layout, const std::string& attribute, F visit, std::string element = "<") {
    // The leading space keeps a longer name with the same end from matching: a search for key does
    // not stop at hotkey="...".
    std::string start = " " + attribute + "=\"";
    for (size_t at = layout.find(start); at != layout.npos; at = layout.find(start, at)) {
        // The nearest < before the attribute opens its element. The default "<" accepts any
        // element, while "<Use " with its space does not accept <UserPanel.
        bool isMeant = layout.compare(layout.rfind('<', at), element.size(), element) == 0;
        // This moves to the first character of the value. The next search starts from here too;
        // without the step it would find the same attribute again without end.
        at += start.size();
        std::string value = layout.substr(at, layout.find('"', at) - at);
        if (isMeant && !value.empty() && value[0] != '$') visit(value, LineAt(layout, ptrdiff_t(at)));
    }
}

// Makes the picture or film, or a placeholder if nobody has written it yet.
static void MakeOrReplace(const auto& maker, const std::string& name, const Path& output) {
    // Pictures and films both come through here, so both need Has, Make and MakePlaceholder with
    // the same parameters.
    if (maker.Has(name)) maker.Make(name, output);
    else maker.MakePlaceholder(name, output);
}

// Returns the pictures that a layout names by their recipe, in any attribute or as the default of a parameter.
static std::vector<std::string> KitPicturesIn(const std::string& layout) {
    std::vector<std::string> names;
    // The search starts at 1 because the test below looks at the character before the match. A
    // prefix counts only right after a quote or an equals sign, so one in the middle of a longer
    // value is skipped. The name runs up to the next quote.
    for (size_t at = layout.find(Pictures::KitPrefix, 1); at != layout.npos; at = layout.find(Pictures::KitPrefix, at + 1))
        if (layout[at - 1] == '"' || layout[at - 1] == '=') names.push_back(layout.substr(at, layout.find('"', at) - at));
    return names;
}

// For the path UI/common/icons and the name Star, the asset is UI/common/icons/Star and the
// package is ui/common. Costumes lose their subfolders: costumes/a/b with the name Hat gives the
// package costumes and the asset costumes/Hat, so their names must differ across those folders.
PackageLocation PackageLocation::Of(std::string path, std::string name) {
    if (path.starts_with("costumes")) path = path.substr(0, path.find('/'));
    bool isLargeCard = path.starts_with("cards") && path.ends_with("normal");
    bool isAlbumPicture = path.starts_with("photo_albums") && path.ends_with("origins");
    bool hasOwnPackage = isLargeCard || isAlbumPicture || path.starts_with("mobile_event");
    // Here the name is put in lower case and becomes the last folder as well as the asset. The
    // path cards/12/normal with the name Big gives the package cards/12/normal/big and the asset
    // cards/12/normal/big/big.
    if (hasOwnPackage) {
        name = engine::ToLower(name);
        path += "/" + name;
    }
    // The asset name is taken before the path is cut, so that it keeps all its folders and their
    // case.
    std::string asset = path + "/" + name;
    // Without a second slash the whole path is kept, so UI/common becomes ui/common. Without any
    // slash, first + 1 wraps to 0 and the second search finds nothing either.
    size_t first = path.find('/'), second = path.find('/', first + 1);
    std::string top = engine::ToLower(path.substr(0, first));
    // Only these trees are grouped by their first two folders; elsewhere the path itself is the
    // package. Fx_Kesh/hit and Fx/hit both end up in the package fx/hit, while their assets keep
    // different names.
    if (top == "ui" || top == "fx" || top == "fx_kesh") {
        path = engine::ToLower(path.substr(0, second));
        if (top == "fx_kesh") path.replace(0, top.size(), "fx");
    }
    return {path, asset};
}

void Resources::AddRowsTo(Tables& tables) {
    for (const TextTable& rows : pictures.ResourceRows()) builder.Try([&] { tables.AddRows(rows); });
    ScriptVocabulary vocabulary{sounds, pictures.Kit()};
    // Compiled stories are kept for AddStory, which packs them once the tables are done. Each
    // script has its own Try, so a fault in one does not take the others with it.
    for (const Script& script : ReadScripts(builder, vocabulary))
        if (script.kind == Script::Kind::Story)
            builder.Try([&] { tables.AddStrings(stories.emplace_back(CompileStory(builder, script, vocabulary)).strings); });
        else builder.Try([&] { AddPhoneEvent(script, tables); });
    // This follows the scripts, since a phone talk may add shots to the films.
    for (const TextTable& captions : films.Captions()) builder.Try([&] { tables.AddStrings(captions); });
}

// Rows and strings go to the tables at once. Voices, attachments and shots are only noted here,
// for the jobs and rows that Make handles later.
void Resources::AddPhoneEvent(const Script& script, Tables& tables) {
    PhoneEvent event = CompilePhoneEvent(script, sounds.Characters());
    for (const TextTable& rows : event.rows) tables.AddRows(rows);
    for (const TextTable& strings : event.strings) tables.AddStrings(strings);
    for (const PhoneEvent::Voice& voice : event.voices) sounds.AddVoice(voice.name, voice.speaker, voice.text, script.file, voice.line);
    // AddResource looks this name up as path/name of a row, with the sprite if there is one, so
    // both must be spelled alike. A later attachment of the same name replaces the earlier one.
    for (const PhoneEvent::Attachment& attachment : event.attachments) attachments[attachment.name] = attachment;
    films.AddShots(event.film);
}

void Resources::Make(const Tables& tables) {
    AddLayouts(tables);
    // Files keep their folders below builtin, so CorvaneS/a.json lands at builtin/CorvaneS/a.json.
    for (const Path& file : builder.Files("CorvaneS", ".json")) // The settings of the publisher's SDK.
        builder.Write("builtin" / file.lexically_relative(builder.source), ReadFile(file));
    for (const Path& file : builder.Files("Lua", ".txt"))
        builder.Write("builtin" / file.lexically_relative(builder.source), ReadFile(file));
    for (const StoryScene& story : stories) builder.Try([&] { AddStory(story); });
    // A faulty row is given up alone, and the rows after it are still placed.
    if (const TextTable* table = tables.Find("ResourceData"))
        for (const TextTable::Row& row : table->rows) builder.Try([&] { AddResource(*table, row); });
    // This needs the complete listedFiles and shownPictures, so it follows the layouts, stories
    // and rows. Earlier, it would also build into the application what a row places elsewhere.
    AddUnlisted();
    builder.RunJobs();
    WritePackages();
    WriteList();
}

// The game reads layouts from the application while they are there, and from their packages where it looks for packages.
void Resources::AddLayouts(const Tables& tables) {
    for (const Path& file : builder.Files("", ".xml")) {
        Path name = file.lexically_relative(builder.source);
        std::string layout = ReadFile(file);
        // A sprite that neither a row nor a recipe covers still gets a file: AddUnlisted makes a
        // placeholder for it.
        ForEachValue(layout, "sprite", [&](const std::string& sprite, int) { shownPictures.insert(sprite); });
        for (const std::string& picture : KitPicturesIn(layout)) {
            shownPictures.insert(picture);
            // The quote is part of the search so that the line is not that of a longer name with
            // the same beginning.
            pictures.NoteUse(picture, file, LineAt(layout, ptrdiff_t(layout.find(picture + '"'))));
        }
        // A missing text is reported, not thrown, so the other values of the layout are checked
        // too and the layout is still written.
        auto needText = [&](const std::string& key, int line) {
            if (!tables.HasText(key)) builder.ReportError({file, line, "expected the key of a text, found " + key});
        };
        for (const char* attribute : {"key", "stringCode"}) ForEachValue(layout, attribute, needText);
        // A class may have fields of these names, which hold paths.
        for (const char* parameter : {"title", "hint"}) ForEachValue(layout, parameter, needText, "<Use ");
        ForEachValue(layout, "sound", [&](const std::string& sound, int line) {
            if (!tables.HasRow("SoundData", sound)) builder.ReportError({file, line, "expected an ID of SoundData, found " + sound});
        });
        builder.Write("builtin" / name, layout);
        std::string top = engine::ToLower(name.begin()->string());
        // Layouts of other folders stay in the application only. Those of UI and Fx_Kesh go into a
        // package as well, which takes its bytes from the copy in builtin.
        if (top != "ui" && top != "fx_kesh") continue;
        PackageLocation location = PackageLocation::Of(name.parent_path(), name.stem());
        packages[location.package].push_back({location.asset, "xml", "builtin" / name});
    }
}

// A row with the path album/trip, the name day, the sprite 3 and the ending png has the source
// album/trip/day/3 and the file album/trip/day/3.png. With the sprite empty or 0 they are
// album/trip/day and album/trip/day.png.
void Resources::AddResource(const TextTable& table, const TextTable::Row& row) {
    std::string path = table.Text(row, "str_Resource_Path"), name = table.Text(row, "str_Resource_Name");
    std::string ending = table.Text(row, "str_Resource_Extension"), origin = table.Text(row, "From");
    std::string sprite = table.Text(row, "str_Sprite_Name");
    std::string spritePath = sprite.empty() || sprite == "0" ? "" : "/" + sprite; // A sheet is a folder of pictures.
    std::string source = path + "/" + name + spritePath;
    std::string file = source + "." + ending;
    // Sounds have no placeholder, so a missing one must stop the row here, before anything is
    // noted or queued.
    if (ending == "ogg" && !sounds.Has(source)) throw ContentError{row.file, row.line, "expected a sound of sounds/, found " + source};
    pictures.NoteUse(source, row.file, row.line);
    std::vector<std::string> tags{"resources/id/" + table.Text(row, "ID")};
    // Only the source changes. The output keeps the name from the row, which was put into file
    // above, while its content comes from the picture, film or sound that the attachment points
    // to.
    if (auto attachment = attachments.find(source); attachment != attachments.end()) {
        source = attachment->second.source;
        tags.insert(tags.end(), attachment->second.tags.begin(), attachment->second.tags.end());
    }
    // This uses the source after the swap, because AddUnlisted goes by the names of sources. It
    // would otherwise build the original of an attachment into the application too.
    listedFiles.insert(source + "." + ending);
    // The tags are not used here, as a built-in file is not in the list of downloads.
    if (origin == ResourceOrigin::BuiltIn) {
        Make(source, ending, "builtin/" + file);
    } else if (origin == ResourceOrigin::InPackage) {
        // The sprite is left out of the location and added to the asset below, so the pictures of
        // one sheet share a package.
        PackageLocation location = PackageLocation::Of(path, name);
        // This test must come before Make, which puts the output into scheduled. After it the test
        // would always fail and the package would stay without the file. A second row for the same
        // file adds only its tags.
        if (!scheduled.contains("packed/" + file))
            packages[location.package].push_back({location.asset + spritePath, ending, "packed/" + file});
        Make(source, ending, "packed/" + file);
        downloads[location.package].insert(tags.begin(), tags.end());
    } else if (origin == ResourceOrigin::OwnFile) {
        Make(source, ending, Downloads / file);
        downloads[file].insert(tags.begin(), tags.end());
    } else {
        throw ContentError{row.file, row.line, "expected From to be 1, 2 or 4, found " + origin};
    }
}

// Portraits and backdrops are built in, because many stories share them. All else is fetched by the story's name.
void Resources::AddStory(const StoryScene& story) {
    // The reference stays valid while other packages are added, since elements of a std::map do
    // not move.
    std::vector<Packed>& package = packages[story.package];
    auto addText = [&](const std::string& name, const std::string& ending, const std::string& text) {
        Path file = Path("packed") / story.package / (name + "." + ending);
        builder.Write(file, text);
        package.push_back({story.package + "/" + name, ending, file});
    };
    addText(story.name, "xml", story.layout);
    // Each story package carries its own copy of this text, under the asset name script.
    addText("script", "txt", ReadFile(builder.source / StoryScene::LuaFile));
    downloads[story.package].insert(story.name);
    // Nothing is packed for these pictures. AddUnlisted builds in those that no row or story has
    // listed.
    shownPictures.insert(story.pictures.begin(), story.pictures.end());
    shownPictures.insert(StoryScene::PortraitMask);
    // One picture is packed under the name of each mask. Its file comes from AddUnlisted, so
    // ResourceData must not place the portrait mask elsewhere.
    for (const std::string& mask : story.masks)
        package.push_back({mask, "png", std::string("builtin/") + StoryScene::PortraitMask + ".png"});

    // The voice must be known to sounds before its job runs. Its entry in listedFiles keeps
    // AddUnlisted, which goes through all sounds, from building it in a second time.
    for (const StoryScene::Voice& voice : story.voices) {
        sounds.AddVoice(voice.name, voice.speaker, voice.text, story.file, voice.line);
        listedFiles.insert(voice.name + ".ogg");
        Make(voice.name, "ogg", "packed/" + voice.name + ".ogg");
        package.push_back({voice.name, "ogg", "packed/" + voice.name + ".ogg"});
    }
    for (const std::string& film : story.films) {
        // Only the last part of the film's name is used, in lower case: intro/Opening in the
        // folder f becomes f/opening.mp4. Films in one folder must differ in that part, because
        // Make keeps the first job for an output. Stories that share a film file add their tags to
        // the same entry.
        std::string file = story.filmFolder + "/" + engine::ToLower(Path(film).filename().string()) + ".mp4";
        listedFiles.insert(film + ".mp4");
        Make(film, "mp4", Downloads / file);
        downloads[file].insert(story.name);
    }
}

void Resources::AddUnlisted() {
    auto make = [&](const std::string& name, const char* ending) {
        if (!listedFiles.count(name + "." + ending)) Make(name, ending, "builtin/" + name + "." + ending);
    };
    for (const std::string& name : pictures.Names()) {
        make(name, "png");
        // Code asks the packages for the sheets that it names, so those pictures lie there too.
        bool isNamedByCode = name.starts_with("UI/") || name.starts_with("Fx_Kesh/");
        // A picture in listedFiles already has its place. The others are packed from the copy that
        // the line above builds in.
        if (!isNamedByCode || listedFiles.count(name + ".png")) continue;
        PackageLocation location = PackageLocation::Of(Path(name).parent_path(), Path(name).filename());
        packages[location.package].push_back({location.asset, "png", "builtin/" + name + ".png"});
    }
    // Most useful for pictures without a recipe, since those with one were handled above and Make
    // drops the repeats.
    for (const std::string& name : shownPictures) make(name, "png");
    for (const std::string& name : sounds.Names()) make(name, "ogg");
    for (const std::string& name : films.Names()) make(name, "mp4");
}

// The key is the output, not the name, so one picture can be made at several places. The jobs copy
// name and output because they run after the caller has returned; they also use this object, which
// must live until RunJobs is done.
void Resources::Make(const std::string& name, const std::string& ending, const Path& output) {
    bool isNew = scheduled.insert(output).second;
    if (!isNew) return; // Several ids may name the same file.
    if (ending == "png") builder.AddJob([=, this] { MakeOrReplace(pictures, name, output); });
    else if (ending == "ogg") builder.AddJob([=, this] { sounds.Make(name, output); });
    else if (ending == "mp4") builder.AddJob([=, this] { MakeOrReplace(films, name, output); });
    else throw ContentError{name + "." + ending, 1, "expected a png, an ogg or an mp4"};
}

void Resources::WritePackages() {
    // No package needs another, because all that layouts share is built in.
    engine::OrderedMap<std::string, std::vector<std::string>> dependencies;
    for (const auto& [package, members] : packages) {
        std::vector<engine::Asset> assets;
        for (const Packed& packed : members) {
            assets.push_back({KindOf(packed.name, packed.ending), packed.name, ReadFile(builder.out / packed.file)});
            // Making a picture may leave a sheet beside it, as a.sheet next to a.png. It is packed
            // under the picture's name, and only the kind tells them apart.
            Path sheet = Path(packed.file).replace_extension(".sheet");
            if (packed.ending == "png" && exists(builder.out / sheet))
                assets.push_back({AssetKind::Sheet, packed.name, ReadFile(builder.out / sheet)});
        }
        builder.Write(Downloads / (package + ".ab"), engine::Package::Write(assets));
        // Indexing is enough to create the entry. Without it, a package whose members brought no
        // tags would be missing from the list.
        downloads[package];
        dependencies[package];
    }
    builder.Write(Downloads / (std::string(engine::ManifestPackage) + ".ab"), engine::WriteManifest(dependencies));
    // The manifest is not in packages, so WriteList has to test for its name separately.
    downloads[engine::ManifestPackage];
}

void Resources::WriteList() {
    TextTable downloadTags = ReadTableWithFolder(builder.source / "downloads.txt");
    Json list = Json::List();
    for (auto& [file, tags] : downloads) {
        for (const TextTable::Row& row : downloadTags.rows) {
            bool matches = fnmatch(downloadTags.Text(row, "File").c_str(), file.c_str(), 0) == 0;
            if (!matches) continue;
            std::vector<std::string> rowTags = SplitWords(downloadTags.Text(row, "Tags"));
            tags.insert(rowTags.begin(), rowTags.end());
        }
        // The list and the keys of downloads name a package without its ending, but on disk it has
        // one: ui/common is read from ui/common.ab.
        bool isPackage = packages.count(file) || file == engine::ManifestPackage;
        std::string bytes = ReadFile(builder.out / Downloads / (file + (isPackage ? ".ab" : "")));
        list.Add(Json::Object({{"Hash", engine::Md5(bytes)},
                               {"Filename", file},
                               {"Size", long(bytes.size())},
                               {"IsAssetBundle", isPackage},
                               {"Tags", Json::List({tags.begin(), tags.end()})}}));
    }
    builder.Write(Downloads / "resources_list.json", list.Print());
}

// The tables are checked only after the scripts have added their rows and strings. Make comes last
// because the layouts look up texts and sounds in the tables. An exception that reaches this Try
// skips the steps after it.
void BuildAll(ContentBuilder& builder) {
    builder.Try([&] {
        Tables tables(builder);
        Resources resources(builder);
        resources.AddRowsTo(tables);
        tables.Check();
        tables.Write();
        resources.Make(tables);
    });
}

} // namespace content
