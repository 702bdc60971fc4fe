// Does the same for many stages at once, each in a process of its own.
#pragma once

#include <functional>
#include <vector>

/// False when `work` is for any of them, throws or crashes. What it prints appears in the stages' order.
bool SideBySide(const std::vector<int>& stages, int jobs, const std::function<bool(int stage)>& work);
