#include "host/server_program.h"
#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace host {

namespace {

// Holds back the signals that end a program. In this thread they would break off the wait for the server's port. In the forked process,
// the game's own handler would take them until the server's program has replaced it, and a server that was told to end would go on.
class EndingHeldBack {
  public:
    EndingHeldBack() {
        sigset_t signals;
        sigemptyset(&signals);
        for (int signal : EndingSignals) sigaddset(&signals, signal);
        pthread_sigmask(SIG_BLOCK, &signals, &previous);
    }

    EndingHeldBack(const EndingHeldBack&) = delete;
    EndingHeldBack& operator=(const EndingHeldBack&) = delete;

    ~EndingHeldBack() { pthread_sigmask(SIG_SETMASK, &previous, nullptr); }

    // Call it in the forked process: from here on, the signals end it.
    void ReleaseInChild() const {
        for (int signal : EndingSignals) std::signal(signal, SIG_DFL);
        pthread_sigmask(SIG_SETMASK, &previous, nullptr);
    }

  private:
    static constexpr int EndingSignals[] = {SIGTERM, SIGINT};
    sigset_t previous;
};

} // namespace

ServerProgram::ServerProgram(std::string program, std::vector<std::string> arguments)
    : program(std::move(program)), arguments(std::move(arguments)) {}

void ServerProgram::Start(const std::string& newAnswers) {
    Stop();
    answers = newAnswers;
    // The port is 0 at the first start, which lets the server choose a free one.
    std::vector<std::string> words{program, "--port", std::to_string(port)};
    words.insert(words.end(), arguments.begin(), arguments.end());
    if (!answers.empty()) words.insert(words.end(), {"--answers", answers});
    std::vector<char*> argv;
    for (std::string& word : words) argv.push_back(word.data());
    argv.push_back(nullptr);

    int pipeEnds[2];
    if (pipe2(pipeEnds, O_CLOEXEC)) throw std::runtime_error("no pipe");
    auto [readEnd, writeEnd] = pipeEnds;
    EndingHeldBack endingHeldBack;
    process = fork();
    if (process == 0) {
        endingHeldBack.ReleaseInChild();
        prctl(PR_SET_PDEATHSIG, SIGTERM); // The server ends with the game, even if the game is killed.
        dup2(writeEnd, STDOUT_FILENO);
        execv(argv[0], argv.data());
        _exit(1);
    }
    close(writeEnd);
    if (!ReadPort(readEnd)) {
        Stop();
        throw std::runtime_error(program + " does not start");
    }
    address = "http://127.0.0.1:" + std::to_string(port);
}

bool ServerProgram::ReadPort(int pipe) {
    FILE* output = fdopen(pipe, "r");
    char line[256] = "";
    bool hasPort = std::fgets(line, sizeof line, output) && std::sscanf(line, "%*[^0-9]127.0.0.1:%d", &port) == 1;
    std::fclose(output);
    return hasPort;
}

void ServerProgram::KeepRunning() {
    auto now = std::chrono::steady_clock::now();
    if (process > 0 && waitpid(process, nullptr, WNOHANG) == process) {
        process = 0;
        nextStart = now;
    }
    if (!nextStart || now < *nextStart) return;
    try {
        Start(answers);
    } catch (const std::runtime_error& failure) {
        std::fprintf(stderr, "%s\n", failure.what()); // The game tells its player that the server is away.
        nextStart = now + std::chrono::seconds(1);
    }
}

void ServerProgram::Stop() {
    nextStart.reset();
    if (process <= 0) return;
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
    process = 0;
}

} // namespace host
