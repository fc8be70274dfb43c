#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The jackpots of the slot machines, the smallest first. Not every machine has all of them.
enum class Jackpot { MINI, MINOR, MAJOR, GRAND };

struct Jackpots {
	static constexpr Jackpot ALL[]{Jackpot::MINI, Jackpot::MINOR, Jackpot::MAJOR, Jackpot::GRAND};

	// The name in messages, templates and odds.
	static constexpr const char *NameOf(Jackpot jackpot)
	{
		constexpr const char *NAMES[]{"mini", "minor", "major", "grand"};
		return NAMES[int(jackpot)];
	}

	// The window for that jackpot, where a machine has one for each: "BonusWinGrand" of "BonusWin".
	static Text WindowFor(const Text &windows, Jackpot jackpot)
	{
		Text name = NameOf(jackpot);
		name[0] = char(toupper(name[0]));
		return windows + name;
	}

	// The jackpot of that name, in small or capital letters; none if the text names no jackpot.
	static std::optional<Jackpot> Find(const Text &name)
	{
		const Text lowerName = Texts::Lower(name);
		for(Jackpot jackpot : ALL) {
			if(lowerName == NameOf(jackpot))
				return jackpot;
		}
		return std::nullopt;
	}
};
}
