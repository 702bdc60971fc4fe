// Shows a user's picture, and until that has come the passenger of their car. While a list scrolls past many users,
// only the last one of each second is fetched.
#pragma once

#include "Common.h"
#include "engine/ui/Picture.h"

#include <optional>
#include <string>

class DUser;

class ProfilePictureSetter : public Component {
public:
    static constexpr int REQUEST_DELAY = 1;  // seconds

    void Set(const DUser& pictureInfo);
    void SetPicture(const std::string& imgUrl);
    void ShowDefaultPicture(const DUser& info);
    void ClearRequestQueue() { pendingUrl_.reset(); }
    void StartCheckRequest();

    void OnEnabled() override { StartCheckRequest(); }

    static void Describe(auto& d) {
        d.Field("picture", &ProfilePictureSetter::picture);
        d.Field("defaultPicture", &ProfilePictureSetter::defaultPicture);
    }

    Ref<engine::Picture> picture;
    Ref<engine::Widget> defaultPicture;  // for a user without a car

private:
    Routine CheckRequests();
    void ShowPicture(bool shown);

    std::optional<std::string> pendingUrl_;
};
