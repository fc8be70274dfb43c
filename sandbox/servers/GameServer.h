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
	// Hears everything and says nothing more, as after a lost connection; the last heartbeat is answered when it speaks again.
	bool isSilent = false;

private:
	void OnCome(Guest &guest) override;
	void OnHear(Guest &guest) override;
	void Say(const Json &message);
	void Greet();

	int visits = 0;
	bool isGreeted = true, hasBeat = false, isHangingUp = false;
	NetCoder coder;
	Obj<Sandbox> server;
};
}
