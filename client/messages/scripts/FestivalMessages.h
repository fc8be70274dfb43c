// Messages of lotteries and festivals, one family after the other. Only scripts use them; no part of the game does yet. Rewards are lists
// with the ids of the tables. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The head that most types here share. Their own Read functions leave it alone, and some of them
// look at the code, so ReadHead has to run before them.
struct FestivalMessage {
	Text action, subAction;
	int32_t gameId = 0, code = 0;
	int64_t userId = 0;
	void ReadHead(const Json &in) { READ(in, action, subAction, gameId, userId, code); }
};

// The happy tycoon: draws, contracts, scratch cards and lucky rewards.
struct MsgHappyTycoon : FestivalMessage {
	struct InfoObject {
		// Something on offer, with its stock and its cost.
		struct ItemListObj {
			Text name;
			int32_t stock = 0, cost = 0;
			void Read(const Json &in) { READ(in, name, stock, cost); }
		};

		int64_t start_time = 0, end_time = 0, mine_bonus = 0;
		// Three maps of numbers by a text key, one for each kind of game. They must be in the
		// document, unlike the list below.
		Map<Text, int32_t> random_reward, scratch_off, aleatorycontract;
		std::vector<ItemListObj> huanqu_list;

		// Reads either the member "info" or a whole document, depending on which form the outer
		// Read has found.
		void Read(const Json &in)
		{
			READ(in, start_time, end_time, mine_bonus, huanqu_list);
			READ_REQUIRED(in, random_reward, scratch_off, aleatorycontract);
		}
	};
	InfoObject info;
	// The lobby's list of activities sends this without a "result" around it.
	void Read(const Json &msg);
};

struct HappyGetHappyScore : FestivalMessage {
	// Four separate scores by name. Their keys in the document are catch, arena, treasure and
	// other.
	Map<Text, int32_t> catchDict, arenaDict, treasureDict, otherDict;
	void Read(const Json &in);
};
using MsgHappyGetHappyScore = Result<HappyGetHappyScore>;

struct HappyAleatory : FestivalMessage {
	// Amounts have 64 bits, while the numbers of uses below have 32.
	int64_t mine_bonus = 0, cathectic = 0, allCathectic = 0;
	int32_t use = 0, remain = 0;
	void Read(const Json &in) { READ(in, mine_bonus, cathectic, allCathectic, use, remain); }
};
using MsgHappyAleatory = Result<HappyAleatory>;

// Repeats the amounts of HappyAleatory and adds the state of the activity and its past rounds.
struct HappyAleatoryContract : FestivalMessage {
	// One round with its winner. Its state is its own and not the actState of the message.
	struct RecordObj {
		int32_t curRound = 0, winerJoinTimes = 0, state = 0;
		Text userWinName;
		void Read(const Json &in) { READ(in, curRound, userWinName, winerJoinTimes, state); }
	};

	int64_t mine_bonus = 0, cathectic = 0, allCathectic = 0;
	int32_t actState = 0, curRound = 0;
	// Read without being demanded, so a document without rounds leaves it empty.
	std::vector<RecordObj> record;
	void Read(const Json &in) { READ(in, mine_bonus, actState, cathectic, allCathectic, curRound, record); }
};
using MsgHappyAleatoryContract = Result<HappyAleatoryContract>;

struct HappyRandomRewards : FestivalMessage {
	// One reward, given by name and count and not turned into a table id.
	int64_t mine_bonus = 0, count = 0;
	Text name;
	void Read(const Json &in) { READ(in, mine_bonus, name, count); }
};
using MsgHappyRandomRewards = Result<HappyRandomRewards>;

struct HappyScratchOff : FestivalMessage {
	// The first is a running amount of the player's, the second comes with this answer; Read only
	// copies both.
	int64_t mine_bonus = 0, bonus = 0;
	int32_t remain = 0;
	void Read(const Json &in) { READ(in, mine_bonus, remain, bonus); }
};
using MsgHappyScratchOff = Result<HappyScratchOff>;

// The lottery of the second anniversary.
struct SecondAnniversaryItem : MsgGrowUpRewardItemData {
	int32_t http_id = 0;

