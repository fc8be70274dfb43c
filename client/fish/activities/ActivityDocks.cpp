// The side buttons of activities that have data of their own: in the lobby, at tables and at the slot machines.
#include "AllMagicData.h"
#include "Dock.h"
#include "EventCenter.h"
#include "Hall.h"
#include "Me.h"
#include "NetSender.h"
#include "SceneLoading.h"
#include "SlotsLevelModel.h"
#include "SlotsPiggyBankModel.h"
#include "TableSeat.h"

namespace Rivu {
// Where no turn is left today, it tells when the next one can be earned.
class MagicDock : public Dock {
public:
	using Dock::Dock;
	using Kind = MagicDock;
	void OnStart() override { NetSender::RequestMagicInfo(); }
	void OnInfo(Args) { SetVisible(AllMagicData::IsOpen()); }
	int64_t SecondsLeft() const override
	{
		const auto &info = AllMagicData::msgMagicBoxInfo;
		return info && info->hasGotSlotTime && info->slotTimes < 1 ? info->dayLeftSeconds : 0;
	}
	void OnTimeOver() override { NetSender::RequestMagicInfo(); }
};

class DockMagicBox : public MagicDock {
public:
	DockMagicBox() : MagicDock("ui_lobby", "btnMagicBox", Right, 9) {}
};

// The day's tasks, free coins, and whatever else runs.
class DockActivities : public Dock {
public:
	DockActivities() : Dock("ui_lobby", "btnActivity", Left, 1, true) {}
};

class DockPiggyBank : public Dock {
public:
	DockPiggyBank() : Dock("slots_piggy_bank", "FishPiggyBankBtn", Left, 8) {}
	void OnStart() override
	{
		pos = TableSeat::playing ? LeftNext : Left;
		SetVisible(NS_SLOTS::SlotsPiggyBankModel::isShowPiggyBank);
	}
};

// The festival. New players of the machines see nothing of it yet.
class DockCaiquan : public Dock {
public:
	DockCaiquan() : Dock("slots_caiquan", "btnCaiquan", Right, 12) {}
	void OnStart() override { OnOpened({}); }
	void OnOpened(Args)
	{
		constexpr int32_t FIRST_LEVEL = 20;
		if(!Hall::isShowCaiquan)
			return;
		pos = Me::isInSlotsHall ? Left : TableSeat::playing ? LeftNext : Right;
		bool isTooEarly = SceneLoading::currentScene == "slots_game" && NS_SLOTS::SlotsLevelModel::Level() < FIRST_LEVEL;
		if(isTooEarly)
			Log::Info("在老虎机界面，等级小于20级不开启入口...");
		SetVisible(!isTooEarly);
	}
};

class DockSlotsHallCaiquan : public Dock {
public:
	DockSlotsHallCaiquan() : Dock("slots_hall_ui", "btnCaiquan", Left, 9) {}
	void OnStart() override { OnOpened({}); }
	void OnOpened(Args)
	{
		if(Hall::isShowCaiquan)
			Show();
	}
};

REFLECT(MagicDock, Dock) { HEARS("MAGIC_BASE_INFO", OnInfo); }
DOCK(DockMagicBox, "lobby") {}
DOCK(DockActivities, "lobby") {}
DOCK(DockPiggyBank, "lobby", "game") {}
DOCK(DockCaiquan, "lobby", "slots_game") { HEARS("evt_caiquan_show", OnOpened); }
DOCK(DockSlotsHallCaiquan, "slots_hall") { HEARS("evt_caiquan_show", OnOpened); }
}

namespace NS_SLOTS {
class DockSlotsMagicBox : public MagicDock {
public:
	DockSlotsMagicBox() : MagicDock("slots_hall_ui", "btnMagicBox", Left, 2) {}
};
DOCK(DockSlotsMagicBox, "slots_hall") {}
}
