// Chooses a sprite by a value: the value is its name, or is filled into a format such as "Medal{0:00}". A name that no
// sprite has changes nothing.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/kit/binding/DataSetter.h"

namespace Zelkin {

class BindUISprite : public DataSetterOf<std::string> {
public:
    std::string GetSpriteName(const std::string& id, const std::string& format) const;
    std::string GetSpriteName(int id, const std::string& format) const {
        return GetSpriteName(std::to_string(id), format);
    }

    static void Describe(auto& d) {
        DataSetter::Describe(d);
        d.Field("uiSprite", &BindUISprite::uiSprite);
        d.Field("isNumeric", &BindUISprite::isNumeric);
        d.Field("format", &BindUISprite::format);
        d.Field("pixelPerfect", &BindUISprite::pixelPerfect);
    }

    Ref<engine::Sprite> uiSprite;
    bool isNumeric = true;  // the format gets an integer, which the value must then be
    std::string format;     // or the "@KEY" of one
    bool pixelPerfect = false;

protected:
    void OnValueChanged(std::string value) override;

private:
    std::string spriteName_;
};

}  // namespace Zelkin
