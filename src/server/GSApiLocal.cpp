/*
 * Runs requests against the one `PlayerData` in memory. An operation mostly just names a rule and
 * a `Shape`, and hands both to `Serve`, which prepares the request, lets the rule change the
 * records in place, and then either puts the old records back or saves, delivers and answers.
 * `CheckAccounts` has to come first, because it loads the game table and the records; while either
 * is missing, `Serve` refuses.
 */
#include "server/GSApiLocal.h"

#include "core/time/TimeUtil.h"
#include "engine/base/Text.h"
#include "engine/platform/App.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/DRequestParam.h"
#include "server/ClientRecords.h"
#include "server/balance/Basics.h"
#include "server/balance/Races.h"
#include "server/rules/AccountRules.h"
#include "server/rules/AdventureRules.h"
#include "server/rules/KeyRules.h"
#include "server/rules/QuestRules.h"
#include "server/rules/shops/PackRules.h"

namespace {

// Keeps "not given" apart from 0, so that a rule can leave alone what the client did not mention.
std::optional<int> OptionalInt(const DRequestParam& rp, std::string_view key) {
    return rp.Has(key) ? std::optional(rp.GetAsInt(key)) : std::nullopt;
}

// Called from inside the rule, so that a parameter that cannot be read ends in the handlers of
// `Decide`. The mission comes as text, and only the number 1 counts as done: "1" gives true, "0"
// and "2" give false.
AdventureRules::ClearedPlay ReadClearedPlay(const DRequestParam& rp) {
    return {
        .stage = rp.GetAsInt("stage"),
        .score = rp.GetAsInt("score"),
        .seconds = rp.GetAsFloat("time"),
        .coin = rp.GetAsInt("coin"),
        .star = rp.GetAsInt("star"),
        .mission = engine::ParseInt(rp.GetAsString("mission")) == 1,
    };
}

// Turns three kinds of failure into the same refusal, told apart in the log: the rule says no, a
// parameter cannot be read, or something else throws. A rule may throw halfway through its
// changes, since `Serve` puts the records back. An empty `Dict` is an answer, not a refusal.
Reply Decide(const auto& rule, ServerRequest& request, std::string_view operation) {
    try {
        if (Reply reply = rule(request)) return reply;
        Log::Info("the server refuses {}", operation);
    } catch (const engine::FormatError& error) {
        Log::Warn("the server refuses {}: {}", operation, error.what());
    } catch (const std::exception& error) {
        Log::Error("the server fails at {}, and refuses it: {}", operation, error.what());
    }
    return Refused;
}

/// "BuyKey", of "void GSApiLocal::BuyKey(...)".
std::string_view OperationAt(const std::source_location& caller) {
    std::string_view name = caller.function_name();
    // The parameters go first, because their types may contain colons too. What is left is "void
    // GSApiLocal::BuyKey", and the text after the last colon is the name. Without a colon `rfind`
    // gives `npos`, and `npos + 1` is 0, so a bare "BuyKey" stays whole.
    name = name.substr(0, name.find('('));
    return name.substr(name.rfind(':') + 1);
}

}  // namespace

void GSApiLocal::Init() {
    engine::App::Get().onQuit.Add({this, &GSApiLocal::SecureFiles});
    engine::App::Get().onBackground.Add({this, &GSApiLocal::OnBackground});
    // The flag is set before the table is read, so a read that throws is not tried again.
    // `tables_` then stays empty, and `InitData` throws at each later sign-in.
    if (!std::exchange(isLoadedFB_, true)) tables_ = GameTables::LoadFB();
    InitData();
}

void GSApiLocal::InitData() {
    if (!tables_) throw std::runtime_error("the game server cannot start: its game table could not be read");
    // Reads the files unless the records in memory are newer. In that case reading would lose
    // progress, so the save is tried again instead.
    if (!player_ || !files_.isBehind()) return ReloadData();
    player_->uAccountData.isNew = false;  // as if it had been read
    files_.Save(*player_);
}

