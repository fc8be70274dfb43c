#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// How wins look and sound at each seat. Another player's win is smaller, stands at that player's seat, and shows the name: the middle of
// the table is for the player's own.
struct WinPresentation {
	static constexpr float OTHERS_SCALE = 0.6f;
	// The scale of a win at that seat: 1 for the player's own.
	static float ScaleFor(int seatId);
	// Plays the sound of a win: softly for another player's.
	static void PlaySound(const Text &name, int seatId);
	// Plays a sound that only the player's own wins have.
	static void PlayOwnSound(const Text &name, int seatId);
	static void MakeSilver(Ref<LabelBase> sum);
	// Turns another player's win silver, on slate: gold and purple are for the player's own.
	static void MakeOthersSilver(Ref<Node> win, int seatId);
	// Lays an effect among the fish, below all shows. Those with less depth lie before the others.
	static void LayInWater(Ref<Node> effect, float depth);
	// Another player's win stands in the water: behind bosses, before all other fish.
	static void LayBelowBosses(Ref<Node> win);
	// What flies to a seat or a balance lies behind these, too: it covers no word.
	static void LayBelowWords(Ref<Node> flying);
	// Shows another player's name beside the win, on the side away from the cannon.
	static Ref<Node> ShowWinnersName(Ref<Node> win, int seatId, float distance);
	// Places a win whose animation sets its scale. Another player's win has silver letters and no glow. `placeOwner` has reserved the
	// place, by default the win itself.
	static void PlaceWin(Ref<Node> win, int seatId, Vec2 at, Ref<Node> placeOwner = nullptr);
};
}
