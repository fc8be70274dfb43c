/*
 * Receives the server's messages for both pinball games, stores them in Ballinko's shared state,
 * and then opens a board or starts a fall through events. State is stored before its event is
 * triggered, because the boards read it from there. A game that the player asked for opens at once
 * or explains why it cannot; an unrequested one may wait in a queue, or make way for the lobby's
 * next notice.
 */
#include "Ballinko.h"

#include "CommonSender.h"
#include "Items.h"
#include "Listen.h"
#include "LobbyPopNotice.h"
#include "Me.h"
#include "MessageTip.h"
#include "MsgGiftItem.h"
#include "NetCenter.h"
#include "Popup.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {
	// Shows the winnings if no pinball is open.
	void ShowUnseenWin(int64_t coins, const Json &prizes = Json::Object())
	{
		// An open window plays the fall and shows the prize itself, so booking it here as well
		// would show it twice.
		if(Popup::IsOpen("ballinko_heat") || Popup::IsOpen("ballinko_heat_pro"))
			return;
		BookRewards({{"user:chip", coins}});
		for(const char *name : {"reward_a", "reward_b"})
			BookRewards(prizes.At(name));
	}

	// At a table only a requested game opens at once.
	void ShowBoard(bool isExpected, const char *board)
	{
		// The lambda may run much later from the queue. It copies only the pointer, so `board` has
		// to outlive the call, as the constants in Ballinko do.
		auto show = [board] { EventCenter::Trigger("evt_ballinko_show", {board}); };
		if(isExpected || !Where::IsAtTable())
			show();
		else
			PopUpQueue::Add(PopUpQueue::ARRIVAL, show);
	}

	// A bought game goes on in its own window, from any scene.
	void ShowGame(const BallinkoInfo &msg, bool isExpected, const char *board)
	{
		if(msg.gameType == Ballinko::PAID_GAME && msg.is_buy_exchange)
			EventCenter::Trigger("evt_ballinko_show_pro");
		else
			ShowBoard(isExpected, board);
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
	ballNum = msg.ballNum;
	chipNum = msg.chipNum;
	buckets = List<int64_t>(msg.bucketPool);
	gameType = GameType(msg.gameType);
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
	gameTypePro = GameType(msg.gameType);
	isSocketReconnect = false;
	// A resumed game without balls leaves the window with only its offer to show. TakeOfferDue
	// clears this again.
	isOfferDue = msg.isReconnect && msg.ballNum <= 0;
}

// Leaves game type, price and the reconnect state alone, so a refresh in the middle of a game does
// not disturb them.
void Ballinko::ApplyProBoard(const BallinkoProInfo &msg)
{
	ballinkoType = Pro;
	ballNumPro = msg.ballNum;
	chipNumPro = msg.chipNum;
	bucketsPro = List<int64_t>(msg.bucketPool);
	rewardA = msg.rewardA;
	rewardB = msg.rewardB;

	ballAHit = msg.ballAHit;
	ballBHit = msg.ballBHit;
	ballCHit = msg.ballCHit;
	ballAMaxHit = msg.ballAMaxHit;
	ballBMaxHit = msg.ballBMaxHit;
	ballCMaxHit = msg.ballCMaxHit;
}

void Ballinko::ApplyFall(const MsgBallinkoReward &fall)
{
	beginBucket = fall.startPos;
	endBucket = fall.endPos;
	ballNum = fall.ballNum;
	chipNum = fall.totalChip;
}

void Ballinko::ApplyProFall(const MsgBallinkoProReward &fall)
{
	beginBucketPro = fall.startPos;
	endBucketPro = fall.endPos;
	ballNumPro = fall.ballNum;
	chipNumPro = fall.totalChip;
	rewardChipPro = fall.chipNum;
	ballCPath = fall.ballCPath;
	ballCReward = fall.ballCReward;
	ballCStart = fall.ballCStart;
	ballCEnd = fall.ballCEnd;

	isRewardA = bool(fall.rewardA);
	isRewardB = bool(fall.rewardB);
	// Adds up over all falls until TakeFilledPrizes or Release empties the map. Two falls that
	// each pay 500 of one item leave 1000 under its id.
	for(const auto &prizes : {fall.rewardA, fall.rewardB}) {
		if(prizes) {
			for(const Obj<MsgCommonItem> &prize : prizes)
				filledPrizes[prize->itemId] += prize->itemCount;
		}
	}
}

