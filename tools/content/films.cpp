/*
 * Turns tables of shots into films and their captions, then renders a film when its fingerprint
 * has changed. ReadShot settles a shot's length before the next row takes its start from the end
 * of this one, so rows must come in film order. Captions are collected in the same pass from those
 * times. Make prepares one renderer per shot, and inside MakeIfChanged the sound is mixed and
 * Encode uses the renderers up from the front.
 */
#include "tools/content/films.h"
#include "engine/data/words.h"
#include "tools/content/media_file.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <deque>

namespace content {

// Raise this when the same shots should give a different film: it makes every film be rendered again.
constexpr const char* RendererVersion = "1";
constexpr const char* DefaultCaptionTable = "MTF_String_Reward_Video";
constexpr double DissolveSeconds = .3, SoundFadeSeconds = .5;
constexpr int PlaceholderWidth = 360, PlaceholderHeight = 640, PlaceholderSeconds = 2;

// Returns a time as SubRip writes it, 00:01:02,500.
static std::string TimeStamp(double seconds) {
    // Rounding comes before the split so that a carry reaches the seconds: 1.9996 becomes 2000
    // milliseconds and then 00:00:02,000.
    long milliseconds = std::lround(seconds * 1000);
    char text[32];
    std::snprintf(text, sizeof text, "%02ld:%02ld:%02ld,%03ld", milliseconds / 3'600'000, milliseconds / 60'000 % 60,
                  milliseconds / 1000 % 60, milliseconds % 1000);
    return text;
}

// Adds the sound to a mono mix.
static void MixInto(std::vector<float>& mixed, const Audio& sound, double startSeconds) {
    // Both halves of a stereo pair land on one mono sample at half strength: samples 10 and 11 add
    // to start + 5. What runs past the end of the mix is dropped.
    size_t start = size_t(startSeconds * SoundRate), channels = size_t(sound.channels);
    for (size_t i = 0; i < sound.samples.size() && start + i / channels < mixed.size(); ++i)
        mixed[start + i / channels] += sound.samples[i] / float(channels);
}

// Each shot dissolves out of the last frame of the one before it.
static void Encode(const std::vector<Shot>& film, std::deque<ShotRenderer>& renderers, const Audio& sound, const Path& file) {
    // The first shot sets the size that later ones must match. The renderers must stand in film
    // order.
    Bitmap frame = renderers.front().Frame(0), previousShot;
    int width = frame.width, height = frame.height;
    size_t current = 0;
    auto draw = [&](int index) -> const unsigned char* {
        double time = double(index) / FilmRate;
        // Frames are asked for in rising order, so a shot that is left is not needed again. The
        // frame still held here is the last one drawn before the cut. The final shot stays current
        // even if rounding puts a frame at its end.
        while (time >= film[current].End() && current + 1 < film.size()) {
            previousShot = frame;
            renderers.pop_front(); // This frees the shot's stills.
            ++current;
        }
        time -= film[current].start;
        frame = renderers.front().Frame(time);
        if (frame.width != width || frame.height != height)
            throw ContentError{film[current].recipe.file, film[current].recipe.line, "expected all shots of a film to have one size"};
        // The old frame's weight falls from 1 at the cut to 0 after DissolveSeconds; .15 seconds
        // into the shot it is .5.
        if (current > 0 && time < DissolveSeconds) Paint(frame, previousShot, {}, 1 - time / DissolveSeconds);
        return frame.pixels.data();
    };
    WriteMedia(file, sound, {width, height, int(std::lround(film.back().End() * FilmRate)), draw});
}

Films::Films(ContentBuilder& builder, const Pictures& pictures, const Sounds& sounds)
    : builder(builder), pictures(pictures), sounds(sounds) {
    for (const Path& file : builder.Files("films", ".txt")) builder.Try([&] { AddShots(ReadTable(file)); });
}

void Films::AddShots(const TextTable& table) {
    for (const TextTable::Row& row : table.rows) ReadShot(table, row);
}

void Films::ReadShot(const TextTable& table, const TextTable::Row& row) {
    Shot shot{.recipe = ReadRecipe(table, row),
              .camera = ReadCameraMove(table, row),
              .seconds = table.Number(row, "Seconds"),
              .sound = OptionalCell(table, row, "Sound")};
    // A film of .02 seconds would round to 0 frames, which WriteMedia takes for a sound without
    // pictures.
    if (shot.seconds < 1.0 / FilmRate)
        throw ContentError{table.file, row.line, "expected Seconds to last a frame or more, found " + table.Text(row, "Seconds")};
    if (!shot.sound.empty() && !sounds.Has(shot.sound))
        throw ContentError{table.file, row.line, "expected a sound in sounds, found " + shot.sound};

    if (!OptionalCell(table, row, "EN").empty()) SetLine(shot, ReadLocalizedText(table, row));

    // The entry is created after the checks above and filled at once, so no film is empty. Encode
    // and MixSound rely on that when they call back().
    std::vector<Shot>& film = films[table.Text(row, "Film")];
    if (!film.empty()) shot.start = film.back().End();
    film.push_back(shot);
    if (!shot.line.empty()) AddCaption(table, row, film);
}

// The shot is lengthened if its line needs more time.
void Films::SetLine(Shot& shot, LocalizedText line) const {
    shot.line = std::move(line);
    shot.seconds = std::max(shot.seconds, Shot::LeadIn + LongestReadingTime(shot.line) + Shot::LeadOut);
    // The pointer leads into the characters of sounds, which must outlive the films. Without a
    // match no speaker is set here, but the caption is still made.
    auto speaker = sounds.Characters().find(FindSpeaker(shot.recipe));
    if (speaker != sounds.Characters().end()) shot.speaker = &speaker->second;
}

// The caption belongs to the film's latest shot. Each feature that plays the film reads its own table.
void Films::AddCaption(const TextTable& table, const TextTable::Row& row, const std::vector<Shot>& film) {
    const Shot& shot = film.back();
    TextTable caption{.file = table.file, .columns = {"FILE_NAME", "STR_KEY", "SEQUENCE", "START_TIME/END_TIME"}};
    // SEQUENCE counts shots from 1, silent ones too: a line in the third shot gets 3 even if it is
    // the first one spoken.
    std::vector<std::string> cells = {Path(table.Text(row, "Film")).filename(), "", std::to_string(film.size()),
                                      TimeStamp(shot.start) + "/" + TimeStamp(shot.End())};
    for (const auto& [language, text] : shot.line) {
        caption.columns.push_back(language);
        cells.push_back(text);
    }
    caption.rows.push_back({row.file, row.line, cells});
    std::string names = OptionalCell(table, row, "Captions", DefaultCaptionTable);
    for (std::string_view name : engine::Words(names)) {
        caption.name = name;
        captions.push_back(caption);
    }
}

std::vector<std::string> Films::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, film] : films) names.push_back(name);
    return names;
}

