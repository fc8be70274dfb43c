/*
 * Plays the game in which purses stay and new ones collect. After each stop, ShowAfterStop first
 * shows added spins, then lets new purses collect one by one, and adds up the sum when the bonus
 * game is over. curNumbers holds what new purses have collected, and Landed shows it in place of
 * their own worth.
 */
#include "ViroBonusGame.h"

#include "SlotsEffect.h"
#include "View.h"
#include "ViroModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float FLIGHT = 0.26f, AFTER_COLLECTION = 0.4f, ADDED = 0.9f, SCORE = 0.24f, AFTER_SCORE = 1.2f;
}

// Whoever comes back has seen what the last spin brought. The reels stop column by column.
void ViroBonusGame::OnCreate()
{
	// Without this list no reel is new, so every purse shows its number at once.
	SlotsModel::Inst().diff_symbol_list.clear();
	HoldGame::OnCreate();
	vector<float> delays;
	// Columns 0 to 4 stop after 0.15, 0.5, 0.85, 1.2 and 1.55 seconds.
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		delays.push_back(0.15f + 0.35f * float(Column(reel)));
	reels->SetupDelayStopTimeList(delays, false);
}

bool ViroBonusGame::IsHeld(int reel) const { return ViroModel::IsScatterNumber(CodeOf(reel)); }
bool ViroBonusGame::IsNew(int reel) const { return ranges::count(SlotsModel::Inst().diff_symbol_list, vector<int>{Column(reel), Row(reel)}); }
bool ViroBonusGame::IsReset() const { return Model().CountSymbols(ViroModel::ADDED_SPIN); }

// One that has just come has no number yet.
MachineModel::View ViroBonusGame::Landed(int reel)
{
	MachineModel::View view = HoldGame::Landed(reel);
	if(IsNew(reel))
		view.worth = curNumbers[reel];
	return view;
}

void ViroBonusGame::OnCatch(int reel)
{
	Symbol(reel)->Play("drop");
	Sound("EFFECT_SCATTER_DOOR1");
}

Routine ViroBonusGame::ShowAfterStop()
{
	isHurrying = false;
	EventCenter::Trigger("evt_can_stop", {true});
	if(IsReset()) {
		for(int reel = 0; reel < reels->ColumnCount(); ++reel)
			if(CodeOf(reel) == ViroModel::ADDED_SPIN) {
				Symbol(reel)->Play("win");
				SlotsEffect::Fly(trail, node, Symbol(reel)->node->WorldPos(), Remain->WorldPos(), FLIGHT);
			}
		// Longer than FLIGHT, so the trails have landed before purses collect.
		co_await Seconds(ADDED);
	}
	// The green ones first: the golden ones collect from them, too.
	for(int code : {ViroModel::SCATTER_GREEN, ViroModel::SCATTER_GOLDEN})
		for(int reel = 0; reel < reels->ColumnCount(); ++reel)
			if(IsNew(reel) && CodeOf(reel) == code)
				co_await DoScatterNumberAdd(reel);
	if(!SlotsModel::Inst().IsBonusGame())
		co_await SetTotalScore();
	EventCenter::Trigger("evt_can_stop", {false});
}

Routine ViroBonusGame::DoScatterNumberAdd(int dest)
{
	bool takesAll = CodeOf(dest) == ViroModel::SCATTER_GOLDEN;
	for(int source = 0; source < reels->ColumnCount(); ++source) {
		// With old red purses of 8 and 18, a new green one gets 26. A new golden one then takes 8,
		// 18 and 26, which makes 52, because Landed already tells what the green one has
		// collected.
		int64_t number = source != dest && (takesAll || CodeOf(source) == ViroModel::SCATTER) ? Landed(source).worth : 0;
		if(!number)
			continue;
		// Hurrying skips only the flight; the number is still added below.
		if(!isHurrying) {
			Sound("EFFECT_SCATTER_GIVES");
			Symbol(source)->Play("give");
			SlotsEffect::Fly(trail, node, Symbol(source)->node->WorldPos(), Symbol(dest)->node->WorldPos(), FLIGHT);
			co_await Seconds(FLIGHT);
			Sound("EFFECT_SCATTER_TAKES");
		}
		curNumbers[dest] += number;
		// Landed reads curNumbers, so the number has to be added before this.
		Symbol(dest)->Refresh(Landed(dest));
		Symbol(dest)->Play("take");
	}
	co_await Seconds(AFTER_COLLECTION);
}

Routine ViroBonusGame::SetTotalScore()
{
	Remain->SetActive(false);
	labelNode->SetActive(true);
	int64_t score = 0;
	sum->Set(0);
	for(int reel = 0; reel < reels->ColumnCount(); ++reel) {
		if(!IsHeld(reel))
			continue;
		// Added before the check for hurrying, so that purses without a flight count too; the last
		// Roll then shows the full score.
		score += Landed(reel).worth;
		if(isHurrying)
			continue;
		Sound("EFFECT_SCORE_FLY");
		Symbol(reel)->Play("paid");
		SlotsEffect::Fly(trail, node, Symbol(reel)->node->WorldPos(), labelNode->WorldPos(), SCORE);
		co_await Seconds(SCORE);
		sum->Roll(score, SCORE);
	}
	sum->Roll(score, SCORE);
	co_await Seconds(AFTER_SCORE);
}

REFLECT(ViroBonusGame, HoldGame) { FIELDS(Remain, labelNode, trail); }
}
