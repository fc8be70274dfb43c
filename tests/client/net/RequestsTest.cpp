/*
 * Checks the requests that NetSender sends when a script calls it by name. The fixture installs a
 * recording server, RequestsOf makes one call and returns the JSON that arrived, and the tests
 * compare it as text, so the order of the members counts too. Where the player sits is static
 * state of Game: SitAt sets it, several requests take their room, table and seat from it, and
 * TearDown clears it. Shots and hits reach the server as structs, which the recorder writes into
 * the same list.
 */
#include "client/core/CannonLevel.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/ItemId.h"
#include "client/fish/seabeast/NianMonster.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableSender.h"
#include "client/models/Destination.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/offers/GiftAction.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
// Turns whatever arrives into text and keeps it in one list, so that a test can compare JSON
// requests, shots and hits in the order in which they came.
class ReportRecorder : public LocalServer {
public:
	void OnRequest(const Json &request) override { requests.push_back(request.Dump()); }

	void OnShot(const ShotReport &shot) override
	{
		// Of the aim just x is written: seat 2, weapon 2101, aim {0.5, 0} and bullet 9 give "fire
		// 2 2101 0.5 9".
		requests.push_back(Texts::Format("fire {0} {1} {2} {3}", {shot.seatId, shot.weaponId, shot.aim.x, shot.bulletId}));
	}

	void OnHit(const HitReport &hit) override
	{
		requests.push_back(Texts::Format("catch {0} {1} {2} {3}", {hit.seatId, hit.bulletId, hit.weaponId, hit.fishId}));
	}

	vector<Text> requests;
};

// Counts the calls of GoVX, so that a test can tell that a payment went there instead of to the
// server.
struct Phone : SDKInterface {
	void GoVX() override { ++opened; }
	int opened = 0;
};
}

struct Requests : testing::Test {
	void SetUp() override
	{
		NetCenter::UseLocalServer(server);
		// BindUser writes the authorCode, so a code left from elsewhere would change its expected
		// text.
		Arrange(Me::login).authorCode.clear();
	}

	// The seat is static and outlives the fixture; left in place, it would turn a later test's
	// "game" request into a table request.
	void TearDown() override { SitAt(0, 0, 0); }

	// Sets `playing` and `roomId` to the same room. Room 0 means that the player sits nowhere, and
	// a request such as FreeCoinGet then goes out as "game" instead of "table_call2".
	static void SitAt(int room, int64_t table, int seatId)
	{
		Arrange(Game::playing) = room;
		Arrange(Game::roomId) = room;
		Arrange(Game::tableId) = table;
		Arrange(Game::seatId) = seatId;
	}

	// The requests that the client sends when a script calls `name`.
	Text RequestsOf(const Text &name, const Args &args = {})
	{
		// Without this the result would include requests of earlier calls. It also makes
		// requests.at(0) the first request of the latest call.
		server->requests.clear();
		NetSender::Call(name, args);
		Text all;
		for(const Text &request : server->requests)
			all += request;
		// Requests are joined without a separator, and an empty text means that nothing was sent.
		return all;
	}

	const ScopedValue<Text> clientId{Arrange(Global::clientId), "c.shop.my"};
	const ScopedValue<int64_t> userId{Arrange(Me::userId), 7};
	Obj<ReportRecorder> server = New<ReportRecorder>();
};

TEST_F(Requests, SayWhoAsks)
{
	// Two identities are in use: requests about the game name gameId 28, those of the hall 9999.
	const Text WHO = R"("userId":7,"gameId":28,"clientId":"c.shop.my")";
	const Text HALL = R"("userId":7,"gameId":9999,"clientId":"c.shop.my")";
	EXPECT_EQ(RequestsOf("GetWingInfo"), R"({"cmd":"game","params":{"action":"update_wing_info",)" + WHO + "}}");
	EXPECT_EQ(RequestsOf("GetMenuList"), R"({"cmd":"menu_list","params":{"action":"",)" + HALL + "}}");
	EXPECT_EQ(RequestsOf("BindUser"),
		R"({"cmd":"bind_user","params":{)" + HALL + R"(,"authorCode":"","device_id":"","device_language":"English","language":"en"}})");
	EXPECT_EQ(RequestsOf("FreeCoinGet", {2}), R"({"cmd":"game","params":{"action":"get_free_coin_rewards",)" + WHO + R"(,"type":2}})");
}

