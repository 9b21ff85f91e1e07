#include "tools/content/sounds.h"
#include "tools/content/media_file.h"
#include <cmath>

namespace content {

namespace {

// Raise this when the same recipe should give different samples: it makes every sound be rendered again.
constexpr const char* RendererVersion = "1";
constexpr std::string_view MusicFolder = "sounds/music/";
constexpr int ShortestMusic = 30; // In seconds.
constexpr double MusicLevel = -23.3; // The root mean square in decibels, relative to full scale.

void NormalizeLoudness(std::vector<float>& samples) {
    double energy = 0;
    for (float sample : samples) energy += sample * sample;
    if (energy == 0) return;
    double gain = std::pow(10, MusicLevel / 20) / std::sqrt(energy / samples.size());
    for (float& sample : samples) sample = float(sample * gain);
}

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

std::vector<float> Sounds::Play(const std::string& name) const {
    const Recipe& recipe = recipes.at(name);
    if (recipe.speaker) return recipe.speaker->Speak(recipe.text);
    std::vector<float> samples = engine::MixSynthTracks(recipe.tracks, SoundRate);
    if (!name.starts_with(MusicFolder)) return samples;
    if (samples.size() < ShortestMusic * SoundRate)
        throw ContentError{recipe.file, recipe.line, "expected " + name + " to last at least " + std::to_string(ShortestMusic) + " s"};
    NormalizeLoudness(samples);
    return samples;
}

std::string Sounds::Fingerprint(const std::string& name) const { return RendererVersion + name + recipes.at(name).source; }

void Sounds::Make(const std::string& name, const Path& output) const {
    const Recipe& recipe = recipes.at(name);
    if (!recipe.speaker && recipe.tracks.empty()) return; // Its error has been reported.
    builder.MakeIfChanged(output, Fingerprint(name), [&] { WriteMedia(builder.Out / output, Play(name)); });
}

} // namespace content
