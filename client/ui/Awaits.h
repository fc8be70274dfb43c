#pragma once

#include "Component.h"

namespace Rivu {
// For what has nothing true to say before that message has come: a word stands in its place until then.
//
//     /tasks: { Awaits: hall_task_system_get_info, .. }
class Awaits : public Component {
public:
	void OnEnable() override;
	void OnFrame() override;
	void OnDisable() override;

	Text message;

private:
	void Show(bool isThere);

	Ref<Node> word;
};
}
