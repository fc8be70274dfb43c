/*
 * Translates the cause of a reward into a feature, a name for the player or a boss. FeatureOf and
 * NameOf both go through FindFeature, which looks for the cause in one constant table of message
 * prefixes. BossOf leaves that table aside and searches the configured fishes by name. Nothing
 * here keeps state, so the methods can be called in any order.
 */
#include "RewardCause.h"

#include "client/tables/Config.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	struct FeatureRow {
		// What the names of its messages begin with.
		string_view messagePrefix;
		// The key of the name that players know.
		const char *nameKey;
		// Rows that leave this out count as OTHER, which gives them no celebration of their own.
		RewardCause::Feature feature = RewardCause::OTHER;
	};
	// The first row that fits wins. Should one prefix ever begin with another, the longer one must
	// stand before the shorter one, or its row is never reached.
	constexpr FeatureRow FEATURES[] = {
		{"lvup", "string_level_up"},
		{"level_up", "string_level_up"},
		{"hall_daily_task_system", "string_daily_dash"},
		{"hall_task_system", "string_missions"},
		{"hall_lucky_piggy", "string_mission_pigs"},
		{"slot_fq", "string_quest"},
		{"slots_login_reward", "string_dice_title"},
		{"slots_seven_days", "string_week_gift"},
		{"slot_chip_lottery", "string_lottery_title"},
		{"slot_get_free_coin", "string_free_title"},
		{"get_free_coin", "string_free_title"},
		{"daily_quest", "每日任务"},
		{"get_achievement", "string_achievement_title"},
		{"cmp_rank", "string_dock_contest"},
		{"monopoly", "string_dock_journey"},
		{"magicbox", "string_magicbox"},
		{"golden_pig", "string_fish1509"},
		{"server_big_nian", "string_dock_monster", RewardCause::SEA_BEAST},
		{"discount_gift", "超值大转盘"},
		{"store_deal", "超值大转盘"},
		{"get_pinball", "幸运弹球"},
		{"peal_present", "string_pearl_gift"},
		{"get_new_user_3day", "string_three_days_title"},
		{"member_daily", "string_lobby_member"},
		{"month_checkin", "string_menu_checkin"},
		{"grow_up_fund", "成长基金"},
		{"message_receive", "string_menu_mail"},
		{"prod_delivery", "string_purchase", RewardCause::PURCHASE},
		{"store_fish", "string_purchase", RewardCause::PURCHASE},
		{"gift_level_up", "string_purchase", RewardCause::PURCHASE},
		{"piggy_bank", "string_piggybank_title"},
		{"s_accumulate_charge", "string_activity_accumulate_charge"},
		{"lottery_task", "string_dock_lottery"},
		{"get_share_info", "string_lobby_share"},
		{"activity_fish_reward", "string_activity_charge"},
		{"item_fish_recycle", "string_lobby_bag"},
		{"user_laser_box", "string_lobby_bag"},
		{"use_wing_box", "string_lobby_bag"},
		{"fishExCode", "string_menu_code"},
		{"growth_gift", "string_growthgift_title"},
		{"dbs_get_reward", "狩猎大白鲨"},
		{"gift_store_free", "string_libao"},
		{"get_push_gift", "string_activity_push_gift"},
	};

	// Null when the cause is the key of a text.
	const FeatureRow *FindFeature(const Text &cause)
	{
		// Compares only the beginning of the cause: "slot_get_free_coin" does not fit the row
		// "get_free_coin" and therefore needs its own.
		auto row = ranges::find_if(FEATURES, [&](const FeatureRow &feature) { return cause.starts_with(feature.messagePrefix); });
		return row == end(FEATURES) ? nullptr : row;
	}
}

RewardCause::Feature RewardCause::FeatureOf(const Text &cause)
{
	const FeatureRow *row = FindFeature(cause);
	return row ? row->feature : OTHER;
}

Text RewardCause::NameOf(const Text &cause)
{
	const FeatureRow *row = FindFeature(cause);
	// Without a row, the cause itself is looked up as the key of a text.
	const Text name = Config::Str(row ? row->nameKey : cause);
	// If the lookup yields just the cause again, there is no name to show, and the player must not
	// read a raw key.
	return name == cause ? "" : name;
}

int RewardCause::BossOf(const Text &cause)
{
	// The type is checked as well as the name, so an ordinary fish with the same name is not taken
	// for a boss.
	const Obj<Config::Fish> boss = Config::fishes.FindIf([&](const Config::Fish &fish) {
		return fish.fishType == Config::Fish::BOSS && fish.fishName == cause;
	});
	return boss ? boss->fishResId : 0;
}
}
