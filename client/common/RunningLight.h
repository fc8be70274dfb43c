#pragma once

#include "Component.h"
#include "TimeCurve.h"

namespace Rivu {
// A light that runs round a ring of cells and stops on one of them. What a step looks like and how long it takes is each
// board's own; a tap hurries it.
class RunningLight : public Component {
public:
	void OnFrame() override;

protected:
	// So many steps from that cell on. Without any it is over at once. One that goes on is as hurried as before.
	void Start(int from, int steps, bool goesOn = false);
	void Stop() { Cancel(&RunningLight::Step); }

	virtual int Cells() const = 0;
	// Seconds before that step, counted from 0.
	virtual float Delay(int step) = 0;
	virtual void Light(int cell, int step, bool isLast) = 0;
	virtual void OnEnd() = 0;
	bool IsHurrying() const { return isHurrying; }

private:
	void Step();
	float Wait(int step);

	int first = 0, step = 0, count = 0;
	bool isHurrying = false;
};

// As on a lottery board: each cell winks when the light passes, the last one blinks and stays marked. Several cells can be
// lit one after the other.
class LoopFlash : public RunningLight {
public:
	// Cells from 0 on.
	void Run(const List<int> &order, const Callback<void()> &cb);
	// The last step lights the cell before `toIndex`.
	void Run(int fromIndex, int toIndex, int totalLoop, float totalSeconds, bool again);
	void Reset();

	List<Ref<Image>> imgs;
	// The part of the time that a part of the way takes.
	TimeCurve curve1{{{0, 0, 0.4f, 0.4f}, {1, 1, 3, 3}}}, curve2{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
	int loop = 3;
	float seconds = 4;

protected:
	int Cells() const override { return imgs.Size(); }
	float Delay(int step) override { return times[size_t(step)]; }
	void Light(int cell, int step, bool isLast) override;
	void OnEnd() override;

private:
	void Wink(int cell, int times, float seconds, float last);
	void Mark(int cell);
	void Next();
	bool IsMarked(int cell) const { return std::ranges::find(flips, cell) != flips.end(); }

	std::vector<float> times;
	// Those that a run has stopped on: later ones pass them by.
	std::vector<int> flips;
	std::deque<int> list;
	int lastIndex = 0;
	Callback<void()> cb;
};
}
