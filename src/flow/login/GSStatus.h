// Where the client asks how the service stands: `GSStatus::impl().CheckServiceStatus(...)`.
#pragma once

#include "Common.h"

#include <memory>
#include <string>

class GSStatusImpl;

namespace GSStatus {

enum class ServiceStatusResetType { Default, Store };
enum class ServiceStatusCheckType { Default, Resume };
enum class ExternalUrlType { Tos, TosPlainText, Privacy, PrivacyPlainText, Refund, Community };

/// A `GSStatusLocal` on the build's hosts, unless another has been set.
GSStatusImpl& impl();
void SetImpl(std::unique_ptr<GSStatusImpl> impl);

}  // namespace GSStatus

/// A service that is always up and has nothing to announce. Its callbacks run inside the call.
class GSStatusImpl {
public:
    virtual ~GSStatusImpl() = default;

    /// This build is being looked at by a store.
    virtual bool IsReviewVersion() { return false; }

    /// In the player's language.
    virtual std::string GetExternalUrl(GSStatus::ExternalUrlType type);
    virtual std::string GetNoticePopupUrl() { return ""; }
    virtual std::string GetNoticeLobbyPopupUrl() { return ""; }
    virtual std::string GetFaqUrl(const std::string& /*uid*/, const std::string& /*name*/) { return ""; }

    virtual void ResetServiceStatus(GSStatus::ServiceStatusResetType) {}
    virtual void CheckServiceStatus(Action onComplete, GSStatus::ServiceStatusCheckType) { onComplete(); }
    virtual void GetNoticeData(Action onComplete) { onComplete(); }
    virtual void GetNoticeDataLastUpdated(Action onComplete) { onComplete(); }
    virtual void GetEndingPromotionData(Action onComplete) { onComplete(); }
    virtual void VerifyCoupon(Delegate<void(int)> onComplete, const std::string& /*coupon*/) { onComplete(0); }
};