TEST_F(Requests, OfATableSayWhereThePlayerSits)
{
	// The table's number is 2^32 + 3, so it would arrive as 3 if it were cut to 32 bits on its
	// way.
	SitAt(28002, 4294967299, 3);
	const Text SEAT = R"("userId":7,"gameId":28,"clientId":"c.shop.my","roomId":28002,"tableId":4294967299,"seatId":)";
	// The same call as in SayWhoAsks, but from a seat: the command becomes "table_call2", and
	// room, table and seat come between the clientId and the request's own members.
	EXPECT_EQ(RequestsOf("FreeCoinGet", {2}),
		R"({"cmd":"table_call2","params":{"action":"get_free_coin_rewards",)" + SEAT + R"(3,"type":2}})");
	EXPECT_EQ(RequestsOf("SendChatMsg", {"hi"}), R"({"cmd":"table_chat","params":{)" + SEAT + R"(3,"msg":"hi","isFace":0}})");

	// The factory is called directly and not through RequestsOf, so the list has to be emptied
	// here.
	server->requests.clear();
	NS_SLOTS::SlotsMsgFactory::SlotsFishPiggyBankGetInfo();
	EXPECT_EQ(server->requests.at(0),
		R"({"cmd":"table_call2","params":{"action":"piggy_bank_get_info","gameId":28,"userId":7,)"
		R"("clientId":"c.shop.my","roomId":28002,"tableId":4294967299,"seatId":3,"game_id":28}})");
}

// A robot's weapons are reported by the player's game. -1 stands for the own seat.
TEST_F(Requests, OfWeaponsNameTheSeatThatFires)
{
	// The own seat is 3, so -1 must come out as 3. Seat 0 is a real seat and must not be taken for
	// a missing one.
	SitAt(28002, 4294967299, 3);
	for(auto [seatId, written] : {pair(-1, "\"seatId\":3,"), {0, "\"seatId\":0,"}, {2, "\"seatId\":2,"}})
		EXPECT_TRUE(Texts::Contains(RequestsOf("RuLaiShenZhangFire", {Args{4, 5}, seatId}), written)) << seatId;
	// The wrapper itself writes -1 just as it is given; it doesn't put the own seat in its place.
	EXPECT_EQ(NetSender::WrapTableMsgWithSeat("a", nullptr, -1).param().At("seatId").As<int>(), -1);
}

