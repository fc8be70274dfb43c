/*
 * Reads the quest's stages and the guide's tasks from the server's messages, and finds the stage
 * that the player is on. Whether a stage has been introduced is kept per machine in the player's
 * settings instead.
 */
#include "FortuneQuestData.h"

#include "client/player/PlayerSetting.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// No machine's number begins with another's, so the player's id can follow it at once.
	PlayerSetting IntroducedSetting(int gameId) { return {"kFirstShow" + to_string(gameId)}; }
}

void FQTask::Read(const Json &in)
{
	ReadRequiredMember(in, "process", progress);
	ReadRequiredMember(in, "target", allProgress);
	ReadRequiredMember(in, "type", taskType);
}

bool FQTaskListModel::firstShow() const { return !IntroducedSetting(gameId).GetInt(); }
void FQTaskListModel::SetIntroduced() const { IntroducedSetting(gameId).SetInt(1); }

void FQTaskListModel::Read(const Json &in)
{
	READ_REQUIRED(in, stage, tasks);
	ReadRequiredMember(in, "game_id", gameId);
	ReadRequiredMember(in, "q_id", taskId);
	rewards = ReadRewards(in.At("rewards"));
}

const FQTaskListModel *FQMainModel::RunningStage() const
{
	// The first stage that is running or ready counts, so the order of the list decides. Callers
	// must be ready for null.
	const auto current = ranges::find_if(tasks, &FQTaskListModel::IsCurrent);
	return current != tasks.end() && leftTime ? &*current : nullptr;
}

void FQQuideTask::Read(const Json &in)
{
	// Only 1 means paid; any other number leaves the task open. The description is the one plain
	// value here that may be absent.
	int is_got = 0;
	READ_REQUIRED(in, is_got);
	ReadRequiredMember(in, "task_id", taskId);
	ReadRequiredMember(in, "process", progress);
	ReadRequiredMember(in, "target", allProgress);
	ReadMember(in, "desc", content);
	complete = is_got == 1;
	rewards = ReadRewards(in.At("rewards"));
}
}
