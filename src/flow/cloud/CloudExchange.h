// One save to, or load from, the platform's cloud at a time; beginning another drops the one that runs. Each ends in
// exactly one call: of `onConfirm` when there is a cloud copy and the player has to choose, else of `onComplete`.
#pragma once

#include "Common.h"
#include "engine/time/Routines.h"
#include "storage/DataSnapshot.h"

class CloudExchange : public engine::Tracked {
public:
    using OnComplete = Delegate<void(bool success)>;
    using OnConfirm = Delegate<void(const Zelkin::DataSnapshot& local, const Zelkin::DataSnapshot& cloud)>;

    /// Looks into the cloud first, and saves at once when it finds no copy that can be read.
    void Save(OnComplete onComplete, OnConfirm onConfirm);
    /// Without such a copy it fails.
    void Load(OnComplete onComplete, OnConfirm onConfirm);
    void Overwrite(OnComplete onComplete, const Zelkin::DataSnapshot& snapshot);

    /// The last operation was given up for want of an answer.
    bool isTimeout() const { return isTimeout_; }
    /// The last look found a text in the cloud, readable or not.
    bool hasData() const { return hasData_; }

private:
    enum class Purpose { save, load };

    void Begin(OnComplete onComplete, OnConfirm onConfirm);
    void Fetch(Purpose purpose);
    void OnNewValues(const std::vector<std::string>& names);
    void OnLoadComplete(bool success);
    void Settle(bool success);
    void Decide(bool success);
    void OnTimeoutCloudData();
    void Complete(bool success);
    void End();

    Purpose purpose_ = Purpose::load;
    OnComplete onComplete_;
    OnConfirm onConfirm_;
    engine::RoutineHandle wait_;  // for an answer, or for the answers to settle
    bool isTimeout_ = false;
    bool hasData_ = false;
};