	// Hides the Read of the base, so it has to call it; otherwise name and count would stay
	// unread.
	void Read(const Json &in)
	{
		MsgGrowUpRewardItemData::Read(in);
		READ(in, http_id);
	}
};

// Describes the whole lottery: its time, the counts and the rewards for each step. Read demands
// the activity_info that holds them.
struct SecondAnniversaryLotteryInfo : FestivalMessage {
	struct ActivityInfo {
		// The rewards of one step, with the points that belong to it.
		struct LotteryRewardInfo {
			using Item = SecondAnniversaryItem;
			int32_t points = 0;
			std::vector<Item> item;

			void Read(const Json &in)
			{
				READ(in, points);
				READ_REQUIRED(in, item);
			}
		};

		int64_t start_time = 0, end_time = 0;
		Map<Text, int32_t> lottery_count_info;
		// Keeps the order of the document.
		std::vector<LotteryRewardInfo> lottery_rewards_info;

		void Read(const Json &in)
		{
			READ(in, start_time, end_time);
			READ_REQUIRED(in, lottery_count_info, lottery_rewards_info);
		}
	};
	ActivityInfo activity_info;
	void Read(const Json &in) { READ_REQUIRED(in, activity_info); }
};
using MsgSecondAnniversaryLotteryInfo = Result<SecondAnniversaryLotteryInfo>;

struct SecondAnniversaryLotteryBuyEgg : FestivalMessage {
	// The rewards may be fewer than the server sent, because Read adds only those that are items.
	struct ResClass {
		int32_t eggCount = 0;
		// Items only.
		Rewards rewards;
	};
	ResClass res;
	// Read does not touch this, so it stays 0 until other code sets it.
	int32_t buyCount = 0;
	// Needs the code to be set. After a refusal the count is 0 and the rewards are empty.
	void Read(const Json &in);
};
using MsgSecondAnniversaryLotteryBuyEgg = Result<SecondAnniversaryLotteryBuyEgg>;

// Used for each row of the ranking and for the player's own place, so a change here affects both.
struct SecondAnniversaryRank {
	int32_t rank = 0, vip_level = 0;
	int64_t rank_score = 0;
	Text user_name, head_url;
	// Rewards by a text key, whose values are left as documents for the page to read.
	Map<Text, Json> rank_reward;

	void Read(const Json &in)
	{
		READ(in, rank, vip_level, rank_score, user_name, head_url);
		READ_REQUIRED(in, rank_reward);
	}
};

struct SecondAnniversaryLotteryRanking : FestivalMessage {
	struct RankInfo {
		using Rank_Info = SecondAnniversaryRank;
		using MyRankInfo = SecondAnniversaryRank;
		std::vector<Rank_Info> rank_info;
		// Has no value when the document brings no place for the player, so test it before use.
		std::optional<MyRankInfo> my_rank_info;

		void Read(const Json &in)
		{
			READ_REQUIRED(in, rank_info);
			READ(in, my_rank_info);
		}
	};
	RankInfo rankInfo;
	void Read(const Json &in) { READ_REQUIRED(in, rankInfo); }
};
using MsgSecondAnniversaryLotteryRanking = Result<SecondAnniversaryLotteryRanking>;

struct SecondAnniversaryLotteryReward : FestivalMessage {
	using ResReward = SecondAnniversaryItem;
	// The res_code comes in addition to the code of the head. Read copies it without acting on it.
	int32_t res_code = 0, lottery_type = 0;
	// Order and rewards are two lists, and nothing here checks that they have the same length.
	std::vector<int32_t> res_order;
	std::vector<ResReward> res_reward;

	void Read(const Json &in)
	{
		READ(in, res_code, lottery_type);
		READ_REQUIRED(in, res_order, res_reward);
	}
};
using MsgSecondAnniversaryLotteryReward = Result<SecondAnniversaryLotteryReward>;

// The pool that takes coins and wishes.
struct WishPoolBaseInfo : FestivalMessage {
	// Read under other names: wishCoinCount, for example, comes from wishing_coin_count.
	int32_t wishCoinCount = 0, lotteryEnergy = 0, specifyCardId = 0;
	int32_t specifyCardCounter = 0, weekLotteryCount = 0;
	bool specifyCardOwned = false;
	// This and the two weekly values come from week_reward_info, a document within the info.
	int64_t weekEndInterval = 0;
	// One number for each weekly reward the server lists, in its order.
	std::vector<int32_t> weekLotteryRewardStates;
	void Read(const Json &in);
};
using MsgWishPoolBaseInfo = Result<WishPoolBaseInfo>;

