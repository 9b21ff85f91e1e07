// What the server's command line says.
#pragma once
#include <string>

namespace server {

struct Options {
    int port = 0;
    unsigned seed = 1;
    std::string content = "build/content/cdn";
    std::string state = "build/state";
    // A file that gets a line of JSON for each request.
    std::string log;
    // A folder whose files replace the server's own answers.
    std::string answers;
    // A saved player's file, from which the first account is made.
    std::string player;
    // Whether tours may ask for goods and for faults.
    bool helpsTours = false;

    // Throws std::exception with what is wrong.
    static Options Read(int count, char** arguments);
};

} // namespace server