bool Ballinko::CanAffordProBalls() { return Me::conch >= proPrice; }

void Ballinko::SetHits(int32_t a, int32_t b, int32_t c)
{
	ballAHit = a;
	ballBHit = b;
	ballCHit = c;
}

// Clears what belongs to one game. The ball counts, coin totals, price and product stay until the
// server sends new ones.
void Ballinko::Release()
{
	gameType = gameTypePro = NO_GAME;
	buckets = bucketsPro = {};
	isRewardA = isRewardB = false;
	rewardA = rewardB = nullptr;
	ballCPath = {};
	ballCReward = {};
	ballCStart = ballCEnd = {};
	filledPrizes.clear();
	ballAHit = ballBHit = ballCHit = 0;
	ballAMaxHit = ballBMaxHit = ballCMaxHit = 0;
}

Text Ballinko::IconOf(int32_t itemId)
{
	constexpr int HEAP_SIZE = 4;
	return Asset::LoadSprite("atlas_icon", Config::GetHeapIcon(itemId, HEAP_SIZE));
}

// Resumes a game with balls left over.
LISTEN("evt_lobby_arrival", Args)
{
	// Not marked as expected, so an answer without balls brings no message but lets the lobby go
	// on.
	LobbyPopNotice::AddRequest(LobbyPopNotice::PINBALL, [] { NetSender::SendBallInkoHeatProInfo(false); });
}

HANDLE("game_get_pinball_info", const MsgBallinkoInfo &msg)
{
	if(msg.code)
		return OnRefused();

	Ballinko::Apply(msg);
	Ballinko::ApplyOffer(msg);

	// Taken before the cases, so that the wish counts for this answer alone, whichever case
	// applies.
	const bool isExpected = Ballinko::TakeGameExpected();
	if(msg.ballNum > 0)
		ShowGame(msg, isExpected, Ballinko::PLAIN_BOARD);
	else if(isExpected)
		MessageTip::ShowText("string_pinball_tomorrow");
	else if(msg.gameType != Ballinko::PAID_GAME) {
		// Without balls the window stays closed, and the lobby shows its next notice.
		LobbyPopNotice::ShowNotice();
	}
}

HANDLE("game_get_pinball_v1_info", const MsgBallinkoProInfo &msg)
{
	if(msg.code)
		return OnRefused();

	Ballinko::ApplyProGame(msg);
	const bool isExpected = Ballinko::TakeGameExpected();

	// Balls come first, then the offer after a reconnect. With no balls, a price of 100 and 150
	// coupons, a resumed player still gets the board; with 80 coupons a requested game shows the
	// tip, and an unrequested one gives way to the next notice.
	if(msg.ballNum > 0)
		ShowGame(msg, isExpected, Ballinko::PRO_BOARD);
	else if(msg.isReconnect && Ballinko::CanAffordProBalls())
		ShowBoard(isExpected, Ballinko::PRO_BOARD);
	else if(isExpected)
		Popup::Show(Ballinko::BUNDLE, "ballinko_tip");
	else
		LobbyPopNotice::ShowNotice();
}

HANDLE("game_pinball_v1_refresh_nofree_game", const MsgBallinkoProInfo &msg)
{
	// Only the board is replaced: the next event tells the window that the free game is over,
	// while the offer stored earlier stays valid.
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
	// Sets the balls left and the new total before the board hears of the fall, since it checks
	// the ball count when it decides on the next drop.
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
	// chipNum covers the first ball only. With 100 coins for it and extra balls worth 20 and 30,
	// 150 are booked.
	for(int64_t extraBall : fall->ballCReward)
		coins += extraBall;
	ShowUnseenWin(coins, msg.At("result"));
	// Both games use this event. The Pro board recognises its own message by the dynamic type.
	EventCenter::Trigger("evt_ballinko_start", {fall});
}

REFLECT(Ballinko, Shared)
{
	STATICS(ballNum, beginBucket, endBucket, gameType, chipNum, buckets, ballNumPro, beginBucketPro, endBucketPro, gameTypePro, chipNumPro,
		rewardChipPro, bucketsPro);
	STATICS(ballAHit, ballBHit, ballCHit, ballAMaxHit, ballBMaxHit, ballCMaxHit, isRewardA, isRewardB, ballCPath, ballCReward, ballCStart,
		ballCEnd, proPrice, proProductId, isSocketReconnect, Release);
}
}
