// Coins that reach the player in the lobby without a request: the bonus of the VIP level, and the subsidies.
#include "client/core/Numbers.h"
#include "client/fish/play/Logic.h"
#include "client/messages/BenefitMessages.h"
#include "client/messages/LobbyMessages.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/store/BoughtGoods.h"
#include "client/tables/Config.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"
#include "engine/core/Texts.h"

namespace Rivu {
namespace {
	// Leads to a table, where the player can use the coins.
	void OnSubsidyRead()
	{
		if(!Where::IsInSlotsGame())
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
	if(!msg.HasPaidMe() || Where::IsAtTable() || Where::IsInSlotsGame())
		return;
	PopUpQueue::Add(PopUpQueue::REWARD, [coins = msg.chip] {
		const Text text = Texts::Format(Config::Str("string_gongxi"), {Numbers::Format(coins)});
		BoughtGoods::Show(text, {.title = "string_dock_benefit", .picture = "store_coin_4", .coins = coins}, nullptr, &OnSubsidyRead);
	});
}

HANDLE("fish_benefits_yesterday_send", const MsgBenefitsYesterday &msg)
{
	if(msg.HasPaidMe()) {
		PopUpQueue::Add(PopUpQueue::REWARD, [coins = msg.chip] {
			MessageBox::ShowText(Texts::Format(Config::Str("string_zuoribuchangjinyilingqu"), {Numbers::Format(coins)}));
		});
	}
}
}
