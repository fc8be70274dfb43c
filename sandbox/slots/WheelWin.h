#pragma once

#include "MachineArchive.h"
#include "client/core/Jackpot.h"

namespace Rivu {
// The jackpot that a machine's wheel has paid. Answers name it until the next spin, as the player may have left before seeing it.
struct WheelWin {
	Jackpot jackpot;
	int64_t coins;

	// Saves the jackpot by its name: an empty text for none. Each machine has its own names for both members.
	static void Serialize(MachineArchive &archive, const char *jackpotMember, const char *coinsMember, std::optional<WheelWin> &win)
	{
		Text name = win ? Jackpots::NameOf(win->jackpot) : "";
		int64_t coins = win ? win->coins : 0;
		archive(jackpotMember, name)(coinsMember, coins);
		const std::optional<Jackpot> jackpot = Jackpots::Find(name);
		win = jackpot ? std::optional(WheelWin{*jackpot, coins}) : std::nullopt;
	}
};
}
