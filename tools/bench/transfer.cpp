// A large download: how much of it stands in memory at once.
#include "engine/device/process_memory.h"
#include "engine/net/http.h"
#include "tools/bench/bench.h"
#include <arpa/inet.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

constexpr size_t Size = 500'000'000, Fragment = 512 << 10;

void Serve(int door) { // one guest
    int guest = accept(door, nullptr, nullptr);
    char request[4096];
    (void)!read(guest, request, sizeof request);
    std::string block = "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(Size) + "\r\n\r\n";
    send(guest, block.data(), block.size(), MSG_NOSIGNAL);
    block.assign(50'000, 'x');
    for (size_t sent = 0; sent < Size && send(guest, block.data(), block.size(), MSG_NOSIGNAL) > 0;) sent += block.size();
    close(guest);
}

struct Taker : Host {
    size_t taken = 0;
    bool ended = false;

    Async<> Take(std::string url) {
        HttpTransfer transfer(HttpRequest(url), Fragment);
        while (size_t size = (co_await transfer.Fragment()).size()) taken += size;
        ended = true;
    }
};

const Bench transfer("transfer", [] {
    int door = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof address;
    bind(door, reinterpret_cast<sockaddr*>(&address), length);
    listen(door, 1);
    getsockname(door, reinterpret_cast<sockaddr*>(&address), &length);
    std::thread server(Serve, door);

    Stage stage;
    Http::Instance();
    PeakMemory memory;
    Taker taker;
    taker.Run(taker.Take("http://127.0.0.1:" + std::to_string(ntohs(address.sin_port))));
    while (!taker.ended) stage.Step(0);
    server.join();
    close(door);
    ReportFigure("transfer.held.mb", taker.taken == Size ? memory.Megabytes() : -1, "MB");
});

} // namespace
