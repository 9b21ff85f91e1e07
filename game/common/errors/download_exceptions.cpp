#include "game/common/errors/download_exceptions.h"
#include "engine/text/format.h"

namespace game {

FileDownloadHTTPStatusExcpetion::FileDownloadHTTPStatusExcpetion(std::string url, int status)
    : FileDownloadException(Format("[{0}] response status code: {1}", url, status)), Url(std::move(url)), Status(status) {}

NotEnoughFreeSpaceException::NotEnoughFreeSpaceException(double needed, double free)
    : FileUpdaterException(Format("Not enough free space. (need: {0}MB, free: {1}MB)", needed, free)) {}

} // namespace game
