// A list for the length of a call that leaves its memory to the next one, so that what runs in every frame need not
// allocate. Any number may be in use at once, as when a callback leads back into the same function.
#pragma once

#include <vector>

namespace engine {

template <class T>
class Scratch : public std::vector<T> {
public:
    Scratch() {
        if (Spares().empty()) return;
        this->swap(Spares().back());
        Spares().pop_back();
    }
    /// A copy, to be walked while the original may change.
    template <class Item>
    explicit Scratch(const std::vector<Item>& items) : Scratch() {
        this->assign(items.begin(), items.end());
    }
    Scratch(Scratch&&) = default;
    ~Scratch() {
        this->clear();
        if (this->capacity() > 0) Spares().push_back(std::move(*this));
    }

private:
    static std::vector<std::vector<T>>& Spares() {
        thread_local std::vector<std::vector<T>> spares;
        return spares;
    }
};

}  // namespace engine
