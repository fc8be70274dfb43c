// The server's answers about the pinball, and what the player sees of them: the game that has come, or a text without one.
#include "Ballinko.h"
#include "client/View.h"
#include "client/core/Listen.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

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
		const char *board = Ballinko::ballinkoType() == Ballinko::Pro ? Ballinko::PRO_BOARD : Ballinko::NORMAL_BOARD;
		auto show = [board] { EventCenter::Trigger("evt_ballinko_show", {board}); };
		if(isExpected || !Where::IsAtTable())
			show();
		else
			PopUpQueue::Add(PopUpQueue::ARRIVAL, show);
	}

	// A bought game goes on in its own window, from any scene.
	void ShowGame(const BallinkoInfo &msg, bool isExpected)
	{
		if(msg.gameType == BallinkoInfo::PAID && msg.is_buy_exchange)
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

// Resumes a game with balls left over.
LISTEN("evt_lobby_arrival")
{
	LobbyPopNotice::AddRequest(LobbyPopNotice::PINBALL, [] { NetSender::RequestProPinball(); });
}

HANDLE("game_get_pinball_info", const MsgBallinkoInfo &msg)
{
	if(msg.code)
		return OnRefused();

	Ballinko::ApplyGame(msg);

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
	if(msg.code)
		return;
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
}
