// A pool of plain objects that know whether they are in use. It grows when all of them are.
#pragma once

#include <algorithm>
#include <concepts>
#include <deque>

class ClassPoolItemBase {
public:
    virtual ~ClassPoolItemBase() = default;

    bool CanUse() const { return !use_; }
    void Use() { use_ = true; }
    void UnUse() { use_ = false; }
    /// Resets the item's own data.
    virtual void Clear() = 0;

private:
    bool use_ = false;
};

template <std::derived_from<ClassPoolItemBase> T>
class ClassPool {
public:
    explicit ClassPool(int size) : pool_(std::max(size, 0)) {}

    /// The first free item. It lives as long as the pool.
    T& Get() {
        auto free = std::ranges::find_if(pool_, &T::CanUse);
        T& item = free != pool_.end() ? *free : pool_.emplace_back();
        item.Use();
        return item;
    }

    void Restore(T& item) {
        item.UnUse();
        item.Clear();
    }

private:
    std::deque<T> pool_;  // growing moves nothing
};
