#pragma once

#include "Texts.h"

#include <list>

namespace Rivu {
// A port for connections from this machine. Nothing blocks: each Update receives what has come and sends what can go,
// so the server runs in a frame loop as well as in a program of its own.
class TcpServer {
public:
	// 0 takes any free port.
	explicit TcpServer(int port = 0);
	virtual ~TcpServer();
	TcpServer(const TcpServer &) = delete;

	int PortNumber() const { return port; }
	void Update();
	bool HasGuests() const { return !guests.empty(); }
	// Closes all connections without sending what waits.
	void Cut();

protected:
	struct Guest {
		int socket;
		Text heard, waiting;
		// Closed once everything is sent.
		bool isLeaving = false;
		// Whether the first message was sent, and whether the client has logged in. For servers that need it.
		bool isGreeted = false, isKnown = false;
		// At most so many bytes a second, from `since` on.
		double limit = 0, since = 0;
	};
	using Guests = std::list<Guest>;

	virtual void OnCome(Guest &) {}
	// Takes complete requests out of `heard`.
	virtual void OnHear(Guest &guest) = 0;

	Guests guests;

private:
	bool Exchange(Guest &guest);

	int listener, port;
};
}