// Takes its rewards straight from "res" and only lists them; unlike WishPoolLottery, reading it
// books nothing.
struct WishPoolCompose : FestivalMessage {
	Rewards rewards;
	void Read(const Json &in) { rewards = ReadRewards(RequiredMember(in, "res")); }
};
using MsgWishPoolCompose = Result<WishPoolCompose>;

struct WishPoolHuanquCoin : FestivalMessage {
	// Each entry is either a wishing coin or a raw crystal, and is marked to be booked when it is
	// shown.
	Rewards huanquRewards;
	void Read(const Json &in);
};
using MsgWishPoolHuanquCoin = Result<WishPoolHuanquCoin>;

// Reading this changes the wallet if the code is 0. A second reading of the same document would
// book the items again.
struct WishPoolLottery : FestivalMessage {
	// The drawn positions, in a list apart from the gifts; their lengths are not compared.
	std::vector<int32_t> lotteryIndexs;
	Rewards giftItems;
	void Read(const Json &in);
};
using MsgWishPoolLottery = Result<WishPoolLottery>;

struct WishPoolWeekReward : FestivalMessage {
	int32_t rewardId = 0;
	// Items have a count of 1 here whatever the server sent; other rewards keep theirs.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgWishPoolWeekReward = Result<WishPoolWeekReward>;

struct LuckyWheel : FestivalMessage {
	int32_t index = 0, luckyTurntableTimes = 0;
	// The values remain documents, so nothing here turns them into Rewards or books them.
	Map<Text, Json> rw;
	void Read(const Json &in) { READ(in, index, luckyTurntableTimes, rw); }
};
using MsgLuckyTurnTable = Result<LuckyWheel>;

struct NewYearRechargeReward : FestivalMessage {
	struct Info1 {
		// Its own Read takes just the two times, which stay text.
		struct Info2 {
			int32_t rechargeSum = 0;
			Text startTime, endTime;
			void Read(const Json &in) { READ(in, startTime, endTime); }
		};

		// Filled by the Read of the whole message, since Info1 has none of its own.
		Text Id;
		bool isOpen = false;
	};
	Info1 info1;
	Info1::Info2 info2;
	// The document from which info2 was read.
	Json tokenInfo;
	// Built from the pairs in gotReward: the first number of each is the key, the second the
	// value.
	Map<int32_t, int32_t> infos;
	Rewards rewards;
	int32_t rewardCharge = 0;
	// Starts as a refusal, so a message that has not been filled cannot pass for a payment.
	NewYearRechargeReward() { code = -1; }
	void Read(const Json &in);
};
using MsgNewYearRechargeReward = Result<NewYearRechargeReward>;

// Gifts for a new player on the first three days.
struct MsgGreetGoods {
	// Read as a required member, while the name may be left out.
	int64_t count = 0;
	Text name;

	void Read(const Json &in)
	{
		READ_REQUIRED(in, count);
		READ(in, name);
	}
};

// Has no head and no code, unlike most messages here, so it cannot report a refusal.
struct GreetSignIn {
	int32_t sentDays = 0;
	bool isCheckin = false;
	// A list of gifts for each text key; one key can bring several gifts.
	Map<Text, List<MsgGreetGoods>> rwx;

	void Read(const Json &in)
	{
		READ(in, sentDays, isCheckin);
		READ_REQUIRED(in, rwx);
	}
};
using MsgGreetSigin = Result<GreetSignIn>;

struct GreetReward {
	// Not inherited from a head, so Read has to take it from the document itself.
	int32_t code = 0;
	// One flat list here, where GreetSignIn has a list for each key.
	std::vector<MsgGreetGoods> rwx;

