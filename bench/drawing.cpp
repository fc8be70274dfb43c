// Measures the drawing of pictures. "own" is everything but the graphics card's work; "whole" includes that work by reading a pixel
// back in every frame, since the software renderer skips frames that nobody sees.
//
//     build/fast/drawing --benchmark_filter=Sprites
#include "FrameTimes.h"
#include "MeasuredScenes.h"
#include "engine/assets/Styles.h"
#include "engine/render/FontFace.h"
#include "engine/render/ScenePainter.h"
#include "engine/render/Sprites.h"
#include "engine/render/Window.h"
#include "engine/scene/App.h"
#include "engine/scene/Lifecycle.h"
#include "engine/system/Paths.h"

#include <benchmark/benchmark.h>

using namespace std;

namespace {
// The engine alone; `measure` tells what the game's own scenes cost.
struct Stage {
	Stage()
	{
		Sprites::Open(Paths::Root() + "content/", "");
		FontFace::Open(Paths::Root() + "content/faces");
		Styles::Read(Paths::Root() + "content/styles.yaml");
		App::SetDraw([this] {
			painter.Paint();
			if(isShown)
				window.Show(painter);
		});
	}

	// An empty canvas on an empty scene.
	Ref<Node> Empty()
	{
		DestroyNow(top);
		top = NewNode("Canvas");
		top->Add<Canvas>();
		return top;
	}

	Window window;
	ScenePainter painter;
	bool isShown = true;
	Ref<Node> top;
};
Stage &stage = *new Stage;

enum Kind { OWN, WHOLE };

// Measures frames of the current stage.
void Run(benchmark::State &state)
{
	App::RunFrame(FRAME_SECONDS);
	stage.isShown = state.range(0) == WHOLE;
	for(auto _ : state) {
		App::RunFrame(FRAME_SECONDS);
		if(stage.isShown)
			stage.window.MiddlePixel();
	}
	stage.isShown = true;
	state.counters["calls"] = double(stage.painter.Calls().size());
	state.counters["triangles"] = double(stage.painter.Indices().size()) / 3;
}

void Sprites(benchmark::State &state)
{
	stage.Empty();
	Ref<Node> table = ShowTurningSprites();
	Run(state);
	DestroyNow(table);
}

BENCHMARK(Sprites)->ArgName("whole")->Arg(OWN)->Arg(WHOLE)->Unit(benchmark::kMillisecond);

void HiddenNodes(benchmark::State &state)
{
	Ref<Node> top = NewNode("hidden", stage.Empty());
	for(int i = 0; i < state.range(1); ++i)
		NewNode("node", top)->Add<Image>()->sprite = "clownfish";
	top->SetActive(false);
	Run(state);
}

BENCHMARK(HiddenNodes)->ArgNames({"whole", "nodes"})->Args({OWN, 0})->Args({OWN, 1000})->Unit(benchmark::kMicrosecond);

void OpenWindow(benchmark::State &state)
{
	Ref<Node> canvas = stage.Empty();
	Obj<Template> window = Templates::Parse(WINDOW_OF_BUTTONS, "window");

	for(auto _ : state) {
		auto start = chrono::steady_clock::now();
		Ref<Node> open = Instantiate(*window, canvas);
		Lifecycle::Start();
		Lifecycle::Layout();
		state.SetIterationTime(chrono::duration<double>(chrono::steady_clock::now() - start).count());
		DestroyNow(open);
		App::RunFrame(FRAME_SECONDS);
	}
}

BENCHMARK(OpenWindow)->UseManualTime()->Unit(benchmark::kMillisecond);

void LongListRows(benchmark::State &state)
{
	PlayerList list(int(state.range(1)), stage.Empty());
	stage.isShown = false;
	for(auto _ : state) {
		list.Scroll();
		App::RunFrame(FRAME_SECONDS);
	}
	stage.isShown = true;
}

BENCHMARK(LongListRows)
	->ArgNames({"whole", "rows"})
	->Args({OWN, 10})
	->Args({OWN, 1000})
	->Args({OWN, 100'000})
	->Unit(benchmark::kMillisecond);

// A great figure over a full table, part by part and as one picture.
void Fading(benchmark::State &state)
{
	Ref<Node> canvas = stage.Empty();
	Obj<Template> made = Templates::Parse(R"(scene:
  /sea: { Image: water-teal, size: [1136, 640] }
  /figure: { use: sea_beast, CanvasGroup }
)",
		"scene");

	Ref<CanvasGroup> group = Instantiate(*made, canvas)->Find("figure")->Get<CanvasGroup>();
	ShaderGlobals::areCostlyLooksOn = state.range(1) != 0;
	for(float alpha : {0.4f, 0.5f}) {
		group->alpha = alpha;
		App::RunFrame(FRAME_SECONDS);
	}

	Run(state);
	ShaderGlobals::areCostlyLooksOn = true;
}

BENCHMARK(Fading)
	->ArgNames({"whole", "asOne"})
	->Args({OWN, 0})
	->Args({OWN, 1})
	->Args({WHOLE, 0})
	->Args({WHOLE, 1})
	->Unit(benchmark::kMillisecond);
}

BENCHMARK_MAIN();
