/*
 * Carries web requests over libcurl, driven once a frame by `Poll`. `Open` gives each request a
 * line with its own easy handle, and all lines share one multi handle. While `Poll` runs the
 * transfers, `Receive` gathers the body, and `End` turns the result into the line's answer. If the
 * game's clock runs ahead of the steady clock while lines are open, `Poll` also waits on the
 * network to hold it back.
 */
#include "engine/platform/CurlTransport.h"

#include "engine/time/Time.h"

#include <curl/curl.h>
#include <dlfcn.h>

#include <chrono>

namespace engine {
namespace {

/// Linked in the usual way, libcurl and the 27 libraries it needs cost every start 6 MB and some 12 ms, and most runs
/// never send a request. So it is loaded by the first one, and stays.
struct Curl {
    /// Null when the library is not installed.
    static const Curl* Get() {
        // Both are worked out once, so a failed load is remembered and not tried again. Without
        // the library the function pointers are null, and the `&&` keeps `global_init` from being
        // called.
        static const Curl curl;
        static const bool isReady = curl.library && curl.global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
        return isReady ? &curl : nullptr;
    }

    // Declared first because members are initialised in order and the lookups below need it.
    void* library = dlopen("libcurl.so.4", RTLD_LAZY);

// `FROM_CURL(easy_init)` declares a pointer with the type of `curl_easy_init` and looks it up
// under that name.
#define FROM_CURL(name) \
    decltype(&curl_##name) name = library ? reinterpret_cast<decltype(name)>(dlsym(library, "curl_" #name)) : nullptr
    FROM_CURL(global_init);
    FROM_CURL(easy_init);
    FROM_CURL(easy_setopt);
    FROM_CURL(easy_getinfo);
    FROM_CURL(easy_strerror);
    FROM_CURL(easy_cleanup);
    FROM_CURL(slist_append);
    FROM_CURL(slist_free_all);
    FROM_CURL(multi_init);
    FROM_CURL(multi_add_handle);
    FROM_CURL(multi_remove_handle);
    FROM_CURL(multi_perform);
    FROM_CURL(multi_poll);
    FROM_CURL(multi_info_read);
    FROM_CURL(multi_cleanup);
#undef FROM_CURL
};

// One transfer. libcurl holds its address for `Receive` and `Advance`, so it must not move while
// it lives.
class CurlLine : public WebTransport::Line {
public:
    CurlLine(std::shared_ptr<CURLM> multi, const WebRequest& request)
        : multi_(std::move(multi)), largestAnswer_(request.largestAnswer) {
        Set(CURLOPT_URL, request.url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");  // redirections included
        Set(CURLOPT_SSL_VERIFYPEER, 1L);
        Set(CURLOPT_SSL_VERIFYHOST, 2L);
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 10L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // hanging up does not wait for a slow name server
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_WRITEFUNCTION, Receive);
        SetContent(request);
        curl_.multi_add_handle(multi_.get(), easy_);
    }

    ~CurlLine() override {
        // The handle leaves the multi handle before it is freed, and the headers go last, since
        // libcurl uses the list without copying it.
        curl_.multi_remove_handle(multi_.get(), easy_);
        curl_.easy_cleanup(easy_);
        curl_.slist_free_all(headers_);
    }

    void End(CURLcode result) {
        long status = 0;
        curl_.easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
        // A status such as 404 arrives here as well, since for libcurl the transfer itself
        // succeeded.
        if (result == CURLE_OK) {
            answer = WebAnswer::FromServer(int(status), std::move(body_));
        } else {
            // libcurl gives `CURLE_WRITE_ERROR` when `Receive` refuses bytes.
            answer = {.error = result == CURLE_WRITE_ERROR ? "the answer is too large" : curl_.easy_strerror(result)};
        }
    }

private:
    // `easy_setopt` is variadic and converts nothing, so numbers must be passed in the exact type
    // the option expects, hence `1L`.
    void Set(CURLoption option, auto value) { curl_.easy_setopt(easy_, option, value); }
    void AddHeader(const std::string& line) { headers_ = curl_.slist_append(headers_, line.c_str()); }

