#include "host/server_program.h"
#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace host {

ServerProgram::ServerProgram(std::string program, std::vector<std::string> arguments)
    : program(std::move(program)), arguments(std::move(arguments)) {}

void ServerProgram::Start(const std::string& answers) {
    Stop();
    std::vector<std::string> words{program, "--port", std::to_string(port)}; // 0 the first time: any free one
    words.insert(words.end(), arguments.begin(), arguments.end());
    if (!answers.empty()) words.insert(words.end(), {"--answers", answers});
    std::vector<char*> argv;
    for (std::string& word : words) argv.push_back(word.data());
    argv.push_back(nullptr);

    int ends[2];
    if (pipe2(ends, O_CLOEXEC)) throw std::runtime_error("no pipe");
    process = fork();
    if (process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM); // it ends with the game, even with one that is killed
        dup2(ends[1], STDOUT_FILENO);
        execv(argv[0], argv.data());
        _exit(1);
    }
    close(ends[1]);
    FILE* said = fdopen(ends[0], "r");
    char line[256] = "";
    bool listens = std::fgets(line, sizeof line, said) && std::sscanf(line, "%*[^0-9]127.0.0.1:%d", &port) == 1;
    std::fclose(said);
    if (listens) return void(address = "http://127.0.0.1:" + std::to_string(port));
    Stop();
    throw std::runtime_error(program + " does not start");
}

void ServerProgram::Stop() {
    if (process <= 0) return;
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
    process = 0;
}

} // namespace host
