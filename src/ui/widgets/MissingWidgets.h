// For panels and widgets that check their template when they are made.
#pragma once

#include "Common.h"

#include <initializer_list>
#include <string_view>

struct NamedWidget {
    template <class Widget>
    NamedWidget(std::string_view name, const Ref<Widget>& widget) : name(name), isThere(widget) {}

    std::string_view name;
    bool isThere;
};

/// Names in the log what a template lacks.
inline void ReportMissing(std::initializer_list<NamedWidget> widgets) {
    for (const NamedWidget& widget : widgets) {
        if (!widget.isThere) Log::Error("{} is null", widget.name);
    }
}
