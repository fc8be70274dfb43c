#pragma once

#include "Component.h"

namespace Rivu {
// For what has nothing true to say before that message has come: until then a placeholder stands for all that lies in it, but
// for the frame, "bg".
//
//     /anchor: { MessagePlaceholder: hall_task_system_get_info, .. }
class MessagePlaceholder : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Text message;

private:
	void Begin();
	void OnSlow();
	void OnTimeout();
	void AskAgain();
	void Say(const char *key, bool hasButton);

	Ref<Node> word;
	// What is hidden, and how much of it was to be seen.
	std::vector<std::pair<Ref<CanvasGroup>, float>> hidden;
};
}