	void Read(const Json &in)
	{
		READ(in, code);
		READ_REQUIRED(in, rwx);
	}
};
using MsgGreetReward = Result<GreetReward>;

// The money tree. Each donation of coins brings one reward.
struct MoneyTreeDonateChip : FestivalMessage {
	// Read from the top of the document, beside "res", which holds the rewards.
	int32_t id = 0;
	// One entry at most, even if the server sends more. The donation and the huanqu message share
	// this rule.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgMoneyTreeDonateChip = Result<MoneyTreeDonateChip>;
using MsgMoneyTreeHuanquReward = Result<MoneyTreeDonateChip>;

// Shared by the paid and the free donation. Reading it books the gifts when the code is 0, so read
// each message once.
struct MoneyTreeDonateMaterial : FestivalMessage {
	Rewards giftItems;
	void Read(const Json &in);
};
using MsgMoneyTreeDonateMaterial = Result<MoneyTreeDonateMaterial>;
using MsgMoneyTreeDonateMaterialFree = Result<MoneyTreeDonateMaterial>;

struct MoneyTreeHuanquList : FestivalMessage {
	// The whole "res" is this map. Its keys are numbers here, unlike those of most maps in these
	// messages.
	Map<int32_t, Text> inventory;
	void Read(const Json &in) { ReadRequiredMember(in, "res", inventory); }
};
using MsgMoneyTreeHuanquList = Result<MoneyTreeHuanquList>;

struct MoneyTreeRank : FestivalMessage {
	// Has no Read: in the document "res" is the list itself, so the message reads straight into
	// infoList.
	struct Res {
		struct Info {
			int64_t ts = 0;
			int32_t id = 0;
			// Only texts, without the scores that MoneyTreeTotal has for each player.
			std::vector<Text> ranks;

			void Read(const Json &in)
			{
				READ(in, ts, id);
				READ_REQUIRED(in, ranks);
			}
		};
		std::vector<Info> infoList;
	};
	Res res;
	void Read(const Json &in) { ReadRequiredMember(in, "res", res.infoList); }
};
using MsgMoneyTreeRank = Result<MoneyTreeRank>;

struct MoneyTreeTotal : FestivalMessage {
	struct Res {
		// One player of the ranking. The name comes from userName, which is why it is read apart
		// from the rest.
		struct Info {
			Text name;
			int64_t uid = 0, score = 0;
			int32_t rank = 0;

			void Read(const Json &in)
			{
				ReadMember(in, "userName", name);
				READ(in, uid, score, rank);
			}
		};

		int64_t donated_values = 0, nextTs = 0;
		int32_t donated_times = 0, free_flag = 0, self_rank = 0;
		// Donations of material and of money have separate limits, so check the one that fits.
		int32_t left_donate_times = 0, left_donate_money_times = 0;
		// The player's own place is not marked in this list; it is self_rank above.
		std::vector<Info> ranks;

		void Read(const Json &in)
		{
			READ(in, donated_times, donated_values, left_donate_money_times, left_donate_times, nextTs, free_flag, self_rank);
			READ_REQUIRED(in, ranks);
		}
	};
	Res res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMoneyTreeTotal = Result<MoneyTreeTotal>;

// The money cat draws numbers.
struct MoneyCatInfo : FestivalMessage {
	// The current period as the player sees it, with the player's own numbers. That list must be
	// present even when it is empty.
	struct ActInfo {
		int32_t leftTime = 0, payedUserCnt = 0, daysBefore = 0;
		// A text, as in MoneyCatLotteryList, so compare periods as texts.
		Text numberOfPeriods;
		std::vector<int32_t> myLotteryNumberList;

		void Read(const Json &in)
		{
			READ(in, leftTime, payedUserCnt, numberOfPeriods, daysBefore);
			READ_REQUIRED(in, myLotteryNumberList);
		}
	};
	ActInfo actInfo;
	void Read(const Json &in) { READ_REQUIRED(in, actInfo); }
};
using MsgMoneyCatInfo = Result<MoneyCatInfo>;

struct MoneyCatLotteryList : FestivalMessage {
	struct LotteryList {
		// A single row in spite of its name. Everything but the rank is text, even the user's id
		// and the VIP level.
		struct RankList {
			int32_t rank = 0;
			Text name, reward, headUrl, userId, lotteryNumber, vipLevel;
			void Read(const Json &in) { READ(in, name, rank, reward, headUrl, userId, lotteryNumber, vipLevel); }
		};

