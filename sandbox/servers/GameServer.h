#pragma once

#include "NetCoder.h"
#include "TcpServer.h"
#include "Sandbox.h"

namespace Rivu {
// The game server behind a real socket. There is one player: who comes later takes the line over from the one before.
class GameServer : public TcpServer {
public:
	explicit GameServer(Obj<Sandbox> server = New<Sandbox>(), int port = 0);

	void Update();
	Sandbox &Server() { return *server; }
	// Hears everything and says nothing more, heartbeats included, as after a lost connection.
	bool isSilent = false;

private:
	void OnCome(Guest &guest) override;
	void OnHear(Guest &guest) override;
	void Say(const Json &message);
	void Greet();

	int visits = 0;
	bool isGreeted = true;
	NetCoder coder;
	Obj<Sandbox> server;
};
}
