#include "engine/system/documents_lock.hpp"

#include "engine/system/files.hpp"

#include <sys/file.h>

#include <cerrno>

namespace bm {

DocumentsLock::DocumentsLock(const Files& files) : folder_(files.path(Folder::Documents, ""), O_RDONLY | O_DIRECTORY) {
    const std::string path = files.path(Folder::Documents, "");
    if (!folder_.isOpen()) throw CannotUseFolder("cannot open the folder " + path);
    // Any other failure means a file system without locks, which is no reason not to play.
    if (::flock(folder_.number(), LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        throw CannotPlay("the game is already running.", "another game is already running with the city in " + path);
    }
}

} // namespace bm
