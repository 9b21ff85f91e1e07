#include "tools/bench/bench.h"
#include <cstdio>
#include <cstdlib>
#include <new>
#include <vector>

static thread_local long allocations = 0;

void* operator new(std::size_t size) {
    ++allocations;
    if (void* room = std::malloc(size ? size : 1)) return room;
    throw std::bad_alloc();
}

void operator delete(void* room) noexcept { std::free(room); }

void operator delete(void* room, std::size_t) noexcept { std::free(room); }

long Allocations() { return allocations; }

static std::vector<void (*)()>& All() {
    static std::vector<void (*)()> all;
    return all;
}

Bench::Bench(void (*measure)()) { All().push_back(measure); }

void ReportFigure(const char* name, double value, const char* unit) {
    std::printf("%s %.4g %s\n", name, value, unit);
    std::fflush(stdout);
}

int main() {
    for (auto measure : All()) measure();
}