		// The types are the other way round from RankList: here the rank is a text and the reward
		// a number.
		struct MyLotteryInfo {
			Text rank, name, purl;
			int64_t reward = 0;
			std::vector<int32_t> lotteryNumberList;

			void Read(const Json &in)
			{
				READ(in, rank, reward, name, purl);
				READ_REQUIRED(in, lotteryNumberList);
			}
		};

		Text numberOfPeriods;
		// -1 before it is drawn.
		int32_t numberA = -1;
		// Read together with numberA, after that has got its default for a drawn number.
		int32_t payedUserCnt = 0;
		std::vector<RankList> rankList;
		// Always there and required of the document, unlike the optional place in the
		// anniversary's ranking.
		MyLotteryInfo myLotteryInfo;
		void Read(const Json &in);
	};
	LotteryList lotteryList;
	void Read(const Json &in) { READ_REQUIRED(in, lotteryList); }
};
using MsgMoneyCatLotteryList = Result<MoneyCatLotteryList>;

struct MoneyCatRewardList : FestivalMessage {
	// Plain numbers, not Rewards; reading them books nothing.
	std::vector<int32_t> rewardList;
	void Read(const Json &in) { READ_REQUIRED(in, rewardList); }
};
using MsgMoneyCatRewardList = Result<MoneyCatRewardList>;

// Christmas eggs that grow and break.
struct ChristmasEgg : FestivalMessage {
	int32_t eggIndex = 0, eggId = 0;
	int64_t reward = 0;
	void Read(const Json &in) { READ(in, eggIndex, eggId, reward); }
};
using MsgChristmasBuyYuBi = Result<ChristmasEgg>;
using MsgChristmasEggLevelUp = Result<ChristmasEgg>;
using MsgChristmasEggLottery = Result<ChristmasEgg>;

struct ChristmasEggActInfo : FestivalMessage {
	// Stands for the outer of two documents that are both called "info" and holds the inner one as
	// info2.
	struct Info1 {
		struct Info2 {
			struct Task {
				// The document writes this id in lower case, so Read takes it by hand. Finished is
				// a number and not a bool.
				int32_t Id = 0, finished = 0;
				int32_t activeTaskGunLevel = 0, hasReward = 0;

				void Read(const Json &in)
				{
					READ(in, activeTaskGunLevel, finished, hasReward);
					ReadMember(in, "id", Id);
				}
			};

			int64_t startTime = 0, endTime = 0;
			int32_t buyYubiLeftTimes = 0;
			// Comes from "task", a singular name for the whole list.
			std::vector<Task> Tasks;

			void Read(const Json &in)
			{
				READ(in, buyYubiLeftTimes, endTime, startTime);
				ReadRequiredMember(in, "task", Tasks);
			}
		};

		// Read with its capital letter as it stands, unlike the id of a task.
		Text Id;
		Info2 info2;

		void Read(const Json &in)
		{
			READ(in, Id);
			ReadRequiredMember(in, "info", info2);
		}
	};
	Info1 info1;
	void Read(const Json &in) { ReadRequiredMember(in, "info", info1); }
};
using MsgChristmasEggActInfo = Result<ChristmasEggActInfo>;

struct ChristmasEggGetReward : FestivalMessage {
	int32_t eggIndex = 0;
	// Holds the first reward of the document alone, marked to be booked when it is shown.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgChristmasEggGetReward = Result<ChristmasEggGetReward>;

struct ChristmasLoginReward : FestivalMessage {
	int32_t actId = 0;
	// Cut to the first entry of "reward" as well, and only read, not booked.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgChristmasLoginReward = Result<ChristmasLoginReward>;

struct ChristmasScoreRank : FestivalMessage {
	// Holds the player's own place apart from the ranks; both are demanded, so even a player
	// without a place needs an entry.
	struct RankInfo {
		struct MyRank {
			int64_t score = 0;
			int32_t rank = 0;
			void Read(const Json &in) { READ(in, score, rank); }
		};

		// Has the id of a user, by which the player's row can be found; MyRank has none.
		struct RankData {
			Text userName, userIcon;
			int32_t vip_level = 0;
			int64_t uid = 0, score = 0;
			void Read(const Json &in) { READ(in, userName, userIcon, vip_level, uid, score); }
		};

