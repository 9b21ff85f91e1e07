/*
 * Runs the registered measurements one after another, each in a forked child, and prints their
 * figures. Bench objects enter their functions in a shared map while static objects are built, and
 * main then walks that map by name. A failed measurement does not stop the others but makes the
 * exit code a failure. The replaced operator new counts allocations for each thread separately.
 */
#include "engine/device/process_memory.h"
#include "tools/bench/bench.h"
#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

static thread_local long allocations = 0;

// malloc may return null for a size of zero, which would look like a lack of memory, so one byte
// is asked for instead.
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept { std::free(memory); }

void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

long Allocations() { return allocations; }

// Bench objects of other files may be built before this file's own statics. A static inside the
// function exists from the first call on, whatever that order is.
static std::multimap<std::string, void (*)()>& All() {
    static std::multimap<std::string, void (*)()> all;
    return all;
}

Bench::Bench(const char* name, void (*measure)()) { All().emplace(name, measure); }

void ReportFigure(const char* name, double value, const char* unit) {
    // Four significant digits are printed, so 0.123456 appears as 0.1235. The flush keeps figures
    // that were already reported if the measurement crashes later.
    std::printf("%s %.4g %s\n", name, value, unit);
    std::fflush(stdout);
}

// In a child process, memory that an earlier measurement has freed cannot hide what this one takes.
static bool RunInChildProcess(void (*measure)()) {
    pid_t child = fork();
    if (child == 0) {
        measure();
        // The child has to end here; by returning it would go on with main's loop and run the
        // remaining measurements too.
        std::exit(EXIT_SUCCESS);
    }
    int status = 0;
    // A status of 0 means a normal exit with code 0, so a crash counts as a failure. If fork
    // fails, child is -1 and waitpid is not called.
    return child > 0 && waitpid(child, &status, 0) == child && status == 0;
}

// Runs the measurement that the argument names, or all of them.
int main(int count, char** words) {
    engine::KeepFreedMemory(); // As in the game.
    if (count > 1 && !All().contains(words[1])) {
        std::fprintf(stderr, "No measurement \"%s\". These exist:\n", words[1]);
        for (const auto& [name, measure] : All()) std::fprintf(stderr, "  %s\n", name.c_str());
        return EXIT_FAILURE;
    }
    int exitCode = EXIT_SUCCESS;
    for (const auto& [name, measure] : All()) {
        if (count > 1 && name != words[1]) continue;
        if (RunInChildProcess(measure)) continue;
        std::fprintf(stderr, "The measurement \"%s\" failed.\n", name.c_str());
        exitCode = EXIT_FAILURE;
    }
    return exitCode;
}
