// HTTP on one loopback port, by one thread: a handler answers each request, files go out as they lie on the disk.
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
    std::string method, path, body; // the path without its query
    Headers headers;
    std::string_view Header(std::string_view name) const; // whatever its case; none: ""
};

struct Response {
    int status = 200;
    std::string type = "text/plain";
    std::string body;
    std::string file; // its path: sent in place of a body, whole or the range that was asked for
    std::optional<std::string> raw; // goes out as it is, status line included, and ends the connection
    long cutAfter = -1; // the number of a file's bytes after which the connection breaks; -1: never
};

class HttpServer {
  public:
    using Handler = std::function<Response(const Request&)>;
    HttpServer(int port, Handler handler); // 0: any free one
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
