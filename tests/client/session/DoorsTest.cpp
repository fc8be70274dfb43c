#include "DoorTester.h"

using namespace std;
using namespace Rivu;

// A choice of what `game --doors` goes through.
TEST(Doors, OpenOrSayWhy)
{
	Stage stage;
	DoorTester tester(stage, testing::TempDir());
	struct Case { const char *place, *door; vector<pair<Text, Text>> faults; };
	for(const Case &way : {Case{"login", "btnLater", {{"room_list", "lost"}, {"user_info", "refused"}, {"game_data", "closed"}, {"hall_get_slot_game_list", "lost"}}},
		Case{"lobby", "open slots_mission", {{"hall_task_system_get_info", "lost"}, {"hall_task_system_get_info", "refused"}}}}) {
		vector<DoorTester::Door> doors = tester.Find(way.place, way.door);
		ASSERT_FALSE(doors.empty()) << way.door;
		for(const auto &[answer, fault] : way.faults) {
			EXPECT_TRUE(doors[0].answers.contains(answer)) << answer;
			EXPECT_EQ(tester.Try(doors[0], answer, fault), "") << answer << " " << fault;
		}
	}
}
