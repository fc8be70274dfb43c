// Plays a slot machine in the game itself, and tells what that costs the player's device:
//     spins RezivivEdod 10000  so many spins
//     spins RezivivEdod hour   an hour of automatic spins; without words, one on the first machine
//     spins RezivivEdod games  its tour, with the cost of each of its games
// `reels` tells what the machines give back.
#include "FrameTimes.h"
#include "Stopwatch.h"
#include "client/slots/bar/SlotsGameUIBottomSpin.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/framework/SlotsModel.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "sandbox/slots/Machines.h"
#include "tests/stage/SlotsPlayer.h"
#include "tests/stage/Stage.h"
#include "tests/stage/Threads.h"

#include <malloc.h>

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

namespace {
int CountNodes(Ref<Node> below)
{
	int count = 1;
	for(Ref<Node> child : below->Children())
		count += CountNodes(child);
	return count;
}

// Returns the milliseconds of this thread alone: other programs on the computer do not count.
double MeasureFrame()
{
	const double before = Threads::ProcessorSeconds();
	App::RunFrame(FRAME_SECONDS);
	return (Threads::ProcessorSeconds() - before) * 1000;
}

FrameTimes MeasureFrames(int count)
{
	vector<double> times;
	for(int i = 0; i < count; ++i)
		times.push_back(MeasureFrame());
	return Summarize(times);
}

const char *NameOf(SLOTS_GAME_TYPES game)
{
	switch(game) {
		case NO_TYPE: return "no";
		case NORMAL_GAME: return "normal";
		case FREE_GAME: return "free";
		case BONUS_GAME: return "bonus";
		case FORTUNE_GAME: return "fortune";
		case TREASURE_GAME: return "treasure";
	}
}

// The machine's tour shows each of its games.
void PrintGameCosts(const Text &machine, const Stage &stage)
{
	constexpr int SPINS = 8;
	struct Cost {
		vector<double> times;
		size_t drawCalls = 0;
	};

	SlotsPlayer player(machine);
	const SlotsModel &model = SlotsModel::Inst();
	map<SLOTS_GAME_TYPES, Cost> costs;

	for(int i = 0; i < SPINS && SlotsPlayer::Spin(); ++i) {
		do {
			player.PressAll();
			Cost &cost = costs[model.GetGameType()];
			cost.times.push_back(MeasureFrame());
			cost.drawCalls = max(cost.drawCalls, stage.painter.Calls().size());
		} while(model.GetGameStatus() != READY || model.GetGameType() != NORMAL_GAME);
	}

	for(const auto &[game, cost] : costs) {
		const auto [median, slow] = Summarize(cost.times);
		printf("%s game, shows and windows included: %.3f ms a frame (99 of 100 below %.3f), up to %zu draw calls\n", NameOf(game), median,
			slow, cost.drawCalls);
	}
}

void PrintEntryCosts(SlotsPlayer &player, const Text &machine)
{
	player.PlayUntilReady();
	float seconds = 0;
	double longest = 0;
	SceneSlotsLoading::EnterMachine(machine, Slots::GAME_ID());
	while(SlotsModel::Inst().GetGameStatus() != READY) {
		longest = max(longest, MeasureFrame());
		seconds += FRAME_SECONDS;
	}
	SlotsPlayer::Spin();
	printf("the first spin can begin %.2f s after the tap; on the way a frame takes up to %.1f ms\n", seconds, longest);
}

void PrintSpinCosts(SlotsPlayer &player, const Stage &stage)
{
	player.PlayUntilReady();
	printf("a frame at rest takes %.3f ms", MeasureFrames(300).median);

	// Without an answer the reels go on turning.
	player.server->SetBehaviour(SlotsServer::IGNORES);
	SlotsPlayer::Spin();
	App::Run(0.5f);
	const FrameTimes turning = MeasureFrames(600);
	printf(", with all reels turning %.3f ms (99 of 100 below %.3f); %zu draw calls\n", turning.median, turning.slow,
		stage.painter.Calls().size());

	// Until the game has given up that spin.
	App::Run(20);
	player.server->SetBehaviour(SlotsServer::NORMAL);
}

// How often a long game reports.
constexpr int REPORTS = 5;

class PlayReport {
public:
	explicit PlayReport(const SlotsPlayer &player) : player(player) {}

	void Print() const
	{
		Log::TakeLines();
		printf("after %5d spins: %d nodes, %zu KB, %.1f s\n", player.Totals().spins, CountNodes(FindByName("Canvas")),
			mallinfo2().uordblks / 1024, Millis(start) / 1000);
	}

private:
	const SlotsPlayer &player;
	const Stopwatch::time_point start = Stopwatch::now();
};

// The player only closes windows that wait for a tap.
void PlayAnHour(SlotsPlayer &player)
{
	constexpr int AUTOMATIC_SPINS = 200;
	constexpr int FRAMES_A_SECOND = 60;
	constexpr int FRAMES = DateTime::HOUR_SECONDS * FRAMES_A_SECOND;
	const PlayReport report(player);
	const SlotsModel &model = SlotsModel::Inst();
	int played = 0, pauseFrames = 0, longestPause = 0;
	for(int i = 0; i <= FRAMES; ++i) {
		if(!model.IsAutoSpin() && model.GetGameStatus() == READY && model.GetGameType() == NORMAL_GAME)
			FindByName("spin")->Get<SlotsGameUIBottomSpin>()->OnBtnAuto(AUTOMATIC_SPINS);
		player.PressAll();
		App::RunFrame(FRAME_SECONDS);

		const int playedBefore = exchange(played, player.Totals().spins + player.Totals().freeSpins);
		pauseFrames = played == playedBefore ? pauseFrames + 1 : 0;
		longestPause = max(longestPause, pauseFrames);
		if(i % (FRAMES / REPORTS) == 0)
			report.Print();
	}
	printf("%d spins in an hour; between two of them at most %d s\n", played, longestPause / FRAMES_A_SECOND);
}

// Returns false when the machine stands still.
bool PlaySpins(SlotsPlayer &player, int spins)
{
	const PlayReport report(player);
	for(int i = 0; i <= spins; ++i) {
		if(!player.PlayUntilReady(0.1f) || !SlotsPlayer::Spin()) {
			printf("spin %d: the machine stands still\n", i);
			return false;
		}
		if(i % max(spins / REPORTS, 1) == 0)
			report.Print();
	}
	return true;
}
}

int main(int argc, char **argv)
{
	setvbuf(stdout, nullptr, _IOLBF, 0);
	const Text machine = argc > 1 ? argv[1] : Machines::Names().front();
	const Text what = argc > 2 ? argv[2] : "hour";
	const int spins = atoi(what.c_str());
	if(!ranges::count(Machines::Names(), machine) || (spins <= 0 && what != "hour" && what != "games")) {
		fprintf(stderr, "spins [MACHINE [SPINS | hour | games]]    the machines are in sandbox/slots/machines\n");
		return 1;
	}

	Window window;
	Stage stage(&window);
	stage.PaintFrames();
	stage.Enter("slotsHall");

	SlotsPlayer player(machine, SlotsServer::BY_CHANCE);
	PrintEntryCosts(player, machine);
	PrintSpinCosts(player, stage);
	if(what == "games") {
		PrintGameCosts(machine, stage);
		return 0;
	}

	player.sandbox->account.Add(CurrencyId::COINS, 1'000'000'000);
	if(what != "hour")
		return PlaySpins(player, spins) ? 0 : 1;
	PlayAnHour(player);
}
