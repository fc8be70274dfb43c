// The piggy bank beside a machine: coins drop in with each spin that was paid for.
#include "client/slots/framework/SlotsModel.h"
#include "client/store/offers/FishPiggyBankBtn.h"
#include "client/store/offers/SlotsPiggyBankModel.h"
#include "client/ui/docks/Dock.h"

namespace NS_SLOTS {
class SlotsPiggyBankBtn : public FishPiggyBankBtn {
public:
	void OnStatusChanged()
	{
		if(SlotsModel::Inst().GetGameStatus() == STARTED && SlotsModel::Inst().GetGameType() == NORMAL_GAME)
			OnFire();
	}
};

class DockSlotsPiggyBank : public Dock {
public:
	DockSlotsPiggyBank() : Dock("slots_piggy_bank", "SlotsPiggyBankBtn", Left, 8) {}
	void OnStart() override { SetVisible(SlotsPiggyBankModel::isShowPiggyBank()); }
};

REFLECT(SlotsPiggyBankBtn, FishPiggyBankBtn) { ON_EVENT("evt_status_changed", OnStatusChanged); }
DOCK(DockSlotsPiggyBank, "slots_game") {}
}
