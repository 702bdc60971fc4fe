/*
 * Runs one forked process per stage, at most `jobs` at a time, and answers whether all of them
 * ended well. Each child writes into its own temporary file; the parent waits for whichever ends
 * first, notes its result and prints the files in the order of the stages. With stages 4, 5, 6 and
 * two jobs, a 5 that ends first stays unprinted until 4 is done, while 6 already starts.
 */
#include "driver/program/SideBySide.h"

#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <memory>
#include <system_error>

namespace {

struct Worker {
    bool isDone() const { return process == 0; }

    pid_t process = 0;  // while it works: the system gives its number to others later
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> said{std::tmpfile(), std::fclose};
};

Worker Start(int stage, const std::function<bool(int)>& work) {
    Worker worker;
    if (!worker.said) throw std::system_error(errno, std::generic_category(), "tmpfile");
    // Text still in the buffer would be copied by the fork and come out twice.
    std::fflush(stdout);
    worker.process = fork();
    if (worker.process < 0) throw std::system_error(errno, std::generic_category(), "fork");
    if (worker.process > 0) return worker;

    dup2(fileno(worker.said.get()), STDOUT_FILENO);
    bool isSound = false;
    try {
        isSound = work(stage);
    } catch (const std::exception& error) {
        fmt::print("      {} (stage {})\n", error.what(), stage);
    }
    // `_exit` flushes no streams, and skips the exit handlers that belong to the parent.
    std::fflush(stdout);
    _exit(isSound ? 0 : 1);
}

void Print(const Worker& worker) {
    // Parent and child share one file position, which the child has left at the end.
    std::rewind(worker.said.get());
    char part[4096];
    while (const size_t length = std::fread(part, 1, sizeof(part), worker.said.get()))
        std::fwrite(part, 1, length, stdout);
    std::fflush(stdout);
}

}  // namespace

bool SideBySide(const std::vector<int>& stages, int jobs, const std::function<bool(int stage)>& work) {
    std::vector<Worker> workers;
    int underWay = 0;
    bool areSound = true;
    for (size_t printed = 0; printed < stages.size();) {
        // Needs `jobs` of at least 1: otherwise nothing starts, and `wait` fails for want of
        // children.
        if (underWay < jobs && workers.size() < stages.size()) {
            workers.push_back(Start(stages[workers.size()], work));
            ++underWay;
            continue;
        }
        int status = 0;
        const pid_t ended = wait(&status);
        if (ended < 0) throw std::system_error(errno, std::generic_category(), "wait");
        --underWay;
        const size_t which = std::ranges::find(workers, ended, &Worker::process) - workers.begin();
        workers[which].process = 0;
        if (WIFSIGNALED(status))
            fmt::print(stderr, "stage {} crashes ({})\n", stages[which], strsignal(WTERMSIG(status)));
        areSound &= WIFEXITED(status) && WEXITSTATUS(status) == 0;
        for (; printed < workers.size() && workers[printed].isDone(); ++printed) Print(workers[printed]);
    }
    return areSound;
}
