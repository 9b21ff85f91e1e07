// A script that drives the game as a player would, a step a line. A step that fails ends the program and names the line.
//     wait PATH [SECONDS]       until it is there and shown
//     gone PATH [SECONDS]
//     tap PATH                  press PATH SECONDS        drag PATH DX DY        type PATH "TEXT"        back
//     text PATH "EXPECTED"      what it shows; a * stands for anything
//     call PATH METHOD [TEXT]   a described method, where no road leads yet
//     server OFF                server ON [FOLDER]        with the answers in it instead of its own
//     chance SECONDS            an impatient player's steps, by the seed; then the title must be as good as new
//     sleep SECONDS             pause                     resume                 quit
//     shot NAME                 a picture                 dump [PATH]            the objects, to find paths in
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace host {

class ServerProgram;

class TourFailed : public std::exception { // "first.tour:12: nothing at "/Box/Ok""
  public:
    explicit TourFailed(std::string text) : text(std::move(text)) {}

    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

class Tour : public engine::Host {
  public:
    Tour(std::string file, std::string shots, ServerProgram* server);
    engine::Async<> Play(); // throws TourFailed
    static engine::Async<> Shoot(std::string file);

  private:
    struct Line {
        int number = 0;
        std::vector<std::string> words;
    };

    engine::Async<> Step(int line);
    engine::Async<> Wait(std::string path, double seconds);
    engine::Async<> Gone(std::string path, double seconds);
    engine::Async<> Press(std::string path, double seconds);
    engine::Async<> Chance(double seconds);
    engine::Async<> Drag(std::string path, float x, float y);
    void Call(std::string path, std::string method, std::string argument);
    void Compare(std::string path, std::string expected);
    engine::Ref<engine::Object> Need(const std::string& path) const; // there and active
    void ReadLines(const std::string& text);

    std::string file, shots;
    ServerProgram* server;
    std::vector<Line> lines;
};

engine::Ref<engine::Object> FindShown(std::string_view path); // "/root/child", or any object's name and a path below it
void Dump(engine::Object& object, int depth = 0); // the live tree on standard output

} // namespace host
