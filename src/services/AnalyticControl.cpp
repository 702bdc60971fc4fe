#include "services/AnalyticControl.h"

#include "Common.h"
#include "StandIn.h"

namespace Zelkin::AnalyticControl {

void RecordCustomException(std::string_view name, std::string_view reason, std::string_view) {
    StandIn("AnalyticControl.RecordCustomException");
    Log::Error("{}: {}", name, reason);
}

}  // namespace Zelkin::AnalyticControl
