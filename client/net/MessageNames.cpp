#include "MessageNames.h"

#include "engine/core/JsonFields.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
namespace {
	// Requests and messages with rules of their own, by their short names; docs/recipes.md tells when to add one.

	// Messages that never repeat, as each names a fish, a level, a task or an order that occurs only once.
	const set<Text> UNIQUE_MESSAGES{"catch_success", "catch_boss", "catch_begin", "round_catch_gain", "lvup", "new_lvup", "level_up",
		"hall_daily_task_system_reward", "hall_daily_task_system_super_reward", "hall_new_daily_task_system", "hall_new_super_task_system",
		"golden_pig_kill_reward", "drill_explode", "sbomb_burst", "drammer_fire", "rulaishenzhang_fire", "dragonplate_get",
		"store_fish_order_transaction", "store_config_slot_order_transaction"};

	// Messages that answer queries of another name. A refusal in their place is no answer.
	const set<Text> STATE_MESSAGES{"room_list", "table_info", "update_notify", "custom_rank", "get_gift_store", "get_achievement_detail",
		"miniGame_info", "fortune_quest_info", "hall_task_system_update", "hall_daily_task_system_update",
		"hall_daily_task_system_super_update", "fortune_boss_update", "fortune_quest_novice_task_update", "slot_new_user_task_update",
		"notify_monopoly_info", "notify_pirate_info", "peal_present_res_info", "cmp_rank_competition_drop_info", "cmptt_task_rank",
		"send_robot_info"};

	// Requests that cost diamonds. All others that cost diamonds or coupons are orders, and say so in their names, see CanCost.
	const set<Text> PAID_BY_TABLE{"item_fish_buy", "setName", "gup", "wpForge", "skill"};

	// Requests by which nobody gains or loses anything, beside those whose names say so, see OnlyAsks.
	const set<Text> ASKING{"activity_fish_regatta", "monopoly_map", "flap_your_face", "module_tip_report", "fish_benefits_login",
		"hallNotice", "weapon_privilege", "peal_present_notice", "heart_beat"};

	// Full names that count as another one: the benefit at a table is answered under the lobby's name.
	const map<Text, Text> NAME_ALIASES{{"table_call2_get_benefits", "fish_benefits_get"}, {"new_activity_update", "new_activity"}};
}

Text MessageNames::Of(const Json &request)
{
	Text cmd, action;
	READ(request, cmd);
	if(Json params = request.At("params"); params.IsObject())
		READ(params, action);
	return action.empty() ? cmd : cmd + "_" + action;
}

Text MessageNames::Short(const Text &name)
{
	if(auto alias = NAME_ALIASES.find(name); alias != NAME_ALIASES.end())
		return alias->second;
	for(string_view prefix : {"table_call2_", "table_call_", "game_", "user_"}) {
		if(name.starts_with(prefix))
			return name.substr(prefix.size());
	}
	return name;
}

bool MessageNames::Buys(const Text &name) { return Texts::Contains(Texts::Lower(name), "buy"); }

bool MessageNames::CanCost(const Text &name)
{
	return Buys(name) || Texts::Contains(name, "order_transaction") || PAID_BY_TABLE.contains(Short(name));
}

bool MessageNames::OnlyAsks(const Text &name)
{
	static const vector<Text> ENDINGS{"_info", "_list", "_update"};
	return ASKING.contains(Short(name)) || ranges::any_of(ENDINGS, [&](const Text &ending) { return name.ends_with(ending); });
}

bool MessageNames::IsUnique(const Text &message) { return UNIQUE_MESSAGES.contains(message); }
bool MessageNames::HasState(const Text &message) { return STATE_MESSAGES.contains(message); }
}
