// Small fetches from the CDN: a length, a text, a picture or a file. All throw FileDownloadException.
// Lists of resources go through a Downloader instead.
#pragma once
#include "game/patch/lists/download_data.h"
#include "game/patch/transfer/idownloader.h"

namespace engine {
class Sprite;
}

namespace game {

enum class ERROR_CODE;

// Names a file that could not be fetched.
struct FailLoadData {
    std::string LoadPath; // its address on the CDN
    std::string SavePath; // its path on the device
};

class FileDownloader {
  public:
    // Returns the length that the server states, or 0. A "file:" address names a local file and throws FileMissing without one.
    static Async<long> GetLength(std::string address);
    // Returns the whole body. An empty one is a failure.
    static Async<std::string> GetText(std::string address);
    // Tries three times, a second apart. Then it throws CommonClientException with the code that fits the last failure.
    static Async<std::string> GetTextWithRetries(std::string address, ERROR_CODE requestError, ERROR_CODE statusError);
    // Returns the whole body as a picture.
    static Async<Sprite> GetTexture(std::string address);

    // Saves a file and returns its path. It tries three times, continuing from the bytes on disk, and leaves no file behind when it
    // fails or is abandoned. The reporter receives the bytes of each write. Also throws NotEnoughFreeSpaceException.
    static Async<std::string> Save(std::string address, std::string path, Reporter<long> written = {});
    // Does the same, unless the file already matches the entry. A file of another size or hash than the entry's is a failure.
    // While a download job writes the file, it waits.
    static Async<std::string> Save(const DownloadData& entry, Reporter<long> written = {});
    // Saves the files in batches of four, and stops at the first failure.
    static Async<> SaveAll(DownloadList list, Reporter<float> progress, Reporter<std::string> onSaved, std::string tag);
    // Makes sure that the path's folder exists and that no file is at the path.
    static void CreatePath(const std::string& path);

    // Does what GetLength does, with failure texts that tell a network error from an HTTP error.
    static Async<long> GetFileLength(std::string address);
    // Streams the body to onChunk, and fails like GetFileLength. The progress stays 0 when the server states no length.
    static Async<> DownloadCore(std::string address, Reporter<std::string> onChunk, Reporter<float> progress = {});
};

} // namespace game
