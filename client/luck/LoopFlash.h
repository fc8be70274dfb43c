#pragma once

#include "RunningLight.h"
#include "engine/core/TimeCurve.h"

namespace Rivu {
// The light of a lottery board: each cell blinks when the light passes, the last one stays marked. It can stop on several cells,
// one after the other.
class LoopFlash : public RunningLight {
public:
	// Stops on these cells in turn, counted from 0.
	void Run(const SharedList<int> &order, const Callback<void()> &end);
	// Lights the cells from `fromIndex` to the one before `toIndex`, after that many full rounds.
	void Run(int fromIndex, int toIndex, int totalLoop, float totalSeconds, bool isContinued = false);
	void Reset();

	SharedList<Ref<Image>> imgs;
	// The cells with the top prizes, which shine in gold. Counted from 0.
	SharedList<int> topCells;
	// Which share of the time has passed after which share of the steps, on the way to the first cell.
	TimeCurve curve1{{{.time = 0, .value = 0, .in = 0.4f, .out = 0.4f}, {.time = 1, .value = 1, .in = 3, .out = 3}}};
	// Which share of the time has passed after which share of the steps, on the way to each further cell.
	TimeCurve curve2{{{.time = 0, .value = 0, .in = 1, .out = 1}, {.time = 1, .value = 1, .in = 1, .out = 1}}};
	// The full rounds before the light stops on the first cell.
	int loop = 3;
	// The time until then.
	float seconds = 4;

protected:
	int CellCount() const override { return imgs.Size(); }
	float Delay(int step) override { return stepSeconds[step]; }
	void LightUp(int cell, int step, bool isLast) override;
	void OnEnd() override;

private:
	struct Blinks {
		int count;
		float fadeSeconds;
		// The light has stopped here, and runs on to the next cell afterwards.
		bool isLast = false;
	};

	void Blink(int cell, Blinks blinks);
	void Mark(int cell);
	void Next();
	bool IsMarked(int cell) const { return std::ranges::find(markedCells, cell) != markedCells.end(); }

	std::vector<float> stepSeconds;
	// The cells that are already marked: later runs skip their blinking.
	std::vector<int> markedCells;
	// The cells on which the light has yet to stop, counted from 0.
	std::deque<int> nextStops;
	// Called when the light has stopped on the last cell.
	Callback<void()> onFinished;
};
}
