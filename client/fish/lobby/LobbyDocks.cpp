// The side buttons of the fish lobby, and that of the achievements at a table.
#include "Achievement.h"
#include "Activity.h"
#include "Bag.h"
#include "CommonSender.h"
#include "Dock.h"
#include "EventCenter.h"
#include "Global.h"
#include "Hall.h"
#include "ItemId.h"
#include "Me.h"
#include "RoomId.h"
#include "RoomList.h"
#include "Weapons.h"
#include "Where.h"

namespace Rivu {
class DockArena : public Dock {
public:
	DockArena() : Dock("ui_arena", "arena_btn", Left, 0) {}
	void OnStart() override { SetVisible(RoomList::GetRoomInfo(RoomId::ARENA)); }
};

// Visible while the server lists the button's activity as open.
class SeasonDock : public Dock {
public:
	using Kind = SeasonDock;
	SeasonDock(const char *activity, const char *templateName, Position pos, int32_t order = USUAL_ORDER)
		: Dock("ui_lobby", templateName, pos, order), activity(activity)
	{}
	void OnStart() override { SetVisible(IsDue()); }
	void OnActivities(Args) { SetVisible(IsDue()); }

protected:
	virtual bool IsDue() const { return Hall::IsOpen(activity); }

	const char *const activity;
};

class DockLuckyStrike : public SeasonDock {
public:
	DockLuckyStrike() : SeasonDock("second_anniversary_lottery", "btnLuckyStrike", Right) {}
};

class DockHuntShark : public SeasonDock {
public:
	DockHuntShark() : SeasonDock("chinese_new_year", "btnShark", Right) {}
};

class DockTheme : public SeasonDock {
public:
	DockTheme() : SeasonDock("theme_task", "btnTheme", Left) {}
};

class DockMonster : public SeasonDock {
public:
	DockMonster() : SeasonDock("bignian2018", "btnMonster", Right) {}

	void OnStart() override
	{
		pos = Where::IsAtTable() ? LeftNext : Right;
		SeasonDock::OnStart();
	}
};

// Requires a strong cannon.
class DockMonopolyLobby : public SeasonDock {
public:
	DockMonopolyLobby() : SeasonDock("monopoly", "btnMonopolyLobby", Left, 10) {}

	void OnOver(Args)
	{
		Hide();
		NetSender::RequestNextActivities();
	}

protected:
	bool IsDue() const override
	{
		constexpr int32_t MIN_MULTIPLE = 3000;
		return SeasonDock::IsDue() && Config::weapons.Get(Me::weaponId, &Config::Weapon::multiple) >= MIN_MULTIPLE;
	}
};

class DockGrowthFund : public Dock {
public:
	DockGrowthFund() : Dock("ui_lobby", "btnGrowth", Left) {}
	void OnStart() override { NetSender::RequestActivities(); }
	void OnList(Args) { SetVisible(Activity::IsOn("grow_up_fund")); }
};

class DockHelp : public Dock {
public:
	DockHelp() : Dock("ui_lobby", "btnHelp", Top, 7) {}
	void OnStart() override { SetVisible(!Global::disableCSButton); }
};

class DockMember : public Dock {
public:
	DockMember() : Dock("ui_shop", "member_btn", Top, USUAL_ORDER, SHOWN) {}
};

class DockVip : public Dock {
public:
	DockVip() : Dock("ui_lobby", "vip_btn", Left, USUAL_ORDER, SHOWN) {}
};

// Appears with the activity or the first relic in the bag, and stays.
class DockArtifact : public Dock {
public:
	DockArtifact() : Dock("ui_artifact", "btn", Bottom) {}

	void OnStart() override
	{
		ShowIfOwned();
		if(!visible)
			NetSender::RequestOpenActivities();
		NetSender::RequestRelics();
	}

	void OnChange(Args) { ShowIfOwned(); }

private:
	void ShowIfOwned()
	{
		const bool hasRelic = Bag::Count(ItemId::RELIC_BELL) || Bag::Count(ItemId::RELIC_BASIN) || Bag::Count(ItemId::RELIC_WING);
		if(!visible && (hasRelic || Hall::IsOpen("artifact")))
			Show();
	}
};

class DockLobbyAchievement : public Dock {
public:
	DockLobbyAchievement() : Dock("ui_achievement", "btnAchievementLobby", Bottom) {}
	void OnStart() override { SetVisible(Achievement::isShowAchievement); }
};

class DockGameUIAchievement : public Dock {
public:
	DockGameUIAchievement() : Dock("ui_achievement", "btnAchievement", Right) {}
	void OnStart() override { SetVisible(Achievement::isShowAchievement); }
	void OnOpened(Args) { Show(); }
};

REFLECT(SeasonDock, Dock) { ON_EVENT("evt_new_activity_update", OnActivities); }
DOCK(DockArena, "lobby") {}
DOCK(DockMonster, "lobby", "game") {}
DOCK(DockLuckyStrike, "lobby") {}
DOCK(DockMonopolyLobby, "lobby") { ON_EVENT("monopoly_activity_over", OnOver); }
DOCK(DockHelp, "lobby") {}
DOCK(DockMember, "lobby") {}

DOCK(DockArtifact, "lobby")
{
	ON_EVENT("evt_new_activity_update", OnChange);
	ON_EVENT("item_list_recive", OnChange);
	ON_EVENT("bag_item_change", OnChange);
}

DOCK(DockLobbyAchievement, "lobby") {}
DOCK(DockGameUIAchievement, "game") { ON_EVENT("show_achievement_btn", OnOpened); }
// Not placed on any screen by default: a template or a script may add them.
DOCK(DockGrowthFund) { ON_EVENT("evt_update_activity", OnList); }
DOCK(DockHuntShark) {}
DOCK(DockTheme) {}
DOCK(DockVip) {}
}
