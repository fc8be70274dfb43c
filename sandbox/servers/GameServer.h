#pragma once

#include "TcpServer.h"
#include "client/net/NetCoder.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// The game server behind a real socket. There is one player: a client that logs in takes over from the one before. With a `key`
// it logs in by the authorCode of its first request.
class GameServer : public TcpServer {
public:
	explicit GameServer(Obj<Sandbox> server = New<Sandbox>(), int port = 0, Text key = "");

	void Update();
	Sandbox &Server() { return *server; }
	// A silent server receives requests and sends nothing, as after a lost connection. The last heartbeat is answered afterwards.
	void SetSilent(bool isOn) { isSilent = isOn; }

private:
	void OnConnect(Client &client) override;
	void OnReceive(Client &client) override;
	void OnDisconnect(Client &client) override;
	// Strangers can't keep the player out.
	bool MayBeDropped(const Client &client) const override { return &client != player; }
	void Send(const Json &message);
	// Sends what clients wait for before all else: the seed of the cipher, which is the first message, and answers to heartbeats.
	void SendSignals();
	void LogIn(Client &client, const Json &request);
	void DisconnectPlayer();

	// The client that has logged in.
	Client *player = nullptr;
	std::set<Client *> clientsWithoutSeed;
	int visits = 0;
	bool isSilent = false, hasPendingHeartbeat = false;
	NetCoder coder;
	Obj<Sandbox> server;
	Text key;
};
}
