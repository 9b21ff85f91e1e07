// An HTTP server on a loopback port. One thread serves all requests, and a handler answers them.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct MHD_Daemon;

namespace server {

using Headers = std::vector<std::pair<std::string, std::string>>;

struct Request {
    // The path has no query.
    std::string method, path, body;
    Headers headers;
    // Returns a header's value, whatever the case of its name, or an empty text.
    std::string_view Header(std::string_view name) const;
};

struct Response {
    int status = 200;
    std::string type = "text/plain";
    std::string body;
    // The path of a file that is sent in place of the body: whole, or the range that was asked for.
    std::string file;
    // If it is set, these bytes are sent unchanged, status line included, and the connection is closed.
    std::optional<std::string> raw;
    // The number of a file's bytes after which the connection breaks, or -1.
    long cutAfter = -1;
};

class HttpServer {
  public:
    using Handler = std::function<Response(const Request&)>;
    // With port 0, the system chooses a free one. Throws std::runtime_error if the port is taken.
    HttpServer(int port, Handler handler);
    HttpServer(const HttpServer&) = delete;
    ~HttpServer();

    int Port() const;
    // Waits until the program is ended, while the library's one thread serves the requests.
    void Run();

  private:
    Handler handler;
    MHD_Daemon* daemon;
};

} // namespace server
