// Messages of three former games of the lobby: the card book, the travelling fish, and the treasure hunter. They can still be read. A
// `code` other than 0 is a refusal.
#pragma once

#include "client/messages/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
using Counts = Map<Text, int32_t>;

struct CardBookInfo {
	struct Info {
		struct GeneralCardInfo {
			int32_t interval = 0, flag = 0, count = 0;
			void Read(const Json &in) { READ(in, interval, flag, count); }
		};

		Counts user_card_info, flash_card_lottery_info, has_collected;
		GeneralCardInfo general_card_info;
		void Read(const Json &in) { READ_REQUIRED(in, user_card_info, flash_card_lottery_info, has_collected, general_card_info); }
	};

	Text action;
	int32_t gameId = 0, season_ver = 0;
	int64_t userId = 0;
	Info info;

	void Read(const Json &in)
	{
		READ(in, action, gameId, userId, season_ver);
		READ_REQUIRED(in, info);
	}
};
using MsgCardBookInfo = Result<CardBookInfo>;

struct CardBookMainInfo {
	struct MainInfo {
		int32_t season_ver = 0, own_count = 0;
		int32_t total_count = 0, is_current_season = 0;
		void Read(const Json &in) { READ(in, season_ver, own_count, total_count, is_current_season); }
	};

	Text action;
	int32_t gameId = 0;
	int64_t userId = 0;
	std::vector<MainInfo> info;

	void Read(const Json &in)
	{
		READ(in, action, gameId, userId);
		READ_REQUIRED(in, info);
	}
};
using MsgCardBookMainInfo = Result<CardBookMainInfo>;

struct TravelFishHonours {
	int32_t eventType = 0;
	Text name, artifact, msgText;
	void Read(const Json &in) { READ(in, eventType, name, artifact, msgText); }
};
using MsgTravelFiahHonours = Result<TravelFishHonours>;

struct MsgTravelFishAlbumsItemData {
	int64_t ctime = 0;
	Text name;
	void Read(const Json &in) { READ(in, ctime, name); }
};

struct TravelFishAlbums {
	std::vector<MsgTravelFishAlbumsItemData> datas;
	void Read(const Json &in) { READ_REQUIRED(in, datas); }
};
using MsgTravelFishAlbums = Result<TravelFishAlbums>;

struct MsgTravelFishEnvyOthersData {
	int32_t eventType = 0, star = 0;
	int64_t chip = 0;
	Text name, msgText, artifact;
	void Read(const Json &in) { READ(in, eventType, star, chip, name, msgText, artifact); }
};

struct TravelFishEnvyOthers {
	std::vector<MsgTravelFishEnvyOthersData> datas;
	void Read(const Json &in) { READ_REQUIRED(in, datas); }
};
using MsgTravelFishEnvyOthers = Result<TravelFishEnvyOthers>;

// A single trip, and ten trips at once.
struct MsgTravelFishTenItemData {
	int64_t gain = 0;
	int32_t star = 0, eventType = 0;
	Text png, text;
	void Read(const Json &in) { READ(in, png, text, eventType, star, gain); }
};

struct TravelFishOne : MsgTravelFishTenItemData {
	int32_t code = 0, isUnlockMap = 0, isMaxStar = 0;
	Counts foods;

	void Read(const Json &in)
	{
		MsgTravelFishTenItemData::Read(in);
		READ(in, code, isUnlockMap, isMaxStar);
		READ_REQUIRED(in, foods);
	}
};
using MsgTravelFishOne = Result<TravelFishOne>;

struct TravelFishTen {
	int32_t code = 0, isUnlockMap = 0;
	int64_t gain = 0;
	Counts foods;
	std::vector<MsgTravelFishTenItemData> events;

	void Read(const Json &in)
	{
		READ(in, code, gain, isUnlockMap);
		READ_REQUIRED(in, foods, events);
	}
};
using MsgTravelFishTen = Result<TravelFishTen>;

struct TreasureCode {
	int32_t code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using MsgTreasureHunterBuyMap = Result<TreasureCode>;
using MsgTreasureRefreshMarket = Result<TreasureCode>;

struct TreasureHunterUpdate {
	Json activity_info;
	void Read(const Json &in) { READ(in, activity_info); }
};
using MsgTreasureHunterUpdate = Result<TreasureHunterUpdate>;

struct TreasureHunterDigReward {
	struct RewardItem : MsgGrowUpRewardItemData {
		int32_t is_higher_value = 0;

		void Read(const Json &in)
		{
			MsgGrowUpRewardItemData::Read(in);
			READ(in, is_higher_value);
		}
	};

	int32_t code = 0;
	std::vector<RewardItem> dig_rewards;
	void Read(const Json &in) { READ(in, code, dig_rewards); }
};
using MsgTreasureHunterDigReward = Result<TreasureHunterDigReward>;

struct TreasureLoginRewardInfo {
	int32_t code = 0;
	std::vector<TreasureHunterDigReward::RewardItem> login_rewards;
	void Read(const Json &in) { READ(in, code, login_rewards); }
};
using MsgTreasureLoginRewardInfo = Result<TreasureLoginRewardInfo>;

struct TreasureHunterLed {
	struct LedItem {
		Text user_name, treasure_map_type, item_name;
		void Read(const Json &in) { READ(in, user_name, treasure_map_type, item_name); }
	};

	int32_t code = 0;
	std::vector<LedItem> led_msg_list;
	void Read(const Json &in) { READ(in, code, led_msg_list); }
};
using MsgTreasureHunterLed = Result<TreasureHunterLed>;

struct rank_info_item {
	int32_t rank = 0, vip_level = 0;
	int64_t rank_score = 0, reward_count = 0;
	Text user_name, head_url, reward_name, reward_text_name;
	void Read(const Json &in);
};

// Empty when the server sends nothing.
struct MsgTreasureRankInfo {
	std::vector<rank_info_item> rank_info;
	std::optional<rank_info_item> my_rank_info;
	void Read(const Json &msg);
};

struct TreasureMapData {
	Text treasure_map_id;
	int32_t treasure_map_count = 0, treasure_map_dig_1 = 0;
	int32_t treasure_map_dig_10 = 0, treasure_map_dig_base = 0;

	void Read(const Json &in)
	{
		READ(in, treasure_map_id, treasure_map_count, treasure_map_dig_1, treasure_map_dig_10, treasure_map_dig_base);
	}
};

struct TreasureMapInfo {
	TreasureMapInfo(int32_t check, const Json &token) : treasure_map_check_in(check) { ReadValue(token, treasure_map_list); }
	int32_t treasure_map_check_in;
	std::vector<TreasureMapData> treasure_map_list;
};

struct BlackMarketData {
	Text black_market_goods_id;
	int32_t black_market_goods_state = 0, black_market_goods_cost = 0;
	void Read(const Json &in) { READ(in, black_market_goods_id, black_market_goods_state, black_market_goods_cost); }
};

struct BlackMarketInfo {
	BlackMarketInfo(int32_t interval, int32_t cost, const Json &token)
		: black_market_refresh_interval(interval), black_market_refresh_cost(cost)
	{
		ReadValue(token, black_market_list);
	}

	int32_t black_market_refresh_interval, black_market_refresh_cost;
	std::vector<BlackMarketData> black_market_list;
};
}
