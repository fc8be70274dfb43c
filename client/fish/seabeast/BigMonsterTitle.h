#pragma once

#include "NianMonster.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The title at the top of the table: the time until the beast comes, then until it leaves.
class BigMonsterTitle : public Component {
public:
	// READY counts the seconds to the hunt, HUNTED those to its end.
	void UpdateTitle(BeastHunt::Phase phase);

	Ref<Node> _mainView;
	Ref<LabelBase> _leftTime, _labText;

private:
	void UpdateLabel();
	void StartFilmWhenDue(int secondsLeft);
	void AnnounceLastSeconds(int secondsLeft);
	void PlayMotion();
	void CountDown(int seconds);

	// The title counts down to the end of this phase.
	BeastHunt::Phase _action = BeastHunt::READY;
	// Whether the film of the beast's entrance has been started.
	bool playMotion = false;
	// Whether the count of the last seconds has been started.
	bool isCountdownStarted = false;
};
}
