// The side buttons of activities that have data of their own: in the lobby, at tables and at the slot machines.
#include "Achievement.h"
#include "ActivitySender.h"
#include "AllMagicData.h"
#include "CommonSender.h"
#include "Dock.h"
#include "DoleData.h"
#include "EventCenter.h"
#include "Hall.h"
#include "Me.h"
#include "SlotsLevelModel.h"
#include "SlotsPiggyBankModel.h"
#include "Where.h"
#include "XiaoGeiMu.h"

namespace Rivu {
// Without draws left today, the button counts down to the next chance to earn one.
class MagicDock : public Dock {
public:
	using Dock::Dock;
	using Kind = MagicDock;
	void OnStart() override { NetSender::RequestMagicInfo(); }
	void OnNextDay(Args) { NetSender::RequestMagicInfo(); }
	void OnInfo(Args) { SetVisible(AllMagicData::IsOpen()); }

	int64_t SecondsLeft() const override
	{
		const auto &info = AllMagicData::msgMagicBoxInfo();
		return info && info->hasGotSlotTime && info->slotTimes < 1 ? info->dayLeftSeconds : 0;
	}

	void OnTimeOver() override { NetSender::RequestMagicInfo(); }
};

class DockMagicBox : public MagicDock {
public:
	DockMagicBox() : MagicDock("ui_lobby", "btnMagicBox", Right) {}
};

// Daily tasks, free coins, and all other activities.
class DockActivities : public Dock {
public:
	DockActivities() : Dock("ui_lobby", "btnActivity", Left, 1, SHOWN) {}
};

class DockPiggyBank : public Dock {
public:
	DockPiggyBank() : Dock("slots_piggy_bank", "FishPiggyBankBtn", LeftNext, 8) {}
	void OnStart() override { SetVisible(NS_SLOTS::SlotsPiggyBankModel::isShowPiggyBank); }
	void OnGameData(Args) { OnStart(); }
};

// The festival. Hidden from new players at the slot machines.
class DockCaiquan : public Dock {
public:
	DockCaiquan() : Dock("slots_caiquan", "btnCaiquan", Right, 12) {}
	void OnOpened(Args) { OnStart(); }

	void OnStart() override
	{
		constexpr int32_t MIN_LEVEL = 20;
		if(!Hall::isShowCaiquan)
			return;
		pos = Me::isInSlotsHall ? Left : Right;
		const bool isTooEarly = Where::IsAtMachine() && NS_SLOTS::SlotsLevelModel::Level() < MIN_LEVEL;
		if(isTooEarly)
			Log::Info("在老虎机界面，等级小于20级不开启入口...");
		SetVisible(!isTooEarly);
	}
};

class DockSlotsHallCaiquan : public Dock {
public:
	DockSlotsHallCaiquan() : Dock("slots_hall_ui", "btnCaiquan", Left) {}
	void OnOpened(Args) { OnStart(); }

	void OnStart() override
	{
		if(Hall::isShowCaiquan)
			Show();
	}
};

// A limited offer for a player who has run out of coins.
class DockDole : public Dock {
public:
	DockDole() : Dock("ui_dole", "dole_btn", LeftNext, 0) {}
	void OnStart() override { NetSender::DoleUpdate(); }
	void OnNextDay(Args) { NetSender::DoleUpdate(); }
	void OnUpdate(Args) { SetVisible(DoleData::IsRunning()); }
	void OnEnd(Args) { Hide(); }
	int64_t SecondsLeft() const override { return DoleData::LeftTime(); }
	void OnTimeOver() override { EventCenter::Trigger("dole_end"); }
};

// A card dropped by a fish, which opens a mini game.
class DockGeiMuUIXiaoGeiMu : public Dock {
public:
	DockGeiMuUIXiaoGeiMu() : Dock("ui_mini_game", "mini_game_card", Right) {}

	void OnStart() override
	{
		pos = Achievement::isShowAchievement ? RightNext : Right;
		SetVisible(XiaoGeiMu::cardNum > 0);
	}

	void OnCards(const CardsChanged &cards)
	{
		if((cards.isNewCard || XiaoGeiMu::cardDic().contains(XiaoGeiMu::roomId)) && XiaoGeiMu::cardNum > 0)
			Show();
	}

	void OnGone(Args) { Hide(); }
	void OnAchievements(Args) { pos = RightNext; }
};

REFLECT(MagicDock, Dock)
{
	ON_EVENT("MAGIC_BASE_INFO", OnInfo);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}

DOCK(DockMagicBox, "lobby") {}
DOCK(DockActivities, "lobby") {}
DOCK(DockPiggyBank, "lobby", "game") { ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData); }
DOCK(DockCaiquan, "lobby", "slots_game") { ON_EVENT("evt_caiquan_show", OnOpened); }
DOCK(DockSlotsHallCaiquan, "slots_hall") { ON_EVENT("evt_caiquan_show", OnOpened); }

DOCK(DockDole, "lobby", "game")
{
	ON_EVENT("dole_update", OnUpdate);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
	ON_EVENT("dole_end", OnEnd);
}

DOCK(DockGeiMuUIXiaoGeiMu, "game")
{
	HEARS(CardsChanged, OnCards);
	ON_EVENT("del_xiao_gei_mu_btn", OnGone);
	ON_EVENT("show_achievement_btn", OnAchievements);
}
}

namespace NS_SLOTS {
class DockSlotsMagicBox : public MagicDock {
public:
	DockSlotsMagicBox() : MagicDock("slots_hall_ui", "btnMagicBox", Left, 2) {}
};

DOCK(DockSlotsMagicBox, "slots_hall") {}
}
