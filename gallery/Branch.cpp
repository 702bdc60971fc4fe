/*
 * Forks the game, lets the child do the work and answer by its exit code, and has the parent read
 * that code.
 */
#include "Branch.h"

#include <sys/wait.h>
#include <unistd.h>

#include <system_error>

namespace {

constexpr int Yes = 0, No = 10;  // the sanitizers end a process with 1

}  // namespace

Branch::Branch(Report& report, const std::function<bool()>& work)
    : report_(report), subject_(report.subject), process_(fork()) {
    if (process_ < 0) throw std::system_error(errno, std::generic_category(), "fork");
    // The parent goes on to the caller; the child stays for the work below.
    if (process_ > 0) return;
    try {
        _exit(work() ? Yes : No);
    } catch (const std::exception& error) {
        report.AddLog();
        report.Add(error.what());
        _exit(No);
    }
}

bool Branch::Join() {
    int status = 0;
    waitpid(process_, &status, 0);
    const int answer = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    if (answer != Yes && answer != No) {
        // The report's subject may have changed since the fork, so the copy names the old one.
        Report named = report_;
        named.subject = subject_;
        named.Add("the game crashed");
    }
    return answer == Yes;
}
