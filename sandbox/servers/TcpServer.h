#pragma once

#include "Texts.h"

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
		enum class Login { NONE, HAS_SEED, DONE };

		int socket;
		Text received, toSend;
		// Closed once everything is sent.
		bool isClosing = false;
		// For servers with a login. The first message to a client is the seed of the cipher.
		Login login = Login::NONE;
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
