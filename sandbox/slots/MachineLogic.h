#pragma once

#include "FirstFeature.h"
#include "FortuneBoard.h"
#include "FreeGames.h"
#include "MachineTour.h"
#include "WheelWin.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// The server's side of one slot machine: it answers requests, takes stakes and pays. MachineLogicFeatures.cpp says when features come. A
// machine with rules of its own derives from MachineLogic in a file of its own, and registers itself:
//
//     struct StoneAgeLogic : MachineLogic {
//         using MachineLogic::MachineLogic;
//         void AfterWins(Round &round) override { round.result.Set("stones", ...); }
//     };
//     const Machines::Registration<StoneAgeLogic> stoneAge("StoneAge");
class MachineLogic : public ReelMachine {
public:
	// The "code" of an answer that gives nothing.
	enum Refusal { REFUSED = -1, TOO_FEW_COINS = -2, NO_CELL_LEFT = -3 };

	// The totals of all spins on this machine so far.
	struct Totals {
		int64_t paid = 0, won = 0;
		int spins = 0, freeSpins = 0, features = 0;
		// How often each jackpot was won.
		std::array<int, std::size(Jackpots::ALL)> jackpots{};
	};

	// Some machines have another tour, for the player's other choice.
	enum class Tour { FIRST, OTHER };
	using Archive = MachineArchive;

	MachineLogic(Json machineRules, Account &account, unsigned seed);
	virtual void Serialize(Archive &archive);
	// Lets the first spins show all that the machine can do.
	void BeginTour(Tour chosen);

	// Chooses the bet with which the player begins, and fills the reels. A feature that was left goes on.
	virtual void SitDown();
	virtual Json StateAnswer() const;
	// Returns the answer to a spin. The payout is in the account by then.
	Json Spin(int64_t bet);
	// Spins for a player: a feature comes within the first fifteen spins at a machine, once in a life.
	Json SpinForPlayer(int64_t bet);
	// Turns over a cell of the fortune game, free of charge.
	Json TurnCell(FortuneBoard::Cell cell);
	// Chooses the kind of free games. The answer to an impossible choice is an error code.
	Json Choose(const Json &params);
	virtual Json ChangeBet(int64_t bet) { return {{"user_bet", bet}}; }

	// The state before a request, to undo it.
	struct Snapshot {
		Archive archive;
		int64_t coins;
		Totals totals;
	};

	Snapshot TakeSnapshot();
	void Restore(Snapshot snapshot);

	// Counts all wins since the last call as one gain. Those of a feature count when it is over: until then the machine shows the sum.
	void CountGain();

	int GameId() const { return gameId; }
	int64_t Bet() const { return lastBet; }
	int64_t LowestBet() const { return rules.At("bets").At(0).As<int64_t>(); }
	bool HasJackpots() const { return bool(rules.At("jackpots")); }
	const Totals &GetTotals() const { return totals; }
	// How many spins or picks cost nothing now.
	virtual int FreeSpins() const { return fortune.IsOpen() ? 1 : freeGames.left; }
	bool HasOpenChoice() const { return choice.isOpen; }
	bool IsInFeature() const { return FreeSpins() || HasOpenChoice(); }

	// The machine's state.
	static SavedValue<Json> SavedState(int gameId) { return {"machine" + std::to_string(gameId), Json::Object()}; }
	// The bet with which a machine begins: the last one there, if the player can still afford it.
	static int64_t FirstBet(const Json &rules, const Account &account);

protected:
	struct FortuneRules {
		// The chance that the game follows a spin.
		double chance = 0;
		// How often it pays each jackpot, from the least one.
		std::vector<double> weights;
		// Low bets open fewer jackpots, and the game comes less often: the part of `chance` that remains, by the highest open jackpot.
		std::vector<double> shares;

		void Read(const Json &in) { READ(in, chance, weights, shares); }
	};

	// Answers a spin. In a feature, use only `rng` and the machine's state, as a seed settles its results.
	virtual Json DealSpin(int64_t bet);
	virtual Json DealChoice(const Json &params);
	// Called before the wins are judged.
	virtual void BeforeWins(Round &) {}
	// Called after the wins are judged.
	virtual void AfterWins(Round &) {}
	// Called after a spin without free games; it may begin another feature: the fortune game, where the rules have one.
	virtual void BeginFeature(Round &round);
	// How many free games these scatters bring by the machine's rules. If the rules have "choices", the player's choice decides.
	virtual int FreeGamesFor(int scatters, GameKind game) const;
	virtual Json FreeInfo() const;
	// Whether the fortune game can follow this result.
	virtual bool CanWinFortuneGame(const Round &) { return true; }
	// Draws the jackpot that the fortune game pays.
	virtual Jackpot DrawJackpot(const Round &) { return Jackpot(PickIndex(fortuneRules.weights)); }
	int RowsOf(GameKind game) const override;

	void BeginFree(int count);
	// The rules of the chosen kind of free games; none if there is no choice.
	Json ChosenRules() const { return rules.Has("choices") ? rules.At("choices").At(choice.kind) : Json(); }
	// Pays the win of a spin in a feature, and returns the answer. `from` is the game that the feature interrupts.
	Json PayFeature(const Cells &cells, int64_t win, GameKind from);
	void PayWin(int64_t win);
	// Counts the jackpot; returns its multiple of the bet.
	int64_t WinJackpot(Jackpot jackpot);
	// Pays a jackpot on which the wheel has stopped.
	WheelWin PayWheel(Jackpot jackpot);
	// The answer to a spin, without winning lines yet.
	Json SpinAnswer(const Cells &cells, int64_t win, int64_t sum) const;

	// The last board, or a new one if that does not fit on the reels of this game.
	const Cells &EnsureBoard(GameKind game);

	// The rules of the fortune game. Without that game they have no weights.
	FortuneRules fortuneRules;
	Account &account;
	Totals totals;
	int64_t lastBet = 0;
	FreeGames freeGames;
	FreeGamesChoice choice;
	// The symbols on which the reels have stopped last.
	Cells lastBoard;
	MachineTour tour;

private:
	Json SpinFeature(int64_t bet);
	Json RunRequest(const std::function<Json()> &deal);
	void DrawFeatureSeed();
	Json DealCell(std::optional<FortuneBoard::Cell> chosen);
	// A board by chance, or the next one of the tour.
	Cells DrawBoard(GameKind game);
	void ChargeSpin(const Round &round);

	const int gameId;
	FortuneBoard fortune;
	// The win of an open feature, which the account counts as a gain when the feature is over: see CountGain.
	int64_t uncountedWin = 0;
	// The seed for the next request of an open feature, which settles its result; none while no feature is open.
	std::optional<int64_t> featureSeed;
	FirstFeature firstFeature;
};
}
