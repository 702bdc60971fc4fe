/*
 * Shows a cached picture at once, and leaves any other address in a single waiting place that a
 * routine empties every REQUEST_DELAY seconds. A later Set overwrites what waits there.
 */
#include "ui/widgets/ProfilePictureSetter.h"

#include "constants/TemplateUtil.h"
#include "model/records/DUser.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/transfer/RequestUtil.h"

void ProfilePictureSetter::Set(const DUser& pictureInfo) {
    if (RequestUtil::IsCached(pictureInfo.faceRemoteUrl)) {
        // Otherwise an earlier user's address, still waiting, would later replace this picture.
        ClearRequestQueue();
        return SetPicture(pictureInfo.faceRemoteUrl);
    }
    ShowDefaultPicture(pictureInfo);
    pendingUrl_ = pictureInfo.faceRemoteUrl;
}

void ProfilePictureSetter::SetPicture(const std::string& imgUrl) {
    if (RequestUtil::Profile(imgUrl, picture)) ShowPicture(true);
}

void ProfilePictureSetter::ShowDefaultPicture(const DUser& info) {
    ShowPicture(info.carMid >= 1);
    if (info.carMid < 1) return;
    Zelkin::ResourceAssetProvider::SetTexture(picture, TemplateUtil::GetCarDefaultProfileImg(info.carMid), "image/car");
}

void ProfilePictureSetter::StartCheckRequest() {
    // A second call must not leave two loops running.
    StopRoutines();
    StartRoutine(CheckRequests());
}

Routine ProfilePictureSetter::CheckRequests() {
    while (true) {
        // Taking the address out empties the place, so each is asked for once.
        if (const auto url = std::exchange(pendingUrl_, std::nullopt)) SetPicture(*url);
        co_await engine::Seconds(REQUEST_DELAY);
    }
}

void ProfilePictureSetter::ShowPicture(bool shown) {
    picture->object().SetActive(shown);
    defaultPicture->object().SetActive(!shown);
}
