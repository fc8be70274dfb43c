// Coins that reach the player in the lobby without a request: the bonus of the VIP level, and the subsidies.
#include "Benefit.h"
#include "BoughtGoods.h"
#include "Config.h"
#include "LobbyMessages.h"
#include "LobbyPopNotice.h"
#include "Logic.h"
#include "Me.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "Numbers.h"
#include "PopUpQueue.h"
#include "Texts.h"
#include "Where.h"

namespace Rivu {
namespace {
	// Leads to a table, where the player can use the coins.
	void OnSubsidyRead()
	{
		if(!Me::isInSlotsHall)
			Logic::EnterRoom(Logic::ANY_ROOM);
	}
}

HANDLE("vip_addChipTo", const MsgVipAddChipTo &msg)
{
	const Text coins = Numbers::Format(msg.toNum);
	const Text relicCoins = Numbers::Format(msg.artifactToNum);
	if(msg.artifactToNum < 1)
		LobbyPopNotice::AnnounceVipBonus(Texts::Format(Config::Str("string_xianyijiangnindejinbibuchongzhi"), {coins}));
	else
		LobbyPopNotice::AnnounceVipBonus(Texts::Format(Config::Str("string_hanshenqijiacheng"), {coins, relicCoins}));
}

// The subsidy for a player without coins. Tables and the slots hall show it with animations of their own.
HANDLE("fish_benefits_get", const MsgBenefitsGet &msg)
{
	if(!msg.IsMine() || Where::IsAtTable() || Me::isInSlotsHall)
		return;
	PopUpQueue::Add(PopUpQueue::REWARD, [coins = msg.chip] {
		const Text text = Texts::Format(Config::Str("string_gongxi"), {Numbers::Format(coins)});
		BoughtGoods::Show(text, "store_coin_4", coins, nullptr, &OnSubsidyRead);
	});
}

HANDLE("fish_benefits_yesterday_send", const MsgBenefitsYesterday &msg)
{
	if(msg.IsMine()) {
		PopUpQueue::Add(PopUpQueue::REWARD, [coins = msg.chip] {
			MessageBox::ShowText(Texts::Format(Config::Str("string_zuoribuchangjinyilingqu"), {Numbers::Format(coins)}));
		});
	}
}
}
