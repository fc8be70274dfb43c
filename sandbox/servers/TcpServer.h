#pragma once

#include "engine/core/Texts.h"

#include <list>

namespace Rivu {
// A port for connections from this machine. Nothing blocks: each Update receives what has come and sends what can go,
// so the server runs in a frame loop as well as in a program of its own.
class TcpServer {
public:
	// 0 takes any free port.
	explicit TcpServer(int wantedPort = 0);
	virtual ~TcpServer();
	TcpServer(const TcpServer &) = delete;

	int PortNumber() const { return port; }
	void Update();
	bool HasClients() const { return !clients.empty(); }
	// Closes all connections without sending what waits.
	void CloseAll();

protected:
	struct Throttle {
		double bytesPerSecond;
		// Nothing more can be sent until then.
		double busyUntil;
	};

	struct Client {
		int socket;
		Text received{}, toSend{};
		// The connection ends once everything is sent.
		bool isClosing = false;
		// None for a client that gets all at once.
		std::optional<Throttle> throttle = {};
	};

	virtual void OnConnect(Client &) {}
	virtual void OnDisconnect(Client &) {}
	// When too many come, the oldest one that may be dropped is disconnected.
	virtual bool MayBeDropped(const Client &) const { return true; }
	// Takes complete requests out of `received`.
	virtual void OnReceive(Client &client) = 0;

	std::list<Client> clients;

private:
	bool Exchange(Client &client);
	void Disconnect(Client &client);

	int listener, port;
};
}
