#pragma once

#include "SpecialWeaponMessages.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/table/Position.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The roulette of the dragon plate. It turns ring after ring, the outermost first, until it stops at the server's choice: one of ten
// fields, or the grand prize in the middle.
class GameEffectDragonPlate : public Component {
public:
	// The last field is the grand prize.
	static constexpr int FIELD_COUNT = DragonPlate::FIELDS, GRAND = FIELD_COUNT - 1;
	using Scores = std::array<int64_t, FIELD_COUNT>;

	// `wonField` is an index of the scores.
	void Init(int newSeatId, const Scores &newScores, int wonField);
	// Turns the rings, up to the one with the winning field. Another player's wheel has only that one.
	Routine TurnRings();
	// The player's wheel is as high as the table.
	static float OwnScale();
	// The place of its name and the win, from its middle.
	static Vec2 OwnFoot();
	// Writes on the fields of a wheel at rest what they bring.
	static void WriteAmounts(Ref<Node> rings, const Scores &scores);
	// How long the rings before it take.
	static float SecondsToLastRing(int wonField);
	// The win counts up in place of the wishes.
	void InitRollingNumberText(int64_t gain);
	void OnLateFrame() override;

	SharedList<Ref<Node>> plates;
	// The amounts on the fields, without the grand prize.
	SharedList<Ref<LabelBase>> texts;
	// For each ring, a light that comes on when it is done.
	SharedList<Ref<Node>> arrowBlueEffect;
	// For each ring, a bright frame for its winning field on top; it shades all others.
	SharedList<Ref<Node>> textBlueEffect;
	// Light up behind the plate when the first ring leads to the second, and the second to the third.
	Ref<Node> plateLight, carrierFire;
	// Shines on the grand prize.
	Ref<Node> goldEffect;
	// Flashes when a ring stops.
	Ref<Node> stopEffect;
	// The rings and the needle, which turn together to face the seat.
	Ref<Node> root;
	Ref<Node> needle;
	// What another player's plate shows in place of rings and needle.
	Ref<Node> bubble;
	// At the foot of the wheel: its name, and the grand prize.
	Ref<Node> nameGo, titleGo;
	Ref<LabelBase> titleText;
	// Good wishes there, and the light behind the wheel when it has stopped.
	Ref<LabelBase> reading;
	Ref<Node> won;

private:
	// Ring and angle of a field: degrees from the top, clockwise.
	static int RingOf(int field) { return std::min(field / 4, 2); }
	static float AngleOf(int field);

	bool IsOwn() const;
	Position::RelativeSeat RelativeSeat() const { return Position::GetRelativeSeat(seatId); }
	// Place of the wishes, then of the win.
	Vec2 SumPoint() const;
	void FillFields();
	static void TurnUpright(Ref<Node> amount, float ringAngle);
	void ShowGrandPrize();
	// Another player's plate is a small wheel.
	void ShowInBubble();
	void StartRotate(int ring);
	void ShowRingStopped();
	void FinishEffect();
	void FinalRewardEffect();

	// The win, which takes the place of the wishes.
	Ref<GameEffectCarrierBallFloatNumber> number;
	int seatId = 0;
	// The amount of each field.
	Scores scores{};
	// The winning field.
	int index = 0;
	// While rings turn: until when the player reads that one leads to the next.
	std::optional<double> leadsOnUntil;
};
}
