/*
 * Reads a score's text into players with timed notes, and reports mistakes to the builder instead
 * of stopping at the first. Read takes in the whole file, collecting settings, players and the
 * words of the parts, and then plays the parts in the order of the form. Within a part PlaceChords
 * runs first: it sets the part's length and the chords from which PlayLine works out keys. Chords,
 * hands and the growing length carry over from part to part. Beats are eighths; SecondsAt turns
 * them into time with tempo and swing.
 */
#include "tools/content/music/score.h"
#include "tools/content/music/chord.h"
#include "tools/content/music/sign.h"
#include "tools/content/text_table.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

namespace content {

namespace {

constexpr int Octave = 12; // In semitones.
constexpr int CommonTime = 8; // In beats.
constexpr double ShortestSplitNote = 4; // In beats.

const std::string ChordLine = "chords", Repeat = "...", SameAs = "=";

class ScoreReader {
  public:
    ScoreReader(ContentBuilder& builder, const Path& file) : builder(builder), file(file) {}

    Score Read();

  private:
    struct PlacedChord {
        int start;
        Chord chord;
    };

    // How a player holds the latest chord, which began at this beat.
    struct Hand {
        std::vector<int> keys;
        // No chord starts at -1, so a player's first chord is always voiced afresh.
        int chordStart = -1;
    };

    // The lines of a part by their player.
    using Part = std::map<std::string, Words>;

    void ReadLine(const std::string& line);
    void ReadHead(const std::string& line);
    void ReadPlayer(const std::vector<std::string>& cells);
    void ReadPartLine(const std::vector<std::string>& cells);
    Score::Player* FindPlayer(const std::string& name);

    // A2 plays the lines of A, except those that it has of its own.
    Part FindPart(const std::string& name) const;
    void PlayPart(const std::string& name);
    void PlaceChords(const Words& words);
    void PlayLine(Score::Player& player, const Words& words, int octaves);
    Signs ReadSigns(const Score::Player& player, const Words& words);
    Signs ReadWords(const Score::Player& player, const Words& words);
    void AddNote(Score::Player& player, const Sign& sign, double beat, int velocity, int octaves);
    void CheckHarmony(double beat, const Sign& sign, const std::vector<int>& keys, const Chord& chord);
    std::vector<int> KeysOf(const Score::Player& player, const std::string& notes, const PlacedChord& chord, int octaves);
    const std::vector<int>& Voicing(const Score::Player& player, const PlacedChord& chord);
    const PlacedChord& ChordAt(double beat) const;
    // Returns the first chord that begins between these beats, or null.
    const PlacedChord* NextChord(double start, double end) const;

    // Reports a mistake at a beat of the part, unless another part has played the same line.
    void Report(double beat, int line, const std::string& text);

