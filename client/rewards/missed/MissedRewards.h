#pragma once

#include "LastVisit.h"
#include "client/rewards/Reconciliation.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Shows each paid reward once, even when its message was lost with the connection, or the game was closed meanwhile.
//
// The server sends the total of all gains with each change of the balance. The client counts beside it what the player has been shown.
// Stakes and shots are in neither total.
//
// 1. A gain without a message stands in GainLedger, and on the disk (LastVisit). Its message removes it again,
//    whichever of the two arrives first.
// 2. A missing answer, a lost connection, leaving a running game, or a gain without any open request starts a Reconciliation,
//    which lasts some seconds, as messages may be late.
// 3. Gains that still have no message are then shown as a reward; paid orders are delivered.
class MissedRewards : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnScene(int);
	void OnBalance();
	void OnAnswerMissed();
	void OnLogout();

	// Another device has logged in, and shows all gains from now on.
	static void ForgetAfterTakeover();
	// Connected: the login begins.
	static void OnConnected();
	// The player's last two logins, in seconds of the server's clock.
	struct LoginTimes {
		int64_t before = 0, now = 0;
	};

	static void OnLogin(LoginTimes login);

	// Call this when an answer that pays is missing.
	static void RecoverAll();

private:
	struct Tracking {
		LastVisitFile file;
		// The balance of coupons before any open order.
		int coupons = 0;
	};

	struct State {
		bool wasOnline = false, wasAtTable = false;
		// The cause of the last unfinished reward.
		Text cause;
		// When this device has logged in last, in seconds of the server's clock.
		int64_t serverLoginTime = 0;
		// None until the balance is known.
		std::optional<Tracking> tracking;
	};

	// Called with the first balance after a login.
	static void StartTracking();
	static void StopTracking();
	// After all answers have come: a gain without one was missed.
	static void ReconcileNewlyMissed();
	static void ReconcileAll(Reconciliation::Scope scope = Reconciliation::ALL);
	// For the comparison that has just begun.
	static void RequestBalance();
	static bool HasUnfinished();
	static Text CurrentCause();
	// Whether late messages have had enough time to arrive.
	static bool HasWaited();
	void ShowMissed();
	void SaveVisit();

	// Beside it, GameReward reads the `reconciliation` that runs.
	static inline PerPlayer<State> state;
	// Of the login that runs. Not in the State, which the login of another player resets.
	static inline std::optional<Time::Moment> loginStartTime;
};
}
