/*
 * Moves a light round a ring of cells by timed steps, and builds on that a board that stops on
 * several cells in turn. Start schedules Step, which lights one cell and schedules itself until
 * the count is reached. On the last step LoopFlash::Light blinks the cell, and the callback at the
 * end of that fade calls Next, which runs on to the next queued cell or reports the end. The times
 * have to be filled before Start, which asks for the first wait at once.
 */
#include "RunningLight.h"

#include "Input.h"
#include "View.h"

using namespace std;

namespace Rivu {
void RunningLight::Start(int from, int steps, bool goesOn)
{
	Stop();
	isHurrying &= goesOn;
	first = from;
	step = 0;
	count = Cells() ? steps : 0;
	if(count > 0)
		CallIn(&RunningLight::Step, Wait(0));
	else
		OnEnd();
}

void RunningLight::OnFrame() { isHurrying |= Input::WasPressed(); }

float RunningLight::Wait(int step)
{
	constexpr float SPEED_UP = 6;
	// A tap shortens the waits scheduled after it, not the one already running: 0.3 s becomes 0.05
	// s.
	return Delay(step) / (isHurrying ? SPEED_UP : 1);
}

void RunningLight::Step()
{
	int now = step++;
	// The ring wraps: from cell 10 of 12, three steps light 10, 11 and 0.
	Light((first + now) % Cells(), now, now + 1 == count);
	if(step < count)
		CallIn(&RunningLight::Step, Wait(step));
}

void LoopFlash::Run(const List<int> &order, const Callback<void()> &end)
{
	for(int cell : order)
		list.push_back(cell);
	cb = end;
	if(list.empty())
		return;
	// Kept as one past the cell, like `toIndex`. For cell 5 on 12 cells with 3 loops, Run gets 1
	// and 6 and makes 5 + 36 = 41 steps, and the last one lights (1 + 40) % 12 = 5.
	lastIndex = list.front() + 1;
	list.pop_front();
	Run(1, lastIndex, loop, seconds, false);
}

void LoopFlash::Run(int fromIndex, int toIndex, int totalLoop, float totalSeconds, bool again)
{
	int size = Cells();
	if(!size)
		return OnEnd();
	for(int i = 0; i < size; ++i) {
		imgs.At(i)->node->SetActive(true);
		if(!IsMarked(i))
			imgs.At(i)->color = {1, 1, 1, 1};
	}
	int steps = (toIndex - fromIndex + size) % size + size * totalLoop;
	const TimeCurve &curve = again ? curve2 : curve1;
	times.clear();
	// A step waits for what the curve gains over its share of the way. On a straight curve, 4
	// steps in 2 seconds wait 0.5 s each.
	for(int i = 0; i < steps; ++i)
		times.push_back((curve.At(double(i + 1) / steps) - (i ? curve.At(double(i) / steps) : 0)) * totalSeconds);
	if(flips.empty())
		Audio::PlayEffect("lucky_strike_draw");
	Start(fromIndex, steps, again);
}

void LoopFlash::Wink(int cell, int often, float each, float last)
{
	Ref<Node> light = imgs.At(cell)->node;
	Actions fades;
	for(int i = 0; i < often; ++i)
		fades.insert(fades.end(), {GAction::FadeTo(each, 0), GAction::FadeTo(each, 1)});
	if(last > 0)
		fades.insert(fades.end(), {GAction::FadeTo(last, 0), CallFunc(this, &LoopFlash::Next)});
	// Fades left from an earlier pass would work against the new ones.
	StopAllActions(light);
	RunAction(light, Sequence(fades));
}

void LoopFlash::Light(int cell, int step, bool isLast)
{
	constexpr int TICKS = 6;
	if(isLast) {
		flips.push_back(cell);
		Mark(cell);
		const float each = IsHurrying() ? 0.05f : 0.2f;
		return Wink(cell, 3, each, each);
	}
	if(IsMarked(cell))
		return;
	Wink(cell, 1, Delay(step) * 1.2f + 0.1f, 0);
	// Counts 1 to 6 over the six steps before the last: of 41 steps, step 34 gives 1 and step 39
	// gives 6.
	int tick = step - int(times.size()) + 2 + TICKS;
	if(!flips.empty())
		Audio::PlayEffect("lucky_strike_flash");
	else if(tick >= 1 && tick <= TICKS)
		Audio::PlayEffect("lucky_strike_speeddown_" + to_string(tick));
}

// The two top prizes shine in gold.
void LoopFlash::Mark(int cell)
{
	bool isGreat = cell == 5 || cell == 11;
	Ref<Node> light = imgs.At(cell)->node;
	if(Ref<Node> effect = Asset::LoadPrefab(light->Parent(), "ui_activity_lucky_strike",
		   isGreat ? "activity_lucky_strike_select_cheng" : "activity_lucky_strike_select_zi")) {
		effect->localPos = light->localPos;
		Destroy(effect, 1);
	}
	Audio::PlayEffect(isGreat ? "lucky_strike_yellow" : "lucky_strike_purple");
}

void LoopFlash::OnEnd() { Next(); }

void LoopFlash::Next()
{
	if(list.empty()) {
		// Emptied before the call, so that a run started by the callback keeps its own.
		if(Callback<void()> end = exchange(cb, nullptr))
			end();
		return;
	}
	constexpr int BOARD_CELLS = 12;
	int from = lastIndex, to = list.front() + 1;
	list.pop_front();
	lastIndex = to;
	Run(from, to, 1, 0.04f * float(BOARD_CELLS + (to > from ? to - from : to + BOARD_CELLS - from)), true);
}

void LoopFlash::Reset()
{
	Stop();
	for(Ref<Image> cell : imgs) {
		// This also drops the pending call of Next at the end of a blink.
		StopAllActions(cell->node);
		cell->color = {1, 1, 1, 1};
		cell->node->SetActive(false);
	}
	flips.clear();
	list.clear();
	lastIndex = 0;
	cb = nullptr;
}

REFLECT(RunningLight, Component) {}

REFLECT(LoopFlash, RunningLight)
{
	FIELDS(imgs, curve1, curve2, loop, seconds);
	METHODS(Reset);
}
}
