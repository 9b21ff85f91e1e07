#include "tools/content/films.h"

#include <glib.h>

#include <algorithm>
#include <utility>

#include "tools/content/media_file.h"

namespace content {

namespace {

constexpr int Width = 720, Height = 1280;
constexpr double Fade = .5;

std::string Escaped(const std::string& text) {
    char* escaped = g_markup_escape_text(text.c_str(), -1);
    std::string copy = escaped;
    g_free(escaped);
    return copy;
}

} // namespace

Films::Films(ContentBuilder& builder, const Pictures& pictures, const Sounds& sounds)
    : builder(builder), pictures(pictures), sounds(sounds) {
    for (const Path& file : builder.Files("films", ".txt"))
        builder.Try([&] {
            TextTable table = ReadTable(file);
            for (const TextTable::Row& row : table.rows) {
                auto cell = [&](const char* column) { return row.cells[table.Need(column)]; };
                Recipe recipe{
                    file, row.line, cell("Picture"), cell("Title"), cell("Ground"), cell("Sound"), std::atof(cell("Seconds").c_str())};
                if (recipe.seconds <= 0) throw ContentError{file, row.line, "expected a number of Seconds, found " + cell("Seconds")};
                if (!pictures.Has(recipe.picture)) throw ContentError{file, row.line, "expected a picture in art, found " + recipe.picture};
                if (!recipe.sound.empty() && !sounds.Has(recipe.sound))
                    throw ContentError{file, row.line, "expected a sound in sounds, found " + recipe.sound};
                recipes[cell("Film")] = recipe;
            }
        });
}

std::vector<std::string> Films::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, recipe] : recipes) names.push_back(name);
    return names;
}

void Films::Make(const std::string& name, const Path& made) const {
    const Recipe& recipe = recipes.at(name);
    if (!builder.IsFresh(made, {recipe.file, pictures.File(recipe.picture)})) Shoot(recipe, made);
}

void Films::Stand(const std::string& name, const Path& made) const {
    builder.Lacks(name);
    if (!builder.IsFresh(made, {})) Shoot({.title = Path(name).filename(), .ground = "#F0E3DA"}, made);
}

void Films::Shoot(const Recipe& recipe, const Path& made) const {
    std::string picture;
    if (!recipe.picture.empty()) {
        Drawing drawing = pictures.Draw(recipe.picture);
        std::string png = ToPng(drawing);
        char* text = g_base64_encode(reinterpret_cast<const guchar*>(png.data()), png.size());
        picture = std::string("<image x='110' y='320' width='500' height='500' href='data:image/png;base64,") + text + "'/>";
        g_free(text);
    }
    double size = std::min(96.0, 1100.0 / std::max<size_t>(recipe.title.size(), 1));
    Drawing still =
        pictures.Draw("<svg xmlns='http://www.w3.org/2000/svg' width='" + std::to_string(Width) + "' height='" + std::to_string(Height) +
                          "'><rect width='100%' height='100%' fill='" + Escaped(recipe.ground) + "'/>" + picture +
                          "<text x='360' y='960' text-anchor='middle' font-family='Noto Sans' font-weight='800' font-size='" +
                          std::to_string(size) + "' class='ink'>" + Escaped(recipe.title) + "</text></svg>",
                      recipe.file);

    std::vector<unsigned char> frame(still.pixels.size());
    double shown = -1;
    auto draw = [&](int i) -> const unsigned char* {
        double t = double(i) / FilmRate, light = std::clamp(std::min(t, recipe.seconds - t) / Fade, 0.0, 1.0);
        if (light == std::exchange(shown, light)) return nullptr;
        std::transform(still.pixels.begin(), still.pixels.end(), frame.begin(),
                       [&](unsigned char c) { return (unsigned char)(c * light); });
        return frame.data();
    };
    std::vector<float> sound(size_t(recipe.seconds * SoundRate));
    if (!recipe.sound.empty()) {
        std::vector<float> played = sounds.Play(recipe.sound);
        std::copy_n(played.begin(), std::min(played.size(), sound.size()), sound.begin());
    }
    WriteMedia(builder.Out / made, sound, {Width, Height, int(recipe.seconds * FilmRate), draw});
}

} // namespace content
