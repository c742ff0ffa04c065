/// An open file of the operating system, closed when it goes out of scope.
#pragma once

#include <fcntl.h>
#include <unistd.h>

#include <string>

namespace bm {

class FileDescriptor {
public:
    /// A file that this creates is private to the user.
    FileDescriptor(const std::string& path, int flags) : number_(::open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~FileDescriptor() {
        if (isOpen()) ::close(number_);
    }
    FileDescriptor(const FileDescriptor&) = delete;
    FileDescriptor& operator=(const FileDescriptor&) = delete;

    bool isOpen() const { return number_ >= 0; }
    int number() const { return number_; }

private:
    int number_;
};

} // namespace bm
