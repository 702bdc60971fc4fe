// What the three shops share: the tabs between them, goods on two shelves, and one close however they are left.
#pragma once

#include "engine/ui/Table.h"
#include "model/enums/Screens.h"
#include "ui/BasePanel.h"

class PanelShopBase : public BasePanel {
public:
    void OnClick_Pack();
    void OnClick_Coin();
    void OnClick_Cube();
    void OnClick_ReturnInfo();
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnTabPack", &PanelShopBase::btnTabPack);
        d.Field("btnTabCoin", &PanelShopBase::btnTabCoin);
        d.Field("btnTabCube", &PanelShopBase::btnTabCube);
        d.Field("widTable", &PanelShopBase::widTable);
        d.Field("returnInfoRoot", &PanelShopBase::returnInfoRoot);
        d.Field("btnReturnInfo", &PanelShopBase::btnReturnInfo);
    }

    Ref<engine::Button> btnTabPack, btnTabCoin, btnTabCube;  // each may be none
    Ref<engine::Table> widTable;
    Ref<Object> returnInfoRoot;  // the link to the refund terms, for Korea; none where no money is taken
    Ref<engine::Button> btnReturnInfo;

    Action onPurchase;  // after coins or gems were bought, as soon as their card shows

protected:
    /// An override asks for its products, then calls this.
    void InitPanel() override;
    void LazyDestroy() override;
    /// Once, as soon as the shop is on its way out.
    virtual void OnLeaving() {}

    /// Fills the shelves with the reply, once the opening is over.
    void ProcInit_Complete(const Dict& reply);
    /// Closes without a word.
    void ProcInit_Error(TYPE_ERROR_MSG);
    virtual void CreateItems(const Dict& reply) = 0;

    template <class Row>
    Ref<Row> AddRow(const std::string& path) {
        return AddRowObject(path)->template Get<Row>();
    }
    void ArrangeRows(int count);

private:
    Ref<Object> AddRowObject(const std::string& path);
    void Leave();

    bool isCloseFired_ = false;
};
