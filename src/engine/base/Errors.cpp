/*
 * Rethrows the exception in flight to learn its type; outside a catch block the bare `throw` would
 * terminate the program.
 */
#include "engine/base/Errors.h"

#include "engine/base/Log.h"

namespace engine {

void LogCurrentException() {
    try {
        throw;
    } catch (const std::exception& error) {
        Log::Write(Log::Level::exception, error.what());
    } catch (...) {
        Log::Write(Log::Level::exception, "an error of unknown kind");
    }
}

}  // namespace engine
