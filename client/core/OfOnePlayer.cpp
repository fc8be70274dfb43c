/*
 * Keeps the resets that Know registers and runs them when another player comes.
 */
#include "OfOnePlayer.h"

#include "Listen.h"

namespace Rivu {
std::vector<std::function<void()>> &OfOnePlayer::Known()
{
	// Created on first use, because Know runs during static initialization.
	static std::vector<std::function<void()>> known;
	return known;
}

void OfOnePlayer::Forget()
{
	for(const std::function<void()> &forget : Known())
		forget();
}

LISTEN("evt_other_player", Args) { OfOnePlayer::Forget(); }
}
