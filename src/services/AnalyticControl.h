// The library's door to analytics. So far it takes error reports only, and puts them in the log.
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Zelkin::AnalyticControl {

void Init(const std::map<std::string, std::string, std::less<>>& options);
void SetUserId(const std::string& uid, const std::string& name);
void RecordCustomException(std::string_view name, std::string_view reason, std::string_view stackTrace);

}  // namespace Zelkin::AnalyticControl
