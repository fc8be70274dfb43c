// The server's side of one slot machine: strips, wins on lines and ways, free games and their choice, the pick game, the tour,
// stakes and payouts. The numbers stand in machines/<its name>.json. A machine with rules of its own derives from Dealer
// in a file of its own, and registers itself:
//
//     struct Stones : Dealer { using Dealer::Dealer; void AfterWins(Round &round) override { round.result.Set("stones", ...); } };
//     const Dealer::Registration<Stones> stones("StoneAge");
#pragma once

#include "Account.h"
#include "PickGame.h"

namespace Rivu {
class Dealer : public Shared {
public:
	// Codes by column, from the top row down.
	using Cells = std::vector<std::vector<int>>;

	static const Text MACHINES;
	// A plain Dealer for a machine that has registered none.
	static Obj<Dealer> Create(const Text &machine, Account &account, unsigned seed = 1);
	template <class D> struct Registration {
		explicit Registration(const char *machine)
		{
			Makers()[machine] = [](Json rules, Account &account, unsigned seed) {
				return Obj<Dealer>(New<D>(std::move(rules), account, seed));
			};
		}
	};

	Dealer(Json machineRules, Account &account, unsigned seed);
	// On a tour the first spins show all that the machine can do. The other tour takes the other way where the player may choose.
	void BeginTour(bool isOther = false);

	// Chooses the bet with which the player begins, and a picture for the reels. What was left open goes on.
	virtual void SitDown();
	virtual Json TableInfo() const;
	// Results of requests. Payouts are in the account by then.
	Json Spin(int64_t bet);
	// Spins for a player: a feature comes within the first fifteen spins at a machine, once in a life.
	Json SpinForPlayer(int64_t bet);
	// Turns over a cell of the pick game, free of charge.
	Json PickCell(int column, int row);
	// Chooses the kind of free games. The answer to an impossible choice is an error code.
	Json Choose(const Json &params);
	virtual Json ChangeBet(int64_t bet) { return {{"user_bet", bet}}; }

	// Notes the win of a feature as one gain when the feature is over: until then the machine shows the sum.
	void EndRequest(bool isPaid);

	int GameId() const { return gameId; }
	int64_t Bet() const { return lastBet; }
	int64_t LowestBet() const { return rules.At("bets").At(0).As<int64_t>(); }
	// The note that keeps the machine's state.
	static Note<Json> StateNote(int gameId) { return {"machine" + std::to_string(gameId), Json::Object()}; }
	// The bet with which a machine begins: the last one there, if the player can still afford it.
	static int64_t FirstBet(const Json &rules, const Account &account);
	// How many spins or picks cost nothing now.
	virtual int FreeSpins() const { return picks.IsOpen() ? 1 : freeLeft; }
	virtual bool HasOpenChoice() const { return choiceIsOpen; }
	// The jackpots' names, from the least one; not every machine has all of them.
	static constexpr const char *JACKPOTS[]{"mini", "minor", "major", "grand"};
	bool HasJackpots() const { return bool(rules.At("jackpots")); }
	struct Totals {
		int64_t paid = 0, won = 0;
		int spins = 0, freeSpins = 0, features = 0;
		std::array<int, std::size(JACKPOTS)> jackpots{};
	};
	Totals totals;

	// Saves the state that must outlive the server, or loads it.
	struct Archive {
		Json notes;
		bool isReading;

		template <class T> Archive &operator()(const char *name, T &value)
		{
			if(isReading)
				ReadMember(notes, name, value);
			else
				notes.Set(name, Json(value));
			return *this;
		}
	};
	virtual void Serialize(Archive &archive);

protected:
	struct Round {
		int64_t bet;
		bool isFree;
		Cells cells;
		// Marked cells count as wild, whatever their code.
		Cells wilds;
		int64_t win = 0;
		// Members that the machine adds to the answer.
		Json result = Json::Object();
	};
	// Answer the requests. In a feature, use only `rng` and remembered state: its results are settled by a seed.
	virtual Json DealSpin(int64_t bet);
	virtual Json DealChoice(const Json &params);
	// Fills in codes that strips and tours leave open.
	virtual void FillOpenCells(Cells &) {}
	// Called before the wins are judged, and after.
	virtual void BeforeWins(Round &) {}
	virtual void AfterWins(Round &) {}
	// Called after a spin without free games; it may begin another feature: the pick game, where the rules have one.
	virtual void BeginFeature(Round &round);
	// Pays the win of a spin in a feature, and returns the answer.
	Json PayFeature(const Cells &cells, int64_t win, bool isFromFree);
	// How many free games that many scatters bring, by "freeGames" of the rules. With "choices" the player chooses.
	virtual int FreeGamesFor(int scatters, bool isFree) const;
	virtual Json FreeInfo() const;
	// Whether the pick game can follow this result.
	virtual bool MayPick(const Round &) { return true; }
	// The index of the jackpot that the pick game pays.
	virtual int DrawJackpot(const Round &) { return int(PickIndex(pickRules.weights)); }
	void BeginFree(int count);
	// Adds the wins to the round.
	Json JudgeLines(Round &round) const;
	void PayWin(int64_t win);
	// Counts the jackpot; returns its multiple of the bet.
	int64_t WinJackpot(const Text &jackpot);
	// How often a cell counts in ways; 0 when it does not stand for that symbol.
	virtual int WaysOf(int code, int symbol, bool isWild) const { return code == symbol || code == wild || (isWild && code != scatter); }

