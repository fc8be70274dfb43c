#pragma once

#include "WeaponShow.h"

namespace Rivu {
class RollingNumber;

// A golden hand comes down on the table, up to five times, each time harder; a panel counts up what it brings.
class GameEffectRuLaiShenZhang : public WeaponShow {
public:
	void Init(int seatId, int fishId, int rounds, int64_t chip, int evtId);
	void OnEventRuLaiShenZhangFire(Args args);
	// He has won it in any case.
	void OnPlayerLeave(Args) override {}

private:
	// In the middle of the table, when that is free.
	Routine Play();
	Routine Strike();
	Routine Count();
	Routine HideHand(List<int> fishIds, List<int64_t> gold, int weaponId);
	Ref<Node> LoadPart(const Text &name, float life = 0);
	void InitTitlePanel();
	// What is seen of a strike, how the hand moves, and the fish whose coins it shakes loose.
	void Hit(std::initializer_list<const char *> marks, const char *state, float radius, float interval);
	void BringSumForward();
	void Charge();
	void SendRuLaiShenZhangFire();
	void EndEffect();
	void PanelRecovery();

	int round = 1;
	Ref<FishNode> fish;
	Ref<Node> hand;
	Ref<RollingNumber> gainText;
	Ref<Node> gainTextMask;
};
}
