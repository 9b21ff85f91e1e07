// economy [DAYS [SEED]]: prints a month of a player of ten minutes and of one of an hour a day, and the loops of purchases and missions
// that end with more of something than they began with. docs/economy.md says what the numbers aim at.
#include "tools/economy/loops.h"
#include "tools/economy/month.h"
#include <iostream>

int main(int count, char** arguments) try {
    int days = count > 1 ? std::stoi(arguments[1]) : 28;
    unsigned seed = count > 2 ? unsigned(std::stoul(arguments[2])) : 1;
    std::string content = BUILT_CONTENT;
    server::Tables tables(content + "/gd");
    bool isSound = economy::PrintLoops(tables);
    economy::PlayMonth(tables, content, {"Ten minutes a day", 1, 600}, days, seed);
    economy::PlayMonth(tables, content, {"An hour a day, in three visits", 3, 1200}, days, seed);
    return isSound ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 2;
}
