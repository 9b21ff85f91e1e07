// Figures to compare from one day to the next. Each file beside this one adds its own:
//   static const Bench sorting("sort", [] { ReportFigure("sort.ms", Median(100, [] { return Milliseconds(Sort); }), "ms"); });
#pragma once
#include <algorithm>
#include <chrono>
#include <vector>

namespace engine {
class Stage;
}

struct Bench {
    // Registers a measurement, which runs in a process of its own. The names of its figures begin with this name and a dot.
    Bench(const char* name, void (*measure)());
};

void ReportFigure(const char* name, double value, const char* unit);
// Returns the number of allocations that this thread has made.
long Allocations();
// Returns the time of one frame without drawing, in milliseconds.
double FrameTime(engine::Stage& stage);
// Steps one frame, waits until it is drawn, and returns the processor time of all threads in milliseconds.
double WholeFrameTime(engine::Stage& stage);

template <class F> double Milliseconds(F work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Returns the median of several measurements, which other load on the machine disturbs least.
template <class F> double Median(int times, F measure) {
    std::vector<double> all;
    while (times--) all.push_back(measure());
    std::nth_element(all.begin(), all.begin() + all.size() / 2, all.end());
    return all[all.size() / 2];
}
