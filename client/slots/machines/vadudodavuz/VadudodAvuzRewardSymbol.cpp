/*
 * Picks the one plate whose name fits the reward and writes the coins on it, which are the bet
 * times the multiple.
 */
#include "VadudodAvuzRewardSymbol.h"

#include "SlotsUtils.h"
#include "VadudodAvuzModel.h"
#include "View.h"

namespace NS_SLOTS {
void VadudodAvuzRewardSymbol::Refresh(int multiple)
{
	// Rewards are below 0, so they are asked for first; otherwise they would pass as white.
	const char *shown = multiple == VadudodAvuzModel::WHEEL ? "wheel" : multiple == VadudodAvuzModel::FREE_GAMES ? "free"
		: multiple <= 3 ? "white" : multiple <= 6 ? "copper" : multiple <= 10 ? "silver" : "gold";
	for(Ref<Node> plate : plates)
		plate->SetActive(plate->name == shown);
	T_num->text = multiple > 0 ? SlotsUtils::FormatNum(SlotsModel::Inst().GetBetPower() * multiple) : "";
}

REFLECT(VadudodAvuzRewardSymbol, Component) { FIELDS(plates, T_num, anim); }
}
