#pragma once

#include "Texts.h"

#include <list>

namespace Rivu {
// A port that programs on this machine can knock at, and no others. Nothing here waits: each call of Update
// takes what has come and sends what can go, so it runs in a frame loop as well as in a program of its own.
class TcpServer {
public:
	// Any free port for 0.
	explicit TcpServer(int port = 0);
	virtual ~TcpServer();
	TcpServer(const TcpServer &) = delete;

	int PortNumber() const { return port; }
	void Update();
	bool HasGuests() const { return !guests.empty(); }
	// Ends all connections, as a cut line would.
	void Cut();

protected:
	struct Guest {
		int socket;
		Text heard, waiting;
		// Ended once all that waits has gone.
		bool isLeaving = false;
		// Was spoken to; has said who he is. For servers that ask.
		bool isGreeted = false, isKnown = false;
		// No more than so many bytes a second, from then on.
		double limit = 0, since = 0;
	};
	using Guests = std::list<Guest>;

	virtual void OnCome(Guest &) {}
	// Takes from `heard` what is whole.
	virtual void OnHear(Guest &guest) = 0;

	Guests guests;

private:
	bool Exchange(Guest &guest);

	int listener, port;
};
}
