/*
 * Fills the kit's navigation scene with sample data. kitScene has to come first: it registers the
 * item class, creates the bound values and loads the scene, in which kitLists then finds its two
 * lists by name. The other commands go to the navigation controller's instance.
 */
#include "Opener.h"
#include "core/text/Format.h"
#include "engine/object/Scene.h"
#include "engine/ui/Picture.h"
#include "enginekit/objects/TemplateUtil.h"
#include "ui/kit/binding/DataContext.h"
#include "ui/kit/lists/ScrollViewListBase.h"
#include "ui/kit/navigation/UINavigationController.h"

/// Its record's id is the number of a car.
class SampleCarItem : public Zelkin::ScrollViewItemBase {
public:
    // The base class takes the record first, and GetDataId is read after that. Car 7 gets the
    // picture image/car/car0007 and the label "No. 7".
    void SetData(Data record) override {
        ScrollViewItemBase::SetData(record);
        picture->texture = Zelkin::TemplateUtil::Load<engine::Texture>(Format("image/car/car{0:0000}", GetDataId()));
        label->SetText(Format("No. {0}", GetDataId()));
    }

    // Calls the base's Describe as well, so that its fields are kept beside the two added here.
    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("picture", &SampleCarItem::picture);
        d.Field("label", &SampleCarItem::label);
    }

    Ref<engine::Picture> picture;
    Ref<engine::Label> label;
};

namespace KitNavigationOpeners {

using Words = const std::string&;
using Navigation = Zelkin::UINavigationController;
using List = Zelkin::ScrollViewListBase;

struct SampleData : Zelkin::DataContextOf<SampleData> {
    void Init() override {
        // One value each of text, whole number, fraction and truth, so that bindings of all four
        // kinds have something to show.
        const Dict values{{"CURRENCY", "Gem"}, {"AMOUNT", 12500}, {"PROGRESS", 0.7f}, {"OWNED", true}};
        for (const auto& [key, value] : values) AddData(key, std::make_shared<Zelkin::PropertyData>(value), false);
    }
};

// Gives the named list thirty records with the ids 1 to 30. The object must already be in the
// loaded scene.
void Fill(const std::string& name, List::Config config) {
    const auto cars = std::make_shared<std::vector<List::Data>>();
    for (int car = 1; car <= 30; ++car) cars->push_back(std::make_shared<SampleCarItem::DataBase>(car));
    engine::Scene::Find(name)->Get<List>()->Init(cars, std::move(config));
}

const Opener scene("kitScene", [](Words) {
    // Registered before the load, so that the class is known by the time an item is made from it.
    engine::RegisterComponents<SampleCarItem>();
    // Called for its effect alone: the sample values exist before the scene is loaded.
    SampleData::instance();
    engine::Scene::Load("KitNavigation");
});

const Opener lists("kitLists", [](Words) {
    Fill("Cards", {.itemTemplatePath = "Kit/Navigation/Card", .dataIndex = 4});
    Fill("Rows", {.itemTemplatePath = "Kit/Navigation/Row", .initialFocusType = List::InitialFocusType::DirectMove});
});

const Opener push("kitPush", [](Words type) { Navigation::instance->PushPanel(type); });
const Opener toast("kitToast", [](Words text) { Navigation::instance->ShowToastMessage(text, "Navigation/Toast"); });
const Opener loading("kitLoading", [](Words state) { Navigation::instance->ToggleLoadingPanel(state == "on"); });

}  // namespace KitNavigationOpeners
