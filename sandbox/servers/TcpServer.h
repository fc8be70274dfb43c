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
	struct Client {
		// CLOSING ends the connection once everything is sent. Between NEW and LOGGED_IN the game server sends the seed of its cipher.
		enum class State { NEW, HAS_SEED, LOGGED_IN, CLOSING };

		int socket;
		Text received, toSend;
		State state = State::NEW;
		bool isHeartbeatUnanswered = false;
		// None for a client that gets all at once.
		std::optional<double> maxBytesPerSecond = std::nullopt;
		// The client gets nothing more until then, since `maxBytesPerSecond` is used up.
		double usedUpTime = 0;
	};
	using Clients = std::list<Client>;

	virtual void OnConnect(Client &) {}
	// Takes complete requests out of `received`.
	virtual void OnReceive(Client &client) = 0;

	Clients clients;

private:
	bool Exchange(Client &client);

	int listener, port;
};
}
