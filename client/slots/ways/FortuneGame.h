// A game of picks in place of the reels: twelve cells lie face down, each press turns one over, and three of a kind win
// their jackpot. What lies where only the server knows.
#pragma once

#include "ReelSymbol.h"

namespace NS_SLOTS {
// A cell of it. Its pictures are named after what they stand for, and 0 is its back. One of a kind that lies there twice
// shows its child "ring".
class FortuneSymbol : public ReelSymbol {
public:
	void OnStart() override { Refresh({symbolId}); }
	// To this item; half-way its clip shows the picture.
	void PlaySymbolRotateAnim(int item, bool hasLost);
	void Reveal() { Refresh({symbolId}); }
	void PlaySameSymbolEffect();
	// The game is won: with this one, or without it.
	void PlayGameEndSymbolEffect(bool hasWon);

	// The least of the four jackpots; the others follow.
	static constexpr int MINI = 101;

	// Face down as long as it is 0.
	int symbolId = 0;
	// It waits for the answer as "picked"; "turn" shows it, "lose" a lost one too; "win" and "dim" are for those that can be seen.
	Ref<Animator> rotate;
};

class FortuneGame : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void Pick(int index);
	void OnEventGameStatusChanged(Args);

	// Row by row.
	List<Ref<FortuneSymbol>> fortuneSymbols;

private:
	static constexpr int COLUMNS = 4;
	static int ItemAt(int index);
	void ShowPairs();
	Routine ShowPicked();
	Routine DoGameEnd();
};
}
