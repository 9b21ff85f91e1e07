// Receives the body of a streamed request, counts its bytes and hands each chunk to a callback.
#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace game {

class DownloadHandleImpl {
  public:
    // Receives a copy of a chunk, the bytes received so far, and the length that the server has announced.
    using OnReceived = std::function<void(std::string chunk, long currentLength, long contentLength)>;

    explicit DownloadHandleImpl(OnReceived callback) : callback(std::move(callback)) {}

    // Passes a chunk on; without a callback it is dropped uncounted. Returns whether the transfer goes on, which it always does.
    bool ReceiveData(std::string_view bytes);

    // Stores the length that the server has announced.
    void ReceiveContentLength(long length) { contentLength = length; }

    // Returns the fraction received, or 0 while the length is unknown.
    float GetProgress() const;

  private:
    OnReceived callback;
    long contentLength = 0;
    long currentLength = 0;
};

} // namespace game
