#include "Activity.h"

#include "EventCenter.h"
#include "NetCenter.h"
#include "OfOnePlayer.h"
#include "Reflect.h"
#include "ServerClock.h"
#include "Table.h"

namespace Rivu {
static const Config::File table("cj_activity", &Activity::ReadTable);

void Activity::ReadTable(const Text &content)
{
	Map<Text, Obj<ActivityInfo>> fresh;
	for(const auto &[id, row] : Json::ParseObject(content).Members()) {
		Obj<ActivityInfo> info = New<ActivityInfo>();
		info->id = id;
		ReadValue(row, *info);
		fresh.Set(id, info);
	}
	config = fresh;
}

Obj<Activity::ActivityInfo> Activity::GetInfo(const Text &key)
{
	for(const Obj<ActivityInfo> &info : infos)
		if(info->id == key)
			return info;
	return config.Get(key);
}

bool Activity::IsOn(const Text &id)
{
	for(const Obj<ActivityInfo> &info : infos)
		if(info->id == id)
			return true;
	return false;
}

// A name that the server leaves out stays as it was, a picture does not.
void Activity::Take(const ActivityUpdate &msg)
{
	infos.Clear();
	int64_t now = ServerClock::GetTimeStamp();
	for(const ActivityItemData &item : msg.info)
		if(Obj<ActivityInfo> info = config.Get(item.Id)) {
			info->isNew = item.isNew == 1;
			if(!item.name.empty())
				info->name = item.name;
			info->icon = item.icon;
			info->data = item.info;
			info->end = 0;
			ReadMember(item.info, false, "endTime", info->end);
			if(!info->end || info->end > now)
				infos.Add(info);
		}
	EventCenter::Trigger("evt_update_activity");
}

void Activity::DropEnded()
{
	int64_t now = ServerClock::GetTimeStamp();
	List<Obj<ActivityInfo>> running;
	for(const Obj<ActivityInfo> &info : infos)
		if(!info->end || info->end > now)
			running.Add(info);
	infos = running;
	EventCenter::Trigger("evt_update_activity");
}

HANDLE("activity_fish_get_theme_info", const MsgActivityUpdate &msg) { Activity::Take(msg); }
HANDLE("activity_fish_update", const MsgActivityUpdate &msg) { Activity::Take(msg); }

HANDLE("activity_fish_reward", const MsgActivityReward &msg)
{
	if(!msg.code)
		EventCenter::Trigger("evt_activity_fish_reward");
}

HANDLE("game_update_lottery_types", const MsgLotteryTypes &msg)
{
	Activity::lotteryType = msg.lotteryType;
	EventCenter::Trigger("xiao_gei_mu_refresh");
}

OF_ONE_PLAYER(Activity::infos, Activity::showTab, Activity::lotteryType)
REFLECT(Activity, Shared) { STATICS(showTab, lotteryType, GetInfo, IsOn); }
REFLECT(Activity::ActivityInfo, Shared) { FIELDS(id, isNew, name, icon, bundle, prefab); }
}
