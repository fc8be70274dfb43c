// Rewards and notices that reach the player in the lobby.
#include "Config.h"
#include "GameDataMessage.h"
#include "GameReward.h"
#include "LobbyMessages.h"
#include "LobbyPopNotice.h"
#include "Me.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "Texts.h"

namespace Rivu {
HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId != HALL_GAME)
		return;
	LobbyPopNotice::isFirstFish = msg.gdata.fishFirst;
	LobbyPopNotice::autoHallNotice = msg.gdata.autoHallNotice;
}

HANDLE("vip_addChipTo", const MsgVipAddChipTo &msg)
{
	// Without an artifact bonus the text takes one number, otherwise two: an artifactToNum of 0
	// names toNum alone, 5 names both. The text is only stored here.
	LobbyPopNotice::isShowVipAddStr = msg.artifactToNum < 1
		? Texts::Format(Config::Str("string_xianyijiangnindejinbibuchongzhi"), {msg.toNum})
		: Texts::Format(Config::Str("string_hanshenqijiacheng"), {msg.toNum, msg.artifactToNum});
}

HANDLE("game_member_daily_reward", const MsgMonthMemReward &msg)
{
	// Cleared before the code is looked at, so a refused claim also ends the offer to check in.
	Me::monthMemCanCheckin = false;
	// Code 1 has a text of its own; every other code except 0 is told as an expired card.
	if(msg.code)
		MessageTip::Tell(msg.code == 1 ? "string_jianglibunengchongfuliangqu" : "string_yuekaguoqi");
	else
		GameReward::ShowReward(msg.items, msg.artifactAddition);
}

HANDLE("user_fishExCode", const MsgCodeGift &msg)
{
	// Here too 0 means success, 1 has its own text, and all other codes share the second one.
	if(msg.code)
		MessageTip::Tell(msg.code == 1 ? "string_shuruduihuanmayouwu" : "string_ninyijingshiyongguozhegeduihuanmale");
	else
		GameReward::ShowReward(msg.items);
}
}
