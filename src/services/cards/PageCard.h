// Shows a packaged text in place of the browser.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "services/cards/PackagedPage.h"
#include "services/cards/ServiceCard.h"

class PageCard : public ServiceCard {
public:
    static void Show(const std::string& url) {
        const PackagedPage& page = PackagedPage::For(url);
        PageCard& card = Open<PageCard>("Page");
        card.icon->SetSpriteName(page.icon);
        card.lblTitle->SetKey(page.title);
        card.lblText->SetKey(page.text);
    }

    static void Describe(auto& d) {
        ServiceCard::Describe(d);
        d.Field("icon", &PageCard::icon);
        d.Field("lblTitle", &PageCard::lblTitle);
        d.Field("lblText", &PageCard::lblText);
    }

    Ref<engine::Sprite> icon;
    Ref<engine::Label> lblTitle, lblText;
};
