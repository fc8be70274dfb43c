/*
 * Decides once for each opened window who has opened it, judging by the time of the last press.
 */
#include "WindowOpener.h"

#include "engine/system/Input.h"

namespace Rivu {
void WindowOpener::Watch(bool isWindowOpen)
{
	constexpr double RESPONSE_SECONDS = 3;
	const double now = Time::GameTime();
	if(Input::WasPressed())
		lastPressTime = now;

	// The choice holds until the window closes: a press 2 s earlier gives PLAYER, one 4 s earlier
	// GAME.
	if(!isWindowOpen)
		opener = NOBODY;
	else if(opener == NOBODY)
		opener = now - lastPressTime < RESPONSE_SECONDS ? PLAYER : GAME;
	if(opener == PLAYER)
		lastPlayerWindowTime = now;
}

void WindowOpener::MarkNotice()
{
	if(opener == NOBODY)
		opener = NOTICE;
}

bool WindowOpener::WasPlayerJustNow() const
{
	constexpr double PAUSE_SECONDS = 8;
	return Time::GameTime() - lastPlayerWindowTime < PAUSE_SECONDS;
}
}
