// How downloads and updates fail. Whoever ends the chain turns these into a popup.
#pragma once
#include "engine/core/ref.h"
#include <stdexcept>
#include <string>

namespace game {
using namespace engine;

class IDownloader;

// The transfer of one file.
class FileDownloadException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class FileDownloadCancelException : public FileDownloadException {
  public:
    FileDownloadCancelException() : FileDownloadException("Download cancel!") {}
};

class FileDownloadHTTPStatusExcpetion : public FileDownloadException {
  public:
    FileDownloadHTTPStatusExcpetion(std::string url, int status);
    std::string Url;
    int Status;
};

// Updates, and room for them.
class FileUpdaterException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class NotEnoughFreeSpaceException : public FileUpdaterException {
  public:
    NotEnoughFreeSpaceException(double needed, double free); // in megabytes
};

// The downloads before the game starts, and those behind it.
class BackgroundDownloadException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class FirstPatchDownloadException : public BackgroundDownloadException {
  public:
    explicit FirstPatchDownloadException(const std::string& text, Ref<IDownloader> downloader = {})
        : BackgroundDownloadException("[First patch] " + text), Downloader(downloader) {}

    Ref<IDownloader> Downloader;
    std::string MessageStringKey = "Error_Game_Disconnect_Try_Login"; // of the popup that offers another try
};

class UserCancelFirstPatchException : public FirstPatchDownloadException { // the player has refused to download
  public:
    UserCancelFirstPatchException() : FirstPatchDownloadException("User canceled.") {}
};

} // namespace game
