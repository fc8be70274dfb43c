/*
 * Runs a bonus game in which purses stay on their reels and new green and golden ones collect the
 * numbers of others. After a stop, ShowAfterStop shows extra spins, lets the new purses collect,
 * and adds up the sum once the bonus game is over. The steps share collectedNumbers through
 * ResultView, so the collecting must end before the sum is read. A skipped show still adds the
 * same numbers, only without the flights.
 */
#include "ViroBonusGame.h"

#include "ViroModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// A flight between two purses.
	constexpr float FLIGHT_SECONDS = 0.26f;
	// The longest time for all flights after a spin.
	constexpr float MAX_FLIGHTS_SECONDS = 5;
	constexpr float COLLECTION_PAUSE_SECONDS = 0.4f, EXTRA_SPIN_SECONDS = 0.9f;
	constexpr float SUM_SECONDS = 0.24f, SUM_PAUSE_SECONDS = 1.2f;
	constexpr float DARK_ALPHA = 0.42f;

	const char *GiveEffect(int purse)
	{
		switch(purse) {
			case ViroDefine::SYMBOL_SCATTER: return "BBG_start_red";
			case ViroDefine::SYMBOL_SCATTER_GREEN: return "BBG_start_green";
			default: return "BBG_start_yellow";
		}
	}
}

void ViroBonusSymbol::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	light->alpha = ViroModel::IsScatterNumber(view.code) || view.code == ViroDefine::SYMBOL_SCATTER_SPIN ? 1 : DARK_ALPHA;
}

void ViroBonusSymbol::PlayGive(Ref<Node> game)
{
	Play("give");
	MachineEffects::Burst(GiveEffect(Code()), game, node->WorldPos());
}

void ViroBonusSymbol::PlayReceive(Ref<Node> game)
{
	Play("take");
	const char *effect = Code() == ViroDefine::SYMBOL_SCATTER_GREEN ? "BBG_effect_end_green" : "BBG_effect_end_yellow";
	MachineEffects::Burst(effect, game, node->WorldPos());
}

void ViroBonusGame::OnCreate()
{
	constexpr float SECONDS_BETWEEN_COLUMNS = 0.35f;
	// The player has already seen the result of the last spin.
	SlotsModel::Inst().ForgetNewSymbols();
	HoldGame::OnCreate();
	StopByColumns(SECONDS_BETWEEN_COLUMNS);
	ShowSpins();
}

// The list holds places, not cells, so the cell is converted first. A count above 0 means that the
// cell is new.
bool ViroBonusGame::IsNew(int cell) const { return ranges::count(SlotsModel::Inst().GetBonusGame().diff_symbol_list, PlaceOf(cell)); }

void ViroBonusGame::ShowSpins() { spinsTotal->text = "/" + to_string(ViroModel::Inst().bonus_total_count()); }

bool ViroBonusGame::IsHeld(int cell) const { return ViroModel::IsScatterNumber(CodeOf(cell)); }
bool ViroBonusGame::HasRefilledSpins() const { return Model().CountSymbols(ViroDefine::SYMBOL_SCATTER_SPIN); }

// A new purse has only the numbers that it has collected so far.
MachineModel::CellView ViroBonusGame::ResultView(int cell)
{
	MachineModel::CellView view = HoldGame::ResultView(cell);
	// A cell that has not collected yet gets 0, because operator[] adds it to the map with that
	// value.
	if(IsNew(cell))
		view.number = collectedNumbers[cell];
	return view;
}

void ViroBonusGame::OnCatch(int cell)
{
	Symbol(cell)->Play("drop");
	MachineSounds::Play("EFFECT_SCATTER_DOOR1");
}

Routine ViroBonusGame::ShowAfterStop()
{
	show.Begin();
	ShowSpins();
	if(HasRefilledSpins())
		co_await DoAddSpinCount();

	int purses = 0, newPurses = 0;
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(IsHeld(cell))
			++purses;
		if(IsNew(cell))
			++newPurses;
	}
	// The product stands for the number of flights. Ten purses with one new one would allow 0.5
	// seconds each, so 0.26 is kept; with four new ones it is 5 / 40 = 0.125. The inner max avoids
	// a division by zero.
	const float flightSeconds = min(FLIGHT_SECONDS, MAX_FLIGHTS_SECONDS / float(max(purses * newPurses, 1)));

	// Green purses come first, because golden ones collect from them, too.
	for(int code : {ViroDefine::SYMBOL_SCATTER_GREEN, ViroDefine::SYMBOL_SCATTER_GOLDEN}) {
		for(int cell = 0; cell < CellCount(); ++cell) {
			if(IsNew(cell) && CodeOf(cell) == code)
				co_await DoScatterNumberAdd(cell, flightSeconds);
		}
	}

	// After the last spin the model has already left the bonus game, and only then is the sum
	// shown.
	if(!SlotsModel::Inst().IsBonusGame())
		co_await SetTotalScore();
	show.End();
}

