/*
 * Parses a task whose target of 5,000,000,000 lies above 4,294,967,295, the largest unsigned
 * number of 32 bits. The progress is shared, so ScopedValue puts the old one back at the end.
 */
#include "client/slots/tasks/SlotsMissionModel.h"

#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

TEST(SlotsMissionModel, TasksMayAskForMoreCoinsThanThirtyTwoBitsHold)
{
	using NS_SLOTS::SlotsMissionModel;
	const ScopedValue current(Arrange(SlotsMissionModel::taskProgress), {});
	SlotsMissionModel::ParseMissionInfo({{"daily_task_info", Json::Array({Json{{"task_process", 5}, {"task_target", 5'000'000'000}}})}});
	EXPECT_EQ(SlotsMissionModel::taskProgress().task_target, 5'000'000'000);
	SlotsMissionModel::ParseMissionInfo(Json::Object());
}