    ContentBuilder& builder;
    const Path& file;
    Score score;
    int lineNumber = 0;
    std::vector<std::string> form;
    // Entries come into being with their first word, so a stored line is not empty and PlayPart
    // can call front().
    std::map<std::string, Part> parts;
    // Grows part by part in ascending order of start, on which the binary searches of ChordAt and
    // NextChord rely.
    std::vector<PlacedChord> chords;
    // Kept across parts, so that the first chord of a part is voiced close to the last one of the
    // part before.
    std::map<std::string, Hand> hands;
    std::set<std::pair<int, std::string>> reported;
    // The part that is being played, and the beats at which it starts and ends.
    std::string partName;
    int partStart = 0;
};

Score ScoreReader::Read() {
    std::string text = ReadFile(file);
    for (size_t start = 0; start < text.size(); start = text.find('\n', start) + 1) {
        ++lineNumber;
        size_t end = std::min(text.find('\n', start), text.size());
        try {
            ReadLine(text.substr(start, end - start));
        } catch (const ScoreError& error) {
            builder.ReportError({file, lineNumber, error.text});
        }
        // Without this, find would return npos at the last line, and adding 1 would wrap start to
        // 0 and read the file again.
        if (end == text.size()) break;
    }
    if (form.empty()) builder.ReportError({file, 1, "expected a line such as Form A B"});
    // Parts are played only now, so Tempo, Bar, Swing and Form may stand anywhere in the file.
    // Players, however, must come before the part lines that name them.
    for (const std::string& name : form) PlayPart(name);
    return std::move(score);
}

void ScoreReader::ReadLine(const std::string& line) {
    constexpr size_t PartCells = 3, PlayerCells = 4, PlayerCellsWithCenter = 5;
    if (line.empty() || line.starts_with('#')) return;
    std::vector<std::string> cells = SplitCells(line);
    if (cells.size() == 1) ReadHead(line);
    else if (cells.size() == PartCells) ReadPartLine(cells);
    else if (cells.size() == PlayerCells || cells.size() == PlayerCellsWithCenter) ReadPlayer(cells);
    else throw ScoreError{"expected part | player | notes, or player | instrument | volume | place"};
}

void ScoreReader::ReadHead(const std::string& line) {
    std::vector<std::string> words = SplitWords(line);
    std::string name = words.front();
    words.erase(words.begin());
    if (name == "Form") {
        form = words;
        return;
    }
    std::string value = words.size() == 1 ? words.front() : "";
    if (name == "Tempo") score.tempo = int(ParseNumber(value, 30, 300));
    else if (name == "Bar") score.beatsPerBar = int(ParseNumber(value, 1, 16));
    else if (name == "Swing") score.swing = int(ParseNumber(value, 50, 80));
    else throw ScoreError{"expected Tempo, Bar, Swing or Form, found " + name};
}

void ScoreReader::ReadPlayer(const std::vector<std::string>& cells) {
    std::optional<Instrument> instrument = FindInstrument(cells[1]);
    if (!instrument) throw ScoreError{"expected an instrument of tools/content/music/instrument.cpp, found " + cells[1]};
    if (FindPlayer(cells[0])) throw ScoreError{"expected each player once, found " + cells[0] + " again"};
    Score::Player player{.name = cells[0], .instrument = *instrument};
    player.volume = int(ParseNumber(cells[2], 0, 100));
    player.pan = int(ParseNumber(cells[3], -100, 100));
    player.center = cells.size() > 4 ? KeyOf(cells[4]) : instrument->lowest;
    score.players.push_back(player);
}

void ScoreReader::ReadPartLine(const std::vector<std::string>& cells) {
    const std::string& player = cells[1];
    if (player != ChordLine && !FindPlayer(player)) throw ScoreError{"expected chords or a player of this piece, found " + player};
    // The first cell can name several parts, which get the same words. A further line for the same
    // part and player continues the earlier one.
    for (const std::string& part : SplitWords(cells[0]))
        for (const std::string& word : SplitWords(cells[2])) parts[part][player].push_back({word, lineNumber});
}

Score::Player* ScoreReader::FindPlayer(const std::string& name) {
    auto player = std::ranges::find(score.players, name, &Score::Player::name);
    return player == score.players.end() ? nullptr : &*player;
}

ScoreReader::Part ScoreReader::FindPart(const std::string& name) const {
    Part lines;
    if (auto own = parts.find(name); own != parts.end()) lines = own->second;
    // insert skips players already present, so A2's own tune wins while A's bass is added. The
    // base is the first character alone: a part called Bridge takes lines from B.
    if (auto base = parts.find(name.substr(0, 1)); base != parts.end()) lines.insert(base->second.begin(), base->second.end());
    return lines;
}

void ScoreReader::PlayPart(const std::string& name) {
    Part part = FindPart(name);
    partName = name;
    partStart = score.length;
    if (!part.contains(ChordLine)) return builder.ReportError({file, 1, "expected chords for part " + name});
    PlaceChords(part.at(ChordLine));
    if (score.length == partStart) return;
    for (const auto& [playerName, words] : part) {
        if (playerName == ChordLine) continue;
        // Not null, since ReadPartLine refuses unknown players.
        Score::Player& player = *FindPlayer(playerName);
        if (words.front().text != SameAs) {
            PlayLine(player, words, 0);
            continue;
        }
        // A line such as "= tune ^".
        auto other = words.size() > 1 ? part.find(words[1].text) : part.end();
        std::string shift = words.size() > 2 ? words[2].text : "";
        if (other == part.end()) Report(0, words.front().line, "expected a player of this part behind =");
        else PlayLine(player, other->second, TakeOctaves(shift));
    }
}

void ScoreReader::PlaceChords(const Words& words) {
    for (const Word& word : words) try {
            Sign sign = ParseSign(word, score.beatsPerBar);
            if (sign.IsBarLine()) continue;
            // A chord that cannot be read throws before it is placed, so neither the list nor the
            // length grows.
            chords.push_back({score.length, Chord(sign.notes)});
            score.length += int(sign.beats);
        } catch (const ScoreError& error) {
            Report(score.length - partStart, word.line, error.text);
        }
    int surplus = (score.length - partStart) % score.beatsPerBar;
    if (surplus)
        Report(score.length - partStart, words.back().line, "expected chords for whole bars, found " + FormatBeats(surplus) + " beats");
}

void ScoreReader::PlayLine(Score::Player& player, const Words& words, int octaves) {
    constexpr int DefaultVelocity = 84;
    int length = score.length - partStart;
    int velocity = DefaultVelocity;
    double beat = 0;
    bool isInTime = true;
    for (const Sign& sign : ReadSigns(player, words)) {
        double surplus = std::fmod(beat, score.beatsPerBar);
        if (sign.Dynamic()) {
            velocity = sign.Dynamic();
        } else if (sign.IsBarLine() && surplus && isInTime) {
            Report(beat, sign.line, "expected " + player.name + " to fill the bar, found " + FormatBeats(surplus) + " beats");
            isInTime = false; // All later bar lines are misplaced, too.
        } else if (!sign.IsBarLine() && !sign.IsRest() && beat < length) {
            try {
                AddNote(player, sign, beat, velocity, octaves);
            } catch (const ScoreError& error) {
                Report(beat, sign.line, error.text);
            }
        }
        // A sign counts its beats even if its note failed or lies beyond the part, so that later
        // signs keep their place.
        beat += sign.beats;
    }
    // Drums may stop early, as a single stroke at the start of a part does. Too many beats are a
    // mistake for drums as well.
    bool endsEarly = beat < length && !player.instrument.IsDrum();
    // length - 1 keeps the bar within the part: with bars of 8, 36 beats in a part of 32 are
    // reported at beat 31, in bar 4 and not 5.
    if (isInTime && (endsEarly || beat > length))
        Report(std::min<double>(beat, length - 1), words.back().line,
               "expected " + std::to_string(length) + " beats of " + player.name + ", found " + FormatBeats(beat));
}

// What stands before "..." is repeated until what follows just fits in.
Signs ScoreReader::ReadSigns(const Score::Player& player, const Words& words) {
    auto repeat = std::ranges::find(words, Repeat, &Word::text);
    Signs signs = ReadWords(player, {words.begin(), repeat});
    if (repeat == words.end()) return signs;
    Signs ending = ReadWords(player, {repeat + 1, words.end()});
    signs = FillWith(signs, score.length - partStart - BeatsOf(ending));
    signs.insert(signs.end(), ending.begin(), ending.end());
    return signs;
}

Signs ScoreReader::ReadWords(const Score::Player& player, const Words& words) {
    Signs signs;
    for (const Word& word : words) {
        try {
            if (player.instrument.IsDrum()) AppendDrumSigns(word, signs);
            else signs.push_back(ParseSign(word));
        } catch (const ScoreError& error) {
            Report(BeatsOf(signs), word.line, error.text);
        }
    }
    // A single sign is a stroke at the beginning of the part, or silence.
    double surplus = std::fmod(BeatsOf(signs), score.beatsPerBar);
    // ReadSigns calls this for each side of "...", so a drum pattern has to fill whole bars before
    // it is repeated.
    if (player.instrument.IsDrum() && signs.size() > 1 && surplus)
        Report(BeatsOf(signs), words.back().line,
               "expected whole bars of " + player.name + ", found " + FormatBeats(surplus) + " beats more");
    return signs;
}

void ScoreReader::AddNote(Score::Player& player, const Sign& sign, double beat, int velocity, int octaves) {
    constexpr int Accent = 14, Softness = 20; // What ! and ~ change.
    constexpr int MetricAccent = 5; // The first beat of a bar is louder, and what falls between the quarters is softer.
    constexpr double Legato = .96, Staccato = .45; // The part of its length for which a note is held.
    bool isFirstBeat = std::fmod(beat, score.beatsPerBar) == 0, isOffbeat = std::fmod(beat, 2) != 0;
    // A note marked ! on the first beat of a bar gets 84 + 14 + 5 = 103 by default. In bars of 7,
    // the second bar starts on beat 7, which is also an offbeat, so the two metric changes cancel
    // out. Performance later limits the velocity to 1 to 127.
    velocity += Accent * sign.Has('!') - Softness * sign.Has('~') + MetricAccent * (isFirstBeat - isOffbeat);
    double held = sign.Has('\'') ? Staccato : Legato;

    // Capitals name fixed notes; digits, x and a to e depend on the chord.
    bool isWritten = sign.notes.find_first_of("ABCDEFG") != sign.notes.npos;
    double start = partStart + beat;
    double end = start + sign.beats;
    // A second pass happens only when a long note is split: 8 beats of x over two chords of 4
    // become two notes of 4.
    while (start < end) {
        const PlacedChord* chord = &ChordAt(start);
        const PlacedChord* next = NextChord(start, end);
        double until = end;
        // A long note moves on with the chords. A short one that reaches into the next chord belongs to that.
        if (next && !isWritten) {
            // A note of 2 beats that starts 1 beat before the next chord takes its keys from that
            // chord, but a note of 3 beats that starts 2 before it keeps the old one, since 2 is
            // more than half of 3.
            if (end - start >= ShortestSplitNote) until = next->start;
            else if (next->start - start <= (end - start) / 2) chord = next;
        }
        std::vector<int> keys = KeysOf(player, sign.notes, *chord, octaves);
        if (isWritten) CheckHarmony(beat, sign, keys, chord->chord);
        player.notes.push_back({start, (until - start) * held, keys, velocity});
        start = until;
    }
}

// A written note on a strong beat should belong to the chord.
void ScoreReader::CheckHarmony(double beat, const Sign& sign, const std::vector<int>& keys, const Chord& chord) {
    int strongBeats = score.beatsPerBar == CommonTime ? CommonTime / 2 : score.beatsPerBar;
    if (std::fmod(beat, strongBeats) != 0) return;
    // This reports instead of throwing, so the note is still played.
    if (!std::ranges::all_of(keys, [&](int key) { return chord.Contains(key); }))
        Report(beat, sign.line, "expected a note of " + chord.Name() + " on a strong beat, found " + sign.notes);
}

std::vector<int> ScoreReader::KeysOf(const Score::Player& player, const std::string& notes, const PlacedChord& chord, int octaves) {
    const Instrument& instrument = player.instrument;
    if (instrument.IsDrum()) return {instrument.drumKey};
    std::vector<int> keys;
    std::istringstream text(notes);
    for (std::string note; std::getline(text, note, '+');) {
        int shift = Octave * (octaves + TakeOctaves(note));
        size_t voice = note.size() == 1 ? std::string("abcde").find(note) : note.npos;
        if (note == "x") {
            for (int key : Voicing(player, chord)) keys.push_back(key + shift);
        } else if (voice != note.npos) {
            const std::vector<int>& voicing = Voicing(player, chord);
            // A voice beyond the chord's notes starts over: for three notes, d gives the same key
            // as a.
            keys.push_back(voicing[voice % voicing.size()] + shift);
        } else if (note.find_first_not_of("0123456789") == note.npos) {
            int key = chord.chord.Step(int(ParseNumber(note, 1, 8)), player.center) + shift;
            // A step that an octave shift takes below the range goes up again once: on the Bass,
            // whose range starts at 28, C2 is 36, an octave lower gives 24, and 36 is used.
            keys.push_back(key < instrument.lowest ? key + Octave : key);
        } else {
            keys.push_back(KeyOf(note) + shift);
        }
    }
    // One key out of range rejects the whole sign, which PlayLine then reports.
    for (int key : keys)
        if (key < instrument.lowest || key > instrument.highest)
            throw ScoreError{"expected a note that " + player.name + " has, found " + notes};
    return keys;
}

// A player changes the position of the hand only with the chord.
const std::vector<int>& ScoreReader::Voicing(const Score::Player& player, const PlacedChord& chord) {
    Hand& hand = hands[player.name];
    // The old keys are read before the new hand replaces them. Repeated calls during one chord
    // return the same keys.
    if (hand.chordStart != chord.start) hand = {chord.chord.Voicing(player.center, hand.keys), chord.start};
    return hand.keys;
}

// With chords at 0 and 8, beat 7.5 gives the first and beat 8 the second. A chord must start at or
// before the beat, which holds because PlayLine adds notes only inside the length that the part's
// chords have set.
const ScoreReader::PlacedChord& ScoreReader::ChordAt(double beat) const {
    return *std::prev(std::ranges::upper_bound(chords, beat, {}, &PlacedChord::start));
}

const ScoreReader::PlacedChord* ScoreReader::NextChord(double start, double end) const {
    auto next = std::ranges::upper_bound(chords, start, {}, &PlacedChord::start);
    return next != chords.end() && next->start < end ? &*next : nullptr;
}

void ScoreReader::Report(double beat, int line, const std::string& text) {
    if (!reported.emplace(line, text).second) return;
    int bar = int(beat) / score.beatsPerBar + 1;
    builder.ReportError({file, line, partName + ", bar " + std::to_string(bar) + ": " + text});
}

} // namespace

// Swing stretches the first beat of a pair and shortens the second: with 60, beat 1 sounds at 1.2,
// beat 1.5 at 1.6 and beat 2 still at 2. ReadHead asks for at most 80, which leaves the second
// beat some length. Tempo counts quarters, so at 120 beat 2 falls at half a second.
double Score::SecondsAt(double beat) const {
    constexpr double SecondsPerMinute = 60, BeatsPerQuarter = 2;
    double firstShare = swing / 50.0; // How long the first of two beats is.
    double rest = std::fmod(beat, 2);
    double swung = rest < 1 ? rest * firstShare : firstShare + (rest - 1) * (2 - firstShare);
    return (beat - rest + swung) * SecondsPerMinute / (BeatsPerQuarter * tempo);
}

// Reported mistakes go to the builder, so the score returned can lack the notes concerned.
Score ReadScore(ContentBuilder& builder, const Path& file) { return ScoreReader(builder, file).Read(); }

} // namespace content
