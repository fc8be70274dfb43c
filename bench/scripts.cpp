// What template scripts cost: a loop of a million additions, and an event that 200 pages hear.
#include "Engine.h"
#include "EventCenter.h"
#include "Parser.h"

#include <benchmark/benchmark.h>

using namespace Rivu;

namespace {
void MillionAdditions(benchmark::State &state)
{
	::Engine::CS::Script script("bench");
	::Engine::CS::Parser::Run(script, "Sum() { s = 0; for (i = 0; i < 1000000; i = i + 1) { s = s + i; } return s; }");
	for(auto _ : state)
		benchmark::DoNotOptimize(script.CallFunction("Sum"));
}
BENCHMARK(MillionAdditions)->Unit(benchmark::kMillisecond);

void EventForPages(benchmark::State &state)
{
	Ref<Node> top = NewNode("pages");
	top->SetActive(false);
	for(int i = 0; i < 200; ++i) {
		Ref<Rivu::CS::Engine> page = NewNode("page", top)->Add<Rivu::CS::Engine>();
		page->config = New<TextAsset>();
		page->config->text = "heard = 0; sum = 0; CS_ListenEvent(rain, OnRain); OnRain(count, name) { heard = heard + 1; if (count > 3) { sum = sum + count; } }";
	}
	top->SetActive(true);
	for(auto _ : state)
		EventCenter::Trigger("rain", {5, "Mia"});
	DestroyNow(top);
}
BENCHMARK(EventForPages)->Unit(benchmark::kMicrosecond);
}

BENCHMARK_MAIN();
