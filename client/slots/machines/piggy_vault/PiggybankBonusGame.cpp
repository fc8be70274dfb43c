/*
 * Runs the hold game in which caught pigs merge into larger ones and pay out at the end. The list
 * standingPigs ties each pig on the screen to its block: AddPig extends it, MergePigs brings it in
 * line with the board after a stop, and PlayPayout takes pigs out. When the model says the bonus
 * game is over, the payouts play one after another into the sum. STOP shortens them through
 * `show`, which the payout steps consult before they wait.
 */
#include "PiggybankBonusGame.h"

#include "PiggybankRewardView.h"
#include "client/View.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsEffect.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_PIGGYBANK {
namespace {
	constexpr float START_PAUSE_SECONDS = 0.9f;
	constexpr float APPEAR_SECONDS = 0.75f;
	constexpr float EFFECT_SECONDS = 2;

	constexpr float BURST_SECONDS = 0.35f;
	// The pig's prize flies to the sum, which counts it.
	constexpr float FLIGHT_SECONDS = 0.4f, COUNT_SECONDS = 0.8f;
	constexpr float LAST_COUNT_SECONDS = 0.3f;
	// Each step of the payout once the player has pressed STOP.
	constexpr float SKIPPED_SECONDS = 0.12f;

	// A template for the block's size, such as "pig32".
	Text SizeName(const char *name, const PigBlock &block) { return name + to_string(block.matrix_width) + to_string(block.matrix_height); }
}

void PiggybankBonusCell::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	// Every symbol but a pig gets the mask.
	symbol_mask->SetActive(view.code != PiggybankModel::SYMBOL_BONUS);
}

void PiggybankBonusGame::OnCreate()
{
	constexpr float COLUMN_DELAY_SECONDS = 0.12f, ROW_DELAY_SECONDS = 0.06f;
	HoldGame::OnCreate();

	vector<float> delays;
	for(int cell = 0; cell < CellCount(); ++cell) {
		// The reels stop in a sweep from the upper left: column 2, row 1 waits 0.24 + 0.06 = 0.3
		// seconds.
		delays.push_back(COLUMN_DELAY_SECONDS * float(Column(cell)) + ROW_DELAY_SECONDS * float(Row(cell)));
		// Cells held from the start get their pig at once, without the "show" animation of a fresh
		// catch.
		if(IsHeld(cell))
			AddPig(PigBlock::Single(PlaceOf(cell)));
	}
	cellReels->SetupDelayStopTimeList(delays);

	Run(&PiggybankBonusGame::ShowFirstPigs);
}

// Pigs and wilds replace big wilds and scatters.
MachineModel::CellView PiggybankBonusGame::RollingView(int cell)
{
	MachineModel::CellView view = HoldGame::RollingView(cell);
	if(view.code != PiggybankModel::SYMBOL_WILD_BIG && view.code != PiggybankModel::SYMBOL_SCATTER)
		return view;
	return {Random::Range(0, 2) ? PiggybankModel::SYMBOL_BONUS : PiggybankModel::SYMBOL_WILD};
}

void PiggybankBonusGame::OnCatch(int cell)
{
	AddPig(PigBlock::Single(PlaceOf(cell)))->Play("show");
	MachineSounds::Play("EFFECT_PIG");
}

Routine PiggybankBonusGame::ShowAfterStop()
{
	co_await MergePigs();
	// The payout waits for the last merge, because it looks up the pigs by their merged blocks.
	if(!Model().IsBonusGame())
		co_await DoBonusExplode();
}

// Shows the single pigs before they merge, then lets the spins begin.
Routine PiggybankBonusGame::ShowFirstPigs()
{
	{
		// The inner braces release the lock before the next action is started.
		const ActionLock lock;
		co_await Seconds(START_PAUSE_SECONDS);
		co_await MergePigs();
	}
	StartNextAction();
}

