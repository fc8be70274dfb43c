#pragma once

#include "TableFeature.h"

namespace Rivu {
// Brings a boss from time to time. The client hears the whole reward when the boss is caught, and its parts in the rounds of the show. The
// better the luck, the more rounds.
class BossVisits : public TableFeature {
public:
	using TableFeature::TableFeature;
	void OnSitDown();
	void Update() override;

	// Begins the show of a caught boss. Returns false for a boss without a show.
	bool TryBeginShow(TableServer::Caught &caught);
	// A boss was hit and not caught: some of the player's coins fall out of it, and the God of Wealth grows.
	void OnBossHit(int seatId, int fishId, TableServer::Shot shot);
	// Tells which of these fish a round takes, and what it pays.
	void ShowRound(const char *cmd, const Json &params);

private:
	// What the bag of the God of Wealth holds at first.
	static constexpr int FIRST_WEALTH = 300;

	struct Show {
		int seatId = 0;
		int rounds = 1;
		int shownRounds = 0;
		// All coins that the boss pays.
		int64_t win = 0;
		// The part of `win` that the rounds have shown so far.
		int64_t shownWin = 0;
		// The price of the shot that has caught the boss.
		int64_t cost = 1;
	};

	Text ChooseBoss();
	int DrawMoreRounds(size_t multipleIndex);
	int LeastMultiple(int fishId);
	std::vector<int> ChooseFish(const Json &fishIds);
	void DropCoins(int fishId, TableServer::Shot shot);

	std::map<int, Show> shows;
	// None at a table without bosses.
	std::optional<double> nextBossTime;
	// Coins that will fall with the next handful.
	double coinsToDrop = 0;
	Text lastBoss;
	// Whether the next boss is one that is new today, if there is such a boss.
	bool isNewNext = true;
	// How many stakes the bag of the God of Wealth holds.
	int wealth = FIRST_WEALTH;
};
}
