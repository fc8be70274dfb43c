#include "MoneyTreeMessages.h"

namespace Rivu {
MESSAGE(MsgMoneyTreeDonateChip, "game_mt_donate_money")
MESSAGE(MsgMoneyTreeDonateMaterial, "game_mt_donate_material")
MESSAGE(MsgMoneyTreeDonateMaterialFree, "game_mt_donate_material_free")
MESSAGE(MsgMoneyTreeHuanquList, "game_mt_huanqu_list")
MESSAGE(MsgMoneyTreeHuanquReward, "game_mt_huanqu")
MESSAGE(MsgMoneyTreeRank, "game_mt_get_pastrank")
MESSAGE(MsgMoneyTreeTotal, "game_mt_get_total")

void MoneyTreeDonateChip::Read(const Json &in)
{
	READ(in, id);
	rewards = ReadFirstReward(RequiredMember(in, "res"));
}

void MoneyTreeDonateMaterial::Read(const Json &in) { giftItems = ReadRewards(RequiredMember(in, "res")); }
}
