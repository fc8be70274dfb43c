/*
 * A tick each second lowers a counter, and a touch, a held press or a shot of the player's own
 * sets it back to the full time; at zero the player asks to leave the table.
 */
#include "GameAutoQuit.h"

#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableSender.h"
#include "client/player/Me.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
void GameAutoQuit::OnFrame()
{
	if(Game::playing() && (Input::WasPressed() || Input::IsHeld()))
		Reset();
}

// Auto-fire counts as activity, too.
void GameAutoQuit::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId == Me::userId())
		Reset();
}

void GameAutoQuit::Tick()
{
	if(!Game::playing())
		return;
	--seconds;
	tipsNode->SetActive(seconds > 0 && seconds <= COUNTDOWN_SECONDS);
	tipsSecond->text = to_string(seconds);
	if(seconds > 0)
		return;
	// Without this, each further tick would ask to leave again.
	Cancel(&GameAutoQuit::Tick);
	NetSender::LeaveGame();
}

void GameAutoQuit::Reset()
{
	seconds = IDLE_SECONDS;
	tipsNode->SetActive(false);
}

REFLECT(GameAutoQuit, Component)
{
	FIELDS(tipsNode, tipsSecond);
	HEARS(PlayerFired, OnPlayerFire);
}
}
