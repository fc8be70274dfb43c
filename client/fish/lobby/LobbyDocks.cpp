// The side buttons of the fish lobby that lead to activities and help.
#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/RoomKind.h"
#include "client/models/Hall.h"
#include "client/models/RoomList.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/tables/Weapons.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
class DockArena : public Dock {
public:
	DockArena() : Dock("ui_arena", "arena_btn", Left, 0) {}
	// The arena's entry in the room list decides, so the list has to be there by the start: this
	// dock binds no event that would ask again.
	void OnStart() override { SetVisible(RoomList::GetRoomInfo(RoomKind::ARENA)); }
};

// Visible while the server lists the button's activity as open.
class RunningActivityDock : public Dock {
public:
	using Kind = RunningActivityDock;
	// A subclass gives only its activity, template and place; the check and the event come from
	// here.
	RunningActivityDock(const char *activity, const char *templateName, Position pos, int order = USUAL_ORDER)
		: Dock("ui_lobby", templateName, pos, order), activity(activity)
	{}
	void OnStart() override { SetVisible(IsOpen()); }
	void OnActivities() { SetVisible(IsOpen()); }

protected:
	// Both the start and the activity event ask through this, so a subclass that adds a condition
	// overrides it once for both.
	virtual bool IsOpen() const { return Hall::IsOpen(activity); }

	// Holds the pointer and not a copy of the text, so the id must outlive the dock.
	const char *const activity;
};

class DockLuckyStrike : public RunningActivityDock {
public:
	DockLuckyStrike() : RunningActivityDock(ActivityId::LUCKY_STRIKE, "btnLuckyStrike", Right) {}
};

// Leads to the page of that activity.
class BtnLuckyStrike : public Component {
public:
	void OnBtnLuckyStrike() { ActivityUtils::PopActivity(ActivityName::LUCKY_STRIKE); }
};

class DockHuntShark : public RunningActivityDock {
public:
	DockHuntShark() : RunningActivityDock(ActivityId::SHARK_HUNT, "btnShark", Right) {}
};

class DockTheme : public RunningActivityDock {
public:
	DockTheme() : RunningActivityDock(ActivityId::FEAST_TASKS, "btnTheme", Left) {}
};

class DockMonster : public RunningActivityDock {
public:
	DockMonster() : RunningActivityDock(ActivityId::SEA_BEAST, "btnMonster", Right) {}

	void OnStart() override
	{
		// Has to be set before the base's OnStart, which may show the button. The same dock serves
		// the lobby and the tables, and its place differs: LeftNext at a table, else Right.
		pos = Where::IsAtTable() ? LeftNext : Right;
		RunningActivityDock::OnStart();
	}
};

// Requires a strong cannon.
class DockMonopolyLobby : public RunningActivityDock {
public:
	DockMonopolyLobby() : RunningActivityDock(ActivityId::JOURNEY, "btnMonopolyLobby", Left, 10) {}

	// A new cannon can change the second half of IsOpen while the activity itself stays as it was.
	void OnCannonChange() { SetVisible(IsOpen()); }

	void OnOver()
	{
		// Hides at once instead of waiting for the server. The next evt_new_activity_update
		// decides anew through IsOpen.
		Hide();
		NetSender::RequestNextActivities();
	}

protected:
	bool IsOpen() const override
	{
		constexpr int MIN_MULTIPLE = 3000;
		// The activity must be open and the cannon strong enough: a multiple of 2999 keeps the
		// button away, 3000 is enough.
		return RunningActivityDock::IsOpen() && Config::weapons.Get(Me::weaponId(), &Config::Weapon::multiple) >= MIN_MULTIPLE;
	}
};

class DockHelp : public Dock {
public:
	DockHelp() : Dock("ui_lobby", "btnHelp", Top, 7) {}
	// The button follows the switch for customer service, as it is at the start.
	void OnStart() override { SetVisible(!Global::disableCSButton()); }
};

class DockVip : public Dock {
public:
	// Has no condition of its own: it passes SHOWN where the other docks here decide in OnStart.
	DockVip() : Dock("ui_lobby", "vip_btn", Left, USUAL_ORDER, SHOWN) {}
};

REFLECT(BtnLuckyStrike, Component) { METHODS(OnBtnLuckyStrike); }
// Bound once on the base. The docks derived from it do not repeat the event in their own entries
// and count on getting it from here.
REFLECT(RunningActivityDock, Dock) { ON_EVENT("evt_new_activity_update", OnActivities); }
DOCK(DockArena, "lobby") {}
// Registered for both screens, which is why its OnStart asks where the player is.
DOCK(DockMonster, "lobby", "game") {}
DOCK(DockLuckyStrike, "lobby") {}

DOCK(DockMonopolyLobby, "lobby")
{
	// The end of the activity and a change of cannon are told by separate events, beside the
	// activity list that the base listens to.
	ON_EVENT("monopoly_activity_over", OnOver);
	ON_EVENT("weapon_forge", OnCannonChange);
	// Follows the purchase of a cannon, too.
	ON_EVENT("evt_get_hall_gamedata_sucess", OnCannonChange);
}

DOCK(DockHelp, "lobby") {}
// Not placed on any screen by default: a template or a script may add them.
DOCK(DockHuntShark) {}
DOCK(DockTheme) {}
DOCK(DockVip) {}
}
