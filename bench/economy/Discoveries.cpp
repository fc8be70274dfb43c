#include "Discoveries.h"

#include "engine/core/DateTime.h"
#include "sandbox/shared/ConfigTables.h"

using namespace std;

namespace Rivu {
namespace {
	// Answers with the prize of a task: by day, week, quest, feast, contest, pearls and voyage.
	const set<Text> TASKS{"daily_quest_reward", "hall_task_system_get_daily_reward", "hall_task_system_get_week_reward",
		"hall_daily_task_system_get_pass_reward", "hall_daily_task_system_super_reward", "game_slot_fq_get_rewards",
		"activity_fish_theme_get_task_reward", "cmp_rank_competition_get_task_reward", "game_peal_present_reward",
		"game_monopoly_task_get"};
	// Red dots of finished tasks.
	const set<Text> TASK_DOTS{"dailyTask", "missions", "monopoly", "theme_task"};

	// Messages with a list of things that the player may see for the first time.
	struct ListInMessage {
		const char *message, *list;
		// How the player calls such a thing.
		const char *kind;
		// The field with its name; none for a list of names.
		const char *field = nullptr;
	};
	constexpr ListInMessage LISTS[] = {
		{.message = "activity_fish_update", .list = "info", .kind = "event ", .field = "Id"},
		{.message = "activity_fish_get_theme_info", .list = "info", .kind = "event ", .field = "Id"},
		{.message = "new_activity_update", .list = "openNewAct", .kind = "button "},
		{.message = "menu_list", .list = "menus", .kind = "menu "},
		{.message = "game_activeGunCrg", .list = "crgIds", .kind = "cannon "},
	};
}

void Discoveries::BeginDay()
{
	today = {};
	lastNewTime = dayStart = secondsPlayed;
}

Discoveries::Day Discoveries::EndDay()
{
	EndWait("the end");
	return today;
}

void Discoveries::Note(const Text &what)
{
	if(!met.insert(what).second)
		return;
	today.newThings.push_back(what);
	EndWait(what);
}

void Discoveries::NoteMessage(const Text &key, const Json &result)
{
	Note(key);
	if(TASKS.contains(key))
		Note("task " + to_string(++finishedTasks) + ", " + key);
	for(const ListInMessage &known : LISTS) {
		if(key == known.message) {
			for(const Json &entry : result.At(known.list).Items())
				Note(known.kind + (known.field ? entry.At(known.field) : entry).ToText());
		}
	}

	if(key == "game_update_wing_info") {
		for(const auto &[wing, secondsLeft] : result.At("udata").At("wingsInfo").Members())
			Note("wing " + wing);
	}
	else if(key == "game_get_achievement_detail")
		Note("goal " + result.At("ret").At("active_achievement_id").ToText());
	else if(key == "gup")
		Note("a cannon of " + to_string(ConfigTables::WeaponCost(result.At("gLv").As<int>())));
	else if(key == "user_level_up")
		Note("level " + result.At("user_level").ToText());
	else if(key == "module_tip_update")
		NoteRedDots(result);
}

// The red dot of a finished task comes at once, while its prize may be claimed later.
void Discoveries::NoteRedDots(const Json &result)
{
	for(const Json &module : result.At("modules").Items()) {
		const Text name = module.At("name").ToText();
		if(module.At("count").As<int>() && TASK_DOTS.contains(name))
			Note("done " + to_string(++finishedTasks) + ", " + name);
	}
}

void Discoveries::EndWait(const Text &reason)
{
	constexpr double LONG_SECONDS = 600;
	const bool isInFirstHour = lastNewTime - dayStart < DateTime::HOUR_SECONDS;
	double &longest = isInFirstHour ? today.longestFirstWaitSeconds : today.longestLaterWaitSeconds;
	const double waited = secondsPlayed - exchange(lastNewTime, secondsPlayed);
	longest = max(longest, waited);
	if(waited > LONG_SECONDS)
		today.longWaits.push_back(to_string(int(waited / 60)) + " minutes, then " + reason);
}
}
