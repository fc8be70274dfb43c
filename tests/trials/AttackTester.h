#pragma once

#include "tests/stage/Stage.h"

namespace Rivu {
// Runs everything that outsiders could do to the game, and finds harm to the player. Needs a process of its own:
//
//     void AttackEverything() { AttackTester tester; .. tester.Try(name, [&] { .. }); .. tester.End(1000); }
//     TEST(Reach, NoFunctionHarmsThePlayer) { EXPECT_EXIT(AttackEverything(), testing::ExitedWithCode(0), ""); }
class AttackTester {
public:
	// Begins with a player who has much to lose.
	AttackTester();
	// Any step may be refused by an exception. It is a fault when one changes the player's own files, takes long or much memory, spends
	// his coupons or diamonds, or ends the game. `given` tells what the outsider has sent.
	void Try(const Text &name, FunctionRef step, const std::function<Text()> &given = nullptr);
	// Reports the fault unless all is good.
	void Expect(bool isGood, const Text &fault);
	// The game goes on for a frame, whatever has come: an exception is a fault here.
	void PlayFrame();
	// Shows a template, given as text; none when it cannot be shown.
	Ref<Node> Show(const Text &yaml);
	// Ends the process. That counts as a success when there were `leastSteps` or more, and no fault.
	[[noreturn]] void End(int leastSteps) const;

	Stage stage;
	const Obj<Sandbox> server = New<Sandbox>();
	// The player's folder, which holds that of the game.
	const Text home = (std::filesystem::temp_directory_path() / ("home" + std::to_string(getpid()))).string();

private:
	static constexpr int64_t RICH_COUNT = 1'000'000;

	void Guard(FunctionRef frame);
	void Report(const Text &fault);
	Text ReadPlayersFiles() const;

	Text filesBefore;
	int steps = 0, faults = 0;
};
}
