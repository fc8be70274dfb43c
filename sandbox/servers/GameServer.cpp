/*
 * Connects one player at a time to the sandbox server over TCP. A new client first gets the seed,
 * and its first complete request logs it in, which replaces the player before. Later requests go
 * to the server, whose messages return through Send. While the server is silent, seeds and
 * heartbeat answers are held back until SendSignals may send them.
 */
#include "GameServer.h"

using namespace std;

namespace Rivu {
namespace {
	// The seed of the cipher, as clients get it.
	constexpr const char *SEED = "04d2";
	constexpr const char *HEARTBEAT_ANSWER = "0000";
}

GameServer::GameServer(Obj<Sandbox> server, int port, Text key) : TcpServer(port), server(std::move(server)), key(std::move(key))
{
	coder.seed = NetCoder::DecodeNumber(SEED);
}

void GameServer::Update()
{
	// Heartbeats heard in TcpServer::Update are only marked there; a later SendSignals answers
	// them.
	SendSignals();
	TcpServer::Update();
	server->Update();
}

void GameServer::OnConnect(Client &client)
{
	clientsWithoutSeed.insert(&client);
	SendSignals();
}

void GameServer::OnReceive(Client &client)
{
	while(client.received.size() >= NetCoder::HEADER_BYTES) {
		size_t size = NetCoder::DecodeNumber(client.received.data());
		if(client.received.size() < NetCoder::HEADER_BYTES + size)
			return;

		Text request = client.received.substr(NetCoder::HEADER_BYTES, size);
		client.received.erase(0, NetCoder::HEADER_BYTES + size);
		Json json = coder.DecodeFromClient(request);
		if(&client != player && !client.isClosing)
			LogIn(client, json);
		// The rest is not read: it may be long, and a stranger's.
		if(client.isClosing)
			return client.received.clear();

		// Several heartbeats before the next signal get a single answer. During silence they are
		// remembered, while other requests are dropped.
		if(json.At("cmd").ToText() == "heart_beat")
			hasPendingHeartbeat = true;
		else if(!isSilent)
			server->OnRequest(json);
	}
}

void GameServer::OnDisconnect(Client &client)
{
	// The pointers must not outlast the client. A replaced player no longer equals player, so its
	// disconnect leaves the new one in place.
	clientsWithoutSeed.erase(&client);
	if(player == &client)
		player = nullptr;
}

void GameServer::Send(const Json &message)
{
	if(player && !isSilent)
		coder.EncodeForClient(player->toSend, message);
}

// Clients that have come while the server was silent get it now.
void GameServer::SendSignals()
{
	if(isSilent)
		return;

	// The exchange empties the set, so no client gets the seed twice.
	for(Client *client : exchange(clientsWithoutSeed, {}))
		client->toSend = SEED;
	if(player && exchange(hasPendingHeartbeat, false))
		player->toSend += HEARTBEAT_ANSWER;
}

void GameServer::LogIn(Client &client, const Json &request)
{
	// An empty key lets every client in.
	if(!key.empty() && request.At("params").At("authorCode").ToText() != key) {
		client.isClosing = true;
		return;
	}

	if(player)
		player->isClosing = true;
	player = &client;
	// A heartbeat of the player before must not be answered to the new one.
	hasPendingHeartbeat = false;
	++visits;
	server->line.Connect({
		.receive = [this](const Json &message) { Send(message); },
		.getVisitNumber = [this] { return player && !isSilent ? optional(visits) : nullopt; },
		.disconnect = [this] { DisconnectPlayer(); },
	});
}

// Closes all connections with the next update. They may be in use now.
void GameServer::DisconnectPlayer()
{
	// Without a player, Send adds nothing more to the buffers that are cleared below.
	player = nullptr;
	clientsWithoutSeed.clear();
	for(Client &client : clients) {
		client.isClosing = true;
		client.toSend.clear();
	}
}
}
