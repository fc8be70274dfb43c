/*
 * Dresses the piggy bank button as pig or cat after the kind that the model reports, and plays its
 * particles on shots until the bank is full. A dock puts the button into the lobby and the game,
 * and shows or hides it as the model says.
 */
#include "FishPiggyBankBtn.h"

#include "SlotsPiggyBankModel.h"
#include "client/View.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/ParticleSystem.h"

namespace NS_SLOTS {
void FishPiggyBankBtn::OnStart()
{
	if(SlotsPiggyBankModel::isShowType() == SlotsPiggyBankModel::PIG)
		Show("SlotsPiggyBankPigPanel", "piggycommon_fishpigicon");
	else if(SlotsPiggyBankModel::isShowType() == SlotsPiggyBankModel::CAT)
		Show("SlotsPiggyBankCatPanel", "piggycommon_fishcaticon");
}

void FishPiggyBankBtn::OnFire()
{
	if(SlotsPiggyBankModel::IsFull())
		return;
	for(Ref<ParticleSystem> particle : {particle1, particle2}) {
		if(particle) {
			particle->node->SetActive(true);
			particle->Play();
		}
	}
}

void FishPiggyBankBtn::OnBtnClick()
{
	// The name stays empty when the model reported neither pig nor cat at the start, and a tap
	// then does nothing.
	if(!panelName.empty())
		Popup::Show("slots_piggy_bank", panelName);
}

void FishPiggyBankBtn::Show(const char *panel, const char *icon)
{
	panelName = panel;
	iconImg->sprite = Asset::LoadSprite("atlas_slots_piggy_bank_common", icon);
}

REFLECT(FishPiggyBankBtn, Component)
{
	FIELDS(particle1, particle2, iconImg);
	METHODS(OnBtnClick);
	ON_EVENT("evt_piggy_bank_fire", OnFire);
}
}

namespace Rivu {
class DockPiggyBank : public Dock {
public:
	DockPiggyBank() : Dock("slots_piggy_bank", "FishPiggyBankBtn", LeftNext, 8) {}
	void OnStart() override { SetVisible(NS_SLOTS::SlotsPiggyBankModel::isShowPiggyBank()); }
	// Visibility is worked out again with new game data, since the model's answer may have changed
	// since the start.
	void OnGameData() { OnStart(); }
};

DOCK(DockPiggyBank, "lobby", "game") { ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData); }
}
