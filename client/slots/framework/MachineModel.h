// What a machine knows of its result beside the framework's model: the cells that win, and what each reel shows.
// A family says how its wins are read, a machine what only it finds in a reply.
#pragma once

#include "SlotsColumnData.h"
#include "SlotsModel.h"

namespace NS_SLOTS {
class MachineModel : public SlotsDataParser {
public:
	// Cells that win together. Its number is that of its line, or of its symbol.
	struct Win { int id; std::vector<WinSymbolWrapper1> cells; };
	struct View {
		int code;
		// A picture that is as high as the window is seen in parts, one a cell, from 0 at its top.
		int part = -1;
		// In coins, for a symbol on which that stands.
		int64_t worth = 0;
		bool IsTall() const { return part >= 0; }
	};

	// That of the machine in play, for windows that several machines have.
	static MachineModel &Playing()
	{
		if(!playing)
			throw NoneError("no machine is being played");
		return *playing;
	}
	void BeginToPlay();

	// What only this machine finds in a reply.
	virtual void ParseTableCall(const Json &) {}
	// Copies the framework's result: a late reply cannot change what the reels stop on.
	virtual void SetupResultData();
	void GenerateNewSpinData();

	virtual View GetNextViewSymbol(int column);
	// What the reels stop on. Any row: what lies beside those that can be seen fits to them.
	virtual View GetResultSymbol(int column, int row);
	// What a cell counts as in the end, when the wilds of the machine have come out.
	virtual View GetFinalSymbol(int column, int row) { return GetResultSymbol(column, row); }
	// A reel takes its time when the two scatters before it could become three. Empty when none does.
	virtual std::vector<float> GetDelayStopTimeList() const;
	// How many of a symbol have landed, up to that reel.
	int CountSymbols(int code, int lastColumn = INT_MAX) const { return CountSymbols(code, code, lastColumn); }
	int CountSymbols(int first, int last, int lastColumn) const;
	int CountScatters(int lastColumn = INT_MAX) const { return CountSymbols(Scatter(), lastColumn); }
	// Whether they make it worth waiting for the next reel.
	virtual bool IsNearWin(int lastColumn) const { return CountScatters(lastColumn) >= SCATTERS - 1; }
	// Whether a symbol that lands there can still lead to something.
	virtual bool IsHope(int code, int column) const;
	// Whether so many of a kind can still come that can stand anywhere on a reel.
	bool CanBecome(int needed, int landed, int column) const { return landed + Parts() * (int(results.size()) - 1 - column) >= needed; }
	// Which reel with such a symbol that one is, from the left; 0 when it has none.
	int ReelWith(int first, int last, int column) const;
	// Each win by itself, after all together. Not while the machine goes on by itself.
	virtual bool IsPlaySingleLineEffect() const;
	// The machine's own sound for what its game does, by a name such as "EFFECT_NORMAL_STOP". Empty when it has none.
	virtual Text GetAudioFile(const Text &name) const { return CommonSound(name); }
	static Text CommonSound(const Text &name);
	// The bundle in which they lie.
	virtual Text AudioBundle() const { return Slots::Bundle("audio"); }
	static Text FileOf(const std::map<Text, Text> &files, const Text &name);

	// Seconds between two reels that stop, and before one that is worth waiting for.
	float betweenStops = 0.3f, worthWaiting = 2.5f;

	std::vector<Win> wins;
	bool HasCell(WinSymbolWrapper1 at) const;
	// Of a tall picture: it is as high as the window.
	int Parts() const { return results.empty() ? 0 : int(results[0].size()); }

	// What the last result leads to: free games that the player has to choose first; a game that holds symbols, which
	// has spins left, and whether that came out of the free games.
	virtual bool WinsChoice() const { return false; }
	virtual bool IsBonusGame() const { return SlotsModel::Inst().IsBonusGame(); }
	// Coins that are held, up to that reel. Where all cells have one the greatest jackpot comes on top.
	virtual int CountCoins(int = INT_MAX) const { return 0; }
	bool IsFull() const { return !results.empty() && CountCoins() == int(results.size()) * Parts(); }
	virtual bool IsBonusFromFree() const { return SlotsModel::Inst().bonus_prev_game_type == SLOTS_PREV_GAME_TYPE::FREE_GAME; }

	// As a multiple of the bet; 0 for one that the machine has not.
	int64_t GetJackpotMultiple(const Text &type) const;
	int64_t GetJackpot(const Text &type) const { return SlotsModel::Inst().GetBetPower() * GetJackpotMultiple(type); }
	// What the wheel has given: "mini", "minor", "major" or "grand".
	Text wheelJackpotType;
	int64_t wheelJackpotWins = 0;

	// So many bring something.
	static constexpr int SCATTERS = 3;
	// Symbols with a meaning for the whole game; 0 when the machine has none.
	virtual int Scatter() const { return 1201; }
	virtual int Tall() const { return 0; }

protected:
	virtual Win ReadWin(const Json &value) const = 0;
	void ParseJackpots(const Json &result);
	void ParseWinLines(const Json &lines);

	// The last picture: a list a reel, from the top down.
	Cells results;
	// Until the server tells them a machine has its usual ones.
	std::map<Text, int64_t> jackpotMultiple;

private:
	static inline MachineModel *playing = nullptr;
	std::vector<SlotsColumnData> columnDatas;
};

// What the machine in play has for that name. Some sounds are a row of files, each higher than the one before: 1 is the first.
void MachineSound(const Text &name, int inRow = 0);
void MachineMusic(const Text &name);
}
