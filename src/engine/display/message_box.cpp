#include "engine/display/message_box.hpp"

#include <SDL.h>
#include <pthread.h>
#include <sys/prctl.h>

#include <csignal>

namespace bm {

void showMessageBox(const std::string& title, const std::string& text) {
    // SDL shows the box from a process of its own, which is not to outlive this one.
    pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGTERM); });
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

} // namespace bm
