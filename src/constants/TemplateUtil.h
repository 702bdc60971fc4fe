// The names of templates and pictures. So far only the pictures of units.
#pragma once

#include <fmt/core.h>

#include <string>

namespace TemplateUtil {

inline std::string GetCarImg(int id) {
    return fmt::format("car{:04}", id);
}

inline std::string GetPetImg(int id) {
    return fmt::format("pet{:04}", id);
}

}  // namespace TemplateUtil