void GSApiLocal::ReloadData() {
    player_.reset();  // should the reading fail, old records must not be saved over the new files
    cAccountData_ = {Zelkin::DeviceUtil::GetAdvertisingIdentifier()};
    player_ = files_.Load(cAccountData_, TimeUtil::GetTimeStamp());
    // `league` refers into the record, so the clamped value lands there: 0 becomes 1, and
    // `LAST_LEAGUE + 1` becomes `LAST_LEAGUE`. Files are written only when something was out of
    // range.
    if (int& league = player_->uAccountData.league; league < 1 || league > Balance::LAST_LEAGUE) {
        league = std::clamp(league, 1, Balance::LAST_LEAGUE);
        UpdateAccountData();
    }
}

void GSApiLocal::ClearUserData() {
    files_.Clear();
}

// Answers without `Serve`, so it works before `CheckAccounts` has loaded anything.
void GSApiLocal::GetResources(const DRequestParam&, OnSuccess onSuccess, OnError) {
    onSuccess(Dict());
}

void GSApiLocal::CheckAccounts(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    engine::Guarded(&GSApiLocal::Init, this);  // a failure is logged, and leaves the server refusing
    Serve(Shape::readOnly, onSuccess, onError,
          [&](ServerRequest&) { return AccountRules::CheckAccounts(cAccountData_, rp.GetAsString("ps")); });
}

void GSApiLocal::InitAccount(const DRequestParam&, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        // Signs in inside the rule because `Serve` publishes the account right after it, and
        // `Publish` needs the `G.ME` made here.
        ClientRecords::SignIn(cAccountData_.uid(), request.account().isNew);
        PackRules::RecallNoAds(request, ClientRecords::HasNoAds());
        return Dict{
            {"uid", cAccountData_.uid()},
            {"lastChapter", Balance::LAST_CHAPTER},
            {"spc", Balance::STAGES_PER_CHAPTER},
            {"products", List()},
        };
    });
}

// Only brings the keys in the records up to date; it saves nothing itself.
void GSApiLocal::ExitApp() {
    PrepareRequest();
}

void GSApiLocal::ChangeAlarmStatus(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    // Quiet, since the account holds none of these flags and there is nothing to save.
    Serve(Shape::quiet, onSuccess, onError, [&](ServerRequest&) {
        ClientRecords::SetAlarmStatus(OptionalInt(rp, "sms"), OptionalInt(rp, "push"), OptionalInt(rp, "public"));
        return Dict();
    });
}

void GSApiLocal::ChangeCharacter(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::direct, onSuccess, onError, [&](ServerRequest& request) {
        return AccountRules::ChangeCharacter(request, OptionalInt(rp, "nc"), OptionalInt(rp, "np"));
    });
}

void GSApiLocal::ChangeNickname(const DRequestParam&, OnSuccess onSuccess, OnError onError) {
    // Any name is accepted and none is kept: the client has its own.
    Serve(Shape::readOnly, onSuccess, onError, [](ServerRequest&) { return Dict{{"nc", 1}}; });
}

void GSApiLocal::GetKeyStatus(OnSuccess onSuccess, OnError onError) {
    // The rule has nothing to do: `PrepareRequest` has already brought the keys up to date, and
    // the full shape saves and publishes them before the answer.
    Serve(Shape::full, onSuccess, onError, [](ServerRequest&) { return Dict(); });
}

void GSApiLocal::BuyKey(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return KeyRules::BuyKey(request, rp.GetAsInt("bt")); });
}

void GSApiLocal::PrepareAdventureMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::readOnly, onSuccess, onError,
          [&](ServerRequest& request) { return AdventureRules::PrepareAdventureMode(request, rp.GetAsInt("stage")); });
}

void GSApiLocal::StartAdventureMode(bool, const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return AdventureRules::StartAdventureMode(request, rp.GetAsInt("stage"), rp.GetAsString("boost"));
    });
}

void GSApiLocal::ReportAdventureModeResult(bool isClear, const DRequestParam& rp, OnSuccess onSuccess,
                                           OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return isClear
                   ? AdventureRules::ReportAdventureModeResult_Clear(request, ReadClearedPlay(rp))
                   : AdventureRules::ReportAdventureModeResult_Fail(request, rp.GetAsInt("stage"), rp.GetAsInt("coin"));
    });
}

