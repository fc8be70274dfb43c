/*
 * Feeds hand-written results to message types and checks what they make of them, without a server
 * or a handler. Read() wraps a result in an envelope and returns the filled message, and Amounts()
 * turns its rewards into a map that can be compared at once. The tests deal with formats that
 * differ from message to message: packed texts, rewards under several rules, derived numbers,
 * missing members and numbers written as text.
 */
#include "client/core/ItemId.h"
#include "client/messages/scripts/AccountMessages.h"
#include "client/messages/scripts/AnniversaryMessages.h"
#include "client/messages/scripts/CardBookMessages.h"
#include "client/messages/scripts/ChristmasMessages.h"
#include "client/messages/scripts/DuanWuMessages.h"
#include "client/messages/scripts/FriendsMessages.h"
#include "client/messages/scripts/GreetMessages.h"
#include "client/messages/scripts/HappyTycoonMessages.h"
#include "client/messages/scripts/MammonMessages.h"
#include "client/messages/scripts/MoneyCatMessages.h"
#include "client/messages/scripts/MoneyTreeMessages.h"
#include "client/messages/scripts/NewYearMessages.h"
#include "client/messages/scripts/TableEventMessages.h"
#include "client/messages/scripts/TravelFishMessages.h"
#include "client/messages/scripts/TreasureHunterMessages.h"
#include "client/messages/scripts/UnionMessages.h"
#include "client/messages/scripts/VipMessages.h"
#include "client/messages/scripts/WishPoolMessages.h"
#include "client/player/Me.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
template <class M> M Read(const Json &result)
{
	// Always adds a result; tests of messages that come without one have to call M::Read()
	// themselves.
	M message;
	message.Read({{"cmd", "test"}, {"result", result}});
	return message;
}

Json Reward(const char *name, int count) { return {{"name", name}, {"count", count}}; }

// The order of the rewards does not matter here. If an id came twice, only its last count would be
// kept.
map<int, int64_t> Amounts(const Rewards &rewards)
{
	map<int, int64_t> counts;
	for(const MsgGiftItem &reward : rewards)
		counts[reward._id] = reward._count;
	return counts;
}

using Counted = map<int, int64_t>;
}

// Messages with a format of their own.
TEST(UnheardMessages, UnionsComeInOneText)
{
	// The base text is split at each #: the second part is the name, the fourth the chairman's id,
	// the fifth the number of members. Each entry of msgs is itself JSON in a text, and the one
	// with 100 comes first though it is sent second.
	auto info = Read<MsgUnionInfo>({
		{"unionId", 12},
		{"unionBaseInfo", "12#Bay#Ann#7#23#1"},
		{"membersInfo", Json::Array()},
		{"msgs", Json::Array({R"([200, "Ben", 8, "two"])", R"([100, "Ann", 7, "one"])"})},
	});
	EXPECT_EQ(info.unionName, "Bay");
	EXPECT_EQ(info.chairManId, 7);
	EXPECT_EQ(info.memNum, 23);
	ASSERT_EQ(info.unionMsgs.size(), 2u);
	EXPECT_EQ(info.unionMsgs[0].content, "one");

	// This base text has three parts instead of six, so even its id 12 is not taken, while the
	// signature beside it is.
	auto found = Read<MsgUnionSearch>({{"unionInfo", {{"sig", "hi"}, {"base", "12#Bay#Ann"}}}});
	EXPECT_EQ(found.info.signature, "hi");
	EXPECT_EQ(found.info.unionId, 0) << "half a text";
	EXPECT_EQ(UnionInfo(found.info).signature, "hi");
	EXPECT_EQ(Read<MsgUnionChat>({{"code", 5}, {"chatCountLeft", 2}}).chatCountLeft, 2);
}

