// What the command line says. Only the host reads it; the game does not.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace host {

struct Options {
    engine::StageSettings stage;
    bool offscreen = false, check = false, fresh = false, desk = false, help = false;
    double speed = 1; // 0: as fast as possible
    std::string server, serverProgram; // its address; the program that plays it, where the host starts it
    std::string shots = "shots", tour, look;

    static Options Read(int count, char** words); // throws std::runtime_error with what is wrong
    static const char* const Usage;
};

} // namespace host
