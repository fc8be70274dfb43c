#pragma once

#include "NianMonster.h"
#include "SeaBeastEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The beast's three lives, below the title. Lost life stays white for a moment.
class BigMonsterHp : public Component {
public:
	void OnEnable() override;
	// Lets the bar fall to the beast's life.
	void ShowLostLife();
	void OnUpdateHp(const BossHurt &hurt);
	void ShowHpAnimation(int64_t loseHp, int64_t leftHp);

	Ref<Node> _mainView;
	Ref<LabelBase> _fntHpStage;
	Ref<Image> _barGreen, _barYellow, _barRed, _barWhiteGreen, _barWhiteYellow, _barWhiteRed;
	// Steps in which the white part shrinks.
	int _interval = 10;

private:
	// Shows how much is left of the current life, and the loss since `lastHp`.
	void CheckHpStage(int64_t lastHp, int64_t leftHp);
	// Shrinks the white part step by step. `from` and `lost` are fractions of its bar.
	Routine RepeatForWhiteBar(Ref<Image> white, float from, float lost);

	// The life that the bar shows.
	int64_t _curHp = 0;
};
}
