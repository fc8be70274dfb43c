/*
 * Keeps the free games that were chosen, and adds an amount in coins to the symbols of the base
 * model. Rolling and final symbols both get it from GetWinCoins, so they agree on what a coin is
 * worth.
 */
#include "DuduvidUvudovaModel.h"

using namespace std;

namespace NS_SLOTS {
// Filled by the reply to the choice, and by the state during its free games.
void DuduvidUvudovaModel::ParseTableCall(const Json &result)
{
	// A reply without this field leaves the earlier choice in place.
	if(!result.Has("fg_type"))
		return;
	vector<int> multiples = Get<vector<int>>(result, "wild_multiple_list");
	// Makes sure that two multipliers exist: a list of just 3 becomes 3 and 1, and an empty one 1
	// and 1.
	multiples.resize(2, 1);
	chosenGames = ChosenGames{Int(result, "fg_type"), Int(result, "spin_count"), multiples[0], multiples[1]};
}

int64_t DuduvidUvudovaModel::GetWinCoins(int code) const
{
	const optional<Jackpot> jackpot = DuduvidUvudovaDefine::JackpotOf(code);
	// With a bet power of 200, coin 1506 has power 10 and pays 2000. Symbols that are neither coin
	// nor jackpot have power 0.
	return jackpot ? JackpotCoins(*jackpot) : SlotsModel::Inst().GetBetPower() * DuduvidUvudovaDefine::GetCoinPower(code);
}

MachineModel::CellView DuduvidUvudovaModel::NextSymbol(int column)
{
	CellView view = WaysModel::NextSymbol(column);
	// The general coin has no value of its own, so it must become a particular coin before the
	// amount is worked out.
	if(view.code == DuduvidUvudovaDefine::SYMBOL_BONUS)
		view.code = DuduvidUvudovaDefine::GetRandomCoinID();
	view.number = GetWinCoins(view.code);
	return view;
}

MachineModel::CellView DuduvidUvudovaModel::ResultSymbol(int column, int row) const
{
	CellView view = WaysModel::ResultSymbol(column, row);
	view.number = GetWinCoins(view.code);
	return view;
}

bool DuduvidUvudovaModel::CanHelpWin(int code, int column) const
{
	// Coins and jackpots count together towards the hold game; other symbols follow the base
	// rules.
	if(DuduvidUvudovaDefine::IsHeld(code))
		return CanReach(NEEDED_COINS, CountCoins(column), column);
	return WaysModel::CanHelpWin(code, column);
}
}
