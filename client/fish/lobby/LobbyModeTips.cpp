/*
 * Decides when the tip about further rooms is due: it has not been seen on this device, the player
 * has been at a table in this run, and the cannon opens SUNKEN_CITY.
 */
#include "LobbyModeTips.h"

#include "client/core/Listen.h"
#include "client/core/RoomKind.h"
#include "client/fish/table/Game.h"
#include "client/models/RoomList.h"
#include "client/player/Me.h"
#include "engine/system/Settings.h"

namespace Rivu {
namespace {
	constexpr const char *SEEN_SETTING = "lobby_mode_tips_showed";
}

bool LobbyModeTips::IsDue() { return !showed() && enteredRoom && RoomList::IsOpenFor(RoomKind::SUNKEN_CITY, Me::weaponId()); }

void LobbyModeTips::MarkEntered()
{
	enteredRoom = true;
	// Relies on the order of the RoomKind values: the further rooms must not come before
	// SUNKEN_CITY.
	if(Game::RoomKind() >= RoomKind::SUNKEN_CITY)
		MarkShown();
}

bool LobbyModeTips::showed() { return Settings::GetInt(SEEN_SETTING) == 1; }
void LobbyModeTips::MarkShown() { Settings::SetInt(SEEN_SETTING, 1); }

LISTEN("table_info") { LobbyModeTips::MarkEntered(); }

REFLECT(LobbyModeTips, Component) { METHODS(CloseWindow, OnBtnOk); }
}
