// The title, where every session begins and where errors lead back to. Each step of its chain starts the next: service
// status, resources, language, notices, the update panel, the database, the login panel; then the lobby, or the first
// stage for a player who has cleared none.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Tweener.h"
#include "scenes/BaseScene.h"

#include <string>

struct EUIEvent;

class SceneTitle : public BaseScene {
public:
    void OnCreated() override;
    void InitScene() override;
    static void OnReceivedDevicePushId(std::string id);

    static void Describe(auto& d) {
        d.Field("uiRoot", &SceneTitle::uiRoot);
        d.Field("lblVersion", &SceneTitle::lblVersion);
        d.Field("widTitleDef", &SceneTitle::widTitleDef);
        d.Field("containerL10N", &SceneTitle::containerL10N);
        d.Field("objMask", &SceneTitle::objMask);
        d.Field("maskAni", &SceneTitle::maskAni);
        d.Field("widEffect", &SceneTitle::widEffect);
        d.Field("widFontLoad", &SceneTitle::widFontLoad);
        d.Field("pbarFontLoad", &SceneTitle::pbarFontLoad);
        d.Field("pbarText", &SceneTitle::pbarText);
        d.Field("crossPromotion", &SceneTitle::crossPromotion);
        d.Field("TEST_widConsole", &SceneTitle::TEST_widConsole);
    }

    Ref<Object> uiRoot;
    Ref<engine::Label> lblVersion;
    Ref<Object> objMask;  // covers the screen as the title ends
    Ref<engine::Tweener> maskAni;
    Ref<Object> widEffect;  // goes as the mask comes
    Ref<Object> widFontLoad;
    Ref<engine::ProgressBar> pbarFontLoad;
    Ref<engine::Label> pbarText;

    // These may be absent.
    Ref<Object> containerL10N;  // takes the logo of the player's language,
    Ref<Object> widTitleDef;    // and this one shows when there is none
    Ref<Object> crossPromotion;
    Ref<Object> TEST_widConsole;

protected:
    virtual void InitScene_Title();
    virtual void CheckLanguage();
    virtual void FlowInitScene_Agreement() { FlowInitScene_DoUpdateProcess(); }
    virtual void FlowInitScene_Login();

private:
    void FlowInitScene_RequestServiceStatus();
    void FlowInitScene_RequestServiceStatus_Complete();
    void FlowInitScene_RequestResourcesData();
    void FlowInitScene_RequestResourcesData_Complete(const Dict& reply);
    void FlowInitScene_RequestResourcesData_Error(TYPE_ERROR_MSG error);
    Routine CheckFontLoadProgress();
    void OnChangeLanguage(const EUIEvent&);
    void FlowInitScene_RequestNoticeData();
    void FlowInitScene_RequestNoticeData_Complete();
    void OnCompleteAgreement(const EUIEvent&) { FlowInitScene_DoUpdateProcess(); }
    void FlowInitScene_DoUpdateProcess();
    void FlowInitScene_LoadLocalDatabase(bool isUpdated);
    void FlowInitScene_LoadAssetBundles();
    static void OpenPendingPurchases();
    void FlowInitScene_Final(bool loggedIn);
    static void EndMaskAni();

    bool waitFontLoad_ = false;
    engine::RoutineHandle fontLoadProgress_;
    bool hasBegunUpdate_ = false;
};
