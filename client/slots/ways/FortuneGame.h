// The fortune game, which replaces the reels: twelve cells lie face down, each pick turns one over, and three of a kind win
// their jackpot. Only the server knows what the cells hide.
#pragma once

#include "client/slots/games/ReelSymbol.h"

namespace NS_SLOTS {
// A cell of the game. Its pictures are named after the codes of the jackpots; 0 is the back. A jackpot found twice shows its
// child "ring".
class FortuneSymbol : public ReelSymbol {
public:
	// Whether the player has picked the cell, or sees only at the end what it has hidden.
	enum Found { PICKED, MISSED };
	// The jackpot of the cells with that code; none for other codes.
	static std::optional<Jackpot> JackpotOf(int code);

	// Shows this item at once.
	void ShowItem(int item);
	// Turns over to this item; half-way the clip calls Reveal.
	void PlaySymbolRotateAnim(int item, Found found);
	void Reveal() { Refresh({.code = symbolId}); }
	void PlaySameSymbolEffect();
	// Whether the cell belongs to the win.
	void PlayGameEndSymbolEffect(bool hasWon);

	// 0 while the cell lies face down.
	Owned<int, FortuneSymbol> symbolId = 0;
	// "picked" plays until the reply arrives, "turn" or "lose" turns the cell over, "win" or "dim" ends the game.
	Ref<Animator> rotate;
};

// The board with its twelve cells.
class FortuneGame : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void Pick(int index);
	void OnEventGameStatusChanged();

	// The cells row by row.
	SharedList<Ref<FortuneSymbol>> fortuneSymbols;

private:
	static ReelCell PlaceOf(int index);
	static int ItemAt(int index);
	void ShowPairs();
	Routine ShowPicked();
	Routine RevealBoard();
};
}
