#include "tools/content/sounds.h"

namespace content {

namespace {

// Raise this when the same recipe should give different samples: it makes every sound be rendered again.
constexpr const char* RendererVersion = "1";

} // namespace

Sounds::Sounds(ContentBuilder& builder) : builder(builder), cast(ReadCast(builder)) {
    for (const Path& file : builder.Files("sounds", ".txt"))
        builder.Try([&] {
            TextTable table = ReadTable(file);
            bool isSpoken = table.Find("Who") >= 0;
            for (const TextTable::Row& row : table.rows) {
                if (isSpoken) AddVoice(table.Text(row, "Sound"), table.Text(row, "Who"), ReadLocalizedText(table, row), file, row.line);
                else AddTrack(table, row);
            }
        });
    for (const Path& file : builder.Files("music", ".txt")) builder.Try([&] { AddMusic(file); });
}

void Sounds::AddMusic(const Path& file) {
    constexpr int ShortestMusic = 30; // In seconds. A shorter loop soon becomes tiresome.
    std::string name = "sounds/music/" + file.stem().string();
    if (Has(name)) throw NameInUse(name, file, 1);
    auto music = std::make_shared<Performance>(ReadScore(builder, file));
    recipes[name] = {.file = file, .line = 1, .source = music->Fingerprint(), .music = music};
    if (music->frameCount < ShortestMusic * SoundRate)
        throw ContentError{file, 1, "expected music of at least " + std::to_string(ShortestMusic) + " s"};
}

void Sounds::AddTrack(const TextTable& table, const TextTable::Row& row) {
    const std::string& name = table.Text(row, "Sound");
    Recipe& recipe = recipes.try_emplace(name, Recipe{row.file, row.line}).first->second;
    if (recipe.file != row.file) throw NameInUse(name, row.file, row.line);
    std::string line;
    for (const char* column : {"Wave", "Attack", "Fade", "Beat", "Volume"}) line += table.Text(row, column) + "|";
    line += table.Text(row, "Notes");
    recipe.source += line + "\n";
    try {
        recipe.tracks.push_back(engine::ParseSynthTrack(line));
    } catch (const engine::RecipeError& error) {
        builder.ReportError({row.file, row.line, error.what()});
    }
}

void Sounds::AddVoice(const std::string& name, const std::string& speaker, const LocalizedText& text, const Path& file, int line) {
    auto character = cast.find(speaker);
    if (character == cast.end()) throw ContentError{file, line, "expected a character of story/cast.txt, found " + speaker};
    if (Has(name)) throw NameInUse(name, file, line);
    const BabbleVoice& voice = character->second.voice;
    std::string source;
    for (double value : {voice.pitch, voice.range, voice.formants, voice.legato}) source += std::to_string(value) + " ";
    for (const auto& [language, translation] : text) source += translation + "\n";
    recipes[name] = {.file = file, .line = line, .source = source, .speaker = &character->second, .text = text};
}

ContentError Sounds::NameInUse(const std::string& name, const Path& file, int line) const {
    const Recipe& first = recipes.at(name);
    return {file, line, "expected each sound once, found " + name + " here and at " + builder.Locate(first.file, first.line)};
}

std::vector<std::string> Sounds::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, recipe] : recipes) names.push_back(name);
    return names;
}

Audio Sounds::Play(const std::string& name) const {
    const Recipe& recipe = recipes.at(name);
    if (recipe.speaker) return {.samples = recipe.speaker->Speak(recipe.text)};
    if (!recipe.music) return {.samples = engine::MixSynthTracks(recipe.tracks, SoundRate)};
    try {
        return {.channels = 2, .samples = recipe.music->Render()};
    } catch (const std::runtime_error& error) {
        throw ContentError{recipe.file, recipe.line, error.what()};
    }
}

std::string Sounds::Fingerprint(const std::string& name) const { return RendererVersion + name + recipes.at(name).source; }

void Sounds::Make(const std::string& name, const Path& output) const {
    const Recipe& recipe = recipes.at(name);
    bool isEmpty = recipe.music ? recipe.music->frameCount == 0 : !recipe.speaker && recipe.tracks.empty();
    if (isEmpty) return; // Its error has been reported.
    builder.MakeIfChanged(output, Fingerprint(name), [&] { WriteMedia(builder.out / output, Play(name)); });
}

} // namespace content
