// The three settings assets that the library's navigation reads: the scenes, the panels and the backdrops. Each is the
// file of its name in content/settings/, and empty without one. Where two records share a name, the first counts.
// Here are SceneInfos, PanelTemplates and PanelBackdropTemplates.
#pragma once

#include "Common.h"
#include "engine/ui/DrawPanel.h"
#include "enginekit/objects/SingletonSO.h"

#include <map>
#include <string>
#include <vector>

namespace Zelkin {

struct SceneInfo {
    std::string ToString() const;

    static void Describe(auto& d) {
        d.Field("name", &SceneInfo::name);
        d.Field("sceneName", &SceneInfo::sceneName);
        d.Field("canGoBack", &SceneInfo::canGoBack);
        d.Field("backScene", &SceneInfo::backScene);
        d.Field("useLoading", &SceneInfo::useLoading);
    }

    std::string name;        // its type, by which the navigation knows it
    std::string sceneName;   // the engine's
    bool canGoBack = false;  // or going back quits the program
    std::string backScene;   // a type
    bool useLoading = false;
};

class SceneInfos : public SingletonSO<SceneInfos> {
public:
    // Null when there is none.
    const SceneInfo* operator[](std::string_view type) const;
    const SceneInfo* titleSceneInfo() const { return (*this)[titleSceneType]; }

    static void Describe(auto& d) {
        d.Field("scenes", &SceneInfos::scenes);
        d.Field("titleSceneType", &SceneInfos::titleSceneType);
    }

    std::vector<SceneInfo> scenes;
    std::string titleSceneType;
};

struct PanelTemplate {
    static void Describe(auto& d) {
        d.Field("name", &PanelTemplate::name);
        d.Field("template", &PanelTemplate::template_);
    }

    std::string name;                  // the panel's type
    Ref<engine::DrawPanel> template_;  // written "template:Path"
};

class PanelTemplates : public SingletonSO<PanelTemplates> {
public:
    static constexpr char UNKNOWN[] = "UNKNOWN";  // no panel
    static constexpr char STATIC[] = "STATIC";    // the type of a root panel that stands in its scene

    /// Null when there is none.
    const PanelTemplate* operator[](std::string_view type) const;

    static void Describe(auto& d) { d.Field("templates", &PanelTemplates::templates); }

    std::vector<PanelTemplate> templates;
};

NAMED_ENUM(PanelBackdropType, None, Transparent, Gray, Black);

struct PanelBackdropTemplate {
    static void Describe(auto& d) {
        d.Field("key", &PanelBackdropTemplate::key);
        d.Field("value", &PanelBackdropTemplate::value);
    }

    std::string key;    // the name of a `PanelBackdropType`
    Ref<Object> value;  // written "template:Path"
};

class PanelBackdropTemplates : public SingletonSO<PanelBackdropTemplates> {
public:
    /// None for a type without a record. Prepares the table when it is empty.
    Ref<Object> operator[](PanelBackdropType type);
    /// Throws `FormatError` for a key that names no type, or one that has come before.
    void PrepareTable();

    static void Describe(auto& d) { d.Field("items", &PanelBackdropTemplates::items); }

    std::vector<PanelBackdropTemplate> items;

private:
    std::map<PanelBackdropType, Ref<Object>> table_;
};

}  // namespace Zelkin
