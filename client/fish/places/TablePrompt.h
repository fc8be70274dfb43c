#pragma once

#include "LiveRefs.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A panel that asks the player at the table to do something. It is hidden during windows, shows, hunts and notices in the middle,
// beside a boss, over a great fish, and while anything else asks, unless the player has opened it.
class TablePrompt : public Component {
public:
	void OnCreate() override { prompts.Add(this); }
	void OnStart() override;
	void OnFrame() override;
	// Whether the player reads such a panel, or will in a moment.
	static bool IsAnyDue();
	// Whether the player has opened such a panel, and still looks at it.
	static bool IsPlayerLooking();

	// The panel slides out by itself.
	void OpenByItself();
	// The player has opened the panel: it stays until his choice, and nothing hides it at first.
	void OpenByPlayer();
	void Close();
	// The player goes on without a choice: from now on a boss hides the panel again.
	void YieldToBosses() { openedBy = std::min(openedBy, Opener::ITSELF); }
	bool IsOpen() const { return openedBy != Opener::NOBODY; }
	bool IsOpenByPlayer() const { return openedBy == Opener::PLAYER; }

	// Keeps the panel in sight during shows and notices, or no longer.
	void KeepInSight(bool isKept) { isKeptInSight = isKept; }
	// An open panel that is out of sight comes back when the table is calm.
	bool IsInSight() const { return isInSight; }

	// Called when a show or a notice has hidden the open panel.
	Callbacks<> onHidden;

private:
	// Nobody has opened a panel that is closed, nor one that never closes.
	enum class Opener { NOBODY, ITSELF, PLAYER };

	bool IsDue() const;
	// Whether the player's attention belongs to something else now.
	bool HasToWait() const;
	// Whether nothing may hide the panel now.
	bool HasToStay() const;
	// Whether the player sees a prompt that was opened later.
	bool IsNewerPromptOpen() const;
	void UpdateTouches();

	Opener openedBy = Opener::NOBODY;
	double openTime = Time::NEVER;
	bool isKeptInSight = false;
	// The end of the player's first look at the panel that he has opened.
	double lookEndTime = Time::NEVER;
	// The panel can be seen, or is fading in.
	bool isInSight = false;
	// Small fish hide below the panel while this is active.
	Ref<Node> front;
	// When it came into sight.
	double sightTime = Time::NEVER;
	// When the table last had no attention left for the panel.
	double lastBusyTime = Time::NEVER;
	static inline LiveRefs<TablePrompt> prompts;
};
}
