/*
 * Hands each call's name to `StandIn`; only a reported exception goes further, to the error log,
 * as "name: reason" without its stack trace.
 */
#include "services/AnalyticControl.h"

#include "Common.h"
#include "StandIn.h"

namespace Zelkin::AnalyticControl {

void Init(const std::map<std::string, std::string, std::less<>>&) {
    StandIn("AnalyticControl.Init");
}

void SetUserId(const std::string&, const std::string&) {
    StandIn("AnalyticControl.SetUserId");
}

void RecordCustomException(std::string_view name, std::string_view reason, std::string_view) {
    StandIn("AnalyticControl.RecordCustomException");
    Log::Error("{}: {}", name, reason);
}

}  // namespace Zelkin::AnalyticControl
