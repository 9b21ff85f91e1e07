// Figures to compare from one day to the next. Each file beside this one adds its own:
//   static const Bench sorting([] { Tell("sorting.ms", Milliseconds(100, [] { ... }), "ms"); });
#pragma once
#include <chrono>

struct Bench {
    explicit Bench(void (*measure)());
};
void Tell(const char* name, double value, const char* unit);
long Allocations(); // so far, in this thread

template <class F> double Milliseconds(int times, F work) { // of one, on average
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i) work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / times;
}
