/*
 * Keeps the state of the piggy bank and runs its button. The game data says whether there is a
 * bank and of which type; a separate answer brings the price and the coins and then tells the
 * listeners. The button picks its panel and icon by the type when it starts, so the type has to be
 * known by then.
 */
#include "SlotsPiggyBankModel.h"

#include "GameDataMessage.h"
#include "NetCenter.h"
#include "OfOnePlayer.h"
#include "Particles.h"
#include "Popup.h"
#include "View.h"

namespace NS_SLOTS {
using Bank = SlotsPiggyBankModel;

HANDLE("game_data", const MsgGameData &msg)
{
	const Json &bank = msg.gdata.piggy_bank;
	// An empty object counts as no bank, and the earlier values stay.
	if(!bank.IsObject() || !bank.Size())
		return;
	Bank::isShowPiggyBank = true;
	Bank::isShowType = SlotsDataParser::Int(bank, "show_ctrl");
}

HANDLE("game_piggy_bank_get_info", const Json &msg)
{
	const Json *result = SlotsDataParser::JsonObj(msg, "result"), *info = result ? SlotsDataParser::JsonObj(*result, "info") : nullptr;
	if(!info)
		return;
	Bank::price = SlotsDataParser::Int(*info, "price");
	Bank::coinNum = SlotsDataParser::Long(*info, "chip_cnt");
	// Sent after both values are stored, so a listener can read them from the model at once.
	EventCenter::Trigger("evt_slots_piggy_bank_info");
}

void FishPiggyBankBtn::OnStart()
{
	static const char *const PANELS[] = {"SlotsPiggyBankPigPanel", "SlotsPiggyBankCatPanel"}, *const ICONS[] = {"piggycommon_fishpigicon", "piggycommon_fishcaticon"};
	// The type is an index into both tables: 0 is the pig, 1 the cat. With another one panelName
	// stays empty, and a tap opens nothing.
	if(Bank::isShowType < 0 || Bank::isShowType > 1)
		return;
	panelName = PANELS[Bank::isShowType];
	iconImg->sprite = Asset::LoadSprite("atlas_slots_piggy_bank_common", ICONS[Bank::isShowType]);
}

void FishPiggyBankBtn::OnFire(Args)
{
	// Each of the two effects may be absent. The node is switched on before its particles play.
	for(Ref<ParticleSystem> particle : {particle1, particle2})
		if(particle) {
			particle->node->SetActive(true);
			particle->Play();
		}
}

void FishPiggyBankBtn::OnBtnClick()
{
	if(!panelName.empty())
		Popup::Show("slots_piggy_bank", panelName);
}

OF_ONE_PLAYER(SlotsPiggyBankModel::isShowPiggyBank, SlotsPiggyBankModel::isShowType, SlotsPiggyBankModel::coinNum, SlotsPiggyBankModel::price)
REFLECT(SlotsPiggyBankModel, Shared) { STATICS(isShowPiggyBank, isShowType, coinNum, price); }
REFLECT(FishPiggyBankBtn, Component)
{
	FIELDS(particle1, particle2, iconImg);
	METHODS(OnBtnClick);
	HEARS("evt_piggy_bank_fire", OnFire);
}
}