// Pigs whose block has changed whirl to the new block and merge there.
Routine PiggybankBonusGame::MergePigs()
{
	const vector<PigBlock> blocks = BonusSynthesizerHandler(Model().Board());
	// A pig stays only if a block with the same corner and size is still there.
	auto stays = [&blocks](const StandingPig &pig) { return ranges::count(blocks, pig.block) > 0; };
	// New pigs already stand as single ones from OnCatch, so when all stay nothing has merged, and
	// sound, shake and waits are left out.
	if(ranges::all_of(standingPigs, stays))
		co_return;

	// The new pens are there before the pigs.
	vector<StandingPig> pens;
	for(const PigBlock &block : blocks) {
		// AddPig also enters the pen into standingPigs, so the loops below treat it as a pig that
		// stays.
		if(block.Size() > 1 && !ranges::count(standingPigs, block, &StandingPig::block))
			pens.push_back({block, AddPig(block)});
	}
	for(const StandingPig &pen : pens)
		pen.pig->Play("join");

	// Pigs whirl to their new place, where the merged one appears.
	float whirlSeconds = 0;
	for(const StandingPig &old : standingPigs) {
		if(stays(old))
			continue;
		// The old pig's upper left cell decides which new block it goes to. If no block holds that
		// cell, it whirls on the spot.
		auto merged = ranges::find_if(blocks, [&](const PigBlock &block) { return block.Has({old.block.column, old.block.row}); });

		Ref<Node> spinningPig = LoadAt(old.block, "prefab_cell", "pigsp");
		// Scaled by the shorter side, so that a pig of 2 by 3 cells whirls at double size.
		spinningPig->localScale = spinningPig->localScale * float(min(old.block.matrix_width, old.block.matrix_height));
		whirlSeconds = spinningPig->Get<PiggybankPigSp>()->Disappear(MiddleOf(merged == blocks.end() ? old.block : *merged));
		Destroy(old.pig->node);
	}
	// Removed only now, since the loop above walks this same list.
	erase_if(standingPigs, [&](const StandingPig &pig) { return !stays(pig); });

	MachineSounds::Play("EFFECT_MERGE");
	co_await Seconds(whirlSeconds);

	int largest = 0;
	for(const StandingPig &pen : pens) {
		pen.pig->Play("merge");
		ShowEffect(pen.block, "mergepig");
		largest = max(largest, pen.block.Size());
	}
	// Adds the blocks that have no pig yet, which are single ones. If three pigs in one column
	// give way to a block over the lower rows of three columns, the top cell is left alone and
	// gets a pig of its own here.
	for(const PigBlock &block : blocks) {
		if(!ranges::count(standingPigs, block, &StandingPig::block))
			AddPig(block)->Play("show");
	}

	// Larger merges shake harder: a new pen of six cells gives 9, and one of nine cells gives 12.
	SlotsEffect::ShakeFor({.seconds = 0.3f, .strength = 3 + float(largest)});
	co_await Seconds(APPEAR_SECONDS);
}

Routine PiggybankBonusGame::DoBonusExplode()
{
	show.Begin();
	spinsPanel->SetActive(false);
	sumPanel->SetActive(true);
	sum->Set(0);

	// An index is used because the routine pauses between payouts, and PlayPayout takes its own
	// copy of the line.
	for(size_t i = 0; i < PiggybankModel::Inst().m_winLines().size(); ++i)
		co_await PlayPayout(PiggybankModel::Inst().m_winLines()[i]);
	show.End();
	// Brings the sum up to the win in the last result if the payouts added up to less; max keeps
	// it from ever counting down.
	sum->Roll(max(sum->Amount(), SlotsModel::Inst().lastResult().once_win_chip), LAST_COUNT_SECONDS);

	runningPig = Asset::LoadPrefab(runpig, Slots::Bundle("effect"), "runpig");
	// The running pig is the one that has stood beside the machine.
	guard->SetActive(false);
	MachineSounds::Play("EFFECT_RUN");
	// Ends when runningPig is empty, which is also the case at once if its prefab didn't load, or
	// when the show is skipped.
	co_await Until([this] { return !runningPig || show.IsSkipped(); });
}

Routine PiggybankBonusGame::PlayPayout(PiggybankModel::WinLine line)
{
	// The first and the last cell are corners of the pig.
	ReelCell first = line.bonus_index.front();
	// Needs at least one cell, the upper left one first and the lower right one last. Cells (1, 0)
	// to (2, 2) make a block 2 wide and 3 high.
	ReelCell last = line.bonus_index.back();
	const PigBlock block{
		.column = first.ColumnIndex,
		.row = first.RowIndex,
		.matrix_width = last.ColumnIndex - first.ColumnIndex + 1,
		.matrix_height = last.RowIndex - first.RowIndex + 1,
	};

	if(auto found = ranges::find(standingPigs, block, &StandingPig::block); found != standingPigs.end()) {
		// Copied before the erase, which makes `found` invalid. The pig leaves the list before the
		// pause but stays on the screen until its jump is over.
		const Ref<PiggybankNewPig> pig = found->pig;
		standingPigs.erase(found);
		if(!show.IsSkipped())
			co_await Seconds(pig->Play("newpig_tiao"));
		Destroy(pig->node);
	}

	// The prize is shown even if no standing pig matched the block.
	co_await ShowPrize(block, line.bonus_multiple);
	if(!show.IsSkipped()) {
		MachineEffects::Fly(trail, node, pigs->ToWorld(MiddleOf(block)), MachineEffects::PositionBelow(sum->node), FLIGHT_SECONDS);
		co_await Seconds(FLIGHT_SECONDS);
	}

	const int64_t coins = PiggybankModel::Inst().GetPrize(line.bonus_multiple);
	// The count takes half of the wait that follows, so the sum has settled before the next payout
	// adds to it.
	sum->Roll(sum->Amount() + coins, show.IsSkipped() ? SKIPPED_SECONDS : COUNT_SECONDS / 2);
	co_await Seconds(show.IsSkipped() ? SKIPPED_SECONDS : COUNT_SECONDS);
	// A multiple can also stand for a jackpot, which is celebrated after its coins are in the sum.
	if(const optional<Jackpot> jackpot = Jackpots::Find(line.bonus_multiple))
		co_await ShowJackpot(*jackpot, coins);
}

