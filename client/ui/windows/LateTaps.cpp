#include "LateTaps.h"

#include "ButtonLock.h"

namespace Rivu {
void LateTaps::LockButtons(Ref<Node> part, float seconds)
{
	if(!part->Get<SkippableByTaps>())
		part->GetOrAdd<ButtonLock>()->Begin(seconds);
}

bool LateTaps::IsForClosedView(Vec2 pixel)
{
	const Ref<ButtonLock> lock = ScreenLock();
	return lock && lock->IsOnClosedButton(pixel);
}

void LateTaps::BeginScene(Ref<Node> newScreen)
{
	screen = newScreen;
	lastCloseTime = Time::NEVER;
	lastPressTime = Time::GameTime();
}

void LateTaps::OnOpened(Ref<Node> window)
{
	if(Time::GameTime() - lastCloseTime < LOCK_SECONDS)
		LockButtons(window);
	// A show that covers the screen leaves nothing for a late tap to hit.
	if(window->Get<SkippableByTaps>()) {
		if(Ref<ButtonLock> lock = ScreenLock())
			lock->End();
	}
}

void LateTaps::OnClosed(const Node &window)
{
	// Within this time after a tap the window counts as closed by the player: then only a double tap is likely.
	constexpr double CLOSED_BY_TAP_SECONDS = 1;
	constexpr float DOUBLE_TAP_SECONDS = 0.3f;

	lastCloseTime = Time::GameTime();
	if(!screen || !screen->IsLive())
		return;

	// The player may be about to press the closed view, and would hit a button below.
	LockButtons(screen, lastCloseTime - lastPressTime > CLOSED_BY_TAP_SECONDS ? LOCK_SECONDS : DOUBLE_TAP_SECONDS);
	const Ref<ButtonLock> lock = ScreenLock();
	if(lock && !window.Get<SkippableByTaps>())
		lock->StoreButtonsOf(window);
}

Ref<ButtonLock> LateTaps::ScreenLock() { return screen ? screen->Get<ButtonLock>() : nullptr; }

REFLECT(SkippableByTaps, Component) {}
}
