// Measures scripts. Template scripts: a loop of a million additions, and an event that 200 pages hear. Lua: steps, calls among
// themselves, calls of the game, and a message that is read.
#include "client/core/EventCenter.h"
#include "client/script/Engine.h"
#include "engine/script/LuaState.h"
#include "engine/script/Parser.h"

#include <benchmark/benchmark.h>

using namespace std;

using namespace Rivu;

namespace {
void MillionAdditions(benchmark::State &state)
{
	::Engine::CS::Script script("bench");
	::Engine::CS::Parser::Run(script, "Sum() { s = 0; for (i = 0; i < 1000000; i = i + 1) { s = s + i; } return s; }");
	// The script is parsed once before this loop, so the time is that of the call alone. Each call
	// starts again at s = 0 and returns 499999500000.
	for(auto _ : state)
		benchmark::DoNotOptimize(script.CallFunction("Sum"));
}

BENCHMARK(MillionAdditions)->Unit(benchmark::kMillisecond);

void EventForPages(benchmark::State &state)
{
	// Each page keeps its own two variables. The event brings 5, which is above 3, so both
	// assignments run and sum grows by 5 each time.
	constexpr const char *SCRIPT = R"(heard = 0; sum = 0; CS_ListenEvent(rain, OnRain);
OnRain(count, name) { heard = heard + 1; if (count > 3) { sum = sum + count; } })";

	Ref<Node> top = NewNode("pages");
	// Inactive until all 200 pages have their text, so that none starts without its script.
	top->SetActive(false);
	for(int i = 0; i < 200; ++i) {
		Ref<Rivu::CS::Engine> page = NewNode("page", top)->Add<Rivu::CS::Engine>();
		page->config = New<TextAsset>();
		page->config->text = SCRIPT;
	}

	top->SetActive(true);
	for(auto _ : state)
		EventCenter::Trigger("rain", {5, "Mia"});
	// The library may run this function several times; pages left over would hear the next run's
	// events too.
	DestroyNow(top);
}

BENCHMARK(EventForPages)->Unit(benchmark::kMicrosecond);

// Calls a function with that body.
void CallLua(benchmark::State &state, const char *body)
{
	Obj<LuaState> lua = New<LuaState>([](const Text &) { return nullopt; });
	Ref<Node> node = NewNode("page");
	lua->Set("node", node);
	// A hundred items with a count and a last one without, which closes the list without a comma
	// and needs the `or 0` in ReadingOfAMessage: 100 * (13101 + 5) + 1 = 1310601.
	lua->Run("text = '{\"result\":{\"items\":[' .. ('{\"id\":13101,\"count\":5,\"name\":\"item\"},'):rep(100) .. '{\"id\":1}]}}'",
		"=bench");
	// Compiled once here, so that the loop below times only calls.
	lua->Run("function Bench() " + Text(body) + " end", "=bench");
	Obj<LuaRef> run = lua->Get("Bench").As<Obj<LuaRef>>();
	for(auto _ : state)
		run->Call({});
	DestroyNow(node);
}

BENCHMARK_CAPTURE(CallLua, LoopOfAdditions, "local s = 0 for i = 1, 100000 do s = s + i % 7 end")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(CallLua, OwnFunctions, "local function f(i) return i end for i = 1, 10000 do f(i) end")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(CallLua, FunctionsOfTheGame, "for i = 1, 1000 do node.active = true end")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(CallLua, ReadingOfAMessage,
	"local sum = 0 for _, item in ipairs(ReadJson(text).result.items) do sum = sum + item.id + (item.count or 0) end return sum")
	->Unit(benchmark::kMicrosecond);
// The cost of the call itself, which the other results include.
BENCHMARK_CAPTURE(CallLua, EmptyBody, "")->Unit(benchmark::kMicrosecond);
}

int main(int argc, char **argv)
{
	Engine::CpuBudget::Grant(INFINITY);
	benchmark::Initialize(&argc, argv);
	benchmark::RunSpecifiedBenchmarks();
}
