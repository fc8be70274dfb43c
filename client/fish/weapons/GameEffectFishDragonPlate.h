#pragma once

#include "SpecialWeaponMessages.h"
#include "WeaponShow.h"
#include "client/player/PlayerEvents.h"

namespace Rivu {
// The roulette itself: three rings, the outermost first, and all that lights up on it.
class GameEffectDragonPlate : public Component {
public:
	List<Ref<Node>> plates;
	// The amounts on the fields, without the grand prize.
	List<Ref<LabelBase>> texts;
	// For each ring, a light that comes on when it is done.
	List<Ref<Node>> arrowBlueEffect;
	// For each ring, a bright frame for its winning field on top; it shades all others.
	List<Ref<Node>> textBlueEffect;
	// Light up behind the plate when the first ring leads to the second, and the second to the third.
	Ref<Node> plateLight, carrierFire;
	// Shines on the grand prize.
	Ref<Node> goldEffect;
	// Flashes when a ring stops.
	Ref<Node> stopEffect;
	// The rings and the needle, which turn together to face the seat.
	Ref<Node> root;
	Ref<Node> needle;
	// What another player's plate shows in their place.
	Ref<Node> bubble;
	// Beside the plate: its name, and the grand prize.
	Ref<Node> nameGo, titleGo;
	Ref<LabelBase> titleText;
	// Beside the plate, too: the amount below the needle, and the light behind the one that is won.
	Ref<LabelBase> reading;
	Ref<Node> won;
};

// A roulette at the cannon that has caught the dragon plate fish. It turns ring after ring until it stops at the server's choice:
// one of ten fields, or the grand prize in the middle.
class GameEffectFishDragonPlate : public WeaponShow {
public:
	// The last field is the grand prize.
	static constexpr int FIELD_COUNT = DragonPlate::FIELDS, GRAND = FIELD_COUNT - 1;
	using Scores = std::array<int64_t, FIELD_COUNT>;

	// `wonField` is an index of the scores.
	void Init(const WeaponFish &caught, const Scores &newScores, int wonField, const HeldWin &win);
	void OnLateFrame() override;
	void OnDisable() override;
	// The show runs to its end.
	void OnPlayerLeave(const PlayerLeft &) override {}

	// Ring and angle of a field: degrees from the top, clockwise.
	static int RingOf(int index) { return std::min(index / 4, 2); }
	static float AngleOf(int index);

private:
	struct Spin {
		int ring;
		// When the ring is slow enough for its amounts to be read.
		double readableTime;
		// Until then the player reads that the ring leads to the next one.
		double leadsOnUntil = Time::NEVER;
	};

	Routine Play(Vec2 fishPos);
	// Brings the fish's token to the seat.
	Ref<Node> ShowToken(Vec2 fishPos);
	void SendToSeat(Ref<Node> token, Vec2 seatPos);
	Vec2 ReservePlace();
	// Turns ring after ring, up to the one with the winning field.
	Routine TurnRings();
	void InitPlateUI();
	void FillFields();
	void ShowGrandPrize();
	// Another player's plate is a small wheel.
	void ShowInBubble();
	void StartRotate(int ring);
	// Place of the amount below the needle, then of the win.
	Vec2 SumPoint() const;
	void ShowRingStopped();
	void FinishEffect(int ring);
	void FinalRewardEffect();
	void InitRollingNumberText();
	void LetCannonFire();

	// The amount of each field.
	Scores scores{};
	// The winning field.
	int index = 0;
	Ref<GameEffectDragonPlate> plateUI;
	// The ring that turns now, or that leads on. None before the first and after the last one.
	std::optional<Spin> spin;
};
}
