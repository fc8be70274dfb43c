#pragma once

#include "JackpotMultiples.h"
#include "MachineBoard.h"
#include "client/slots/reels/SlotsColumnData.h"

namespace NS_SLOTS {
// A jackpot and the coins that it has paid.
struct WonJackpot {
	Jackpot wheelJackpotType;
	int64_t wheelJackpotWins;
};

// The last result as the machine shows it: the winning cells, and how each symbol looks. LineModel and WaysModel read the wins,
// a machine's own model what only its replies contain.
class MachineModel : public SlotsDataParser, public MachineBoard {
public:
	// Cells that win together. The id is that of the payline, or the symbol's code.
	struct Win {
		int id;
		std::vector<ReelCell> cells;
	};

	// The symbol of a cell and its look.
	struct CellView {
		// The code of a hidden cell about which the result says nothing.
		static constexpr int UNKNOWN = -1;

		int code;
		// A tall symbol fills all visible rows of a reel, one part per cell; part 0 is its top. None for other symbols.
		std::optional<int> tallPart = {};
		// The number written on the symbol, if any: coins, or on a purse of Fortune Bowl parts of the bet.
		int64_t number = 0;
		bool IsTall() const { return tallPart.has_value(); }
	};

	// How often a reel tries to draw a symbol that is not tall. A strip may hold tall ones only.
	static constexpr int MAX_TRIES = 100;
	// The scatters needed for a feature.
	static constexpr int NEEDED_SCATTERS = 3;

	// The time between two reel stops, and before a reel that is worth waiting for.
	struct StopIntervals {
		float usualSeconds = 0.3f;
		float nearWinSeconds = 2.5f;
	};

	// The model of the open machine, for windows that several machines share.
	static MachineModel &Current()
	{
		if(!current)
			throw NoneError("no machine is open");
		return *current;
	}

	// MachineView tells it; nullptr when the machine is left.
	static void SetCurrent(MachineModel *model) { current = model; }
	void SetStopIntervals(StopIntervals intervals) { stopIntervals = intervals; }

	// Reads what a reply tells of the machine. The reels still have the last result then.
	void ReadReply(const Json &result);
	// A part of ReadReply: what only this machine knows.
	virtual void ParseTableCall(const Json &) {}
	// A new result is in SlotsModel: finds out what the machine has to show of it.
	virtual void SetupResultData();
	// Lets the strips of the current game begin anywhere.
	void GenerateNewSpinData();

	// Moves the reel's strip on, and returns the symbol that comes in.
	virtual CellView NextSymbol(int column);
	// The result in a cell. Hidden rows are allowed: a tall symbol goes on there, other cells are UNKNOWN.
	virtual CellView ResultSymbol(int column, int row) const;
	// The symbol that comes in for a cell while the reel stops: the result, or the strip's next one where that is unknown.
	CellView StoppingSymbol(int column, int row);
	// The symbol that a cell counts as after the machine's wilds have appeared.
	virtual CellView FinalSymbol(int column, int row) const { return ResultSymbol(column, row); }

	// When each reel stops, in seconds: later if it could complete a feature. Empty if none could.
	virtual std::vector<float> GetDelayStopTimeList() const;
	int CountScatters(int lastColumn = ALL_REELS) const { return CountSymbols(ScatterCode(), lastColumn); }
	// Whether the scatters win a feature.
	bool HasEnoughScatters() const { return CountScatters() >= NEEDED_SCATTERS; }

	// Whether the reels so far make the next one worth waiting for.
	virtual bool IsNearWin(int lastColumn) const { return CountScatters(lastColumn) >= NEEDED_SCATTERS - 1; }
	// Whether a symbol that lands on this reel can still help to win a feature.
	virtual bool CanHelpWin(int code, int column) const;

	// Whether the wins are also shown one by one. Not during features or automatic spins.
	virtual bool IsPlaySingleLineEffect() const;

	// Whether the last result has won a choice of free games.
	virtual bool WinsChoice() const { return false; }
	// Whether the hold game runs, and whether it was won in free games.
	virtual bool IsBonusGame() const { return SlotsModel::Inst().IsBonusGame(); }

	virtual bool IsBonusFromFree() const
	{
		return SlotsModel::Inst().GetBonusGame().bonus_prev_game_type == SLOTS_PREV_GAME_TYPE::FREE_GAME;
	}

	// Counts held coins up to and including that reel. The grand jackpot is added when every cell holds one.
	virtual int CountCoins(int = ALL_REELS) const { return 0; }
	bool AreAllCellsHeld() const { return ReelCount() && CountCoins() == ReelCount() * RowCount(); }

	// The payout of a jackpot in coins, at the current bet.
	int64_t JackpotCoins(Jackpot jackpot) const { return SlotsModel::Inst().GetBetPower() * jackpotMultiples.GetJackpotMultiple(jackpot); }

	// The coins that the wheel has paid; 0 when it has paid no jackpot.
	int64_t WheelWins() const { return wonJackpot() ? wonJackpot()->wheelJackpotWins : 0; }
	// The state repeats a jackpot until the next spin, for players who left before they saw it.
	void MarkJackpotSeen() { hasSeenJackpot = true; }
	bool HasSeenJackpot() const { return hasSeenJackpot; }

	// Codes of special symbols; 0 when the machine has none.
	virtual int ScatterCode() const { return 1201; }
	virtual int TallCode() const { return 0; }

	Owned<std::vector<Win>, MachineModel> wins;
	// What the wheel has paid.
	Owned<std::optional<WonJackpot>, MachineModel> wonJackpot;

protected:
	virtual Win ReadWin(const Json &value) const = 0;
	// What a reply answers, for ParseTableCall.
	enum class Answer { STATE, SPIN, BET_CHANGE, OTHER };
	static Answer AnswerOf(const Json &result);
	// The jackpot that the server has paid; none where it names none, or one that the player has seen.
	void ParseWonJackpot(const Json &paid);

	JackpotMultiples jackpotMultiples;

private:
	void ParseWinLines(const Json &lines);

	static inline MachineModel *current = nullptr;
	bool hasSeenJackpot = false;
	StopIntervals stopIntervals;
	// The strip of each reel, from which its rolling symbols come.
	std::vector<SlotsColumnData> strips;
};
}
