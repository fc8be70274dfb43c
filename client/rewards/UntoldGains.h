#pragma once

#include "Component.h"
#include "LastVisit.h"
#include "PerPlayer.h"

namespace Rivu {
// Whatever was paid is told once, also when its answer never came: the connection was lost, or the game was closed meanwhile.
//
// The server says with each change how much it has given him in all, and what he has been told of is counted beside it. His stakes and
// shots are in neither, however they come back.
//
// 1. What comes without a word stands in GainLedger, and is kept on the disk as well (LastVisit). Its word takes
//    it away again, whichever of them comes first.
// 2. When an answer that pays does not come, when the connection is lost, when he leaves what still plays, and when something stands
//    there though nothing is asked for, there is a doubt, and it has some seconds more.
// 3. What has come without a word by then is shown as a reward; an order that was paid is delivered.
class UntoldGains : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnScene(int);
	void OnPurse(Args);
	void OnAnswerMissed(Args);
	void OnLogout(Args);
	// Another device has taken over, and tells all that comes.
	static void Forget();
	// The server has let him in, and tells when it had done so before, in seconds of its clock.
	static void OnLogin(int64_t before, int64_t now);
	// An answer that pays has not come.
	static void AskForAll();
	// Who delivers orders that were paid when no word of them has come, and tells what they have brought.
	using Deliver = void (*)(const Json &come, bool areCouponsGone);
	static bool AskFirst(Deliver deliver) { return deliverOrders = deliver; }

private:
	// Nobody knows what was paid, or only whether an order was.
	struct Doubt {
		enum { NONE, ORDER, ALL } about = NONE;
		// The text that says what it was for.
		Text cause;
		// The server has yet to tell it, and since when it has; late answers have some time more.
		bool awaitsPurse = false;
		int64_t since = 0;
	};
	struct State {
		bool isPurseKnown = false, wasOnline = false, wasAtTable = false;
		Doubt doubt;
		// Before anything was bought.
		int32_t coupons = 0;
		// What was under way last.
		Text cause;
		// When this device was let in last.
		int64_t came = 0;
		// Where it is kept, and what stands there.
		Text file, kept;
	};
	// The purse is heard for the first time.
	static void Begin();
	static void Settle();
	static void DoubtAll();
	static void AskForPurse();
	static bool IsUnderWay();
	static Text CauseNow();
	static bool IsTold();
	void Tell();
	void Keep();

	static inline PerPlayer<State> state;
	static inline Deliver deliverOrders = nullptr;
};
}
