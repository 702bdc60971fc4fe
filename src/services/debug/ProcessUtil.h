// For tools and build machines: runs another program and logs how it went.
#pragma once

#include <string>

namespace Zelkin::ProcessUtil {

/// Waits for its end. It has succeeded when it prints "1". Blanks part the arguments, except between double quotes,
/// and \" is a quote itself; no other character means anything, for no shell reads them.
void CallExternalProgram(const std::string& program, const std::string& arguments);

}  // namespace Zelkin::ProcessUtil
