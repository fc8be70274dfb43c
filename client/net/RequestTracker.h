#pragma once

#include "Callback.h"
#include "Json.h"

namespace Rivu {
// Where requests and answers meet. What a player does, he does once, however often he presses and whatever the line says
// twice: while a deed is under way the same one is not sent again, and its answer is heard once, also when a copy comes late.
// Who sends it says that it is one, NetSender::OnceOnly. Questions are always sent, and what the server says of itself is passed
// over only when it is said twice at once.
//
// When a deed stays without an answer nobody knows whether it was done. "evt_answer_missed" tells so, and whoever shows what the
// server knows asks for it again: the player's purses, the scene, the open windows.
class RequestTracker {
public:
	// NetCenter calls these. False: the same deed is under way, or the line says the same once more.
	static bool Begin(const Json &request, bool isDeed);
	static bool Hear(const Text &key, const Json &message);
	static void Update();
	// Questions that nobody has answered are asked again, twice at the most.
	static void Retry(void (*ask)(const Json &));
	// Nothing that was asked before is answered any more.
	static void OnDisconnect();

	// What a request asks for, "game_hitNian"; whether it was sent as a deed, or waits for its answer and is none.
	static Text NameOf(const Json &request);
	static bool IsDeed(const Text &key);
	static bool IsQuestion(const Text &key);

	// Whether that message has come since this player is here.
	static bool HasCome(const Text &key);

	// After a request: when it has been answered, or the line was lost, or nothing came for a while. Then the button works again.
	static void Then(const Callback<void()> &over);
	// Whether the message being heard answers a request, one that is not too old.
	static inline bool isAnswer = false;

	// The scene and the windows where the player is.
	static inline std::vector<Text> (*place)() = nullptr;
	// While a message is heard: it answers what the player has left meanwhile, or what has been answered before. Models take
	// it all the same, but no window opens by it.
	static inline bool isTooLate = false;
};
}