    void SetContent(const WebRequest& request) {
        AddHeader("Expect:");  // the body goes at once, without asking for leave
        // libcurl takes "Name:" as an order to leave the header out; "Name;" sends it with an
        // empty value.
        for (const auto& [name, value] : request.headers) AddHeader(value.empty() ? name + ";" : name + ": " + value);
        if (request.form) {
            WebForm::Encoded form = request.form->Encode();
            if (!request.headers.contains("Content-Type")) AddHeader("Content-Type: " + form.contentType);
            // The size must be set before the body: `COPYPOSTFIELDS` then copies exactly that many
            // bytes, zeros included. The copy is needed because `form` ends with this block.
            Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(form.body.size()));
            Set(CURLOPT_COPYPOSTFIELDS, form.body.data());
        }
        Set(CURLOPT_HTTPHEADER, headers_);
    }

    static size_t Receive(char* bytes, size_t, size_t count, void* line) {
        CurlLine& self = *static_cast<CurlLine*>(line);
        // Checked before appending, so the body never exceeds the limit: with 900 bytes held and a
        // limit of 1000, a piece of 200 ends the transfer.
        if (self.body_.size() + count > self.largestAnswer_) return CURL_WRITEFUNC_ERROR;
        self.body_.append(bytes, count);
        curl_off_t length = 0;
        self.curl_.easy_getinfo(self.easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        // The length is -1 when the server does not tell it, and progress then stays as it was.
        if (length > 0) self.progress = float(self.body_.size()) / float(length);
        return count;
    }

    // `Open` must have seen that `Get` is not null. Stands before `easy_`, whose initialiser uses
    // it.
    const Curl& curl_ = *Curl::Get();
    std::shared_ptr<CURLM> multi_;  // a line may outlive its transport
    CURL* easy_ = curl_.easy_init();
    curl_slist* headers_ = nullptr;
    size_t largestAnswer_;
    std::string body_;
};

class CurlTransport : public WebTransport {
public:
    std::unique_ptr<Line> Open(const WebRequest& request) override {
        const Curl* curl = Curl::Get();
        if (!curl) {
            // A plain line that already has its answer, so the caller meets this failure like any
            // other.
            auto line = std::make_unique<Line>();
            line->answer = {.error = "libcurl cannot be loaded"};
            return line;
        }
        // Each line shares ownership, so `multi_cleanup` runs only after the last of them has
        // removed its handle.
        if (!multi_) multi_.reset(curl->multi_init(), curl->multi_cleanup);
        firstLead_.reset();
        return std::make_unique<CurlLine>(multi_, request);
    }

    void Poll() override {
        if (!multi_) return;
        if (!firstLead_) firstLead_ = LeadOverTheWall();
        // With a first lead of 10 s and a present one of 10.2 s, this waits in steps of up to 5 ms
        // until the lead is down to 10.05 s, a line ends or none is open. A clock that keeps pace
        // with the wall never waits.
        while (Advance() && LeadOverTheWall() > *firstLead_ + AllowedLead)
            Curl::Get()->multi_poll(multi_.get(), nullptr, 0, 5, nullptr);
    }

private:
    static constexpr double AllowedLead = 0.05;  // seconds; the system's clock never gains so much

    static double LeadOverTheWall() {
        std::chrono::duration<double> wall = std::chrono::steady_clock::now().time_since_epoch();
        // The two clocks may start anywhere, so only the change of this difference means
        // something.
        return Time::Now(Clock::real) - wall.count();
    }

    /// True when lines are open and none has ended.
    bool Advance() {
        const Curl& curl = *Curl::Get();
        int open = 0, unread = 0;
        curl.multi_perform(multi_.get(), &open);
        while (CURLMsg* ended = curl.multi_info_read(multi_.get(), &unread)) {
            CurlLine* line = nullptr;
            curl.easy_getinfo(ended->easy_handle, CURLINFO_PRIVATE, &line);
            line->End(ended->data.result);
            // Stops the waiting in `Poll`, so that the answer reaches the game in this frame even
            // if other lines are still open.
            open = 0;
        }
        return open > 0;
    }

    std::shared_ptr<CURLM> multi_;
    std::optional<double> firstLead_;  // at the first frame after the latest request
};

}  // namespace

std::unique_ptr<WebTransport> MakeCurlTransport() {
    return std::make_unique<CurlTransport>();
}

}  // namespace engine
