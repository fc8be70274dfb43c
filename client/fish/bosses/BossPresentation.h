#pragma once

#include "BossCoins.h"
#include "BossPanel.h"
#include "client/tables/FishTables.h"

namespace Rivu {
// What the show of a caught boss looks like beside its panel: the boss and its parts on the stage, the light that carries the counter of
// rounds, the ball that may take the place of a show. GameEffectBossBase says when each of them comes.
class BossPresentation : public BossPanel {
public:
	// Whether the table shows the boss, or what stands for it.
	bool HasPartOnStage() const { return partOnStage || caughtFish; }

protected:
	// How long the caught boss takes to the middle.
	static constexpr float WAY_SECONDS = 0.5f;

	// Reads what the fish and its table say of the boss.
	void ReadLook();
	// The boss's row in ct_boss_base_effect. "extend" stands for the greater last round that some bosses have.
	const Config::ConfigBossEffect &config() const { return *tableRow; }

	// Loads a picture below the score, which only the ball may cover. Removes it after `seconds`, else with the show.
	Ref<Node> LoadPart(const Text &name, Vec2 at, std::optional<float> seconds = {});
	// Loads a picture as large as the stage, or as the bubble of a small show.
	Ref<Node> LoadStagePart(const Text &name, std::optional<float> seconds = {});
	// Plays a burst with its sound, and leaves the camera still.
	Ref<Node> Burst(const Text &name);
	// Uses the place for bursts that the part on stage may have: the boss's face stays free.
	Ref<Node> LoadBurst(const Text &name, float seconds);
	// Shrinks a picture in a small show: a bubble has no room for spread wings or long leaps.
	Ref<Node> ShrinkInBubble(Ref<Node> part, float scale);
	// Tablets have more room above the score.
	Ref<Node> GrowOnTablet(Ref<Node> part);
	// The caught fish comes to the stage, as large as what takes its place there.
	Obj<GAction> BringForward(float seconds, Vec2 at = BOSS_PLACE, float scale = 1) const;
	// The scale that lets the caught fish fill the place of the fallen boss, with each beat of the last hit.
	float ScaleToFill() const;
	// On the stage he stands on his panel, which would hide what he rides.
	void Dismount();
	// Replaces the part on stage, which stays for `overlap` more seconds: the boss is always in sight.
	Ref<Node> PutOnStage(Ref<Node> part, float overlap = 0);
	// Puts another picture on the stage behind the boss.
	void LayBehindBoss(Ref<Node> part);
	// The part on stage stays when the next one comes.
	void KeepPartOnStage() { partOnStage = nullptr; }
	// How far the boss's drawing is continued below its lower edge, as a part of its height.
	virtual float HeightBelowDrawing() const { return 0; }
	// The same above its upper edge.
	virtual float HeightAboveDrawing() const { return 0; }
	// The boss moves, and coins fly to the panel.
	virtual void GiveCoins();
	virtual CoinWay WayOfCoins() const { return CoinWay::FOUNTAIN; }
	// He bounces, and whoever stands there himself plays his clip "gives_" and number.
	void ActAsHimself();
	// The view draws back with a blow, and comes slowly closer to the boss until the next one.
	void ComeCloser();
	// What the last shots bring stays off the place where the fallen boss will be.
	void KeepFallenBossPlace();
	// Shows the fallen boss until the first round begins.
	void ShowFallenBoss();
	// Golden light behind whoever stands on the stage until his act begins.
	void ShineBehindBoss(float seconds);
	// Such light begins where he was caught, and comes to the middle with him.
	void ComeWithBoss(Ref<Node> light);
	// The last hit takes him to his land at once, where gold bursts out behind him; the light stays for `seconds`.
	void BurstInLand(float seconds);
	void FadeMask(Ref<Node> &mask, const char *state);
	// "boss_1501_bonus" for the suffix "_bonus".
	Text BossSound(const char *suffix) const { return "boss_" + std::to_string(fishResId()) + suffix; }
	void PlayBossSound(const char *suffix) { PlaySound(BossSound(suffix)); }
	// His friends come, and gold springs out of him.
	void Cheer();
	// The fallen boss comes with its panel, unless the stage shows something else. From then on he gives until the panel shows the whole
	// gain.
	void _CarrierBallPanel() override;

	// How long the boss's light takes until it moves to the middle.
	struct CarrierSteps {
		float waitSeconds, growSeconds, restSeconds;
	};
	static constexpr CarrierSteps USUAL_CARRIER{.waitSeconds = 1.1333333f, .growSeconds = 0.2f, .restSeconds = 0.6666667f};

	// A light in the boss's colour rises where it was caught, and carries the counter of rounds to the middle.
	void RaiseCarrier(Vec2 at, CarrierSteps steps = USUAL_CARRIER);
	// The light has risen, and begins to move.
	virtual void OnCarrierShown() { _CounterEffect(); }
	// Plays a clip of that light.
	void PlayCarrier(const char *clip);
	// The light jumps at a burst.
	void ShakeCarrier();
	// Removes the light; the counter stays.
	void RemoveCarrier();
	// The counter of rounds goes, and the light with it.
	void DismissCounter();

	// Lets the edge of the screen glow.
	void PlayScreenEffect();
	// Ends that glow.
	void DisPlayScreenEffect();
	// A ball carries the gain to the seat, where the panel counts it. Then the show is over.
	void _CarrierBallEffect(Vec2 at);

	// Most bosses fall, fight and cheer in a land of their own, land_<number>. It lies behind all else. On the stage it comes with the
	// last hit, in a bubble with the fight.
	void ShowLand();
	// The land goes with the show's last picture.
	void LeaveLand(float afterSeconds);

	// The part of the show that has the boss now.
	Owned<Ref<Node>, BossPresentation> partOnStage;
	Owned<Ref<Node>, BossPresentation> land;

private:
	struct Growth {
		float scale, descent;
	};

	Growth GrowthOnTablet() const;
	// In a land, he needs neither the night nor the light of other bosses.
	void LeaveLightToLand(Ref<Node> scene);
	// He is largest, and in the strongest light, when all that he gives is counted.
	void Triumph(Ref<Node> giant);
	// Lets the beaten boss be as large as his place on the stage.
	void LetFill(Ref<Node> giant);
	Routine GiveUntilFullSum();
	void _CarrierBallRollingNum(Ref<Node> plate);

	// The boss's picture, for the time when the fish has gone.
	Text bossPicture;
	Obj<Config::ConfigBossEffect> tableRow = New<Config::ConfigBossEffect>();
	// The light that carries the counter to the middle of the table.
	Ref<Node> carrierGo;
	// The glow at the screen's edge.
	Ref<Node> screenEffect;
};
}
