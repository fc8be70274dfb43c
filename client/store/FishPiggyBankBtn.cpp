/*
 * Gives the piggy bank button the icon and panel of the current bank type, opens that panel on a
 * click, and plays particles when evt_piggy_bank_fire comes while the bank isn't full.
 */
#include "FishPiggyBankBtn.h"

#include "Particles.h"
#include "Popup.h"
#include "SlotsPiggyBankModel.h"
#include "View.h"

namespace NS_SLOTS {
using Bank = SlotsPiggyBankModel;

void FishPiggyBankBtn::OnStart()
{
	static const char *const PANELS[] = {"SlotsPiggyBankPigPanel", "SlotsPiggyBankCatPanel"},
							 *const ICONS[] = {"piggycommon_fishpigicon", "piggycommon_fishcaticon"};
	// Guards the two arrays' indexes. For other types panelName stays empty, and OnBtnClick then
	// does nothing.
	if(Bank::isShowType < 0 || Bank::isShowType > 1)
		return;
	panelName = PANELS[Bank::isShowType];
	iconImg->sprite = Asset::LoadSprite("atlas_slots_piggy_bank_common", ICONS[Bank::isShowType]);
}

void FishPiggyBankBtn::OnFire(Args)
{
	if(Bank::isFull)
		return;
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

REFLECT(FishPiggyBankBtn, Component)
{
	FIELDS(particle1, particle2, iconImg);
	METHODS(OnBtnClick);
	ON_EVENT("evt_piggy_bank_fire", OnFire);
}
}
