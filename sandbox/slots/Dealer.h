// Deals for one slot machine. What all of them do stands here: strips, what lines and ways pay, free games and their
// choice, coins that are held, cells to turn over, the tour, and what the player pays and gets. The numbers are those of
// machines/<its name>.json. A machine that does more derives from this in a file of its own, and tells whose dealer it is:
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
	// The first spins show all that the machine can do; the others are luck. Another tour takes the other way where the
	// player may choose.
	void BeginTour(bool isOther = false);

	// The results of these requests; the money is in the books then.
	virtual Json TableInfo();
	Json Spin(int64_t bet);
	// The same for a player: within his first fifteen spins here he meets what the machine is known for, once in his life.
	Json SpinForPlayer(int64_t bet);
	// Turns over a cell of the pick game, which costs nothing.
	Json PickCell(int column, int row);
	// How the player wants his free games. The answer to one that he has not is a code.
	Json Choose(const Json &params);
	virtual Json ChangeBet(int64_t bet) { return {{"user_bet", bet}}; }

	// What a feature has won counts as one gain when it is over: until then the machine itself tells the sum.
	void EndRequest(bool isPaid);

	int GameId() const { return gameId; }
	int64_t Bet() const { return lastBet; }
	int64_t LowestBet() const { return odds.At("bets").At(0).As<int64_t>(); }
	// Where the books keep what it remembers.
	static Text NoteOf(int gameId) { return "machine" + std::to_string(gameId); }
	// What a machine with these odds begins with: what he has last played there, if it still fits his purse.
	static int64_t FirstBet(const Json &odds, const Books &books);
	// Whatever the player may do for nothing.
	virtual int FreeSpins() const { return heldLeft ? heldLeft : isPicking ? 1 : freeLeft; }
	virtual bool HasOpenChoice() const { return choiceIsOpen; }
	// From the least one; not every machine has all of them.
	static constexpr const char *JACKPOTS[]{"mini", "minor", "major", "grand"};
	bool HasJackpots() const { return bool(odds.At("jackpots")); }
	struct Played {
		int64_t paid = 0, won = 0;
		int spins = 0, freeSpins = 0, features = 0;
		std::array<int, std::size(JACKPOTS)> jackpots{};
	};
	Played played;

	// Writes down what must outlive the server, or reads it.
	struct Memory {
		Json notes;
		bool isReading;
		template <class T> Memory &operator()(const char *name, T &value)
		{
			isReading ? ReadMember(notes, name, value) : notes.Set(name, Json(value));
			return *this;
		}
	};
	virtual void Remember(Memory &memory);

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
	// What such a request does. In a feature luck is settled: deal by `dice` alone, from what is remembered.
	virtual Json DealSpin(int64_t bet);
	virtual Json DealChoice(const Json &params);
	// Before the wins are judged, and after.
	virtual void Deal(Round &) {}
	virtual void Settle(Round &) {}
	// How many free games so many scatters bring; "freeGames" of the odds says it. With "choices" the player says it.
	virtual int FreeGamesFor(int scatters, bool isFree) const;
	virtual Json FreeInfo() const;
	// Whether this result can lead to the pick game.
	virtual bool MayPick(const Round &) { return true; }
	// Which jackpot it hides, from the least one.
	virtual int DrawJackpot(const Round &) { return int(Pick(odds.At("picks").At("weights"))); }
	void BeginFree(int count);
	// What it wins on lines is added to the round.
	Json JudgeLines(Round &round) const;
	void Pay(int64_t win);
	// He has won that one: so many times the bet.
	int64_t Hit(const Text &jackpot);
	// What a cell counts for in ways: 0 when it does not stand for that symbol.
	virtual int Counts(int code, int symbol, bool isWild) const { return code == symbol || code == wild || (isWild && code != scatter); }

	// Coins that stay where they land: "held" of the odds says how many begin a game of their own, how often more come in
	// each spin of it, what each is worth, and what a full board adds.
	bool IsHeld(int code) const { return worths.contains(code); }
	int DrawCoin() { return coins[Pick(odds.At("held").At("weights"))]; }
	virtual Json HeldInfo() const;
	Json SpinHeld();
	int64_t CollectHeld();
	// A coin may be larger than a cell: only one of those that it covers counts.
	virtual bool IsPlace(size_t, size_t) const { return true; }

	// Letters of the odds, and the code that each stands for.
	int Code(char letter) const { return int(odds.At("symbols").At(std::string_view(&letter, 1)).As<int64_t>()); }
	// What that member of the odds has for the picture of the tour that was dealt last; none when luck decides.
	Json OnTour(const char *what) const;
	bool IsInFeature() const { return FreeSpins() || HasOpenChoice(); }
	bool IsFeatureDue(int64_t bet);
	Json SpinFeature(int64_t bet);
	// So many as the player has chosen, in free games that let him.
	int Rows() const;
	Cells Draw();
	// The last picture that the player was dealt, if it still fits on the reels.
	Cells Seen();
	Cells Marks(int count);
	bool Chance(double of) { return std::uniform_real_distribution<>()(dice) < of; }
	// Which of these, by their weights.
	size_t Pick(const Json &weights);
	static int Count(const Cells &cells, int code);
	// An answer to a spin, without wins yet.
	Json Whole(const Cells &cells, int64_t win, int64_t sum) const;

	Json odds;
	std::map<int, std::vector<int64_t>> pays;
	Books &books;
	std::mt19937 dice;
	int rows = 3, wild = 0, scatter = 0;
	int64_t lastBet = 0, freeWin = 0;
	int freeLeft = 0, freeTotal = 0;
	bool choiceIsOpen = false;
	// Which of "choices" holds, while its free games last.
	Text choice;
	Json Chosen() const { return odds.Has("choices") ? odds.At("choices").At(choice) : Json(); }

	// The board of held coins: the last picture, and what has come new. And what the last spin of the other reels has dealt.
	Cells board, fresh, dealt;
	int heldLeft = 0;
	bool isHeldFromFree = false;
	// What is left of the tour.
	std::deque<Cells> tour;

private:
	// All that a request changes, to take it back.
	struct Moment {
		Memory memory;
		int64_t coins;
		Played played;
	};
	Moment Now();
	void Return(Moment &moment);
	Json Answer(const std::function<Json()> &deal);
	void DrawLuck();
	Json DealCell(int column, int row);

	using PlaceholderMaker = Obj<Dealer> (*)(Json odds, Books &books, unsigned seed);
	static std::map<Text, PlaceholderMaker> &Makers();
	Json JudgeWays(Round &round) const;
	void MintCoins(Cells &cells);
	void BeginHeld(Round &round);
	void BeginPicks(Round &round);
	Json PickInfo() const;

	int gameId = 0;
	std::vector<Text> lines;
	// What a line's number is called.
	Text lineName = "line_id";
	std::map<Text, Cells> strips;
	Text tourName = "tour";
	std::map<int, int64_t> worths;
	std::vector<int> coins;
	Json heldScript;
	int heldSpins = 0;

	// The pick game: what has been turned over, and what comes next.
	Cells turned;
	std::vector<int> hidden;
	bool isPicking = false, isPickFromFree = false;
	int64_t unread = 0;
	// What the next request of a feature is dealt with; none outside of it.
	int64_t luck = 0;
	// What a player has spun and staked here before he first met a feature.
	int firstSpins = 0;
	int64_t firstStaked = 0;
	bool hasMetFeature = false;
};
}
