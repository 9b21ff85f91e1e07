// A script that drives the game as a player would, a step a line. A step that fails ends the program and names the line.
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
    static void Shoot(const std::string& file);

  private:
    struct Line {
        int number = 0;
        std::vector<std::string> words;
    };
    engine::Async<> Step(int line);
    engine::Async<> Wait(std::string path, double seconds);
    engine::Async<> Gone(std::string path, double seconds);
    engine::Async<> Press(std::string path, double seconds);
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
void Dump(engine::Object& object, int depth = 0);             // the live tree on standard output

} // namespace host
