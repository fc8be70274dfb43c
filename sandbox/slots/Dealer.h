// Deals for one slot machine. What all of them do stands here: strips, what lines pay, free games, the tour,
// and what the player pays and gets. The numbers are those of machines/<its name>.json. A machine that does more
// derives from this in a file of its own, and tells whose dealer it is:
//
//     struct Stones : Dealer { using Dealer::Dealer; void Settle(Round &round) override { round.result.Set("stones", ...); } };
//     const Dealer::Known<Stones> stones("StoneAge");
#pragma once

#include "Books.h"

namespace Rivu {
class Dealer : public Shared {
public:
	// A list a column, from the top row down.
	using Cells = std::vector<std::vector<int>>;

	static const Text MACHINES;
	// A plain one where no other is known by that name.
	static Obj<Dealer> For(const Text &machine, Books &books, unsigned seed = 1);
	template <class D> struct Known {
		explicit Known(const char *machine) { Makers()[machine] = [](Json odds, Books &books, unsigned seed) { return Obj<Dealer>(New<D>(std::move(odds), books, seed)); }; }
	};

	Dealer(Json odds, Books &books, unsigned seed);
	// The first spins show all that the machine can do; the others are luck.
	void BeginTour();

	// The results of these requests; the money is in the books then.
	virtual Json TableInfo();
	virtual Json Spin(int64_t bet);
	virtual Json Choose(const Json &) { return {}; }
	virtual Json ChangeBet(int64_t bet) { return {{"user_bet", bet}}; }

	int GameId() const { return gameId; }
	// Whatever the player may spin for nothing.
	virtual int FreeSpins() const { return freeLeft; }
	virtual bool HasOpenChoice() const { return false; }
	struct Played {
		int64_t paid = 0, won = 0;
		int spins = 0, freeSpins = 0, features = 0;
	};
	Played played;

protected:
	struct Round {
		int64_t bet;
		bool isFree;
		Cells cells;
		// Marked cells count as wild, whatever stands there.
		Cells wilds;
		int64_t win = 0;
		// Gets what the machine has to add to the answer.
		Json result = Json::Object();
	};
	// Before the lines are judged, and after.
	virtual void Deal(Round &) {}
	virtual void Settle(Round &) {}
	// How many free games so many scatters bring; "freeGames" of the odds says it.
	virtual int FreeGamesFor(int scatters, bool isFree) const;
	virtual Json FreeInfo() const;
	void BeginFree(int count);
	void Pay(int64_t win);

	int Code(char letter) const { return int(odds.At("symbols").At(std::string_view(&letter, 1)).As<int64_t>()); }
	// What that member of the odds has for the picture of the tour that was dealt last; none when luck decides.
	Json OnTour(const char *what) const;
	Cells Draw();
	Cells Marks(int count);
	bool Chance(double of) { return std::uniform_real_distribution<>()(dice) < of; }
	// Which of these, by their weights.
	size_t Pick(const Json &weights);
	static int Count(const Cells &cells, int code);

	Json odds;
	Books &books;
	std::mt19937 dice;
	int rows = 3, wild = 0, scatter = 0;
	int64_t lastBet = 0, freeWin = 0;
	int freeLeft = 0, freeTotal = 0;
	// What is left of the tour.
	std::deque<Cells> tour;

private:
	using Maker = Obj<Dealer> (*)(Json odds, Books &books, unsigned seed);
	static std::map<Text, Maker> &Makers();
	Json Judge(Round &round) const;

	int gameId = 0;
	std::vector<Text> lines;
	std::map<int, std::vector<int64_t>> pays;
	std::map<Text, Cells> strips;
};
}
