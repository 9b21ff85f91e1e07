/*
 * Runs each write and sync on a worker, under one mutex that guards the open file. The tasks share
 * ownership of that state, so one that starts after the writer has gone finds no file and does
 * nothing.
 */
#include "game/patch/transfer/fragment_writer.h"
#include "engine/data/files.h"
#include <mutex>

namespace game {

struct FragmentWriter::Shared {
    std::mutex mutex;
    std::optional<GrowingFile> file; // Null once the writer has gone.
};

FragmentWriter::FragmentWriter(std::string path) : shared(std::make_shared<Shared>()) { shared->file.emplace(std::move(path)); }

FragmentWriter::~FragmentWriter() {
    std::lock_guard lock(shared->mutex);
    shared->file.reset();
}

Async<long> FragmentWriter::Append(std::string fragment) {
    return OnWorker(Write, shared, std::make_shared<const std::string>(std::move(fragment)));
}

Async<> FragmentWriter::Sync() { return OnWorker(SyncFile, shared); }

void FragmentWriter::SyncFile(std::shared_ptr<Shared> shared) {
    std::lock_guard lock(shared->mutex);
    if (shared->file) shared->file->Sync();
}

long FragmentWriter::Write(std::shared_ptr<Shared> shared, std::shared_ptr<const std::string> fragment) {
    std::lock_guard lock(shared->mutex);
    if (!shared->file) return 0;
    shared->file->Add(*fragment);
    // The length is read under the same lock as the write, so no later fragment is counted in it.
    return shared->file->Length();
}

} // namespace game
