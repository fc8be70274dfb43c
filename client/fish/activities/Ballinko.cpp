#include "Ballinko.h"

#include "ItemId.h"
#include "Items.h"
#include "Listen.h"
#include "LobbyPopNotice.h"
#include "Me.h"
#include "MessageTip.h"
#include "MsgGiftItem.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Popup.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {

	void ReadOffer(const BallinkoInfo &msg)
	{
		Ballinko::proPrice = msg.price;
		Ballinko::proProductId = msg.product_id;
	}

	void ReadPro(const BallinkoProInfo &msg)
	{
		Ballinko::ballinkoType = Ballinko::Pro;
		Ballinko::ballNumPro = msg.ballNum;
		Ballinko::chipNumPro = msg.chipNum;
		Ballinko::bucketsPro = List<int64_t>(msg.bucketPool);
		Ballinko::rewardA = msg.rewardA;
		Ballinko::rewardB = msg.rewardB;
		Ballinko::rewardC = msg.rewardC;
		Ballinko::ballAHit = msg.ballAHit;
		Ballinko::ballBHit = msg.ballBHit;
		Ballinko::ballCHit = msg.ballCHit;
		Ballinko::ballAMaxHit = msg.ballAMaxHit;
		Ballinko::ballBMaxHit = msg.ballBMaxHit;
		Ballinko::ballCMaxHit = msg.ballCMaxHit;
	}

	// Shows the winnings if no pinball is open.
	void ShowUnseenWin(int64_t coins, const Json &prizes = Json::Object())
	{
		if(Popup::IsOpen("ballinko_heat") || Popup::IsOpen("ballinko_heat_pro"))
			return;
		PaidRewards({{"user:chip", coins}});
		for(const char *name : {"reward_a", "reward_b"})
			PaidRewards(prizes.At(name));
	}

	// At a table only a requested game opens at once.
	void ShowBoard(bool isWanted, const Text &kind)
	{
		auto show = [kind] { EventCenter::Trigger("evt_ballinko_show", {kind}); };
		if(isWanted || !Where::IsAtTable())
			show();
		else
			PopUpQueue::Add(PopUpQueue::ARRIVAL, show);
	}

	// A bought game goes on in its own window, from any scene.
	void ShowGame(const BallinkoInfo &msg, bool isWanted, const char *kind)
	{
		if(msg.gameType == Ballinko::PAID_GAME && msg.is_buy_exchange)
			EventCenter::Trigger("evt_ballinko_show_pro");
		else
			ShowBoard(isWanted, kind);
	}

	// Without a request from the player, the lobby shows its next notice.
	void OnRefused()
	{
		if(!Ballinko::intent.IsCurrent())
			LobbyPopNotice::ShowNotice();
	}

	void ReadFall(const MsgBallinkoProReward &fall)
	{
		Ballinko::beginBucketPro = fall.startPos;
		Ballinko::endBucketPro = fall.endPos;
		Ballinko::ballNumPro = fall.ballNum;
		Ballinko::chipNumPro = fall.totalChip;
		Ballinko::rewardChipPro = fall.chipNum;
		Ballinko::ballCPath = fall.ballCPath;
		Ballinko::ballCReward = fall.ballCReward;
		Ballinko::ballCStart = fall.ballCStart;
		Ballinko::ballCEnd = fall.ballCEnd;
		Ballinko::isRewardA = bool(fall.rewardA);
		Ballinko::isRewardB = bool(fall.rewardB);
		if(fall.rewardA)
			Ballinko::itemListA = fall.rewardA;
		if(fall.rewardB)
			Ballinko::itemListB = fall.rewardB;
	}
}

void Ballinko::Release()
{
	gameType = gameTypePro = NO_GAME;
	buckets = bucketsPro = {};
	itemListA = itemListB = {};
	isRewardA = isRewardB = false;
	rewardA = rewardB = nullptr;
	ballCPath = {};
	ballCReward = {};
	ballCStart = ballCEnd = {};
	won.clear();
	ballAHit = ballBHit = ballCHit = ballAMaxHit = ballBMaxHit = ballCMaxHit = 0;
}

bool Ballinko::MayOffer() { return Me::conch >= proPrice; }

