/*
 * Turns the command line into Options. Read sets defaults that depend on whether a tour is played,
 * and then Apply goes through the words, first those from the tour's file and then those of the
 * user, so that a later value replaces an earlier one. Two tables, one for switches and one for
 * options with a value, connect each word with the field it sets. What depends on several options,
 * such as the fresh folder, is settled after all words are read. Mistakes end in a
 * std::runtime_error with a text for the user.
 */
#include "host/options.h"
#include <algorithm>
#include <chrono>
#include <fstream>
#include <functional>
#include <iterator>
#include <map>
#include <random>
#include <sstream>
#include <stdexcept>

namespace host {

// This text is independent of the tables below, so a new option needs an entry in both. The option
// --resume is missing here because the program passes it to itself in StartProgramAnew.
const char* const Options::Usage = R"(game [options]
  --content DIR      what the application ships
  --data DIR         where it keeps its files
  --fresh            begins anew, in a folder of its own there
  --server URL       the server's address
  --server-program F starts this server itself, and stops it again
  --offscreen        without a window, for tours
  --audible          opens the sound device even without a window; needs speed 1
  --size WxH         of the picture, in pixels
  --speed N          the clock runs N times as fast; 0: as fast as possible
  --lockstep         at speed 0, runs no frame while other threads work: with --now, a seed repeats its run
  --now TIME         the wall clock at the start; a tour begins at 2026-01-31T08:00 by default
  --zone +HH:MM      the player's time zone
  --lang CODE        the device's language
  --seed N           of all random numbers; by default a tour has always the same one, and a player a new one each time
  --shots DIR        where pictures go
  --tour FILE        plays this script and ends; its line "# --..." holds options of its own
  --player FILE      starts as a saved player: tests/players/everything.json
  --slow SECONDS     loads and answers come so much later, while the frames go on
  --ignore-texts     for a tour in another language: its paths are translated, and the step "text" accepts anything
  --sdk KIND         the publisher's SDK: desktop (the default), or none, which never answers
  --services KIND    adverts, game centre, social sign-in and attribution: demo (the default), or none
  --link ADDRESS     the link that opens the game, such as an invitation: zqsarvi://enterroom?Pid=demo-4
  --accounts DIR     keeps the channel accounts and the server's players there, for installations that take turns
  --look LAYOUT      shows one layout alone
  --check            reads all layouts and tells their mistakes, also small texts and touch areas, and enlarged pictures
)";

constexpr const char* TourStartTime = "2026-01-31T08:00";

// Returns milliseconds since 1970. The time of day may be missing.
static std::int64_t ParseTime(const std::string& text) {
    // The text is taken as UTC, whatever the zone: 2026-01-31T08:00 gives 1769846400000.
    std::istringstream in(text);
    int year = 0, month = 0, day = 0, hour = 0, minute = 0;
    char firstDash = 0, secondDash = 0, separator = 0, colon = 0;
    in >> year >> firstDash >> month >> secondDash >> day;
    // Has to be tested before the time of day is read, since a missing one puts the stream into a
    // failed state.
    bool hasDate = in && firstDash == '-' && secondDash == '-';
    in >> separator >> hour >> colon >> minute;
    // The colon counts only if everything was read. After "2026-01-31" the stream has failed, hour
    // and minute are still 0, and the result is midnight.
    bool hasWrongTime = in && colon != ':';
    if (!hasDate || hasWrongTime) throw std::runtime_error("--now " + text + ": expected 2026-01-31T08:00");
    using namespace std::chrono;
    sys_days days = std::chrono::year(year) / month / day;
    return duration_cast<milliseconds>((days + hours(hour) + minutes(minute)).time_since_epoch()).count();
}

// Reads an option whose value is one kind, or "none".
static bool IsChosen(const std::string& value, const std::string& kind) {
    // Throws a runtime_error, which passes the catch in Apply and keeps its own text.
    if (value != kind && value != "none") throw std::runtime_error(value + ": expected " + kind + " or none");
    return value == kind;
}

// Returns the offset from UTC in minutes.
static int ParseZone(const std::string& text) {
    int hours = 0, minutes = 0;
    char sign = '+';
    if (std::sscanf(text.c_str(), "%c%d:%d", &sign, &hours, &minutes) != 3)
        throw std::runtime_error("--zone " + text + ": expected +09:00");
    // The sign applies to the sum, so the minutes count westwards as well: "-03:30" gives -210,
    // and "+09:00" gives 540.
    return (hours * 60 + minutes) * (sign == '-' ? -1 : 1);
}

static void UseMachineLocale(engine::StageSettings& stage) {
    std::time_t now = std::time(nullptr);
    // The offset comes in seconds east of UTC and includes daylight saving time if it is in force
    // now: 32400 becomes 540.
    stage.zoneMinutes = int(std::localtime(&now)->tm_gmtoff / 60);
    for (const char* variable : {"LANG", "LC_MESSAGES", "LC_ALL"}) { // Each overrides those before it.
        std::string locale = std::getenv(variable) ? std::getenv(variable) : ""; // "ko_KR.UTF-8"
        // Cuts off the encoding and the variant, so "ko_KR.UTF-8" ends as "ko-KR". "C.UTF-8"
        // becomes "C", which names no language and leaves the one found before.
        locale = locale.substr(0, locale.find_first_of(".@"));
        std::ranges::replace(locale, '_', '-');
        if (!locale.empty() && locale != "C" && locale != "POSIX") stage.language = locale;
    }
}

