#pragma once

#include "engine/reflect/Class.h"

namespace Rivu {
// Finds the line of the game's sources that a message is about, as "client/store/Gift.cpp:12". What is not found is an empty text.
namespace SourceSearch {
	// The places where an event or a message is heard.
	struct Listener {
		// The class whose method hears it; empty for a function of a model.
		Text owner{}, method{};
		Text place;
	};

	std::vector<Listener> ListenersOf(const Text &eventOrMessage);
	// Where a script names the message whose answer it hears.
	Text ScriptNaming(const Text &message);
	// The places that raise the event.
	std::vector<Text> RaisersOf(const Text &event);
	Text MethodOf(const Text &owner, const Text &method);
	// What answers the request in the sandbox: its ANSWER, or a data file.
	Text AnswerTo(const Text &request);
	// Who answers the request and who hears that, for the end of a line: ", see sandbox/answers/Gift.cpp:9 and client/store/Gift.cpp:12".
	Text PlacesOf(const Text &request);
	// Where the source of that class has the call, such as "CloseWindow()".
	std::vector<Text> CallsBy(const Class &owner, const Text &call);
	// Where that class shows and hides a part.
	Text SwitchOf(const Class &owner, const Text &part);
}
}