		MyRank myRank;
		std::vector<RankData> ranks;

		void Read(const Json &in)
		{
			// Here rankInfo is the list inside the document that is called rankInfo too.
			ReadRequiredMember(in, "mineRank", myRank);
			ReadRequiredMember(in, "rankInfo", ranks);
		}
	};
	RankInfo rankInfo;
	void Read(const Json &in) { READ_REQUIRED(in, rankInfo); }
};
using MsgChristmasScoreRank = Result<ChristmasScoreRank>;

// The dragon boat festival.
struct DuanWuActiveInfo : FestivalMessage {
	int32_t vipLevel = 0, boxCount = 0;
	// Despite its name startTimes is one time, read from startTime.
	int64_t startTimes = 0, endTime = 0;
	bool hasGotVipBox = false;
	void Read(const Json &in);
};
using MsgDuanWuActiveInfo = Result<DuanWuActiveInfo>;

// Reading this books the rewards when the code is 0, so it belongs to one payment and must not be
// read again for display.
struct DuanWuActiveBuy : FestivalMessage {
	int32_t superBoxCount = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgDuanWuActiveBuy = Result<DuanWuActiveBuy>;

// The lottery and the reward message share this type, and both book while they are read unless the
// code is a refusal.
struct DuanWuActiveReward : FestivalMessage {
	int32_t actId = 0;
	Text zongziType;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgDuanWuActiveLottery = Result<DuanWuActiveReward>;
using MsgDuanWuActiveReward = Result<DuanWuActiveReward>;

struct DuanWuSuperList : FestivalMessage {
	struct RewardData {
		// The date is kept as the server's text and is not parsed.
		Text rewardDate, userIcon, userName;
		int32_t vip_level = 0, uLevel = 0;
		void Read(const Json &in) { READ(in, rewardDate, userIcon, userName, vip_level, uLevel); }
	};
	std::vector<RewardData> listData;
	void Read(const Json &in) { ReadRequiredMember(in, "rewardList", listData); }
};
using MsgDuanWuSuperList = Result<DuanWuSuperList>;

// Mammon's machine.
struct MammonGetTotalInfo : FestivalMessage {
	// The machine as it stands for the player, all in plain numbers. This state is separate from
	// the code of the head.
	struct ResClass {
		int32_t left_slot_count = 0, state = 0;
		int32_t charged = 0, left_seconds = 0;
		void Read(const Json &in) { READ(in, state, left_slot_count, charged, left_seconds); }
	};
	ResClass res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMammonGetTotalInfo = Result<MammonGetTotalInfo>;

// Here "res" is a list with one entry for each record, while the other two messages of the machine
// have a single document there.
struct MammonRecentSlotRecord : FestivalMessage {
	struct ResClass {
		Text name;
		int64_t count = 0, seconds = 0;
		void Read(const Json &in) { READ(in, name, count, seconds); }
	};
	std::vector<ResClass> res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMammonRecentSlotRecord = Result<MammonRecentSlotRecord>;

struct MammonSlotOnce : FestivalMessage {
	struct ResClass {
		using RewardsClass = MsgGrowUpRewardItemData;
		int32_t rewardId = 0, state = 0;
		// Left in the server's form with names and counts. They are no Rewards, so whoever wants
		// table ids has to call ToItem.
		std::vector<RewardsClass> rewards;

		void Read(const Json &in)
		{
			READ(in, rewardId, state);
			READ_REQUIRED(in, rewards);
		}
	};
	ResClass res;
	void Read(const Json &in) { READ_REQUIRED(in, res); }
};
using MsgMammonSlotOnce = Result<MammonSlotOnce>;

// Data for the machine's page in the list of activities.
struct MsgMammonInfo {
	// Has no head around it because it is part of a list of activities and not a message of its
	// own.
	int32_t big_slot_rewardid = 0;
	int64_t startTime = 0, endTime = 0;
	// Amounts of 64 bits, which must be in the document; the values above are not demanded.
	std::vector<int64_t> chips;

	void Read(const Json &in)
	{
		READ(in, big_slot_rewardid, startTime, endTime);
		READ_REQUIRED(in, chips);
	}
};
}
