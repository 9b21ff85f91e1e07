#include "host/tour.h"
#include "engine/core/describe.h"
#include "engine/data/files.h"
#include "engine/input/input.h"
#include "engine/render/sprite.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "host/monkey.h"
#include "host/server_program.h"
#include <cstdio>
#include <sstream>

namespace host {
using namespace engine;

// Finding what a line means.
static Ref<Object> Shown(Object& at, std::string_view first, std::string_view rest) {
    if (!at.IsActive()) return {};
    if (at.GetName() == first)
        if (Ref<Object> found = at.Find(rest); found && found->IsActive()) return found;
    for (Ref<Object> child : at.Children())
        if (Ref<Object> found = Shown(*child, first, rest)) return found;
    return {};
}

Ref<Object> FindShown(std::string_view path) {
    if (path.starts_with('/')) {
        Ref<Object> found = Object::FindRoot(path);
        return found && found->IsActive() ? found : Ref<Object>();
    }
    size_t slash = path.find('/');
    std::string_view rest = slash == path.npos ? "" : path.substr(slash + 1);
    for (Ref<Object> root : Stage::Roots())
        if (Ref<Object> found = Shown(*root, path.substr(0, slash), rest)) return found;
    return {};
}

void Dump(Object& object, int depth) {
    std::string components;
    for (Ref<Component> component : object.All()) components += std::string(" ") + component->GetType().name;
    Ref<Text> text = object.Get<Text>();
    std::printf("%*s%s%s%s%s%s%s\n", depth * 2, "", object.GetName().c_str(), object.IsActiveSelf() ? "" : " (off)",
                components.empty() ? "" : " :", components.c_str(), text ? " = " : "", text ? text->GetText().c_str() : "");
    for (Ref<Object> child : object.Children()) Dump(*child, depth + 1);
}

// The script.
Tour::Tour(std::string file, std::string shots, ServerProgram* server) : file(std::move(file)), shots(std::move(shots)), server(server) {}

void Tour::ReadLines(const std::string& text) {
    std::istringstream in(text);
    std::string row;
    for (int number = 1; std::getline(in, row); ++number) {
        Line line{number, {}};
        for (size_t at = 0; at < row.size();) {
            if (row[at] == '#') break;
            if (row[at] == ' ') {
                ++at;
                continue;
            }
            bool quoted = row[at] == '"';
            size_t end = std::min(row.find(quoted ? '"' : ' ', at + quoted), row.size());
            line.words.push_back(row.substr(at + quoted, end - at - quoted));
            at = end + quoted;
        }
        if (!line.words.empty()) lines.push_back(line);
    }
}

Async<> Tour::Play() {
    std::optional<std::string> text = ReadFile(file);
    if (!text) throw TourFailed(file + ": cannot be read");
    ReadLines(*text);
    for (int i = 0; i < int(lines.size()) && lines[i].words[0] != "quit"; ++i) {
        std::string place = file + ":" + std::to_string(lines[i].number) + ": ", failure;
        try {
            co_await Step(i);
        } catch (const std::exception& e) {
            failure = e.what();
        }
        if (!failure.empty()) throw TourFailed(place + failure);
    }
}

static Async<> Sleep(double seconds) { co_await RealSeconds(seconds); }

Async<> Tour::Step(int line) {
    std::vector<std::string> w = lines[line].words;
    w.resize(std::max<size_t>(w.size(), 4));
    const std::string& step = w[0];
    auto seconds = [&](int word, double otherwise) { return w[word].empty() ? otherwise : std::stod(w[word]); };
    if (step == "wait") return Wait(w[1], seconds(2, 10));
    if (step == "gone") return Gone(w[1], seconds(2, 10));
    if (step == "tap") return Press(w[1], 0.05);
    if (step == "press") return Press(w[1], seconds(2, 1));
    if (step == "drag") return Drag(w[1], std::stof(w[2]), std::stof(w[3]));
    if (step == "sleep") return Sleep(seconds(1, 1));
    if (step == "chance") return Chance(seconds(1, 60));
    if (step == "shot") return Shoot(shots + "/" + w[1] + ".png");
    if (step == "type") {
        Need(w[1]);
        Input::Type(w[2]);
    } else if (step == "back") Input::Press(Key::Back);
    else if (step == "pause" || step == "resume") Stage::Pause(step == "pause");
    else if (step == "dump") {
        if (!w[1].empty()) Dump(*Need(w[1]));
        else
            for (Ref<Object> root : Stage::Roots()) Dump(*root);
    } else if (step == "text") Compare(w[1], w[2]);
    else if (step == "call") Call(w[1], w[2], w[3]);
    else if (step == "server") {
        if (!server) throw std::runtime_error("the host has started no server");
        w[1] == "OFF" ? server->Stop() : server->Start(w[2]);
    } else throw std::runtime_error("no step \"" + step + "\"");
    return Sleep(0.03);
}

Async<> Tour::Chance(double seconds) {
    if (!server) throw std::runtime_error("the host has started no server");
    Monkey monkey(*server);
    co_await monkey.Play(seconds);
}

Ref<Object> Tour::Need(const std::string& path) const {
    if (Ref<Object> found = FindShown(path)) return found;
    throw std::runtime_error("nothing shown at \"" + path + "\"");
}

Async<> Tour::Wait(std::string path, double seconds) {
    for (double end = Time::Real() + seconds; !FindShown(path);) {
        if (Time::Real() > end) throw std::runtime_error("\"" + path + "\" has not come");
        co_await NextFrame();
    }
}

Async<> Tour::Gone(std::string path, double seconds) {
    for (double end = Time::Real() + seconds; FindShown(path);) {
        if (Time::Real() > end) throw std::runtime_error("\"" + path + "\" is still there");
        co_await NextFrame();
    }
}

static Vec2 MiddleOf(Object& object) { return object.ToWorld() * object.GetRect().Center(); }

Async<> Tour::Press(std::string path, double seconds) {
    Vec2 place = MiddleOf(*Need(path));
    Input::Down(0, place);
    co_await RealSeconds(seconds);
    Input::Up(0, place);
    co_await NextFrame();
    co_await NextFrame();
}

Async<> Tour::Drag(std::string path, float x, float y) {
    constexpr int steps = 10;
    Vec2 from = MiddleOf(*Need(path));
    Input::Down(0, from);
    for (int i = 1; i <= steps; ++i) {
        co_await NextFrame();
        Input::Move(0, from + Vec2{x, y} * (float(i) / steps));
    }
    co_await NextFrame();
    Input::Up(0, from + Vec2{x, y});
    co_await NextFrame();
}

void Tour::Call(std::string path, std::string method, std::string argument) {
    if (!TryMethod(*Need(path), method, argument)) throw std::runtime_error("nothing at \"" + path + "\" has a method \"" + method + "\"");
}

static bool Fits(std::string_view text, std::string_view expected) {
    size_t star = expected.find('*');
    if (star == expected.npos) return text == expected;
    if (!text.starts_with(expected.substr(0, star))) return false;
    for (size_t at = star; at <= text.size(); ++at)
        if (Fits(text.substr(at), expected.substr(star + 1))) return true;
    return false;
}

void Tour::Compare(std::string path, std::string expected) {
    Ref<Text> text = Need(path)->InChildren<Text>();
    if (!text) throw std::runtime_error("no text at \"" + path + "\"");
    if (!Fits(text->GetText(), expected))
        throw std::runtime_error("\"" + path + "\" shows \"" + text->GetText() + "\", not \"" + expected + "\"");
}

Async<> Tour::Shoot(std::string file) {
    co_await EndOfFrame();
    if (!WritePng(file, Screen::Instance().Read())) throw std::runtime_error(file + " cannot be written");
}

} // namespace host
