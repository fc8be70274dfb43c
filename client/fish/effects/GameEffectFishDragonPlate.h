#pragma once

#include "WeaponShow.h"

namespace Rivu {
// The roulette itself: three rings, the outermost first, and all that lights up on it.
class GameEffectDragonPlate : public Component {
public:
	List<Ref<Node>> plates;
	List<Ref<Lettering>> texts;
	// One for each ring: that it is done, and the field that has won on it.
	List<Ref<Node>> arrowBlueEffect, textBlueEffect;
	Ref<Node> goldEffect, carrierFire, plateLight, needle, stopEffect, titleGo, nameGo, root, won;
	Ref<Lettering> titleText, reading;
};

// Opens at the cannon of whoever has caught the dragon plate fish and turns ring after ring, until it stands on what the
// server has chosen: one of ten fields, or the grand prize in its middle.
class GameEffectFishDragonPlate : public WeaponShow {
public:
	static constexpr int FIELDS = 11, GRAND = 10;
	using Scores = std::array<int64_t, FIELDS>;

	void Init(int seatId, Vec2 fishPos, int fishId, const Scores &scores, int index, int64_t gain, int evtId);
	void OnFrame() override;
	void OnDisable() override;
	// The show runs to its end.
	void OnPlayerLeave(Args) override {}

	// On which ring that field lies, and where: degrees from the top, with the clock.
	static int RingOf(int index) { return index < 4 ? 0 : index < 8 ? 1 : 2; }
	static float AngleOf(int index);

private:
	Routine Play(Vec2 fishPos);
	void InitPlateUI();
	void StartRotate(int ring);
	// Where it is read what a ring stands on, and what it brings.
	Vec2 SumPlace() const;
	Routine TellNext();
	void Replay(Ref<Node> light);
	void FinishEffect(int ring);
	void FinalRewardEffect();
	void InitRollingNumberText();
	void AllowFire(bool isAllowed);

	Scores scores{};
	int index = 0;
	bool isOpen = false;
	Ref<GameEffectDragonPlate> plateUI;
	// The ring that is turned, until the last one stops.
	int turning = -1;
	// The own one has just stopped on the way to the next one.
	bool leadsOn = false;
};
}