void Ballinko::SetHits(int32_t a, int32_t b, int32_t c)
{
	ballAHit = lastAHit = a;
	ballBHit = lastBHit = b;
	ballCHit = lastCHit = c;
}

Text Ballinko::IconOf(int32_t itemId)
{
	if(itemId == Money::DIAMONDS)
		return Asset::LoadSprite("atlas_icon", "icon_diamond4");
	if(itemId == Money::COINS)
		return Asset::LoadSprite("atlas_icon", "icon_gold4");
	Obj<Config::Item> item = Config::GetItem(itemId);
	return Asset::LoadSprite("atlas_icon", item ? item->icon : "");
}

// Resumes a game with balls left over.
LISTEN("evt_lobby_arrival", Args)
{
	LobbyPopNotice::AddRequest(LobbyPopNotice::PINBALL, [] { NetSender::SendBallInkoHeatProInfo(false); });
}

// Without balls the window stays closed, and the lobby shows its next notice.
HANDLE("game_get_pinball_info", const MsgBallinkoInfo &msg)
{
	if(msg.code)
		return OnRefused();
	Ballinko::ballinkoType = Ballinko::Normal;
	Ballinko::ballNum = msg.ballNum;
	Ballinko::chipNum = msg.chipNum;
	Ballinko::buckets = List<int64_t>(msg.bucketPool);
	Ballinko::gameType = msg.gameType;
	ReadOffer(msg);
	bool isWanted = exchange(Ballinko::intent, Intent()).IsCurrent();
	if(msg.ballNum > 0)
		ShowGame(msg, isWanted, "notPro");
	else if(isWanted)
		MessageTip::ShowText("string_pinball_tomorrow");
	else if(msg.gameType != Ballinko::PAID_GAME)
		LobbyPopNotice::ShowNotice();
}

HANDLE("game_get_pinball_v1_info", const MsgBallinkoProInfo &msg)
{
	if(msg.code)
		return OnRefused();
	ReadPro(msg);
	ReadOffer(msg);
	Ballinko::gameTypePro = msg.gameType;
	Ballinko::isSocketReconnect = msg.isReconnect && msg.ballNum <= 0;
	bool isWanted = exchange(Ballinko::intent, Intent()).IsCurrent();
	if(msg.ballNum > 0)
		ShowGame(msg, isWanted, "Pro");
	else if(msg.isReconnect && Ballinko::MayOffer())
		ShowBoard(isWanted, "Pro");
	else if(isWanted)
		Popup::Show(Ballinko::BUNDLE, "ballinko_tip");
	else
		LobbyPopNotice::ShowNotice();
}

HANDLE("game_pinball_v1_refresh_nofree_game", const MsgBallinkoProInfo &msg)
{
	ReadPro(msg);
	EventCenter::Trigger("evt_ballinko_show_nofree");
}

HANDLE("game_pinball_v1_buy_result", const MsgBallinkoProBuyResult &msg)
{
	Ballinko::ballNumPro = msg.remain_count;
	EventCenter::Trigger("evt_ballinko_buy_result");
}

HANDLE("game_get_pinball_path", const Json &msg)
{
	auto fall = New<MsgBallinkoReward>();
	fall->Read(msg);
	if(fall->code)
		return MessageTip::ShowText("string_neibucuowu");
	Ballinko::beginBucket = fall->startPos;
	Ballinko::endBucket = fall->endPos;
	Ballinko::ballNum = fall->ballNum;
	Ballinko::chipNum = fall->totalChip;
	ShowUnseenWin(fall->chipNum);
	EventCenter::Trigger("evt_ballinko_start", {fall});
}

HANDLE("game_get_pinball_v1_path", const Json &msg)
{
	auto fall = New<MsgBallinkoProReward>();
	fall->Read(msg);
	if(fall->code)
		return MessageTip::ShowText("string_neibucuowu");
	ReadFall(*fall);
	for(const auto &prizes : {fall->rewardA, fall->rewardB})
		if(prizes)
			for(const Obj<MsgCommonItem> &prize : prizes)
				Ballinko::won[prize->itemId] += prize->itemCount;
	int64_t coins = fall->chipNum;
	for(int64_t extraBall : fall->ballCReward)
		coins += extraBall;
	ShowUnseenWin(coins, msg.At("result"));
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
