/*
 * Defines the JSON factories that take headers, and the two steps that shape a latency record: the
 * address is shortened when the record is stored, and the record is written as text when the log
 * is read.
 */
#include "storage/transfer/RequestManager.h"

#include "model/G.h"

std::string LatencyInfo::ToString() const {
    return fmt::format("{},{},{},{}", requestTime, requestTimeServer, latency, engine::EscapeUrl(url));
}

void Zelkin::RequestManager::GetJson(Url url, Form data, Request::Headers headers, bool secure, OnJson ok,
                                     OnFailure fail, OnRetryConfirm ask) {
    // The 0 is the retry limit.
    GetJson(HttpMethod::Post, url, std::move(data), std::move(headers), secure, 0, ok, fail, ask);
}

void Zelkin::RequestManager::GetJson(HttpMethod method, Url url, Form data, Request::Headers headers, bool secure,
                                     int retry, OnJson ok, OnFailure fail, OnRetryConfirm ask) {
    Make(ResponseType::Json, method, url, std::move(data), retry, ok, fail, ask)
        .SetHeaders(std::move(headers))
        .SetSecureMode(secure);
}

void RequestManager::AddLatency(Url url, int reqTimeUTC, float latency, int reqTimeServerUTC) {
    // An address without the host is kept whole, since the cut is then 0 characters long.
    size_t hostLength = url.find(G.API_HOST) == url.npos ? 0 : G.API_HOST.size();
    RequestManagerOf::AddLatency(url.substr(hostLength), reqTimeUTC, latency, reqTimeServerUTC);
}
