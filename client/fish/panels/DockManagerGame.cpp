#include "DockManagerGame.h"

#include "client/fish/table/Position.h"
#include "client/player/TableSeat.h"

namespace Rivu {
void DockManagerGame::Init()
{
	constexpr float SHIFT_TO_THE_LEFT = 61;
	AddDocks("game");
	DockManager::Init();
	// The lower row stands between the player's cannon and the one beside it, clear of the player's buttons.
	if(Position::GetOwnRelativeSeat() == Position::LOWER_RIGHT) {
		for(Ref<Node> slot : bottom)
			slot->localPos.x -= SHIFT_TO_THE_LEFT;
	}
}

// The right column goes on with the upgrade button below it.
int DockManagerGame::FirstSlotOf(Dock::Position column, int emptySlots) const
{
	return column == Dock::Right && !TableSeat::IsArena() ? emptySlots : 0;
}

// In arena rooms the menu stands on the side of the player's seat.
void DockManagerGame::ShowSlotUnderMenu(bool isShown)
{
	if(leftNext.Size() && (!TableSeat::IsArena() || Position::GetOwnRelativeSeat() == Position::LOWER_RIGHT))
		leftNext.At(0)->SetActive(isShown);
}

REFLECT(DockManagerGame, DockManager)
{
	ON_EVENT("show_game_ui_menu", OnShowMenu);
	ON_EVENT("hide_game_ui_menu", OnHideMenu);
}
}
