/*
 * Holds what a reward window shows and whether the player has seen it; subclasses do the drawing.
 */
#include "RewardWindow.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
void RewardWindow::Fill(const ShownReward &reward)
{
	content = reward;
	// Must follow the assignment, because subclasses read `content` here.
	ShowReward();
}

Text RewardWindow::RelicText(const optional<MsgArtifactAddition> &relicAddition)
{
	// A ratio of 0 counts as no bonus.
	if(!relicAddition || !relicAddition->ratio)
		return "";
	const bool isBasin = relicAddition->itemId == ItemId::RELIC_BASIN;
	const Text sentence = Config::Str(isBasin ? "string_shenqijubaopenshengxiao" : "string_shenqichibangshengxiao");
	return Texts::Format(sentence, {relicAddition->ratio});
}

void RewardWindow::MarkSeen()
{
	isSeen = true;
	Wallet::MarkSeenIn(node);
}
}
