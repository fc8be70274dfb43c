#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// Whatever was paid is told once, also when its answer never came: the connection was lost, or the game was closed meanwhile.
// While something that pays is under way, what the player knows of his purse and bag is kept, on the disk as well. When the
// server has told both anew, what has grown without a word is shown as a reward, and an order that was paid is delivered.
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
	struct State {
		bool isPurseKnown = false, isBagKnown = false, wasOnline = false, isUnderWay = false;
		// Nobody knows what was paid, until the server has told them anew and late answers have had their time.
		bool isInDoubt = false, awaitsPurse = false, awaitsBag = false;
		int64_t since = 0;
		// Before anything was bought.
		int32_t coupons = 0;
		Json before;
		Text file, kept;
	};
	static void Begin();
	static void Doubt();
	void Keep();
	void Recall(bool isPurse);
	void Tell();

	static inline PerPlayer<State> state;
	static inline Deliver deliverOrders = nullptr;
};
}