void GSApiLocal::GetQuestProgress(const DRequestParam&, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, QuestRules::GetQuestProgress);
}

void GSApiLocal::ClaimQuestRewards(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return QuestRules::ClaimQuestRewards(request, rp.GetAsInt("quest")); });
}

std::array<int, 7> GSApiLocal::GetAccountInfo(std::string_view data) {
    return AccountRules::GetAccountInfo(data);
}

void GSApiLocal::Serve(Shape shape, const OnSuccess& onSuccess, const OnError& onError, const Rule& rule,
                       std::source_location caller) {
    // The default argument `caller` is the place of the call to `Serve`, which is how the log gets
    // the name of the operation.
    std::optional<ServerRequest> request = PrepareRequest();
    if (!request) return onError(TYPE_ERROR_MSG::badRequest);

    // Copied after the keys were brought up to date, so a refusal undoes what the rule did but not
    // that.
    PlayerData before = *player_;
    const Reply reply = Decide(rule, *request, OperationAt(caller));
    if (!reply) {
        *player_ = std::move(before);
        return onError(TYPE_ERROR_MSG::badRequest);
    }

    // The other two shapes write no files, yet the keys updated for them stay in memory, and the
    // next save includes them.
    if (shape == Shape::full || shape == Shape::direct) UpdateAccountData();
    // Set after the save and the publishing, so neither of those includes the new lucky rewards.
    if (request->luckyRewards) request->account().luckyRewards = std::move(*request->luckyRewards);
    // Taken over only on success, so a refused request leaves the cached offers as they were.
    offers_ = request->offers;
    engine::Guarded(ClientRecords::Deliver, request->outgoing);  // what is saved gets its answer in any case

    // These callers get neither the common reply keys applied nor the event that a request is
    // complete.
    if (shape == Shape::direct || shape == Shape::quiet) return onSuccess(*reply);
    ClientRecords::FlushRequest(*reply, onSuccess);
}

// The keys are brought up to date even here, as for any other request. The result can be dropped,
// since the answer is the same with or without it.
void GSApiLocal::Refuse(const OnError& onError) {
    PrepareRequest();
    onError(TYPE_ERROR_MSG::badRequest);
}

// Goes through `Serve` so that the change is saved and published like a request, and undone if it
// throws. The log names it "Edit".
void GSApiLocal::Edit(const std::function<void(PlayerData&)>& change) {
    Serve(Shape::direct, nullptr, nullptr, [&](ServerRequest& request) {
        change(request.player);
        return Dict();
    });
}

std::optional<ServerRequest> GSApiLocal::PrepareRequest() {
    if (!tables_ || !player_) return std::nullopt;
    // The request works on `*player_` itself, which is why `Serve` needs a copy to go back to. The
    // time is read once, so all steps of a request share the same `now`.
    ServerRequest request{*tables_, *player_, TimeUtil::GetTimeStamp(), offers_};
    AccountRules::HoldTimes(request.account(), request.now);
    KeyRules::CheckKeys(request);
    return request;
}

void GSApiLocal::UpdateAccountData() {
    files_.Save(*player_);  // first: an error in the client's records must not cost the player anything
    ClientRecords::Publish(player_->uAccountData);
    // The flag is set only when the notice did show. A failure on the title, where none is shown,
    // is therefore told at a later save that fails as well; after one notice there are no more.
    if (files_.isBehind() && !hasToldOfFailedSave_) {
        engine::Guarded([this] { hasToldOfFailedSave_ = ClientRecords::TellOfFailedSave(); });
    }
}

void GSApiLocal::SecureFiles() {
    // Before the first load there are no records to write, but the spares are renewed all the
    // same. The missed save comes first, so that the files are current by then.
    if (player_ && files_.isBehind()) files_.Save(*player_);
    PlayerFiles::KeepSpares();
}

// The handler hears of both directions, and only leaving calls for securing the files.
void GSApiLocal::OnBackground(bool leaves) {
    if (leaves) SecureFiles();
}
