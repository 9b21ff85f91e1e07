// What the command line says. Only the host reads it; the game does not.
#pragma once
#include "engine/core/stage.h"
#include <optional>
#include <string>

namespace host {

// Where a tour goes on after its step "restart".
struct ResumePoint {
    size_t step = 0;
    std::int64_t now = 0; // the wall clock, in milliseconds since 1970
};

struct Options {
    engine::StageSettings stage;
    bool offscreen = false, audible = false, check = false, fresh = false, help = false;
    double speed = 1; // 0: as fast as possible
    bool isLockstep = false; // at speed 0, no frame runs while other threads work
    std::string server, serverProgram; // its address; the program that plays it, where the host starts it
    std::string shots = "shots", tour, look;
    std::string player; // a saved player's file
    double slow = 0; // the seconds by which loads and answers are late
    bool ignoresTexts = false;
    bool hasNativeSdk = true, hasDemoServices = true;
    // This is the link that opens the game, if any.
    std::string link;
    std::string accounts; // the folder of the channel accounts and the server's players, if it is not the data folder
    std::optional<ResumePoint> resume;
    std::vector<std::string> commandLine;

    std::string ServerLog() const { return stage.data + "/server.log"; }

    // A linked game can be offered to a second installation only if both talk to the same players.
    std::string ServerState() const { return (accounts.empty() ? stage.data : accounts) + "/server"; }

    static Options Read(int count, char** words); // throws std::runtime_error with what is wrong
    static const char* const Usage;
};

} // namespace host
