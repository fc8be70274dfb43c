/*
 * Keeps track of which activities are running. The table gives each known activity its row; server
 * updates then pick rows, refresh them and build the lists `infos` and `feastActivities` from
 * those that are not over. Scripts can add activities of their own, which are kept in `scripted`
 * so that they survive the next update. The table has to be read before an update arrives, or its
 * activities count as unknown. Changes to the lists are announced with "evt_update_activity".
 */
#include "Activity.h"

#include "client/core/EventCenter.h"
#include "client/core/ServerClock.h"
#include "client/net/NetCenter.h"
#include "client/tables/Config.h"
#include "client/tables/Table.h"
#include "engine/core/Log.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	const Config::ConfigFile table("cj_activity", &Activity::ReadTable);
}

// Running activities come before the table, so that one added by a script or described by the
// server is found as well. The id alone counts here, not the name.
Obj<Activity::ActivityInfo> Activity::GetInfo(const Text &id)
{
	for(const Infos &list : {infos, feastActivities}) {
		for(const Obj<ActivityInfo> &info : list) {
			if(info->id == id)
				return info;
		}
	}
	return config.Get(id);
}

// Looks only at the lists, not at the time: an activity that has just ended counts until DropEnded
// or an update removes it.
bool Activity::IsOn(const Text &idOrName)
{
	return ranges::any_of(initializer_list<Infos>{infos, feastActivities},
		[&](const Infos &list) { return IndexOf(list, idOrName).has_value(); });
}

optional<int> Activity::IndexOf(const Infos &list, const Text &idOrName)
{
	for(int i = 0; i < list.Size(); ++i) {
		// An empty text matches nothing; otherwise it would find the first activity without a
		// name.
		if(!idOrName.empty() && (list.At(i)->id == idOrName || list.At(i)->name == idOrName))
			return i;
	}
	return nullopt;
}

void Activity::ReadTable(const Text &content)
{
	Map<Text, Obj<ActivityInfo>> rows;
	for(const auto &[id, row] : Json::ParseObject(content).Members()) {
		Obj<ActivityInfo> info = New<ActivityInfo>();
		info->id = id;
		ReadValue(row, *info);
		rows.Set(id, info);
	}
	// Replaced only when all rows are read, so a row that throws leaves the old table in place.
	config = rows;
}

void Activity::Add(const Text &id, const Text &name, const Text &bundle, const Text &prefab, Moment end)
{
	// Adding the same id again changes the existing object, and with it the entry in `infos` if
	// that holds the same one.
	const optional<int> index = IndexOf(scripted, id);
	Obj<ActivityInfo> info = index ? scripted.At(*index) : New<ActivityInfo>();
	info->id = id;
	info->name = name;
	info->bundle = bundle;
	info->prefab = prefab;
	info->end = end;

	if(!index)
		scripted.Add(info);
	// One that is already over is remembered in `scripted`, but not shown as running.
	if(!info->IsOver() && !IndexOf(infos, id))
		infos.Add(info);
	EventCenter::Trigger("evt_update_activity");
}

void Activity::Apply(const ActivityUpdate &msg)
{
	// The server's list replaces the old one. Where it has an activity with the id of a scripted
	// one, the server's stays and the scripted one is left out.
	Infos running = RunningIn(msg);
	// Scripts add to these activities, never to those of the feast.
	for(const Obj<ActivityInfo> &info : scripted) {
		if(!info->IsOver() && !IndexOf(running, info->id))
			running.Add(info);
	}
	infos = running;
	EventCenter::Trigger("evt_update_activity");
}

void Activity::ApplyFeast(const ActivityUpdate &msg)
{
	feastActivities = RunningIn(msg);
	EventCenter::Trigger("evt_update_activity");
}

void Activity::DropEnded()
{
	// Builds new lists instead of removing entries during the loop. `scripted` keeps its ended
	// ones, which Apply passes over.
	for(Infos *list : {&infos, &feastActivities}) {
		Infos running;
		for(const Obj<ActivityInfo> &info : *list) {
			if(!info->IsOver())
				running.Add(info);
		}
		*list = running;
	}
	EventCenter::Trigger("evt_update_activity");
}

void Activity::SetSideGame(const Text &name)
{
	lotteryType = name;
	EventCenter::Trigger("xiao_gei_mu_refresh");
}

Activity::Infos Activity::RunningIn(const ActivityUpdate &msg)
{
	Infos running;
	for(const ActivityItemData &item : msg.info) {
		if(Obj<ActivityInfo> info = FindOrRead(item)) {
			// The update comes before the check, because the end time is part of it. For a known
			// activity this changes the table's own object, which GetInfo returns too.
			info->Update(item);
			if(!info->IsOver())
				running.Add(info);
		}
	}
	return running;
}

// An activity that is not in the table names its page itself; none without a page.
Obj<Activity::ActivityInfo> Activity::FindOrRead(const ActivityItemData &item)
{
	if(Obj<ActivityInfo> known = config.Get(item.Id))
		return known;

	Obj<ActivityInfo> info = New<ActivityInfo>();
	if(item.info.IsObject())
		ReadValue(item.info, *info);
	// Set after the reading, so an "id" inside the info can't replace the one that the server uses
	// for the activity.
	info->id = item.Id;
	if(!info->prefab.empty())
		return info;
	Log::Warning("no page for the activity " + item.Id);
	return nullptr;
}

// A bar splits the name into two lines, each looked up by itself: "a|b" gives the texts for a and
// b. Only the first bar counts, and a name that starts with one is looked up whole.
Text Activity::ActivityInfo::Name() const
{
	size_t bar = name.find('|');
	if(!bar || bar == Text::npos)
		return Config::Str(name);
	return Config::Str(name.substr(0, bar)) + "\n" + Config::Str(name.substr(bar + 1));
}

// Without an end it never is. The end itself no longer belongs to the activity: with an end of
// 100, it is over at 100.
bool Activity::ActivityInfo::IsOver() const { return end != Moment::NONE && end <= ServerClock::NowSeconds(); }

void Activity::ActivityInfo::Update(const ActivityItemData &item)
{
	isNew = item.isNew == 1;
	// A name that the server leaves out stays as it was.
	if(!item.name.empty())
		name = item.name;
	icon = item.icon;
	data = item.info;
	// Cleared first, so that an activity whose new data has no "endTime" runs without an end
	// instead of keeping the old one.
	end = Moment::NONE;
	if(item.info.IsObject())
		ReadMember(item.info, "endTime", end);
}

HANDLE("activity_fish_get_theme_info", const MsgActivityUpdate &msg) { Activity::ApplyFeast(msg); }

HANDLE("activity_fish_update", const MsgActivityUpdate &msg) { Activity::Apply(msg); }

HANDLE("activity_fish_reward", const MsgActivityReward &msg)
{
	// A refused reward triggers nothing.
	if(!msg.code)
		EventCenter::Trigger("evt_activity_fish_reward");
}

HANDLE("game_update_lottery_types", const MsgLotteryTypes &msg) { Activity::SetSideGame(msg.lotteryType); }

REFLECT(Activity, Shared)
{
	STATICS(showTab, lotteryType, GetInfo, IsOn, Add);
	// Scripts get the list through a getter, without a setter; to add an activity they call Add.
	// The feast's list is not offered, but GetInfo and IsOn search it too.
	AddStaticProperty("infos", []() -> Self::Infos { return Self::infos(); });
}

REFLECT(Activity::ActivityInfo, Shared)
{
	FIELDS(id, isNew, name, icon, bundle, prefab, end, isDue);
	PROPERTY(data, GetData);
}
}
