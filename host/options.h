// What the command line says. Only the host reads it; the game does not.
#pragma once
#include "engine/core/stage.h"
#include <optional>
#include <string>

namespace host {

// Where a tour goes on after its step "restart".
struct ResumePoint {
    size_t step = 0;
    // The wall clock at the start, in milliseconds since 1970.
    std::int64_t now = 0;
};

struct Options {
    engine::StageSettings stage;
    bool offscreen = false, audible = false, check = false, fresh = false, help = false;
    // With 0, the clock runs as fast as possible.
    double speed = 1;
    // At speed 0, no frame runs while other threads work.
    bool isLockstep = false;
    // The server's address, and the program that plays it if the host is to start one.
    std::string server, serverProgram;
    std::string shots = "shots", tour, look;
    // The file of a saved player.
    std::string player;
    // The seconds by which loads and answers are delayed.
    double slow = 0;
    bool ignoresTexts = false;
    bool hasNativeSdk = true, hasDemoServices = true;
    // The link that opens the game, or an empty text.
    std::string link;
    // The folder of the channel accounts and the server's players, if it is not the data folder.
    std::string accounts;
    std::optional<ResumePoint> resume;
    std::vector<std::string> commandLine;

    std::string ServerLog() const { return stage.data + "/server.log"; }

    // A linked game can be offered to a second installation only if both talk to the same players.
    std::string ServerState() const { return (accounts.empty() ? stage.data : accounts) + "/server"; }

    // Throws std::runtime_error, which says what is wrong with the command line.
    static Options Read(int count, char** words);
    static const char* const Usage;
};

} // namespace host
