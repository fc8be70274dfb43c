#pragma once

#include "Door.h"
#include "NetCoder.h"
#include "Sandbox.h"

namespace Rivu {
// The game server behind a real socket. There is one player: who comes later takes the line over from the one before.
class GameDoor : public Door {
public:
	explicit GameDoor(Obj<Sandbox> server = New<Sandbox>(), int port = 0);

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