Routine PiggybankBonusGame::ShowPrize(PigBlock block, Text multiple)
{
	Ref<Node> prize = LoadAt(block, "prefab_cell", SizeName("reward", block));
	// The prize of a wide pig is a reel of its own.
	Ref<PiggybankRewardView> prizeReel = prize ? prize->Get<PiggybankRewardView>() : nullptr;
	// A prize reel only stores the multiple until it is opened, while a plain prize shows it right
	// away. If the prefab is missing, the burst still plays.
	if(prizeReel)
		prizeReel->bonus_multiple = multiple;
	else if(prize)
		prize->Get<PiggybankRewardCell>()->UpdateUI(multiple);

	ShowEffect(block, "poppig");
	MachineSounds::Play("EFFECT_POP");
	SlotsEffect::ShakeFor({.seconds = 0.25f, .strength = 4 + float(block.Size())});
	co_await Seconds(show.IsSkipped() ? SKIPPED_SECONDS : BURST_SECONDS);

	if(prizeReel) {
		// Only a tap on the bag goes on.
		if(!show.IsSkipped()) {
			// STOP is withdrawn while the bag is closed, then offered again so that the player can
			// cut the reel short.
			OfferStop(false);
			co_await Until([prizeReel] { return !prizeReel->IsClosed(); });
			OfferStop(true);
		}
		co_await Until([this, prizeReel] { return show.IsSkipped() || prizeReel->IsDone(); });
		// Called after a full run and after a skip alike.
		prizeReel->Finish();
	}
}

Vec3 PiggybankBonusGame::MiddleOf(const PigBlock &block) const
{
	// The reels are stored column by column: column 2, row 1 is number 2 * 3 + 1 = 7.
	auto placeOf = [this](int column, int row) { return cellReels->ColumnsObjects.At(column * PigBlock::ROWS + row)->localPos; };
	const Vec3 first = placeOf(block.column, block.row);
	const Vec3 last = placeOf(block.column + block.matrix_width - 1, block.row + block.matrix_height - 1);
	// Halfway between the corner cells. For a single cell both are the same, so it gives that
	// cell's own place.
	return (first + last) * 0.5f;
}

Ref<Node> PiggybankBonusGame::LoadAt(const PigBlock &block, const char *bundle, const Text &name)
{
	Ref<Node> loaded = Asset::LoadPrefab(pigs, Slots::Bundle(bundle), name);
	// The place is taken from the reels but set below `pigs`, so both need the same origin and
	// scale.
	if(loaded)
		loaded->localPos = MiddleOf(block);
	return loaded;
}

void PiggybankBonusGame::ShowEffect(const PigBlock &block, const char *name)
{
	Ref<Node> effect = LoadAt(block, "effect", name);
	if(!effect)
		return;
	// A single cell gets scale 1, a block of 2 by 3 gets 1.4 and one of 3 by 3 gets 1.8.
	effect->localScale = Vec3{1, 1, 1} * (0.6f + 0.4f * float(min(block.matrix_width, block.matrix_height)));
	Destroy(effect, EFFECT_SECONDS);
}

Ref<PiggybankNewPig> PiggybankBonusGame::AddPig(const PigBlock &block)
{
	// The reels below the pig turn no more.
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(block.Has(PlaceOf(cell)))
			cellReels->ColumnsObjects.At(cell)->SetActive(false);
	}
	// Every size a block can have needs a prefab of its own, such as "pig23" for two columns and
	// three rows.
	Ref<PiggybankNewPig> pig = LoadAt(block, "prefab_cell", SizeName("pig", block))->Get<PiggybankNewPig>();
	standingPigs.push_back({block, pig});
	return pig;
}

REFLECT(PiggybankBonusCell, ReelSymbol) { FIELDS(symbol_mask); }

REFLECT(PiggybankBonusGame, HoldGame)
{
	FIELDS(pigs, runpig, guard, trail, spinsPanel, sumPanel);
	ON_EVENT("piggbank_evt_run_pig_over", OnRunpigOver);
}
}
