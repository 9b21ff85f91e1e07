/*
 * Turns the rows of a table into characters with checked voices, and lets a character voice a
 * line. All rows are read within one Try, so the first bad row ends the reading, and the
 * characters before it stay in the cast.
 */
#include "tools/content/cast.h"
#include "tools/content/media_file.h"
#include <algorithm>

namespace content {

static Character ReadCharacter(const TextTable& table, const TextTable::Row& row) {
    auto number = [&](const std::string& column, int least, int most) {
        double value = table.Number(row, column);
        if (value >= least && value <= most) return value;
        throw ContentError{row.file, row.line, "expected " + column + " from " + std::to_string(least) + " to " + std::to_string(most)};
    };
    // Formants and Legato are percentages in the table: 130 becomes 1.3. Legato ends at 100 so
    // that no syllable sounds beyond its own time.
    return {
        .memberType = int(table.Number(row, "Member")),
        .name = ReadLocalizedText(table, row),
        .voice = {number("Pitch", 50, 1000), number("Range", 0, 12), number("Formants", 50, 200) / 100, number("Legato", 10, 100) / 100}};
}

std::vector<float> Character::Speak(const LocalizedText& line) const {
    // The line needs at least one language, because the result is dereferenced.
    auto slowest = std::ranges::max_element(line, {}, [](const auto& entry) { return ReadingTime(entry.second); });
    return Babble(voice, slowest->second, SoundRate);
}

Cast ReadCast(ContentBuilder& builder) {
    Cast cast;
    builder.Try([&] {
        TextTable table = ReadTable(builder.source / "story/cast.txt");
        for (const TextTable::Row& row : table.rows) {
            const std::string& who = table.Text(row, "Who");
            // A second row for the same word does not replace the first.
            if (!cast.emplace(who, ReadCharacter(table, row)).second)
                throw ContentError{row.file, row.line, "expected each character once, found " + who + " again"};
        }
    });
    return cast;
}

} // namespace content
