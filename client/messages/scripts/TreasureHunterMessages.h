// The treasure hunter, a former game of the lobby: maps to dig, a market and a ranking.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// Holds the replies of the treasure hunter and the data for its maps and market. Replies read
// themselves from the server's JSON, and several carry nothing but a code. The map and market
// infos work differently: they have no Read, but are built from numbers already at hand and a JSON
// list. Field names follow the server's spelling, because READ takes the key from the name of the
// field, so renaming a field changes what is read.
struct TreasureCode {
	int code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using MsgTreasureHunterBuyMap = Result<TreasureCode>;
using MsgTreasureRefreshMarket = Result<TreasureCode>;

struct TreasureHunterUpdate {
	// Kept as raw JSON, so whoever uses it has to pick out the members.
	Json activity_info;
	void Read(const Json &in) { READ(in, activity_info); }
};
using MsgTreasureHunterUpdate = Result<TreasureHunterUpdate>;

struct TreasureHunterDigReward {
	// Used for digging and for the login rewards alike, so a new field here shows up in both.
	struct RewardItem : MsgGrowUpRewardItemData {
		int is_higher_value = 0;

		void Read(const Json &in)
		{
			// The base reads its own members first; this Read hides it and would otherwise skip
			// them.
			MsgGrowUpRewardItemData::Read(in);
			READ(in, is_higher_value);
		}
	};

	int code = 0;
	std::vector<RewardItem> dig_rewards;
	void Read(const Json &in) { READ(in, code, dig_rewards); }
};
using MsgTreasureHunterDigReward = Result<TreasureHunterDigReward>;

struct TreasureLoginRewardInfo {
	int code = 0;
	std::vector<TreasureHunterDigReward::RewardItem> login_rewards;
	void Read(const Json &in) { READ(in, code, login_rewards); }
};
using MsgTreasureLoginRewardInfo = Result<TreasureLoginRewardInfo>;

struct TreasureHunterLed {
	struct LedItem {
		Text user_name, treasure_map_type, item_name;
		void Read(const Json &in) { READ(in, user_name, treasure_map_type, item_name); }
	};

	int code = 0;
	std::vector<LedItem> led_msg_list;
	void Read(const Json &in) { READ(in, code, led_msg_list); }
};
using MsgTreasureHunterLed = Result<TreasureHunterLed>;

// A row of the ranking. The three reward fields come from a nested object, which is why its Read
// is not a plain list.
struct rank_info_item {
	int rank = 0, vip_level = 0;
	int64_t rank_score = 0, reward_count = 0;
	Text user_name, head_url, reward_name, reward_text_name;
	void Read(const Json &in);
};

// Empty when the server sends nothing.
struct MsgTreasureRankInfo {
	std::vector<rank_info_item> rank_info;
	// Unset means that no rank of one's own was sent, which a row full of zeros could not tell
	// apart from a real one.
	std::optional<rank_info_item> my_rank_info;
	void Read(const Json &msg);
};

struct TreasureMapData {
	Text treasure_map_id;
	int treasure_map_count = 0, treasure_map_dig_1 = 0;
	int treasure_map_dig_10 = 0, treasure_map_dig_base = 0;

	void Read(const Json &in)
	{
		READ(in, treasure_map_id, treasure_map_count, treasure_map_dig_1, treasure_map_dig_10, treasure_map_dig_base);
	}
};

struct TreasureMapInfo {
	// The token is the list itself, not an object around it. It is read in the body, once
	// treasure_map_list exists.
	TreasureMapInfo(int check, const Json &token) : treasure_map_check_in(check) { ReadValue(token, treasure_map_list); }
	int treasure_map_check_in;
	std::vector<TreasureMapData> treasure_map_list;
};

struct BlackMarketData {
	Text black_market_goods_id;
	int black_market_goods_state = 0, black_market_goods_cost = 0;
	void Read(const Json &in) { READ(in, black_market_goods_id, black_market_goods_state, black_market_goods_cost); }
};

struct BlackMarketInfo {
	// As with the maps, the caller passes the two numbers, and only the goods are read from JSON.
	BlackMarketInfo(int interval, int cost, const Json &token) : black_market_refresh_interval(interval), black_market_refresh_cost(cost)
	{
		ReadValue(token, black_market_list);
	}

	int black_market_refresh_interval, black_market_refresh_cost;
	std::vector<BlackMarketData> black_market_list;
};
}
