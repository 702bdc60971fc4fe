// The errors of whoever looks an object's members up by name.
#pragma once

#include <exception>
#include <stdexcept>
#include <string>

namespace Zelkin {

class MemberException : public std::runtime_error {
public:
    explicit MemberException(const std::string& message = "", std::exception_ptr inner = nullptr)
        : runtime_error(message), innerException(inner) {}

    std::exception_ptr innerException;  // what has caused it, if anything
};

struct FieldNotFoundException : MemberException {
    using MemberException::MemberException;
};

struct PropertyNotFoundException : MemberException {
    using MemberException::MemberException;
};

struct PropertyOrFieldNotFoundException : MemberException {
    using MemberException::MemberException;
};

}  // namespace Zelkin