	// The code for a letter of the rules.
	int Code(char letter) const { return int(rules.At("symbols").At(std::string_view(&letter, 1)).As<int64_t>()); }
	// What the rules say for the present picture of the tour, in that member; none outside of a tour.
	Json TourValue(const char *what) const;
	bool IsInFeature() const { return FreeSpins() || HasOpenChoice(); }
	bool IsFeatureDue(int64_t bet);
	Json SpinFeature(int64_t bet);
	// Some free games have more rows.
	int Rows() const;
	Cells SpinReels();
	// The last picture, or a new one if that does not fit on the reels any more.
	const Cells &EnsurePicture();
	// Marks so many cells.
	Cells RandomCells(int count);
	bool Chance(double chance) { return std::uniform_real_distribution<>()(rng) < chance; }
	// A random index: each comes as often as its weight says.
	size_t PickIndex(const std::vector<double> &weights);
	static int CountCode(const Cells &cells, int code);
	// The answer to a spin, without winning lines yet.
	Json SpinAnswer(const Cells &cells, int64_t win, int64_t sum) const;

	// The machine's file, and what it says of the pick game; a machine without that game has no weights.
	Json rules;
	struct PickRules {
		// The chance that the game follows a spin.
		double chance = 0;
		// How often it pays each jackpot, from the least one.
		std::vector<double> weights;
		// The part of the chance that is left with each bet, by the highest jackpot that it opens.
		std::vector<double> shares;

		void Read(const Json &in) { READ(in, chance, weights, shares); }
	};
	PickRules pickRules;
	std::map<int, std::vector<int64_t>> payouts;
	Account &account;
	std::mt19937 rng;
	int rows = 3, wild = 0, scatter = 0;
	int64_t lastBet = 0, freeWin = 0;
	int freeLeft = 0, freeTotal = 0;
	bool choiceIsOpen = false;
	// The chosen member of "choices", during its free games.
	Text choice;
	Json ChosenRules() const { return rules.Has("choices") ? rules.At("choices").At(choice) : Json(); }

	// The last picture of the reels.
	Cells lastPicture;
	// Pictures of the tour that are still to come.
	std::deque<Cells> tour;

private:
	// The state before a request, to undo it.
	struct Snapshot {
		Archive archive;
		int64_t coins;
		Totals totals;
	};
	Snapshot TakeSnapshot();
	void Restore(Snapshot &moment);
	Json RunRequest(const std::function<Json()> &deal);
	void DrawFeatureSeed();
	Json DealCell(int column, int row);

	using Maker = Obj<Dealer> (*)(Json rules, Account &account, unsigned seed);
	static std::map<Text, Maker> &Makers();

	// So many equal symbols win.
	static constexpr size_t MIN_RUN = 3;
	// Equal symbols at the beginning of a line, and how many wilds it begins with.
	struct LineRun {
		int symbol;
		size_t wilds = 0;
		std::vector<int> cells{};
	};
	LineRun FindRun(const Round &round, const Text &line) const;
	Json JudgeWays(Round &round) const;
	// A picture by chance, or the next one of the tour.
	Cells DrawPicture();
	void ChargeSpin(const Round &round);

	int gameId = 0;
	std::vector<Text> lines;
	// The member in which clients read a line's number.
	Text lineName = "line_id";
	std::map<Text, Cells> strips;
	Text tourName = "tour";
	PickGame picks;
	// The win of a feature that is not noted as a gain yet, see EndRequest.
	int64_t unnotedWin = 0;
	// The seed for the next request of a feature; 0 outside of one.
	int64_t featureSeed = 0;
	// Spins and stakes of a player who has not yet met a feature here.
	int firstSpins = 0;
	int64_t firstStaked = 0;
	bool hasMetFeature = false;
};
}
