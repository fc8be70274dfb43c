#pragma once

#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// Shows players where their cannon is, and newcomers how to fire it.
class PlayerGuide : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnFrame() override;
	void OnPlayerFire(const PlayerFired &shot);

	// Seconds without a shot until the hint comes again.
	float repeatTime = 30;

private:
	bool OnTouch(Vec2);
	// Whether the player still needs the firing hint.
	bool IsLearning() const;
	void ShowFireHint();
	void ShowPosition();
	void RemoveHints();

	// Whether the player was a newcomer on arrival.
	bool lowLevel = false;
	// Seconds since the last shot.
	float timer = 0;
	// For how long the player has seen the arrow at his cannon, and when something was last in its place.
	float positionSeconds = 0;
	double lastTakenTime = Time::NEVER;
	Ref<Node> titleGo, clickGo, positionGo;
	Obj<TouchListener> listener;
};
}
