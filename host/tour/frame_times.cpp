/*
 * Times the frames between two steps of a tour and prints the figures, each line led by the name
 * of the measurement. Begin resets everything and takes a snapshot of the running totals, AddFrame
 * collects the time of single frames, and PrintRate and End do the printing. A name that is set is
 * also the sign that a measurement runs. End clears it, so PrintRate has to come first.
 */
#include "host/tour/frame_times.h"
#include "engine/core/thread_clock.h"
#include "engine/ui/screen.h"
#include <chrono>
#include <cstdio>
#include <ctime>

namespace host {

FrameTimes::Totals FrameTimes::Totals::Now() {
    return {.wallSeconds = std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(),
            .processSeconds = double(std::clock()) / CLOCKS_PER_SEC,
            .screensDrawn = engine::Screen::Work().screens};
}

void FrameTimes::Begin(std::string figureName) {
    *this = FrameTimes();
    name = std::move(figureName);
    atBegin = Totals::Now();
}

void FrameTimes::AddFrame(double milliseconds) {
    longest = std::max(longest, milliseconds);
    sum += milliseconds;
    ++frames;
}

void FrameTimes::End() {
    std::printf("%s.longest.ms %.4g ms\n", name.c_str(), longest);
    // Without a counted frame the mean is printed as 0 instead of dividing by zero.
    std::printf("%s.mean.ms %.4g ms\n", name.c_str(), frames ? sum / frames : 0);
    std::printf("%s.sum.ms %.4g ms\n", name.c_str(), sum);
    name.clear();
}

void FrameTimes::PrintRate() const {
    int elapsed = frames + 1; // The frames in which the measurement begins and ends are not counted, and make up one between them.
    Totals now = Totals::Now();
    std::printf("%s.fps %.1f frames a second\n", name.c_str(), elapsed / (now.wallSeconds - atBegin.wallSeconds));
    std::printf("%s.cpu.ms %.3g ms\n", name.c_str(), (now.processSeconds - atBegin.processSeconds) * 1e3 / elapsed);
    std::printf("%s.area %.2f of the screen\n", name.c_str(), (now.screensDrawn - atBegin.screensDrawn) / elapsed);
}

double FrameTimes::ThreadTime() { return engine::ThreadSeconds() * 1e3; }

} // namespace host