// Shows the members behind those that identify the player.
TEST_F(Requests, TellTheirMembersInOrder)
{
	SitAt(28001, 1, 1);
	// Arguments are in the order of the script's call, members in the order of the JSON, and the
	// two may differ: DeleteMail takes {7, 4} and writes typeid 4 before msgid 7. FreezeBattery is
	// called with 2 but names seat 1, where the player sits.
	struct {
		const char *name;
		Args args;
		const char *members;
	} cases[] = {
		{"ChangeHead", {"http://x"}, R"("purl":"http://x","isUpload":0)"},
		{"DeleteMail", {7, 4}, R"("typeid":4,"msgid":7)"},
		{"DeletePrivateAllMail", {}, R"("typeid":4,"msgid":0)"},
		{"BagItemUseCard", {13001, "123"}, R"("itemId":13001,"params":{"phoneNumber":"123"})"},
		{"BagItemGive", {2, ItemId::ToServer(ItemId::LOCK), 8}, R"("count":2,"itemId":13101,"itemCount":2,"toUserId":8)"},
		{"BagUseLaserBox", {"jiguangbaoxiang3", 5}, R"("itemId":5,"boxType":"laser3")"},
		{"BagUseLaserBox", {"another", 5}, R"("itemId":5,"boxType":"")"},
		{"SendDressWingMsg", {0}, R"("wingID":0)"},
		{"GrowthBigGiftGet", {CannonLevel::X300, 1}, R"("drawType":1,"growRewardType":1,"wpId":"2114")"},
		{"RequestStoreTransaction", {"p"}, R"("prodId":"p","count":1)"},
		{"UpdateLotteryTypes", {}, R"("types":["lottery","pirate","monopoly","peal_present","competition"])"},
		{"SendWarcraftInfo", {true}, R"("isPop":true)"},
		{"SendGetAchievementReward", {int64_t(5'000'000'000), 2}, R"("achievement_id":5000000000,"main_id":2)"},
		{"RequestMonsterReward", {"rank"}, R"("rewardType":"rank","bigNianVersion":0)"},
		{"DrillExplode", {Args{9}, Vec2{0.5f, -1}, 1, 2, -1},
			R"("subAction":"drill_explode","skillId":2,"drill_fishId":1,"fIds":[9],"loc":[0.5,-1.0])"},
		{"SbombExplode", {Args{9}, 3, 2, -1}, R"("subAction":"sbomb_burst","skillId":2,"fIds":[9],"loc":3)"},
		{"NbombExplode", {5, Args{}, -1}, R"("subAction":"explode","skillId":5,"catched":[])"},
		{"LockFish", {3}, R"("subAction":"fish","skillId":5101,"fId":3)"},
		{"FreezeBattery", {2}, R"("seatId":1,"subAct":"frozen")"},
		{"StartMiniGame", {}, R"("subAction":"start")"},
	};

	// The added "}}" closes params and request, so the members must be the last ones. What stands
	// before them, such as the command, isn't compared here.
	for(const auto &[name, args, members] : cases)
		EXPECT_TRUE(RequestsOf(name, args).ends_with(Text(members) + "}}")) << name << " asked " << server->requests.at(0);

	// The pair follows the clientId directly: a hall message names no room, table or seat, even
	// though the player sits at a table.
	EXPECT_TRUE(RequestsOf("SendHallMsg", {"a", nullptr, Args{"x", 1}}).ends_with(R"("clientId":"c.shop.my","x":1}})"));
	EXPECT_THROW(NetSender::Call("NoSuchRequest", {}), KeyError);
}

// Parameters come as a flat list of names and values. A list of odd length is refused as a whole,
// and a name that is already present throws.
TEST_F(Requests, RefuseDuplicateNamesAndHalfPairs)
{
	NetSender::JObjectWrapper request = NetSender::WrapFishMsg("game", "x");
	request.SetParam(Args{"a", 1, "b"});
	// "a" had its value, but the lone "b" makes SetParam drop the complete pair as well.
	EXPECT_FALSE(request.param().Has("a"));
	// "a" is still free because the call before added nothing. A nested list becomes a JSON array,
	// and nullptr is written as null.
	request.SetParam(Args{"a", Args{1, 2}, "b", nullptr});
	EXPECT_TRUE(request.jobj.Dump().ends_with(R"("a":[1,2],"b":null}})"));
	// WrapFishMsg has already written the userId, so setting it again is a duplicate.
	EXPECT_THROW(request.SetParam("userId", 1), KeyError);
}

TEST_F(Requests, ANewRoomIsAskedForOnce)
{
	// QuickStart reads the static Destination: with this way it sends isUnlockNewRoom and no
	// roomId. After Forget it names the room that it is given.
	Destination::Set({.way = NextTable::INTO_UNLOCKED_ROOM});
	EXPECT_TRUE(RequestsOf("QuickStart", {0}).ends_with(R"("clientId":"c.shop.my","isUnlockNewRoom":1}})"));
	Destination::Forget();
	EXPECT_TRUE(RequestsOf("QuickStart", {28002}).ends_with(R"("clientId":"c.shop.my","roomId":28002}})"));
}

TEST_F(Requests, PaymentsUseTheShopsChannel)
{
	Config::Init();
	// Holds the current interface, so that it can be put back once the counting Phone has done its
	// work.
	Obj<SDKInterface> before(&SDKInterface::Inst());
	auto phone = New<Phone>();
	SDKInterface::Use(phone);

	EXPECT_NE(RequestsOf("OrderTransaction", {"QX28T003001"}).find(R"("count":1,"prodId":"QX28T003001")"), Text::npos);
	// An empty product id sends nothing.
	EXPECT_EQ(RequestsOf("OrderTransaction", {""}), "");

	// From here on the client has another channel. The product that was ordered from the server
	// above now opens GoVX once and sends nothing, while QX28T003002 still goes to the server.
	Arrange(Global::clientId) = "c.facebook.my";
	EXPECT_EQ(RequestsOf("OrderTransaction", {"QX28T003001"}), "");
	EXPECT_EQ(phone->opened, 1);
	EXPECT_NE(RequestsOf("OrderTransaction", {"QX28T003002"}), "");
	SDKInterface::Use(before);

	EXPECT_NE(RequestsOf("DoleLottery").find("discount_gift_lottery"), Text::npos);
	// The same call asks for another lottery once this tag is set: "store_deal_lottery" instead of
	// "discount_gift_lottery".
	const ScopedValue deal(Arrange(NS_SLOTS::GiftActionDeal::store_deal_tag), true);
	EXPECT_EQ(RequestsOf("DoleLottery"),
		R"({"cmd":"game","params":{"action":"store_deal_lottery","gameId":28,"userId":7,"clientId":"c.facebook.my"}})");
}

TEST_F(Requests, ASeenModuleIsReportedWhereTheServerWantsToKnow)
{
	// One module has news but asks for no report, the other has none but sets needReport. So the
	// count decides what GetNotify says, and needReport decides whether ReportNotify sends
	// anything.
	NetCenter::Deliver({{"cmd", "module_tip"},
		{"result",
			{{"action", "update"},
				{"modules",
					Json::Array({{{"name", "message"}, {"count", 2}}, {{"name", "gan_nian_shou"}, {"count", 0}, {"needReport", 1}}})}}}});

	EXPECT_EQ(RequestsOf("ReportNotify", {"message"}) + RequestsOf("ReportNotify", {"unknown"}), "");
	// The time differs from run to run, so the comparison ends before its value.
	EXPECT_NE(RequestsOf("ReportNotify", {"gan_nian_shou"}).find(R"("modules":["gan_nian_shou"],"time":)"), Text::npos);
	// The module "message" is asked for under the name "message_inbox".
	EXPECT_TRUE(GameNotify::GetNotify("message_inbox"));
	EXPECT_FALSE(GameNotify::GetNotify("gan_nian_shou"));
	EXPECT_FALSE(GameNotify::GetNotify("unknown"));

	// Free coins have a button of their own in the slots hall.
	for(int count : {1, 0}) {
		Stage::EnterEmpty("lobby");
		NetCenter::Deliver({{"cmd", "module_tip"},
			{"result", {{"action", "update"}, {"modules", Json::Array({{{"name", "free_coin_lottery"}, {"count", count}}})}}}});
		EXPECT_EQ(GameNotify::GetNotify("activity_fish"), count > 0);
		// No new tip is delivered here, so the answer changes with the scene alone: even a count
		// of 1 no longer lights "activity_fish".
		Stage::EnterEmpty("slotsHall");
		EXPECT_FALSE(GameNotify::GetNotify("activity_fish"));
	}
}

// Shots are most of the traffic at a table.
TEST_F(Requests, ShotsGoOutFromTheOwnSeat)
{
	SitAt(28001, 5, 2);
	server->requests.clear();
	// Neither call names a seat; the 2 in the expected lines comes from Game::seatId.
	// CannonLevel::FIRST is written as 2101, and the last argument of CatchVerify isn't recorded.
	NetSender::FireVerify(CannonLevel::FIRST, {0.5f, 0}, 9);
	NetSender::CatchVerify(9, CannonLevel::FIRST, 77, {0, 1});
	EXPECT_EQ(server->requests, (vector<Text>{"fire 2 2101 0.5 9", "catch 2 9 2101 77"}));
}