// Puts the tour's own options before those of the command line, which therefore win.
static std::vector<std::string> PrependTourOptions(std::vector<std::string> words) {
    auto option = std::find(words.begin(), words.end(), "--tour");
    // Without --tour the distance is 0, and with --tour as the last word it is 1. There is no file
    // to read then, and Apply reports the missing value.
    if (words.end() - option < 2) return words;
    std::ifstream tour(option[1]);
    for (std::string line; std::getline(tour, line);) {
        // Only the first such line counts. Cutting two characters turns "# --speed 0" into the
        // words "--speed" and "0". They are split at blanks, so a value in a tour cannot contain
        // one.
        if (!line.starts_with("# --")) continue;
        std::istringstream tourOptions(line.substr(2));
        words.insert(words.begin(), std::istream_iterator<std::string>(tourOptions), {});
        break;
    }
    return words;
}

static void ReadSize(const std::string& text, engine::StageSettings& stage) {
    if (std::sscanf(text.c_str(), "%dx%d", &stage.width, &stage.height) != 2)
        throw std::runtime_error("--size " + text + ": expected 1080x1920");
}

// Returns the options that a value follows. Each function stores the value.
static std::map<std::string, std::function<void(const std::string&)>> ValueOptions(Options& o) {
    // The functions hold a reference to the options, so the map must not outlive them. What
    // std::stod and its relatives throw for a bad number is turned into a message by Apply. For
    // --resume, "12,1769846400000" gives step 12 and the time after the comma.
    return {
        {"--content", [&](auto& v) { o.stage.content = v; }},
        {"--data", [&](auto& v) { o.stage.data = v; }},
        {"--server", [&](auto& v) { o.server = v; }},
        {"--server-program", [&](auto& v) { o.serverProgram = v; }},
        {"--size", [&](auto& v) { ReadSize(v, o.stage); }},
        {"--speed", [&](auto& v) { o.speed = std::stod(v); }},
        {"--now", [&](auto& v) { o.stage.now = ParseTime(v); }},
        {"--zone", [&](auto& v) { o.stage.zoneMinutes = ParseZone(v); }},
        {"--lang", [&](auto& v) { o.stage.language = v; }},
        {"--seed", [&](auto& v) { o.stage.seed = unsigned(std::stoul(v)); }},
        {"--shots", [&](auto& v) { o.shots = v; }},
        {"--tour", [&](auto& v) { o.tour = v; }},
        {"--player", [&](auto& v) { o.player = v; }},
        {"--slow", [&](auto& v) { o.slow = std::stod(v); }},
        {"--resume", [&](auto& v) { o.resume = {std::stoul(v), std::stol(v.substr(v.find(',') + 1))}; }},
        {"--sdk", [&](auto& v) { o.hasNativeSdk = IsChosen(v, "desktop"); }},
        {"--services", [&](auto& v) { o.hasDemoServices = IsChosen(v, "demo"); }},
        {"--link", [&](auto& v) { o.link = v; }},
        {"--accounts", [&](auto& v) { o.accounts = v; }},
        {"--look", [&](auto& v) { o.look = v; }},
    };
}

// A switch can only be turned on. What a tour's file switches on, the command line cannot switch
// off again.
static std::map<std::string, bool*> Switches(Options& o) {
    return {{"--offscreen", &o.offscreen},
            {"--audible", &o.audible},
            {"--check", &o.check},
            {"--fresh", &o.fresh},
            {"--lockstep", &o.isLockstep},
            {"--help", &o.help},
            {"--ignore-texts", &o.ignoresTexts}};
}

static void Apply(const std::vector<std::string>& words, Options& options) {
    auto valueOptions = ValueOptions(options);
    auto switches = Switches(options);
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        if (auto found = switches.find(word); found != switches.end()) {
            *found->second = true;
            continue;
        }
        auto option = valueOptions.find(word);
        if (option == valueOptions.end()) throw std::runtime_error("unknown option " + word);
        // Steps on to the value, which is taken as it is even if it looks like an option: "--speed
        // --check" fails because "--check" is not a number.
        if (++i == words.size()) throw std::runtime_error(word + " needs a value");
        try {
            // The number parsers throw std::invalid_argument or std::out_of_range, both of them
            // logic errors.
            option->second(words[i]);
        } catch (const std::logic_error&) {
            throw std::runtime_error(word + " " + words[i] + ": not a number");
        }
    }
}

Options Options::Read(int count, char** arguments) {
    // Keeps the words as they were given, with the program's name and without the tour's own
    // options, because a restarted program reads those from the file again.
    Options o{.commandLine = {arguments, arguments + count}};
    o.stage.draws = true;
    o.stage.content = "build/content/builtin";
    o.stage.data = "data/player";
    std::vector<std::string> words = PrependTourOptions({arguments + 1, arguments + count});
    // These defaults have to be set before Apply, so that --lang, --zone, --seed and --now can
    // replace them.
    if (std::ranges::find(words, "--tour") == words.end()) {
        UseMachineLocale(o.stage);
        // Game logs tell runs apart by an id that is drawn, and players should not all draw the same cards.
        o.stage.seed = std::random_device()();
    } else {
        // At any hour, a tour meets the day change, the daily limits and the week's end at the same step.
        o.stage.now = ParseTime(TourStartTime);
    }
    Apply(words, o);
    // Comes after Apply, so the time of the restart wins over --now wherever that stands.
    if (o.resume) o.stage.now = o.resume->now;
    if (o.fresh) o.stage.data += "/fresh"; // The folder is deleted, and the player's own files must stay.
    if (o.offscreen && o.tour.empty() && !o.check && !o.help)
        throw std::runtime_error("--offscreen needs a --tour: there is nobody else to play");
    return o;
}

} // namespace host
