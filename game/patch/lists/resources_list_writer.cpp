#include "game/patch/lists/resources_list_writer.h"
#include "engine/data/file_writer.h"

namespace game {

void ResourcesListWriter::Write(const ResourceList& list, const std::string& path, bool isForceWrite) {
    int& count = Instance().downloadedCount;
    if (!isForceWrite) ++count;
    bool isChunkComplete = count % WRITE_CHUNK_COUNT == 0;
    if (isForceWrite ? !isChunkComplete : isChunkComplete) Write(list, path);
}

// The writer's thread shares the entries. Meanwhile, the main thread changes only members that no list holds.
void ResourcesListWriter::Write(const ResourceList& list, const std::string& path) {
    FileWriter::Write(path, [list] { return PrintResourceList(list); });
}

} // namespace game
