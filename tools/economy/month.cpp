/*
 * Simulates a player's days and prints one row for each. PlayMonth makes a temporary folder,
 * builds a Player on it, finishes the tutorial and sets the player's clock before every visit.
 * After a day's last visit, PrintDay reads the saved state and takes the news gathered since the
 * previous row.
 */
#include "tools/economy/month.h"
#include "server/call.h"
#include "tools/economy/player.h"
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <map>

namespace economy {

constexpr long FirstMorning = 1767258000; // 2026-01-01, 09:00 UTC
constexpr long WakingSeconds = 14 * server::SecondsPerHour;

static long CountOf(const Node& saved, long item) {
    const Node* owned = saved["items"].Find("gdid", item);
    return owned ? (*owned)["cnt"].Int() : 0;
}

static void PrintDay(int day, const Node& saved, const std::vector<std::string>& news) {
    constexpr long Keys = 101608002;
    const Node& info = saved["uinfo"];
    long friendship = 0;
    for (const Node& member : info["intimacy"].Items()) friendship = std::max(friendship, member["lv"].Int());
    // Merges repeated news and sorts it by name: phone, story, phone is printed as "phone x2,
    // story".
    std::map<std::string, int> counts;
    for (const std::string& what : news) ++counts[what];
    std::printf("%3d %5ld %8ld %8ld %5ld/%-3ld %6ld %5ld %5zu %10ld   ", day, info["lv"].Int(), info["gold"].Int(), info["gem"].Int(),
                info["ap"].Int(), info["ap_max"].Int(), CountOf(saved, Hearts), CountOf(saved, Keys), saved["mcards"].Items().size(),
                friendship);
    const char* separator = "";
    for (const auto& [what, count] : counts) {
        std::printf("%s%s%s", separator, what.c_str(), count > 1 ? (" x" + std::to_string(count)).c_str() : "");
        separator = ", ";
    }
    std::puts("");
}

void PlayMonth(server::Tables& tables, const std::string& content, const Habit& habit, int days, unsigned seed) {
    std::string folder = std::filesystem::temp_directory_path() / "economy_XXXXXX";
    // mkdtemp writes the real name over the six X in place, so the folder can be used only after
    // this call.
    if (!mkdtemp(folder.data())) throw std::runtime_error("no temporary folder can be made");
    Player player(tables, content, folder, FirstMorning, seed);
    player.FinishTutorial();
    std::printf("\n%s\nday level     gold crystals feathers  hearts  keys cards friendship   what is new\n", habit.name);
    for (int day = 1; day <= days; ++day) {
        for (int visit = 0; visit < habit.visits; ++visit) {
            // Visits divide the 14 waking hours evenly: three of them start 0, 16800 and 33600
            // seconds after 09:00, which is 09:00, 13:40 and 18:20.
            player.client.now = FirstMorning + (day - 1) * server::SecondsPerDay + visit * WakingSeconds / habit.visits;
            player.Visit(habit.secondsPerVisit);
        }
        PrintDay(day, player.Saved(), player.TakeNews());
    }
    std::filesystem::remove_all(folder);
}

} // namespace economy
