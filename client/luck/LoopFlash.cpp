/*
 * Runs a light around a lottery board and stops it on the drawn cells in turn. The first Run
 * queues the stops and starts the slow approach; the second turns a stretch into steps with a time
 * for each, which the base class asks for through Delay. LightUp blinks each cell on the way and
 * marks the last, and Next goes on to the following stop or reports the end. Marks stay until
 * Reset, so call it before a new draw.
 */
#include "LoopFlash.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
namespace {
	// All boards share the marks of this one, and its sounds.
	constexpr const char *MARKS_BUNDLE = "ui_activity_lucky_strike";
}

void LoopFlash::Run(const SharedList<int> &order, const Callback<void()> &end)
{
	for(int cell : order)
		nextStops.push_back(cell);
	onFinished = end;
	if(nextStops.empty())
		return;
	const int first = nextStops.front();
	nextStops.pop_front();
	// The end is exclusive, hence the + 1. For cell 4 of 12 with 3 rounds this makes 4 + 36 = 40
	// steps from cell 1, the last of them on cell 4.
	Run(1, first + 1, loop, seconds);
}

void LoopFlash::Run(int fromIndex, int toIndex, int totalLoop, float totalSeconds, bool isContinued)
{
	const int size = CellCount();
	if(!size)
		return OnEnd();

	for(int i = 0; i < size; ++i) {
		imgs.At(i)->node->SetActive(true);
		// A marked cell keeps the look that its last blink has left.
		if(!IsMarked(i))
			imgs.At(i)->color = {1, 1, 1, 1};
	}

	const int steps = (toIndex - fromIndex + size) % size + size * totalLoop;
	const TimeCurve &curve = isContinued ? curve2 : curve1;
	auto timeAt = [&](int step) { return step ? curve.At(double(step) / steps) : 0; };
	stepSeconds.clear();
	// Each step lasts as long as the curve rises over it, so with a curve from 0 to 1 the steps
	// add up to totalSeconds.
	for(int i = 0; i < steps; ++i)
		stepSeconds.push_back((timeAt(i + 1) - timeAt(i)) * totalSeconds);

	// Only on the way to the first stop; later stretches begin without it.
	if(markedCells.empty())
		Audio::PlayEffect("lucky_strike_draw");
	Start(fromIndex, steps, isContinued);
}

void LoopFlash::Reset()
{
	Stop();
	for(Ref<Image> cell : imgs) {
		// Also drops a pending call of Next at the end of a blink, which would otherwise come
		// after the reset.
		StopAllActions(cell->node);
		cell->color = {1, 1, 1, 1};
		cell->node->SetActive(false);
	}
	markedCells.clear();
	nextStops.clear();
	onFinished = nullptr;
}

void LoopFlash::LightUp(int cell, int step, bool isLast)
{
	// The last steps before the end have a sound of their own each.
	constexpr int STEPS_WITH_OWN_SOUND = 6;
	constexpr float END_FADE_SECONDS = 0.2f, FAST_FADE_SECONDS = 0.05f;
	if(isLast) {
		markedCells.push_back(cell);
		Mark(cell);
		return Blink(cell, {.count = 3, .fadeSeconds = IsSpedUp() ? FAST_FADE_SECONDS : END_FADE_SECONDS, .isLast = true});
	}
	if(IsMarked(cell))
		return;

	// Longer than the step itself, so neighbouring cells overlap in a trail: a step of 0.1 seconds
	// fades out for 0.22 and in for another 0.22.
	Blink(cell, {.count = 1, .fadeSeconds = Delay(step) * 1.2f + 0.1f});
	// Counts the steps before the stop from 1 to 6: of 40 steps, 33 gives 1 and 38 gives 6. Step
	// 39 is the stop itself and has returned above.
	const int tick = step - int(stepSeconds.size()) + 2 + STEPS_WITH_OWN_SOUND;
	if(!markedCells.empty())
		Audio::PlayEffect("lucky_strike_flash");
	else if(tick >= 1 && tick <= STEPS_WITH_OWN_SOUND)
		Audio::PlayEffect("lucky_strike_speeddown_" + to_string(tick));
}

void LoopFlash::OnEnd() { Next(); }

void LoopFlash::Blink(int cell, Blinks blinks)
{
	Ref<Node> light = imgs.At(cell)->node;
	Actions fades;
	for(int i = 0; i < blinks.count; ++i)
		fades.insert(fades.end(), {FadeTo(blinks.fadeSeconds, 0), FadeTo(blinks.fadeSeconds, 1)});
	// With three blinks this is the seventh fade, so at 0.2 seconds each Next is called after 1.4
	// seconds.
	if(blinks.isLast)
		fades.insert(fades.end(), {FadeTo(blinks.fadeSeconds, 0), CallFunc(this, &LoopFlash::Next)});
	// Ends a blink from an earlier round, so that two of them do not pull at the same opacity.
	StopAllActions(light);
	RunAction(light, Sequence(fades));
}

void LoopFlash::Mark(int cell)
{
	constexpr float SHOWN_SECONDS = 1;
	const bool isTopPrize = topCells.Has(cell);
	const char *templateName = isTopPrize ? "activity_lucky_strike_select_cheng" : "activity_lucky_strike_select_zi";
	Ref<Node> light = imgs.At(cell)->node;
	if(Ref<Node> effect = Asset::LoadPrefab(light->Parent(), MARKS_BUNDLE, templateName)) {
		effect->localPos = light->localPos;
		Destroy(effect, SHOWN_SECONDS);
	}
	Audio::PlayEffect(isTopPrize ? "lucky_strike_yellow" : "lucky_strike_purple");
}

void LoopFlash::Next()
{
	constexpr float SECONDS_PER_CELL = 0.04f;
	if(nextStops.empty()) {
		// Emptied before the call, so the callback can start another run with an end of its own,
		// and no end is reported twice.
		if(Callback<void()> end = exchange(onFinished, nullptr))
			end();
		return;
	}
	// On from the cell on which the light has just stopped.
	const int from = markedCells.empty() ? 0 : markedCells.back() + 1, to = nextStops.front() + 1;
	// Wraps past the last cell: from 10 to 3 on a board of 12 is 5. With the extra round that
	// makes 17 steps in 0.68 seconds.
	const int distance = to > from ? to - from : to + CellCount() - from;
	nextStops.pop_front();
	Run(from, to, 1, SECONDS_PER_CELL * float(CellCount() + distance), CONTINUED);
}

REFLECT(LoopFlash, RunningLight)
{
	FIELDS(imgs, topCells, curve1, curve2, loop, seconds);
	METHODS(Reset);
}
}
