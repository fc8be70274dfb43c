// Measures the drawing of pictures. "own" is everything but the graphics card's work; "whole" includes that work by reading a pixel
// back in every frame, since the software renderer skips frames that nobody sees.
//
//     build/fast/drawing --benchmark_filter=Sprites
#include "App.h"
#include "Files.h"
#include "FontFace.h"
#include "Lifecycle.h"
#include "Painter.h"
#include "Sprites.h"
#include "Styles.h"
#include "Templates.h"
#include "Ui.h"
#include "Window.h"

#include <benchmark/benchmark.h>

using namespace std;

namespace {
class Spinner : public Component {
public:
	void OnFrame() override { node->localEuler.z += 90 * Time::FrameTime(); }
};

// The engine alone; `measure` tells what the game's own scenes cost.
struct Stage {
	Stage() : window(Window::Open(1136, 640))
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

	Window &window;
	Painter painter;
	bool isShown = true;
	Ref<Node> top;
};
Stage &stage = *new Stage;

enum Kind { OWN, WHOLE };

// Measures frames of the current stage.
void Run(benchmark::State &state)
{
	App::RunFrame(1 / 60.f);
	stage.isShown = state.range(0) == WHOLE;
	for(auto _ : state) {
		App::RunFrame(1 / 60.f);
		if(stage.isShown)
			stage.window.OnePixel();
	}
	stage.isShown = true;
	state.counters["calls"] = double(stage.painter.Calls().size());
	state.counters["triangles"] = double(stage.painter.Indices().size()) / 3;
}

// 2,000 nodes, each with a component that turns it.
void Sprites(benchmark::State &state)
{
	stage.Empty();
	Ref<Node> table = NewNode("sprites");
	for(int i = 0; i < 2000; ++i) {
		Ref<Node> sprite = NewNode("sprite", table);
		sprite->localPos = {float(i % 50) * 0.22f - 5.4f, float(i / 50) * 0.15f - 3, 0};
		sprite->size = {0.64f, 0.64f};
		sprite->Add<SpriteRenderer>()->sprite = "clownfish";
		sprite->Add<Spinner>();
	}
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
	constexpr const char *WINDOW = R"(
window:
  /list:
    Column:
    /1..49: { use: side_button, /icon: { Image: clownfish }, /text: { Label: Name }, /dot: { use: dot } }
)";
	Obj<Template> window = Templates::Parse(WINDOW, "window");

	for(auto _ : state) {
		auto start = chrono::steady_clock::now();
		Ref<Node> open = Instantiate(*window, canvas);
		Lifecycle::Start();
		Lifecycle::Layout();
		state.SetIterationTime(chrono::duration<double>(chrono::steady_clock::now() - start).count());
		DestroyNow(open);
		App::RunFrame(1 / 60.f);
	}
}

BENCHMARK(OpenWindow)->UseManualTime()->Unit(benchmark::kMillisecond);

void LongListRows(benchmark::State &state)
{
	Obj<Template> made = Templates::Parse(R"(list:
  ScrollView:
  RectMask:
  size: [500, 500]
  /content: { LongList: { spacing: 6 }, size: [500, 0], pin: top, pivot: top,
    /row: { Image: row, Button, size: [500, 84],
      /icon: { Image: clownfish, size: 64, at: [-200, 0] },
      /name: { Label: Name },
      /buy: { Image: button-go-s, Button, size: [120, 56], at: [170, 0], /text: { Label.button: Buy } } } }
)",
		"list");

	Ref<Node> list = Instantiate(*made, stage.Empty());
	Ref<LongList> rows = list->Find("content")->Get<LongList>();
	int count = int(state.range(1));
	rows->Fill(count, {rows.Get(), [](int i, Ref<Node> row) { row->Find("name")->Get<Label>()->text = "Player " + to_string(i); }});

	stage.isShown = false;
	for(auto _ : state) {
		rows->node->localPos.y = fmod(rows->node->localPos.y + 30, float(count) * 80);
		App::RunFrame(1 / 60.f);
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
		App::RunFrame(1 / 60.f);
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

REFLECT(Spinner, Component) {}
BENCHMARK_MAIN();
