#include "FortuneQuestData.h"

#include "client/player/Me.h"
#include "engine/system/Settings.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	Text StageKey(int32_t gameId) { return "kFirstShow" + to_string(gameId) + to_string(Me::userId()); }
}

void FQTask::Read(const Json &in)
{
	ReadRequiredMember(in, "process", progress);
	ReadRequiredMember(in, "target", allProgress);
	ReadRequiredMember(in, "type", taskType);
}

bool FQTaskListModel::firstShow() const { return !Settings::GetInt(StageKey(gameId)); }
void FQTaskListModel::SetIntroduced() const { Settings::SetInt(StageKey(gameId), 1); }

void FQTaskListModel::Read(const Json &in)
{
	READ_REQUIRED(in, stage, tasks);
	ReadRequiredMember(in, "game_id", gameId);
	ReadRequiredMember(in, "q_id", taskId);
	rewards = ReadRewards(in.At("rewards"));
}

const FQTaskListModel *FQMainModel::RunningStage() const
{
	const auto current = ranges::find_if(tasks, &FQTaskListModel::IsCurrent);
	return current != tasks.end() && leftTime ? &*current : nullptr;
}

void FQQuideTask::Read(const Json &in)
{
	int32_t is_got = 0;
	READ_REQUIRED(in, is_got);
	ReadRequiredMember(in, "task_id", taskId);
	ReadRequiredMember(in, "process", progress);
	ReadRequiredMember(in, "target", allProgress);
	ReadMember(in, "desc", content);
	complete = is_got == 1;
	rewards = ReadRewards(in.At("rewards"));
}
}
