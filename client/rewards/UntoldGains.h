#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// Whatever was paid is told once, also when its answer never came: the connection was lost, or the game was closed meanwhile.
// From when something that pays is asked for, whatever grows without a word is counted, and kept on the disk as well. Most
// answers come, and that was all. When one does not, or the connection is lost, the server has to tell purse and bag anew; what
// has grown by then is shown as a reward, and an order that was paid is delivered.
class UntoldGains : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnScene(int);
	void OnPurse(Args);
	void OnBag(Args);
	void OnAnswerMissed(Args);
	// Another device has taken over, and tells all that comes.
	static void Forget();
	// An answer that pays has not come.
	static void AskForAll();
	// Who delivers orders that were paid when no word of them has come: false when there is none.
	using Deliver = bool (*)(const Json &come, bool areCouponsGone);
	static bool AskFirst(Deliver deliver) { return deliverOrders = deliver; }

private:
	// Nobody knows what was paid, or only whether an order was, until the server has told purse and bag anew and late answers
	// have had their time.
	enum Doubt { NONE, ORDER, ALL };
	struct State {
		bool isPurseKnown = false, isBagKnown = false, wasOnline = false, isAtTable = false;
		Doubt doubt = NONE;
		bool awaitsPurse = false, awaitsBag = false;
		int64_t since = 0;
		// The text that says what it is for.
		Text cause = "string_untold";
		// Before anything was bought.
		int32_t coupons = 0;
		Json before;
		Text file, kept;
	};
	static void Begin();
	static void DoubtAll();
	static void AskForPurse();
	static bool IsUnderWay();
	void Keep();
	void Recall(bool isPurse);
	void Tell();

	static inline PerPlayer<State> state;
	static inline Deliver deliverOrders = nullptr;
};
}
