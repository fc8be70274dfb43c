// Measures the cost of moving parts in a frame: timed actions, tweens and animators, 5,000 of each.
#include "Stopwatch.h"
#include "client/View.h"
#include "engine/anim/Tween.h"
#include "engine/assets/Templates.h"
#include "tests/stage/Stage.h"

#include <benchmark/benchmark.h>

using namespace Rivu;

namespace {
constexpr int COUNT = 5000;

// A parent with COUNT children to animate. Its destructor removes them all, so the next benchmark
// doesn't carry these nodes along.
struct Crowd {
	Crowd()
	{
		for(int i = 0; i < COUNT; ++i)
			NewNode("coin", top);
	}

	~Crowd() { DestroyNow(top); }
	// Initialized before the constructor's body runs, so the loop there already has its parent.
	Ref<Node> top = NewNode("crowd");
};

void Moves(benchmark::State &state)
{
	Crowd crowd;
	// The duration is huge so that no move ends while the loop is being timed, which would leave
	// less work for later iterations.
	for(int i = 0; i < COUNT; ++i)
		RunAction(crowd.top->Child(i), GAction::MoveBy(1e6f, {100, 0})->Ease(EaseType::QuadOut));
	Time::Advance(0.001f);
	for(auto _ : state)
		GActionManager::Update();
}

BENCHMARK(Moves)->Unit(benchmark::kMillisecond);

void Effects(benchmark::State &state)
{
	Crowd crowd;
	for(int i = 0; i < COUNT; ++i) {
		// Repeats forever for the same reason: these steps are short, and a single round would
		// soon be over.
		RunAction(crowd.top->Child(i),
			GAction::RepeatForever(GAction::Sequence({DelayTime(0.1f), Spawn({MoveTo(0.5f, {100, 0, 0}), ScaleTo(0.3f, 1)}),
				GAction::BezierTo(0.5f, {}, {0, 9, 0}, {9, 9, 0}, {9, 0, 0})->Ease(EaseType::SineInOut)})));
	}
	Time::Advance(0.016f);
	for(auto _ : state)
		GActionManager::Update();
}

BENCHMARK(Effects)->Unit(benchmark::kMillisecond);

void Tweens(benchmark::State &state)
{
	Crowd crowd;
	// Same distance and duration as in Moves, but without asking for an easing.
	for(int i = 0; i < COUNT; ++i)
		Tween::MoveBy(crowd.top->Child(i), {100, 0, 0}, 1e6f);
	Time::Advance(0.001f);
	for(auto _ : state)
		Tween::Advance();
}

BENCHMARK(Tweens)->Unit(benchmark::kMillisecond);

void Animators(benchmark::State &state)
{
	// Parsed once, outside the timed loop. The clip loops, and its scale ends at the 1 it began
	// with.
	Obj<Template> coin = Templates::Parse(
		"coin: { Animator: { spin: { loop: true, smooth: true, scale: { 0: 1, 0.5: 0.2, 1: 1 }, turn: { 0: 0, 1: 360 } } } }", "coin");
	Ref<Node> top = NewNode("crowd");
	for(int i = 0; i < COUNT; ++i)
		Instantiate(*coin, top);
	Time::Advance(0.016f);
	for(auto _ : state)
		ClipHost::AdvanceAll();
	// There is no Crowd here to destroy the nodes, so this must be done by hand.
	DestroyNow(top);
}

BENCHMARK(Animators)->Unit(benchmark::kMillisecond);
}

BENCHMARK_MAIN();
