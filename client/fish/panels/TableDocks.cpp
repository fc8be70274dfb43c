// The side buttons of a fish table. In arena rooms there are fewer, and they leave room for the seats opposite.
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/player/Me.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
namespace {
	// Whether the player has the left one of the two seats at that edge.
	bool SitsLeft() { return Position::IsAtLeft(Position::GetOwnRelativeSeat()); }

	// A dock that arena rooms don't have.
	class TableDock : public Dock {
	public:
		using Dock::Dock;
		void OnStart() override { SetVisible(!Game::IsArena()); }
	};
}

class DockGameUIMenu : public Dock {
public:
	DockGameUIMenu() : Dock("ui_game_ui", "game_ui_menu", LeftEdge, 0, SHOWN) {}

	void OnStart() override
	{
		// In an arena a player on the left gets the menu at the opposite edge; everyone else finds
		// it at the left.
		pos = Game::IsArena() && SitsLeft() ? RightEdge : LeftEdge;
		Dock::Show();
	}

	void Show(Ref<Node> parent) override
	{
		// The button is looked at only after the base call, and may still be missing then. At the
		// right edge a negative scale mirrors it.
		Dock::Show(parent);
		if(go)
			go->localScale.x = pos == RightEdge ? -1 : 1;
	}
};

class DockGameUIFury : public Dock {
public:
	DockGameUIFury() : Dock("ui_game_ui", "skill_fury", Left, 0, SHOWN) {}

	void OnStart() override
	{
		// This choice goes with the arena scale and lift in Show, which both depend on the same
		// test.
		pos = Game::IsArena() ? Bottom : Left;
		Dock::Show();
	}

	void Show(Ref<Node> parent) override
	{
		constexpr float ARENA_SCALE = 1.3f, ARENA_LIFT = 16;
		Dock::Show(parent);
		if(go && Game::IsArena()) {
			go->localScale = {ARENA_SCALE, ARENA_SCALE, ARENA_SCALE};
			go->localPos.y += ARENA_LIFT;
		}
	}
};

class DockGameUISummon : public TableDock {
public:
	DockGameUISummon() : TableDock("ui_game_ui", "skill_summon", Left, 7) {}
};

class DockGameUIAuto : public Dock {
public:
	DockGameUIAuto() : Dock("ui_game_ui", "skill_auto", Left, 8, SHOWN) {}

	void OnStart() override
	{
		// In an arena this button and the shop stand together on the side away from the player's
		// seat: right for someone at the left, left for someone at the right. Elsewhere they stand
		// on opposite sides.
		pos = Game::IsArena() && SitsLeft() ? Right : Left;
		Dock::Show();
	}
};

class DockGameUIChat : public TableDock {
public:
	DockGameUIChat() : TableDock("ui_game_ui", "game_ui_emoji", Left) {}
};

class DockGameUILock : public Dock {
public:
	DockGameUILock() : Dock("ui_game_ui", "skill_lock", Bottom, 0, SHOWN) {}

	void OnStart() override
	{
		// Only an arena player at the left gets another order; the rest keep the constructor's 0.
		order = Game::IsArena() && SitsLeft() ? 9 : 0;
		Dock::Show();
	}
};

class DockGameUIFreeze : public TableDock {
public:
	DockGameUIFreeze() : TableDock("ui_game_ui", "skill_freeze", Bottom) {}
};

class DockGameUIShop : public Dock {
public:
	DockGameUIShop() : Dock("ui_game_ui", "shop", Right, 8, SHOWN) {}

	void OnStart() override
	{
		// The test is the reverse of the one for the auto button, because the usual side is the
		// other one.
		pos = Game::IsArena() && !SitsLeft() ? Left : Right;
		Dock::Show();
	}
};

class DockGameUIActivity : public TableDock {
public:
	DockGameUIActivity() : TableDock("ui_game_ui", "game_ui_activity", Right) {}
};

// The upgrade button; the forge button replaces it when the player is told about forging.
class DockGameUIWeaponUpgrade : public Dock {
public:
	DockGameUIWeaponUpgrade() : Dock("ui_game_ui", "game_ui_weapon_upgrade", RightEdge, 7) {}

	void OnStart() override { SetVisible(Game::SellsCannons()); }

	// The forge button handles the same event and appears where this one goes.
	void OnShowForgeTip() { Hide(); }
	void OnShowRank() { Hide(); }
	void OnHideRank() { SetVisible(Game::SellsCannons()); }
};

class DockGameUIForge : public Dock {
public:
	DockGameUIForge() : Dock("ui_game_ui", "game_ui_forge", RightEdge, 8) {}

	void OnStart() override
	{
		// From the start the forge button shows only outside arenas, for a player who is forging.
		if(!Game::IsArena() && Me::IsForging())
			Dock::Show();
		// Where cannons are sold the upgrade button is there too, and the forge button can take
		// its place.
		isSubstitute = Game::SellsCannons();
	}

	// A forge button that is already visible stays. A hidden one appears only where there is an
	// upgrade button to replace.
	void OnShowForgeTip() { SetVisible(visible || isSubstitute); }
	// A substitute goes while the rank is shown, as the upgrade button does; a forge button that
	// stands for itself stays.
	void OnShowRank() { SetVisible(visible && !isSubstitute); }
	void OnHideRank() { SetVisible(visible || isSubstitute); }

private:
	// Whether the forge's button only replaces the upgrade button for a while.
	bool isSubstitute = false;
};

DOCK(DockGameUIMenu, "game") {}
DOCK(DockGameUIFury, "game") {}
DOCK(DockGameUISummon, "game") {}
DOCK(DockGameUIAuto, "game") {}
DOCK(DockGameUIChat, "game") {}
DOCK(DockGameUILock, "game") {}
DOCK(DockGameUIFreeze, "game") {}
DOCK(DockGameUIShop, "game") {}
DOCK(DockGameUIActivity, "game") {}

// Both docks listen to the same three events. Neither handler reads the other dock's state, so it
// doesn't matter which is called first.
DOCK(DockGameUIWeaponUpgrade, "game")
{
	ON_EVENT("show_forge_tip", OnShowForgeTip);
	ON_EVENT("rmatch_show_rank", OnShowRank);
	ON_EVENT("rmatch_hide_rank", OnHideRank);
}

DOCK(DockGameUIForge, "game")
{
	ON_EVENT("show_forge_tip", OnShowForgeTip);
	ON_EVENT("rmatch_show_rank", OnShowRank);
	ON_EVENT("rmatch_hide_rank", OnHideRank);
}
}
