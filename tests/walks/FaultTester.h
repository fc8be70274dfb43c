#pragma once

#include "sandbox/NetworkFaults.h"
#include "tests/stage/Stage.h"

namespace Rivu {
// Finds out where a player would be stuck when the server's answers are lost, late or spoilt. The tester looks for routes by itself: a
// route ends with a button that asks the server for something, at a place or in a window that opens there, or with a window that waits for
// a message. A first visit over a good connection tells what the server answers and what the player sees. When an answer is spoilt, the
// player must read a message within ten seconds, and find a button to press within 25. When the answers come again, he must get to see the
// same as on the first visit.
class FaultTester {
public:
	struct Route {
		Text place;
		// The buttons to press one after the other, as paths; "open ui_shop/shop" for a window. The last one asks the server.
		std::vector<Text> steps;
		std::set<Text> answers;
		// The scene and the windows to which it leads.
		Text screen;
		// The texts that stand there on each visit.
		std::set<Text> texts;
		// Faults that show although all answers come.
		Text trouble;

		Text Name() const;
	};

	// Finds the routes of a place whose names contain `namePart`.
	FaultTester(Stage &stage, Text pictures, Text place, Text namePart = "");

	std::optional<Route> Next();
	// Returns what is wrong when the answer is spoilt, or an empty text.
	Text Try(const Route &route, const Text &answer, NetworkFaults::Fault fault);

private:
	struct RouteVisit;

	void Add(const std::vector<Text> &before, const std::vector<Text> &names);
	// Takes the route over a good connection, and notes where it leads.
	void Learn(Route &route);
	Text TryUnguarded(const Route &route, const Text &answer, NetworkFaults::Fault fault);

	Stage &stage;
	Text pictures, place, namePart;
	std::deque<Route> untriedRoutes;
	// The names of all routes that were found, also of those that were tried.
	std::set<Text> knownNames;
	std::vector<Route> routes;
	// Messages that the server sends without a request.
	std::set<Text> pushedMessages;
};
}
