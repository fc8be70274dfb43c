#include "DockManagers.h"

#include "TableSeat.h"

namespace Rivu {
namespace {
	// The seats on the right side of the table.
	bool SitsOnTheRight() { return TableSeat::seatId == 2 || TableSeat::seatId == 4; }
}

void DockManagerLobby::Init()
{
	AddDocks("lobby");
	DockManager::Init();
}

void DockManagerLobby::OnShowLeftMenu(Args args)
{
	for(Ref<Node> slot : left)
		slot->SetActive(!args.At(0).As<bool>());
}

void DockManagerGame::Init()
{
	AddDocks("game");
	DockManager::Init();
	// The lower row stands between the player's cannon and the one beside it, clear of the player's buttons.
	constexpr float BUTTONS_WIDTH = 72;
	if(SitsOnTheRight()) {
		for(Ref<Node> slot : bottom)
			slot->localPos.x -= BUTTONS_WIDTH;
	}
}

// In arena rooms the menu stands on the side of the player's seat.
void DockManagerGame::CoverByMenu(bool on)
{
	if(leftNext.Size() && (!TableSeat::IsArena() || SitsOnTheRight()))
		leftNext.At(0)->SetActive(!on);
}

REFLECT(DockManagerLobby, DockManager) { ON_EVENT("evt_show_lobby_left_menu", OnShowLeftMenu); }

REFLECT(DockManagerGame, DockManager)
{
	ON_EVENT("show_game_ui_menu", OnShowMenu);
	ON_EVENT("hide_game_ui_menu", OnHideMenu);
}
}
