/*
 * Maps steps that repeat for each machine onto one running number.
 */
#include "QuestReport.h"

#include "client/platform/BI.h"

namespace NS_SLOTS {
void QuestReport::Send(QuestStep step, int64_t index) { BI::Report(SLOTS_LOG_GUIDE, {{"step_id", int64_t(step) + index}}); }

void QuestReport::SendForMachine(QuestStep step, int taskId)
{
	constexpr int FIRST_TASK = 101, STEPS_PER_MACHINE = 6;
	// MACHINE_DONE of task 103 gives 11 + 2 * 6 = 23.
	Send(step, (int64_t(taskId) - FIRST_TASK) * STEPS_PER_MACHINE);
}
}