Routine ViroBonusGame::DoAddSpinCount()
{
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(CodeOf(cell) == ViroDefine::SYMBOL_SCATTER_SPIN) {
			Symbol(cell)->Play("win");
			MachineEffects::Fly(trail, node, Symbol(cell)->node->WorldPos(), spinsPanel->WorldPos(), FLIGHT_SECONDS);
		}
	}
	// All extra spins fly at the same time, so one wait covers them, however many there are.
	co_await Seconds(EXTRA_SPIN_SECONDS);
}

// Collects from one purse after the other.
Routine ViroBonusGame::DoScatterNumberAdd(int target, float flightSeconds)
{
	// A golden purse takes from every other cell with a number, a green one only from red purses.
	const bool takesAll = CodeOf(target) == ViroDefine::SYMBOL_SCATTER_GOLDEN;

	for(int source = 0; source < CellCount(); ++source) {
		if(source == target || (!takesAll && CodeOf(source) != ViroDefine::SYMBOL_SCATTER))
			continue;
		// The number is read at this moment, so a green purse counts with what it has just
		// collected: from red 5 and 3 a new green one gets 8, and a new golden one then gets 5 + 3
		// + 8 = 16.
		const int64_t number = ResultView(source).number;
		// Of two new golden purses, the one in the lower cell finds the other still at 0 and
		// passes it by; the second then takes the sum of the first as well.
		if(!number)
			continue;
		if(!show.IsSkipped())
			co_await ShowParticleMove(source, target, flightSeconds);

		// The number is added whether or not the show is skipped, since SetTotalScore later reads
		// it through ResultView.
		collectedNumbers[target] += number;
		Symbol(target)->Refresh(ResultView(target));
		if(!show.IsSkipped())
			PurseSymbol(target)->PlayReceive(node);
	}

	// In a skipped show the purse opens once for all numbers, not once for each.
	if(show.IsSkipped())
		PurseSymbol(target)->PlayReceive(node);
	co_await Seconds(COLLECTION_PAUSE_SECONDS);
}

Routine ViroBonusGame::ShowParticleMove(int source, int target, float seconds)
{
	MachineSounds::Play("EFFECT_SCATTER_GIVES");
	PurseSymbol(source)->PlayGive(node);
	MachineEffects::Fly(trail, node, Symbol(source)->node->WorldPos(), Symbol(target)->node->WorldPos(), seconds);
	// The wait is as long as the flight, so the sound of taking comes when the trail arrives.
	co_await Seconds(seconds);
	MachineSounds::Play("EFFECT_SCATTER_TAKES");
}

Routine ViroBonusGame::SetTotalScore()
{
	spinsPanel->SetActive(false);
	labelNode->SetActive(true);

	int64_t paidSum = 0;
	sum->Set(0);
	for(int cell : HeldCells()) {
		// Adding comes before the check for a skip, so the sum stays complete. If the show is
		// skipped after 5 and 3 of 5, 3 and 8, the label stands at 8 and the last roll brings it
		// to 16.
		paidSum += ResultView(cell).number;
		if(show.IsSkipped())
			continue;

		MachineSounds::Play("EFFECT_SCORE_FLY");
		Symbol(cell)->Play("paid");
		MachineEffects::Fly(trail, node, Symbol(cell)->node->WorldPos(), sumPurse->WorldPos(), SUM_SECONDS);
		co_await Seconds(SUM_SECONDS);
		MachineEffects::Burst("+1spin_end", node, sumPurse->WorldPos());
		sum->Roll(paidSum, SUM_SECONDS);
	}

	sum->Roll(paidSum, SUM_SECONDS);
	co_await Seconds(SUM_PAUSE_SECONDS);
}

REFLECT(ViroBonusSymbol, ReelSymbol) { FIELDS(light); }
REFLECT(ViroBonusGame, HoldGame) { FIELDS(spinsPanel, labelNode, sumPurse, spinsTotal, trail); }
}
