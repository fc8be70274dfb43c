#include "GameAutoQuit.h"

#include "Game.h"
#include "Input.h"
#include "TableSender.h"
#include "View.h"

namespace Rivu {
void GameAutoQuit::Reset()
{
	seconds = IDLE_LIMIT;
	tipsNode->SetActive(false);
}

void GameAutoQuit::OnFrame()
{
	if(Game::playing && (Input::Pressed() || Input::Held()))
		Reset();
}

void GameAutoQuit::Tick()
{
	if(!Game::playing)
		return;
	if(Game::play.isSkillAuto)
		return Reset();
	--seconds;
	tipsNode->SetActive(seconds > 0 && seconds <= LAST);
	tipsSecond->text = std::to_string(seconds);
	if(seconds > 0)
		return;
	Cancel(&GameAutoQuit::Tick);
	NetSender::LeaveGame();
}

REFLECT(GameAutoQuit, Component) { FIELDS(tipsNode, tipsSecond); }
}
