#include "Ballinko.h"

#include "client/View.h"
#include "client/core/Listen.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/tables/Items.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// Shows the winnings if no pinball is open.
	void ShowUnseenWin(int64_t coins, const Json &prizes = Json::Object())
	{
		if(Popup::IsOpen("ballinko_heat") || Popup::IsOpen("ballinko_heat_pro"))
			return;
		ReadAndBookRewards({{"user:chip", coins}});
		for(const char *name : {"reward_a", "reward_b"})
			ReadAndBookRewards(prizes.At(name));
	}

	// Shows the game that has just come. At a table only a requested one opens at once.
	void ShowBoard(bool isExpected)
	{
		const char *board = Ballinko::ballinkoType == Ballinko::Pro ? Ballinko::PRO_BOARD : Ballinko::NORMAL_BOARD;
		auto show = [board] { EventCenter::Trigger("evt_ballinko_show", {board}); };
		if(isExpected || !Where::IsAtTable())
			show();
		else
			PopUpQueue::Add(PopUpQueue::ARRIVAL, show);
	}

	// A bought game goes on in its own window, from any scene.
	void ShowGame(const BallinkoInfo &msg, bool isExpected)
	{
		if(msg.gameType == BallinkoGame::PAID && msg.is_buy_exchange)
			EventCenter::Trigger("evt_ballinko_show_pro");
		else
			ShowBoard(isExpected);
	}

	// Without a request from the player, the lobby shows its next notice.
	void OnRefused()
	{
		if(!Ballinko::IsGameExpected())
			LobbyPopNotice::ShowNotice();
	}
}

void Ballinko::Apply(const BallinkoInfo &msg)
{
	ballinkoType = Normal;
	normal.type = BallinkoGame::Type(msg.gameType);
	normal.balls = msg.ballNum;
	normal.coins = msg.chipNum;
	normal.buckets = List<int64_t>(msg.bucketPool);
}

void Ballinko::ApplyOffer(const BallinkoInfo &msg)
{
	proPrice = msg.price;
	proProductId = msg.product_id;
}

void Ballinko::ApplyProGame(const BallinkoProInfo &msg)
{
	ApplyProBoard(msg);
	ApplyOffer(msg);
	pro.type = BallinkoGame::Type(msg.gameType);
	isSocketReconnect = false;
}

void Ballinko::ApplyProBoard(const BallinkoProInfo &msg)
{
	ballinkoType = Pro;
	pro.balls = msg.ballNum;
	pro.coins = msg.chipNum;
	pro.buckets = List<int64_t>(msg.bucketPool);
	pro.prizes = {
		BallinkoPrize{.hits = msg.ballAHit, .maxHits = msg.ballAMaxHit, .reward = msg.rewardA},
		BallinkoPrize{.hits = msg.ballBHit, .maxHits = msg.ballBMaxHit, .reward = msg.rewardB},
		BallinkoPrize{.hits = msg.ballCHit, .maxHits = msg.ballCMaxHit, .reward = nullptr},
	};
}

void Ballinko::ApplyFall(const MsgBallinkoReward &fall)
{
	normal.beginBucket = fall.startPos;
	normal.endBucket = fall.endPos;
	normal.balls = fall.ballNum;
	normal.coins = fall.totalChip;
}

void Ballinko::ApplyProFall(const MsgBallinkoProReward &fall)
{
	pro.beginBucket = fall.startPos;
	pro.endBucket = fall.endPos;
	pro.balls = fall.ballNum;
	pro.coins = fall.totalChip;
	pro.prizes[BallinkoProGame::PRIZE_A].hits = fall.ballAHit;
	pro.prizes[BallinkoProGame::PRIZE_B].hits = fall.ballBHit;
	pro.prizes[BallinkoProGame::PRIZE_C].hits = fall.ballCHit;
	lastProFall = BallinkoProFall{
		.coins = fall.chipNum,
		.isRewardA = bool(fall.rewardA),
		.isRewardB = bool(fall.rewardB),
		.ballCPath = fall.ballCPath,
		.ballCReward = fall.ballCReward,
		.ballCStart = fall.ballCStart,
		.ballCEnd = fall.ballCEnd,
	};

	for(const auto &prizes : {fall.rewardA, fall.rewardB}) {
		if(prizes) {
			for(const Obj<MsgCommonItem> &prize : prizes)
				filledPrizes[prize->itemId] += prize->itemCount;
		}
	}
}

void Ballinko::Release()
{
	normal = BallinkoGame();
	pro = BallinkoProGame();
	lastProFall = BallinkoProFall();
	filledPrizes.clear();
}

const BallinkoGame &Ballinko::CurrentGame()
{
	if(ballinkoType == Pro)
		return pro;
	return normal;
}

bool Ballinko::CanAffordProBalls() { return Me::conch >= proPrice; }

Text Ballinko::IconOf(int32_t itemId)
{
	constexpr int HEAP_SIZE = 4;
	return Asset::LoadSprite("atlas_icon", Config::GetHeapIcon(itemId, HEAP_SIZE));
}

// Resumes a game with balls left over.
LISTEN("evt_lobby_arrival", Args)
{
	LobbyPopNotice::AddRequest(LobbyPopNotice::PINBALL, [] { NetSender::RequestPinball(); });
}

