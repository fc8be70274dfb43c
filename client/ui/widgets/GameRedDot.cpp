/*
 * Shows the dot if at least one of the names in dotName has a notification. The state is worked
 * out anew when the name is set, on enabling, and at each "game_notify" while listening.
 */
#include "GameRedDot.h"

#include "client/models/GameNotify.h"
#include "engine/core/Texts.h"

namespace Rivu {
void GameRedDot::SetDotName(const Text &name)
{
	dotName = name;
	SetDotVisibleDefault();
}

void GameRedDot::SetDotVisibleDefault() { SetDotVisible(Texts::Split(dotName, "|").HasAny(&GameNotify::GetNotify)); }

void GameRedDot::SetDotVisible(bool visible)
{
	if(dot)
		dot->SetActive(visible);
}

void GameRedDot::OnEnable()
{
	// Undoes IgnoreNotify, so a window that controls the dot itself has to call that after the
	// node is enabled.
	isListening = true;
	SetDotVisibleDefault();
}

void GameRedDot::OnGameNotify()
{
	if(isListening)
		SetDotVisibleDefault();
}

REFLECT(GameRedDot, Component)
{
	FIELDS(dotName, dot);
	METHODS(SetDotName, SetDotVisible, SetDotVisibleDefault, ListenNotify, IgnoreNotify);
	ON_EVENT("game_notify", OnGameNotify);
}
}
