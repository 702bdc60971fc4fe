// The library's door to analytics. So far it takes error reports only, and puts them in the log.
#pragma once

#include <string_view>

namespace Zelkin::AnalyticControl {

void RecordCustomException(std::string_view name, std::string_view reason, std::string_view stackTrace);

}  // namespace Zelkin::AnalyticControl