HANDLE("game_get_pinball_info", const MsgBallinkoInfo &msg)
{
	if(msg.code)
		return OnRefused();

	Ballinko::Apply(msg);
	Ballinko::ApplyOffer(msg);

	const bool isExpected = Ballinko::TakeGameExpected();
	if(msg.ballNum > 0)
		ShowGame(msg, isExpected);
	else if(isExpected)
		MessageTip::ShowText("string_pinball_tomorrow");
	else
		LobbyPopNotice::ShowNotice();
}

HANDLE("game_get_pinball_v1_info", const MsgBallinkoProInfo &msg)
{
	if(msg.code)
		return OnRefused();

	Ballinko::ApplyProGame(msg);
	const bool isExpected = Ballinko::TakeGameExpected();

	if(msg.ballNum > 0)
		ShowGame(msg, isExpected);
	else if(msg.isReconnect && Ballinko::CanAffordProBalls())
		ShowBoard(isExpected);
	else if(isExpected)
		Popup::Show(Ballinko::BUNDLE, "ballinko_tip");
	else
		LobbyPopNotice::ShowNotice();
}

HANDLE("game_pinball_v1_refresh_nofree_game", const MsgBallinkoProInfo &msg)
{
	Ballinko::ApplyProBoard(msg);
	EventCenter::Trigger("evt_ballinko_show_nofree");
}

HANDLE("game_pinball_v1_buy_result", const MsgBallinkoProBuyResult &msg)
{
	Ballinko::SetProBalls(msg.remain_count);
	EventCenter::Trigger("evt_ballinko_buy_result");
}

HANDLE("game_get_pinball_path", const Json &msg)
{
	auto fall = ReadAs<MsgBallinkoReward>(msg);
	if(fall->code)
		return MessageTip::ShowText("string_neibucuowu");
	Ballinko::ApplyFall(*fall);
	ShowUnseenWin(fall->chipNum);
	EventCenter::Trigger("evt_ballinko_start", {fall});
}

HANDLE("game_get_pinball_v1_path", const Json &msg)
{
	auto fall = ReadAs<MsgBallinkoProReward>(msg);
	if(fall->code)
		return MessageTip::ShowText("string_neibucuowu");
	Ballinko::ApplyProFall(*fall);
	int64_t coins = fall->chipNum;
	for(int64_t extraBall : fall->ballCReward)
		coins += extraBall;
	ShowUnseenWin(coins, msg.At("result"));
	EventCenter::Trigger("evt_ballinko_start", {fall});
}

REFLECT(Ballinko, Shared)
{
	STATICS(proPrice, proProductId, isSocketReconnect, Release);

	AddStatic("gameType", &Writable(Ballinko::normal).type);
	AddStatic("ballNum", &Writable(Ballinko::normal).balls);
	AddStatic("chipNum", &Writable(Ballinko::normal).coins);
	AddStatic("buckets", &Writable(Ballinko::normal).buckets);
	AddStatic("beginBucket", &Writable(Ballinko::normal).beginBucket);
	AddStatic("endBucket", &Writable(Ballinko::normal).endBucket);

	AddStatic("gameTypePro", &Writable(Ballinko::pro).type);
	AddStatic("ballNumPro", &Writable(Ballinko::pro).balls);
	AddStatic("chipNumPro", &Writable(Ballinko::pro).coins);
	AddStatic("bucketsPro", &Writable(Ballinko::pro).buckets);
	AddStatic("beginBucketPro", &Writable(Ballinko::pro).beginBucket);
	AddStatic("endBucketPro", &Writable(Ballinko::pro).endBucket);
	AddStatic("ballAHit", &Writable(Ballinko::pro).prizes[BallinkoProGame::PRIZE_A].hits);
	AddStatic("ballBHit", &Writable(Ballinko::pro).prizes[BallinkoProGame::PRIZE_B].hits);
	AddStatic("ballCHit", &Writable(Ballinko::pro).prizes[BallinkoProGame::PRIZE_C].hits);
	AddStatic("ballAMaxHit", &Writable(Ballinko::pro).prizes[BallinkoProGame::PRIZE_A].maxHits);
	AddStatic("ballBMaxHit", &Writable(Ballinko::pro).prizes[BallinkoProGame::PRIZE_B].maxHits);
	AddStatic("ballCMaxHit", &Writable(Ballinko::pro).prizes[BallinkoProGame::PRIZE_C].maxHits);

	AddStatic("rewardChipPro", &Writable(Ballinko::lastProFall).coins);
	AddStatic("isRewardA", &Writable(Ballinko::lastProFall).isRewardA);
	AddStatic("isRewardB", &Writable(Ballinko::lastProFall).isRewardB);
	AddStatic("ballCPath", &Writable(Ballinko::lastProFall).ballCPath);
	AddStatic("ballCReward", &Writable(Ballinko::lastProFall).ballCReward);
	AddStatic("ballCStart", &Writable(Ballinko::lastProFall).ballCStart);
	AddStatic("ballCEnd", &Writable(Ballinko::lastProFall).ballCEnd);
}
}
