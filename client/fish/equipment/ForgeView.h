#pragma once

#include "WeaponPrivilege.h"
#include "Weapons.h"

namespace Rivu {
struct MsgWeaponForge;
class WeaponBase;

// The forge: crystals and diamonds for a stronger cannon. It may fail. Raw crystals see to it that it does not.
class ForgeView : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnFrame() override;
	void InitData();
	void OnBtnForge();
	void OnBtnUseRawCrystal();
	void OnEvtWeaponForge(Args args);
	void OnEvtGiftStore(Args) { InitData(); }
	// A cannon whose answer was lost is there all the same.
	void OnGameData(Args)
	{
		if(!isBusy)
			InitData();
	}
	// To where golden fish have the crystals that he lacks.
	void OnBtnFish();
	void OnBtnFailed() { failed->SetActive(false); }
	// The end of the clip that shows the new cannon; a tap ends it early.
	void OnForgeSuccess();
	void SkipEffect() { OnForgeSuccess(); }

	Ref<Button> btnForge;
	Ref<Lettering> forgeText, forgeFailText;
	Ref<Node> selected;
	// The cannon's strength as it would be, and as it is.
	Ref<Lettering> curForgeWeapon, curWeapon;
	Ref<Lettering> redNum, blueNum, yellowNum, purpleNum, labRawCrystalNum, textRawNum, needDiamondText;
	// Say where the crystals are found that he lacks.
	Ref<Node> bub1, bub2, bub3, bub4;
	Ref<Lettering> weaponFunction1;
	Ref<Node> battery;
	// What lies on the anvil; the crystals fly there from their places.
	Ref<Node> bg, btn1, btn2, btn3, btn4;
	// 1 shows the new cannon.
	Ref<Animator> ani;
	Ref<Lettering> newMultiple;
	// The second one stands in for the first at the end of the ladder.
	Ref<Node> manji, manjiSp;
	Ref<WeaponPrivilege> privilege;
	// While he lacks crystals.
	Ref<Node> lacking;
	// What a failure took, what it left, and how it stands next time. It stays until he has read it.
	Ref<Node> failed;
	Ref<Lettering> lostCrystals, lostDiamonds, left, nextTime;

private:
	struct Crystal;
	static const Crystal CRYSTALS[4];

	void ShowCosts(const Obj<Config::Forge> &step);
	void ShowBub(Ref<Node> bubble);
	void ShowShopView();
	void SetRawCrystal(bool on);
	void Gather();
	void Strike();
	void Reveal();
	void Cool();
	void OnForgeFail();
	void TellFailure();
	void Tell(const Text &words);
	void RefreshPrivilege() { privilege->Refresh(); }
	void ShowGift();

	Ref<WeaponBase> weapon;
	Ref<Node> particle1, particle2;
	std::vector<Ref<Node>> gems;
	int isUseRawCrystal = 0;
	bool isShow = true;
	// From the answer to the end of what shows it.
	bool isBusy = false, isSuccess = false, isTried = false;
	// Some cannons are followed by the offer of a better one, once they have been seen.
	bool isGiftDue = false;
	Text info;
};
}
