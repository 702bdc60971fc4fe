// A text builder whose calls chain: `std::string label = StringOp::i() + "Lap " + 2;`. It counts characters, not bytes.
#pragma once

#include "core/text/Format.h"

#include <string>
#include <string_view>

namespace Zelkin {

class StringOp {
public:
    /// The shared builder, emptied. It belongs to the first thread that asks; another gets an error in the log and a
    /// builder of its own.
    static StringOp& i();
    static StringOp Create(int capacity);
    static StringOp small() { return Create(64); }
    static StringOp medium() { return Create(256); }
    static StringOp large() { return Create(1024); }

    StringOp& operator+(const FormatArgument& value);
    StringOp& operator+(const StringOp& other);

    std::string ToString() const;
    operator std::string() const { return ToString(); }

    int Capacity() const { return static_cast<int>(sb_.capacity()); }
    void SetCapacity(int capacity) { sb_.reserve(capacity); }
    int Length() const { return static_cast<int>(sb_.size()); }
    /// Cuts, or fills with NUL characters.
    void SetLength(int length) { sb_.resize(length); }

    StringOp& Clear();
    /// Throws `std::out_of_range`.
    StringOp& Remove(int startIndex, int length);
    StringOp& Replace(std::string_view oldValue, std::string_view newValue);
    StringOp& ToLower();
    StringOp& ToUpper();

    // A text of nothing but white space stays as it is.
    StringOp& TrimStart();
    StringOp& TrimEnd();
    StringOp& Trim() { return TrimEnd().TrimStart(); }

private:
    std::u32string sb_;
};

}  // namespace Zelkin
