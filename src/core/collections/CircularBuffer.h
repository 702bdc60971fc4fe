// The last few entries of a history: when the buffer is full, a new entry takes the slot of the oldest.
#pragma once

#include "core/collections/ArrayExtensions.h"

#include <span>
#include <stdexcept>
#include <vector>

namespace Zelkin {

template <class T>
class CircularBuffer {
public:
    /// Walks from the oldest entry to the newest, and sees entries that are added on the way.
    struct Enumerator {
        const T& operator*() const { return (*buffer)[position]; }
        void operator++() { ++position; }
        bool operator==(std::default_sentinel_t) const { return position >= buffer->Count(); }

        const CircularBuffer* buffer;
        int position = 0;
    };

    explicit CircularBuffer(int capacity) : elements_(capacity) {
        if (capacity < 1) throw std::invalid_argument("a buffer needs room for one entry at least");
    }

    void Add(T element) {
        elements_[tail_] = std::move(element);
        count_ = std::min(count_ + 1, capacity());
        tail_ = (tail_ + 1) % capacity();
    }
    void Clear() { count_ = tail_ = 0; }

    int Count() const { return count_; }
    void SetCount(int count) { count_ = std::clamp(count, 0, capacity()); }

    /// 0 is the oldest entry; positions wrap around.
    T& operator[](int index) { return elements_[Slot(index)]; }
    const T& operator[](int index) const { return elements_[Slot(index)]; }

    Enumerator begin() const { return {this}; }
    std::default_sentinel_t end() const { return {}; }

    /// In the order of the slots, not of age.
    std::string ToString() const { return ArrayExtension::Join(std::span(elements_).first(count_), ", "); }

private:
    int capacity() const { return static_cast<int>(elements_.size()); }

    size_t Slot(std::int64_t index) const {
        if (count_ == 0 || index + tail_ < 0) throw std::out_of_range("the index lies outside the buffer");
        return (index + tail_) % count_;
    }

    std::vector<T> elements_;
    int tail_ = 0;  // the slot of the next entry
    int count_ = 0;
};

}  // namespace Zelkin
