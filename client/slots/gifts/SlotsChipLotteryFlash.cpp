/*
 * Moves a light round a ring of cells and ends it on a target. Run sets up the new run, Delay sets
 * the pace, and LightUp moves the lit cells. Both go by the steps still to come and share
 * end_step, so the tail shortens as the pace drops.
 */
#include "SlotsChipLotteryFlash.h"

#include "client/View.h"
#include "client/sound/SlotsAudio.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// The light takes its last steps slowly.
	constexpr int SLOW_STEPS = 9;
}

void SlotsChipLotteryFlash::Run(int target)
{
	constexpr int FULL_ROUNDS = 3;
	Reset();
	end_step = Random::Range(2, 6);
	isOn = true;
	// Steps count from 0, hence the 1: with 12 cells and target 5, the last of 42 steps is 41, and
	// 41 % 12 = 5.
	Start(0, CellCount() * FULL_ROUNDS + target + 1);
}

void SlotsChipLotteryFlash::Reset()
{
	Stop();
	isOn = false;
	flashList.clear();
	for(Ref<Node> mask : itemMasks)
		mask->SetActive(false);
}

float SlotsChipLotteryFlash::Delay(int step)
{
	constexpr int START_STEPS = 4;
	constexpr float START_SECONDS = 0.05f;
	constexpr float FAST_SECONDS = 0.03f;
	constexpr float END_SECONDS = 0.3f;
	// By how much each of the last steps is longer than the one before.
	constexpr float SLOWDOWN_SECONDS = 0.06f;

	const int left = StepsAfter(step);
	if(step < START_STEPS)
		return START_SECONDS;
	if(left >= SLOW_STEPS + end_step)
		return FAST_SECONDS;
	// With end_step 3, steps grow from 0.06 s at 11 left to 0.3 s at 3 left, then 0.36, 0.42 and
	// 0.48 s.
	if(left >= end_step)
		return FAST_SECONDS * float(SLOW_STEPS + end_step - left + 1);
	return END_SECONDS + SLOWDOWN_SECONDS * float(end_step - left);
}

void SlotsChipLotteryFlash::LightUp(int cell, int step, bool isLast)
{
	const int left = StepsAfter(step);
	size_t litCells = left < SLOW_STEPS + end_step ? 2 : 4;
	if(left < end_step)
		litCells = 1;

	flashList.push_back(cell);
	while(flashList.size() > litCells)
		flashList.pop_front();
	for(int i = 0; i < itemMasks.Size(); ++i)
		itemMasks.At(i)->SetActive(ranges::find(flashList, i) == flashList.end());

	SlotsAudio::PlayEffect("chip_lottery_flash");
	if(isLast)
		onStop.Call();
}

REFLECT(SlotsChipLotteryFlash, RunningLight) { FIELDS(itemMasks); }
}
