#pragma once

#include "Component.h"
#include "RequestTracker.h"

namespace Rivu {
// For what has nothing true to say before that message has come: until then a placeholder stands for all that lies in it, but
// for the frame, "bg".
//
//     /anchor: { MessagePlaceholder: hall_task_system_get_info, .. }
//
// A page in Lua keeps nothing of what came before it:  { message: activity_fish_regatta, isNew: true }
class MessagePlaceholder : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Text message;
	bool isNew = false;

private:
	void Begin();
	void OnSlow();
	void OnTimeout();
	void AskAgain();
	void Say(const char *key, bool hasButton);

	int64_t since = 0;
	Ref<Node> word;
	// What is hidden, and how much of it was to be seen.
	std::vector<std::pair<Ref<CanvasGroup>, float>> hidden;
};
}
