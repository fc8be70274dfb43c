#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// The messages that the sandbox can send to a player of this bench, by their keys.
class SandboxMessages {
public:
	// The name under which a message is known. Answers at a table count as those in the lobby.
	static Text KeyOf(const Json &message);
	// Read from sandbox/messages when first asked for.
	static const SandboxMessages &Get();
	// Whether the message opens a window by itself.
	bool OpensWindow(const Text &key) const { return windowOpeners.contains(key); }
	const std::set<Text> &All() const { return all; }

private:
	SandboxMessages();

	std::set<Text> all, windowOpeners;
};
}
