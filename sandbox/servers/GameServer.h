#pragma once

#include "NetCoder.h"
#include "TcpServer.h"
#include "Sandbox.h"

namespace Rivu {
// The game server behind a real socket. There is one player: who comes later and says who he is takes the line over from the one
// before. That is the authorCode of his first request, where there is a key.
class GameServer : public TcpServer {
public:
	explicit GameServer(Obj<Sandbox> server = New<Sandbox>(), int port = 0, Text key = "");

	void Update();
	Sandbox &Server() { return *server; }
	// Hears everything and says nothing more, as after a lost connection; the last heartbeat is answered when it speaks again.
	bool isSilent = false;

private:
	void OnCome(Guest &) override { Greet(); }
	void OnHear(Guest &guest) override;
	void Say(const Json &message);
	void Greet();
	bool Know(Guest &guest, const Json &request);
	Guest *Player();

	int visits = 0;
	bool hasBeat = false, isHangingUp = false;
	NetCoder coder;
	Obj<Sandbox> server;
	Text key;
};
}