TEST(UnheardMessages, RewardsAreReadByEachOnesRules)
{
	int before = Wallet::lastId();
	// The same 500 coins and 4 locks go to several messages: one makes a single lock of the four,
	// one keeps only the coins, one only the locks, and one takes both as they are.
	Json two = Json::Array({Reward("user:chip", 500), Reward("item:13101", 4)});

	EXPECT_EQ(Amounts(Read<MsgWishPoolWeekReward>({{"rewards", two}}).rewards), (Counted{{CurrencyId::COINS, 500}, {ItemId::LOCK, 1}}));
	EXPECT_EQ(Amounts(Read<MsgMoneyTreeDonateChip>({{"res", two}}).rewards), (Counted{{CurrencyId::COINS, 500}}));
	EXPECT_EQ(Amounts(Read<MsgSecondAnniversaryLotteryBuyEgg>({{"res", {{"rewards", two}}}}).res.rewards), (Counted{{ItemId::LOCK, 4}}));
	EXPECT_EQ(Read<MsgGetBossSlotRewards>({{"res", {{"reward", two}}}}).isArtifact, true);
	EXPECT_EQ(Read<MsgFishTaskReward>({{"res", two}}).rewardId, ItemId::LOCK);
	EXPECT_EQ(Read<MsgHighVipBackReward>({{"code", 2}}).rewards.Size(), 0);

	// Here type and kindId take the place of a name, and the id is in the server's numbering.
	const Json egg = {{"type", "item"}, {"kindId", ItemId::ToServer(ItemId::LOCK)}, {"count", 2}};
	EXPECT_EQ(Amounts(Read<MsgChristmasEggGetReward>({{"rewards", Json::Array({egg})}}).rewards), (Counted{{ItemId::LOCK, 2}}));
	// For a card book the count tells which card it is: 7 becomes one piece of id 7.
	Json book = {{"code", 1}, {"reward_index_list", Json::Array()}, {"rewards", Json::Array({Reward("card_book", 7)})}};
	EXPECT_EQ(Amounts(Read<MsgWishPoolLottery>(book).giftItems), (Counted{{7, 1}}));
	EXPECT_EQ(Amounts(Read<MsgDuanWuActiveLottery>({{"reward", two}}).rewards), (Counted{{CurrencyId::COINS, 500}, {ItemId::LOCK, 4}}));
	EXPECT_EQ(Wallet::lastId(), before) << "whoever handles the message books its rewards";
}

TEST(UnheardMessages, NumbersThatFollowFromOthersAreWorkedOut)
{
	// The message itself is dropped, as its result goes to Me: 500 - 120 = 380.
	Read<MsgVerifyClient>({{"new_total_exp", 500}, {"new_exp", 120}, {"new_level", 3}});
	EXPECT_EQ(Me::levelUp().newExp, 380);
	// The amount is lowered by 10000 and the sign stays: -12003 becomes -2003.
	EXPECT_EQ(Read<MsgFishGameData>({{"gdata", {{"dressWing", -12003}}}}).dressWing, -2003);
	EXPECT_EQ(Read<MsgPearlGift>({{"res", {{"usedPositions", {3, 30}}, {"isRoundEnd", 2}}}}).canUsePos.size(), 28u);
}

TEST(UnheardMessages, AMissingMemberHasItsOwnMeaning)
{
	// The popType of 4 wins over the source of 9.
	EXPECT_EQ(Read<MsgRatingPopup>({{"popType", 4}, {"source", 9}}).source, 4);
	EXPECT_EQ(Read<MsgNewYearRechargeReward>({{"reward", Json::Array()}, {"info", {{"info", {{"gotReward", Json::Array()}}}}}}).code, -1);
	MsgTreasureRankInfo rank;
	// Read directly, because here the whole result has to be missing.
	rank.Read({{"cmd", "x"}});
	EXPECT_FALSE(rank.my_rank_info);

	Json numbers = {{"rankList", Json::Array()}, {"myLotteryInfo", {{"lotteryNumberList", Json::Array()}}}};
	EXPECT_EQ(Read<MsgMoneyCatLotteryList>({{"lotteryList", numbers}}).lotteryList.numberA, -1);
	// A null is not the same as a missing member: it gives 0, where the missing one gave -1.
	numbers.Set("numberA", nullptr);
	EXPECT_EQ(Read<MsgMoneyCatLotteryList>({{"lotteryList", numbers}}).lotteryList.numberA, 0);
}

TEST(UnheardMessages, NumbersMayBeWrittenAsText)
{
	MsgHappyTycoon tycoon;
	// The members stand at the top of this message, without a result around them.
	tycoon.Read({
		{"mine_bonus", 5},
		{"random_reward", Json::Object()},
		{"scratch_off", {{"1", "7"}}},
		{"aleatorycontract", Json::Object()},
	});
	EXPECT_EQ(tycoon.info.scratch_off.At("1"), 7);
}

// Four kinds of crystals are told as one reward.
TEST(UnheardMessages, AReturningVipHasTwoRewardsADay)
{
	Json days = Json::Object();
	Json rewards = Json::Object();
	// The first two are both crystals. They become one reward with the count of the first, 3, and
	// not the sum of 10.
	const Json given = Json::Array({Reward("item:13112", 3), Reward("item:13114", 7), Reward("user:chip", 9)});
	for(int day = 1; day <= 7; ++day) {
		days.Set(to_string(day), Json::Object());
		rewards.Set(to_string(day), given);
	}

	RetiredGameData::HighVipBack back;
	back.Read({{"days", days}, {"rewards", rewards}});
	ASSERT_EQ(back.rewards[7].size(), 2u);
	EXPECT_EQ(pair(back.rewards[7][0].itemId, back.rewards[7][0].count), pair(ItemId::CRYSTALS, 3));
	EXPECT_EQ(back.rewards[7][1].itemId, CurrencyId::COINS);
}
