#include "tools/content/sounds.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>

#include "tools/content/media_file.h"

namespace content {

namespace {

constexpr double Instant = 1e-6;

struct Partial {
    double pitch, loudness;
};

const std::map<std::string, std::vector<Partial>> waves{
    {"sine", {{1, 1}}},
    {"soft", {{1, 1}, {2, .35}, {3, .12}, {4, .05}}},
    {"reed", {{1, 1}, {2, .5}, {3, .33}, {4, .25}, {5, .2}, {6, .16}}},
    {"bell", {{1, 1}, {2, .4}, {2.76, .3}, {5.4, .12}}},
    {"pad", {{.997, .6}, {1, .6}, {1.004, .6}, {2, .2}}},
    {"noise", {}},
};

double Pitch(const std::string& name) { // "C#4"; 0: no such note
    static const std::string steps = "C D EF G A B";
    size_t step = name.empty() ? steps.npos : steps.find(name[0]);
    if (step == steps.npos || name[0] == ' ' || !std::isdigit(name.back())) return 0;
    int sharp = name.find('#') != name.npos;
    return 440 * std::pow(2, (int(step) + sharp - 9 + 12 * (name.back() - '0' - 4)) / 12.0);
}

} // namespace

Sounds::Sounds(ContentBuilder& builder) : builder(builder) {
    for (const Path& file : builder.Files("sounds", ".txt"))
        builder.Try([&] {
            TextTable table = ReadTable(file);
            for (const TextTable::Row& row : table.rows) {
                std::string wave = table.Text(row, "Wave");
                if (!waves.count(wave)) throw ContentError{file, row.line, "expected sine, soft, reed, bell, pad or noise, found " + wave};
                recipes[table.Text(row, "Sound")].push_back({file, row.line, wave, table.Text(row, "Notes"), table.Number(row, "Attack"),
                                                             table.Number(row, "Fade"), table.Number(row, "Beat"),
                                                             table.Number(row, "Volume")});
            }
        });
}

std::vector<std::string> Sounds::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, voices] : recipes) names.push_back(name);
    return names;
}

void Sounds::Make(const std::string& name, const Path& made) const {
    const std::vector<Voice>& voices = recipes.at(name);
    if (builder.IsFresh(made, {voices[0].file})) return;
    WriteMedia(builder.Out / made, Mix(voices));
}

Sounds::Signal Sounds::Mix(const std::vector<Voice>& voices) {
    std::vector<Part> parts;
    double whole = 0, tail = 0;
    for (const Voice& voice : voices) {
        parts.push_back(Read(voice));
        whole = std::max(whole, parts.back().length);
        tail = std::max(tail, voice.fade);
    }
    Signal mixed(size_t((whole + tail) * SoundRate));
    bool isMusic = false;
    for (size_t i = 0; i < voices.size(); ++i) {
        const Part& part = parts[i];
        isMusic |= part.repeats;
        for (double start = 0; start < whole - Instant; start += part.repeats ? part.length : whole)
            for (const Note& note : part.notes)
                if (start + note.begin < whole - Instant) Strike(mixed, voices[i], note, start);
    }
    if (isMusic) { // what still sounds at the end sounds on at the beginning
        size_t end = size_t(whole * SoundRate);
        for (size_t i = end; i < mixed.size(); ++i) mixed[(i - end) % end] += mixed[i];
        mixed.resize(end);
    }
    for (float& sample : mixed) sample = std::tanh(sample); // loud chords stay round
    return mixed;
}

Sounds::Part Sounds::Read(const Voice& voice) {
    Part part;
    std::istringstream text(voice.notes);
    for (std::string word; text >> word;) {
        if (part.repeats) throw ContentError{voice.file, voice.line, "expected ... at the end, found " + word + " behind it"};
        if (word == "...") {
            part.repeats = true;
            continue;
        }
        size_t star = word.find('*');
        double length = voice.beat * (star == word.npos ? 1 : std::atof(word.c_str() + star + 1));
        std::istringstream chord(word.substr(0, star));
        for (std::string name; std::getline(chord, name, '+');) {
            double pitch = Pitch(name);
            if (length <= 0 || (!pitch && name != "-"))
                throw ContentError{voice.file, voice.line, "expected a note such as C#4, C4*2, C4+E4 or -, found " + word};
            if (pitch) part.notes.push_back({part.length, length, pitch});
        }
        part.length += length;
    }
    if (part.length <= 0) throw ContentError{voice.file, voice.line, "expected notes"};
    return part;
}

void Sounds::Strike(Signal& mixed, const Voice& voice, const Note& note, double start) {
    size_t from = size_t((start + note.begin) * SoundRate),
           count = std::min(size_t((note.length + voice.fade) * SoundRate), mixed.size() - from);
    double rise = std::max(voice.attack, .001) * SoundRate, release = (voice.wave == "pad" ? voice.fade : .005) * SoundRate;
    double decay = voice.wave == "pad" ? 1 : std::exp(-4 / (std::max(voice.fade, .01) * SoundRate));
    auto edge = [&](size_t i) { return i < rise ? i / rise : count - i < release ? (count - i) / release : 1; };
    double loudness = voice.volume / 300;
    if (voice.wave == "noise") {
        unsigned random = 1;
        for (size_t i = 0; i < count; ++i, loudness *= decay)
            mixed[from + i] += float(int(random = random * 1664525 + 1013904223) / 2147483648.0 * loudness * edge(i));
        return;
    }
    for (const Partial& partial : waves.at(voice.wave)) {
        double turn = 2 * std::numbers::pi * note.pitch * partial.pitch / SoundRate, c = std::cos(turn), s = std::sin(turn);
        double x = 0, y = partial.loudness * loudness, fall = partial.pitch > 1.5 ? decay * decay : decay; // overtones fade first
        for (size_t i = 0; i < count; ++i) {
            mixed[from + i] += float(x * edge(i));
            double next = (x * c + y * s) * fall;
            y = (y * c - x * s) * fall;
            x = next;
        }
    }
}

} // namespace content
