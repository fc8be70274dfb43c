/*
 * Runs the hold game in which caught pigs merge into larger blocks and finally burst into prizes.
 * BonusSynthesizerHandler works out the blocks from the board, and Merge brings the pigs in
 * standing into line with them, after the opening pause and after each stop. When the model says
 * the bonus game is over, DoBonusExplode plays the win lines one by one through PlayPayout, which
 * adds to paid. Setting isHurrying shortens or skips the waits that remain.
 */
#include "PiggybankBonusGame.h"

#include "PiggybankRewardView.h"
#include "Random.h"
#include "SlotsActionMgr.h"
#include "SlotsEffect.h"
#include "View.h"

using namespace std;

namespace NS_PIGGYBANK {
namespace {
	constexpr float START_PAUSE = 0.9f, MERGE_SECONDS = 0.45f, APPEAR_SECONDS = 0.75f;
	constexpr float JUMP_SECONDS = 0.75f, BURST_SECONDS = 0.35f, FLIGHT_SECONDS = 0.4f, READ_SECONDS = 0.8f, HURRY_SECONDS = 0.12f,
					EFFECT_SECONDS = 2;

	// Width comes before height: "pig" for a block 2 wide and 3 high gives "pig23".
	Text SizeName(const char *what, const PiggybankBonusGame::AlgoRes &block)
	{
		return what + to_string(block.matrix_width) + to_string(block.matrix_height);
	}
}

void PiggybankBonusCell::Refresh(MachineModel::View view)
{
	ReelSymbol::Refresh(view);
	symbol_mask->SetActive(view.code != PiggybankModel::SYMBOL_BONUS);
}

// Greedy: takes the best block of at least two rows, clears its cells and searches again; the pigs
// left over become single blocks. Pigs side by side in just one row therefore do not merge.
vector<PiggybankBonusGame::AlgoRes> PiggybankBonusGame::BonusSynthesizerHandler(const Cells &board)
{
	// One bit per row, the top row first.
	vector<int> reels;
	// A column with pigs at top and bottom only reads 101, that is 5. The masks below rely on
	// three rows.
	for(const vector<int> &column : board)
		reels.push_back(accumulate(column.begin(), column.end(), 0,
			[](int bits, int code) { return bits * 2 + (code == PiggybankModel::SYMBOL_BONUS); }));
	vector<AlgoRes> blocks;
	for(;;) {
		AlgoRes best{};
		for(int from = 0; from < int(reels.size()); ++from)
			for(int to = from, common = 7; to < int(reels.size()); ++to) {
				// Keeps only the rows that have a pig in every column from the first to this one.
				common &= reels[size_t(to)];
				// 7 is all three rows, 6 the upper two and 3 the lower two. Other patterns have no
				// two rows together and get height 0.
				int height = common == 7 ? 3 : common == 6 || common == 3 ? 2 : 0;
				AlgoRes block{from, common == 3, to - from + 1, height};
				// At equal size the taller block wins, so 2 by 3 goes before 3 by 2. On a full tie
				// the leftmost start stays.
				if(pair(block.Size(), height) > pair(best.Size(), best.matrix_height))
					best = block;
			}
		if(!best.Size())
			break;
		// Clears the used rows: a full block leaves nothing, a lower one leaves the top bit (4),
		// an upper one the bottom bit (1).
		for(int reel = best.reel; reel < best.reel + best.matrix_width; ++reel)
			reels[size_t(reel)] &= best.matrix_height == 3 ? 0 : best.row ? 4 : 1;
		blocks.push_back(best);
	}
	for(int reel = 0; reel < int(reels.size()); ++reel)
		for(int row = 0; row < 3; ++row)
			if(reels[size_t(reel)] & 4 >> row)
				blocks.push_back({reel, row, 1, 1});
	return blocks;
}

// The choice before this game may have changed the result.
void PiggybankBonusGame::OnCreate()
{
	Model().SetupResultData();
	HoldGame::OnCreate();
	vector<float> delays;
	for(int reel = 0; reel < reels->ColumnCount(); ++reel) {
		// Each reel is a single cell here. They stop in a wave: column 2, row 1 waits 0.24 + 0.06
		// = 0.3 seconds.
		delays.push_back(0.12f * float(Column(reel)) + 0.06f * float(Row(reel)));
		if(IsHeld(reel))
			Add({Column(reel), Row(reel), 1, 1});
	}
	reels->SetupDelayStopTimeList(delays, false);
	// Held until Open has merged the first pigs, so the lock and its release must stay paired.
	SlotsActionMgr::Inst().lockAction();
	Run(&PiggybankBonusGame::Open);
}

// Shows the single pigs before they merge, then lets the spins begin.
Routine PiggybankBonusGame::Open()
{
	co_await Seconds(START_PAUSE);
	co_await Merge();
	SlotsActionMgr::Inst().unLockAction();
	RefreshAction();
}

Vec3 PiggybankBonusGame::Place(const AlgoRes &block) const
{
	// The cells lie column by column in five columns: 15 cells make 3 rows, and column 2, row 1 is
	// index 7.
	int rows = reels->ColumnsObjects.Size() / 5;
	auto at = [&](int column, int row) { return reels->ColumnsObjects.At(column * rows + row)->localPos; };
	// The middle between the top left and bottom right cells is the block's centre.
	return (at(block.reel, block.row) + at(block.reel + block.matrix_width - 1, block.row + block.matrix_height - 1)) * 0.5f;
}

Ref<Node> PiggybankBonusGame::Put(const char *bundle, const Text &name, const AlgoRes &block)
{
	Ref<Node> made = Asset::LoadPrefab(pigs, Slots::Bundle(bundle), name);
	if(made)
		made->localPos = Place(block);
	return made;
}

void PiggybankBonusGame::PutEffect(const char *name, const AlgoRes &block)
{
	Ref<Node> effect = Put("effect", name, block);
	if(!effect)
		return;
	// Grows with the shorter side: 1 for a single cell, 1.4 for two, 1.8 for three.
	effect->localScale = Vec3{1, 1, 1} * (0.6f + 0.4f * float(min(block.matrix_width, block.matrix_height)));
	Destroy(effect, EFFECT_SECONDS);
}

Ref<PiggybankNewPig> PiggybankBonusGame::Add(const AlgoRes &block)
{
	// The reels below the pig turn no more.
	for(int reel = 0; reel < reels->ColumnCount(); ++reel)
		if(block.Has(Column(reel), Row(reel)))
			reels->ColumnsObjects.At(reel)->SetActive(false);
	Ref<PiggybankNewPig> pig = Put("prefab_cell", SizeName("pig", block), block)->Get<PiggybankNewPig>();
	standing.push_back({block, pig});
	return pig;
}

// Pigs and wilds replace big wilds and scatters.
MachineModel::View PiggybankBonusGame::RollingSymbol(int reel)
{
	using M = PiggybankModel;
	MachineModel::View view = HoldGame::RollingSymbol(reel);
	// Range gives 0 or 1 here, so pig and wild are equally likely.
	if(view.code == M::SYMBOL_WILD_BIG || view.code == M::SYMBOL_SCATTER)
		view = {Random::Range(0, 2) ? int(M::SYMBOL_BONUS) : int(M::SYMBOL_WILD)};
	return view;
}

void PiggybankBonusGame::OnCatch(int reel)
{
	// Every catch starts as a single pig; Merge joins it to others after the stop.
	Add({Column(reel), Row(reel), 1, 1})->Play("show");
	MachineSound("EFFECT_PIG");
}

Routine PiggybankBonusGame::ShowAfterStop()
{
	co_await Merge();
	if(!Model().IsBonusGame())
		co_await DoBonusExplode();
}

// Pigs whose block has changed whirl to the new block and merge there.
Routine PiggybankBonusGame::Merge()
{
	vector<AlgoRes> blocks = BonusSynthesizerHandler(SlotsModel::Inst().viewReels);
	bool hasChanged = false;
	// The test also acts: for each pig whose block is gone it starts the whirl and destroys the
	// old node before the entry is dropped.
	erase_if(standing, [&](const Standing &old) {
		if(ranges::count(blocks, old.block))
			return false;
		// The block that now covers the pig's top left cell is its target; without one it vanishes
		// where it stands.
		auto into = ranges::find_if(blocks, [&](const AlgoRes &block) { return block.Has(old.block.reel, old.block.row); });
		Ref<Node> leaves = Put("prefab_cell", "pigsp", old.block);
		leaves->localScale = leaves->localScale * float(min(old.block.matrix_width, old.block.matrix_height));
		leaves->Get<PiggybankPigSp>()->Disappear(Place(into == blocks.end() ? old.block : *into), MERGE_SECONDS);
		Destroy(old.pig->node);
		return hasChanged = true;
	});
	// New single pigs are already in standing from OnCatch, so a spin without a merge costs no
	// pause.
	if(!hasChanged)
		co_return;
	MachineSound("EFFECT_MERGE");
	// The new pigs come only when the whirling ones have arrived.
	co_await Seconds(MERGE_SECONDS);
	int largest = 0;
	for(const AlgoRes &block : blocks)
		if(ranges::none_of(standing, [&](const Standing &there) { return there.block == block; })) {
			Add(block)->Play(block.Size() > 1 ? "merge" : "show");
			if(block.Size() > 1)
				PutEffect("mergepig", block);
			largest = max(largest, block.Size());
		}
	SlotsEffect::ShakeFor(0.3f, 3 + float(largest));
	co_await Seconds(APPEAR_SECONDS);
}

Routine PiggybankBonusGame::DoBonusExplode()
{
	isHurrying = false;
	EventCenter::Trigger("evt_can_stop", {true});
	Remain->SetActive(false);
	Score->SetActive(true);
	sum->Set(0);
	// Each payout ends before the next begins, so paid grows in the order of the lines.
	for(size_t i = 0; i < PiggybankModel::Inst().m_winLines.size(); ++i)
		co_await PlayPayout(PiggybankModel::Inst().m_winLines[i]);
	EventCenter::Trigger("evt_can_stop", {false});
	// Ends on the model's total if that is more than the payouts added up to.
	sum->Roll(max(paid, SlotsModel::Inst().once_win_chip), 0.3f);
	// Without the prefab nothing would report the end of the run, so it counts as done at once.
	hasRun = !Asset::LoadPrefab(runpig, Slots::Bundle("effect"), "runpig");
	MachineSound("EFFECT_RUN");
	co_await Until([this] { return hasRun || isHurrying; });
}

// The first and the last cell are corners of the pig.
Routine PiggybankBonusGame::PlayPayout(PiggybankModel::WinLine line)
{
	WinSymbolWrapper1 first = line.bonus_index.front(), last = line.bonus_index.back();
	// Corners at column 1, row 0 and column 2, row 2 give a block 2 wide and 3 high. The line
	// needs at least one cell, and the top left one must come first.
	AlgoRes block{first.ColumnIndex, first.RowIndex, last.ColumnIndex - first.ColumnIndex + 1, last.RowIndex - first.RowIndex + 1};
	auto found = ranges::find(standing, block, &Standing::block);
	// A hurried payout skips the jump but still removes the pig below.
	if(found != standing.end() && !isHurrying) {
		found->pig->Play("newpig_tiao");
		co_await Seconds(JUMP_SECONDS);
	}
	if(found != standing.end())
		Destroy(found->pig->node);
	Ref<Node> shown = Put("prefab_cell", SizeName("reward", block), block);
	// A reward prefab either has a PiggybankRewardView, which takes time to reach its multiple, or
	// is a plain cell that shows it at once.
	Ref<PiggybankRewardView> reel = shown ? shown->Get<PiggybankRewardView>() : nullptr;
	if(reel)
		reel->bonus_multiple = line.bonus_multiple;
	else if(shown)
		shown->Get<PiggybankRewardCell>()->UpdateUI(line.bonus_multiple);
	PutEffect("poppig", block);
	MachineSound("EFFECT_POP");
	SlotsEffect::ShakeFor(0.25f, 4 + float(block.Size()));
	co_await Seconds(isHurrying ? HURRY_SECONDS : BURST_SECONDS);
	if(reel) {
		// Hurrying breaks off the wait; Finish is called in both cases.
		co_await Until([this, reel] { return isHurrying || reel->IsDone(); });
		reel->Finish();
	}
	if(!isHurrying) {
		SlotsEffect::Fly(trail, node, pigs->ToWorld(Place(block)), SlotsEffect::FootOf(sum->node), FLIGHT_SECONDS);
		co_await Seconds(FLIGHT_SECONDS);
	}
	// Added only after the flight, so the sum does not rise before the trail gets there.
	paid += PiggybankModel::Inst().GetPrize(line.bonus_multiple);
	// Rolls for half the reading time, 0.4 seconds, and then stands still for the other half.
	sum->Roll(paid, isHurrying ? HURRY_SECONDS : READ_SECONDS / 2);
	co_await Seconds(isHurrying ? HURRY_SECONDS : READ_SECONDS);
}

REFLECT(PiggybankBonusCell, ReelSymbol) { FIELDS(symbol_mask); }

REFLECT(PiggybankBonusGame, HoldGame)
{
	FIELDS(pigs, runpig, trail, Remain, Score);
	ON_EVENT("piggbank_evt_run_pig_over", OnRunpigOver);
}
}
