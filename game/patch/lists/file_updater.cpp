/*
 * Holds the steps that both updaters share: it settles the versions and paths, fetches the CDN's
 * list and refuses a text or entry that must not be acted on. SetFolders has to run before
 * GetListFromCdn, which reads cdnFile.
 */
#include "game/patch/lists/file_updater.h"
#include "engine/data/files.h"
#include "engine/text/format.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/time_texts.h"
#include "game/patch/transfer/file_downloader.h"

namespace game {

Json ParseListFile(std::string_view text) {
    std::string error;
    Json list = Json::Parse(text, &error);
    // The parser's message is empty when the text is valid JSON of another kind, such as an
    // object.
    if (list.GetKind() != Json::Kind::List) throw ListFormatError(error.empty() ? "The file list is not an array." : error);
    return list;
}

bool IsSafeListEntry(const std::string& fileName, long size) { return size >= 0 && JoinSafely("", fileName); }

void FileUpdater::SetVersions(const std::string& previousVersion, const std::string& currentVersion) {
    PreviousVersion = previousVersion.empty() ? "0" : previousVersion;
    CurrentVersion = currentVersion.empty() ? "0" : currentVersion;
}

void FileUpdater::SetFolders(std::string cdnFolder, std::string localFolder, const char* fileListName) {
    cdnPath = std::move(cdnFolder);
    localPath = std::move(localFolder);
    cdnFile = cdnPath + "/" + fileListName;
    localFile = localPath + "/" + fileListName;
}

Async<std::string> FileUpdater::GetListFromCdn(ERROR_CODE requestError, ERROR_CODE statusError) const {
    // The time and the GUID make each address new, so that no cache can answer with an old list.
    std::string url = Format("{0}?ts={1}&rnd={2}", cdnFile, TimeTexts::GetTimestamp(), CountTexts::GetGuid());
    return FileDownloader::GetTextWithRetries(url, requestError, statusError);
}

} // namespace game
