/*
 * Walks two routes and damages one server answer per try, to see that the player can go on.
 * FaultTester finds the route together with its answers, and the same route is then tried with one
 * fault after another. Whatever Try returns is a complaint, so it must be empty.
 */
#include "tests/walks/FaultTester.h"

using namespace std;
using namespace Rivu;
using Fault = NetworkFaults::Fault;

// Some of the cases that `game --faults` tries.
TEST(Faults, LeaveNobodyStuck)
{
	Stage stage;
	struct Case {
		const char *place, *route;
		vector<pair<Text, Fault>> faults;
	};

	const Case CASES[] = {
		{
			"login",
			"btnLater",
			{
				{"room_list", Fault::LOST},
				{"user_info", Fault::REFUSED},
				{"game_data", Fault::CLOSED},
				{"hall_get_slot_game_list", Fault::LOST},
			},
		},
		{
			"lobby",
			"open slots_mission",
			{
				{"hall_task_system_get_info", Fault::LOST},
				{"hall_task_system_get_info", Fault::REFUSED},
				{"hall_task_system_get_info", Fault::HALF},
			},
		},
	};

	for(const Case &testCase : CASES) {
		FaultTester tester(stage, testing::TempDir(), testCase.place, testCase.route);
		optional<FaultTester::Route> route = tester.Next();
		ASSERT_TRUE(route) << testCase.route;

		// One answer may be listed several times, as hall_task_system_get_info is, with a
		// different fault each time.
		for(const auto &[answer, fault] : testCase.faults) {
			EXPECT_TRUE(route->answers.contains(answer)) << answer;
			EXPECT_EQ(tester.Try(*route, answer, fault), "") << answer << " " << NetworkFaults::NameOf(fault);
		}
	}
}
