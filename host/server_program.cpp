#include "host/server_program.h"
#include <csignal>
#include <cstdio>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

namespace host {

ServerProgram::ServerProgram(std::string program, std::vector<std::string> arguments)
    : program(std::move(program)), arguments(std::move(arguments)) {}

void ServerProgram::Start() {
    if (process) return;
    std::vector<std::string> words{program, "--port", std::to_string(port)}; // 0 the first time: any free one
    words.insert(words.end(), arguments.begin(), arguments.end());
    std::vector<char*> argv;
    for (std::string& word : words) argv.push_back(word.data());
    argv.push_back(nullptr);

    int ends[2];
    if (pipe(ends)) throw std::runtime_error("no pipe");
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], 1);
    posix_spawn_file_actions_addclose(&actions, ends[0]);
    int failed = posix_spawn(&process, program.c_str(), &actions, nullptr, argv.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    FILE* said = fdopen(ends[0], "r");
    char line[256] = "";
    bool listens = !failed && std::fgets(line, sizeof line, said) && std::sscanf(line, "%*[^0-9]127.0.0.1:%d", &port) == 1;
    std::fclose(said);
    if (listens) return void(address = "http://127.0.0.1:" + std::to_string(port));
    Stop();
    throw std::runtime_error(program + " does not start");
}

void ServerProgram::Stop() {
    if (!process) return;
    kill(process, SIGTERM);
    waitpid(process, nullptr, 0);
    process = 0;
}

} // namespace host