std::vector<float> Films::MixSound(const std::vector<Shot>& film) const {
    std::vector<float> mixed(size_t(film.back().End() * SoundRate));
    for (const Shot& shot : film) {
        // A sound longer than its shot plays on under the next ones, at most to the end of the
        // film.
        if (!shot.sound.empty()) MixInto(mixed, sounds.Play(shot.sound), shot.start);
        if (shot.speaker) MixInto(mixed, {.samples = shot.speaker->Speak(shot.line)}, shot.start + Shot::LeadIn);
    }
    for (size_t i = 0; i < mixed.size(); ++i) {
        // The fade covers the last 22050 samples: with 11025 left the factor is .5, and earlier
        // min holds it at 1. Overlapping sounds can add up to more than 1, hence the clamp.
        double fade = std::min(1.0, double(mixed.size() - i) / (SoundFadeSeconds * SoundRate));
        mixed[i] = std::clamp(float(mixed[i] * fade), -1.f, 1.f);
    }
    return mixed;
}

void Films::Make(const std::string& name, const Path& output) const {
    const std::vector<Shot>& film = films.at(name);
    std::deque<ShotRenderer> renderers;
    std::string fingerprint = RendererVersion;
    for (const Shot& shot : film) {
        fingerprint += renderers.emplace_back(pictures, shot).Fingerprint();
        if (!shot.sound.empty()) fingerprint += sounds.Fingerprint(shot.sound);
    }
    builder.MakeIfChanged(output, fingerprint, [&] { Encode(film, renderers, {.samples = MixSound(film)}, builder.out / output); });
}

void Films::MakePlaceholder(const std::string& name, const Path& output) const {
    builder.ReportPlaceholder(name);
    std::string svg = PlaceholderSvg(name, PlaceholderWidth, PlaceholderHeight);
    // The drawing is its own fingerprint. Only frame 0 returns pixels; null makes WriteMedia
    // repeat it for the other 47.
    builder.MakeIfChanged(output, svg, [&] {
        Bitmap still = RenderSvg(svg, name);
        auto draw = [&](int index) { return index == 0 ? still.pixels.data() : nullptr; };
        WriteMedia(builder.out / output, {.samples = std::vector<float>(PlaceholderSeconds * SoundRate)},
                   {still.width, still.height, PlaceholderSeconds * FilmRate, draw});
    });
}

} // namespace content
