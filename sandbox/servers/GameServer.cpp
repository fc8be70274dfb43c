#include "GameServer.h"

using namespace std;

namespace Rivu {
namespace {
	// The seed of the cipher, and the message by which clients get it.
	constexpr int SEED = 0x04d2;
	constexpr const char *SEED_MESSAGE = "04d2";
	constexpr const char *HEARTBEAT_ANSWER = "0000";
}

GameServer::GameServer(Obj<Sandbox> server, int port, Text key) : TcpServer(port), server(std::move(server)), key(std::move(key))
{
	coder.seed = SEED;
}

void GameServer::Update()
{
	SendSignals();
	TcpServer::Update();
	server->Update();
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
		if(client.state == Client::State::NEW || client.state == Client::State::HAS_SEED)
			LogIn(client, json);
		if(client.state == Client::State::CLOSING)
			continue;

		if(json.At("cmd").ToText() == "heart_beat")
			client.isHeartbeatUnanswered = true;
		else if(!isSilent)
			server->OnRequest(json);
	}
}

void GameServer::Send(const Json &message)
{
	if(Client *player = Player(); player && !isSilent)
		coder.EncodeForClient(player->toSend, message);
}

// Clients that have come while the server was silent get it now.
void GameServer::SendSignals()
{
	if(isSilent)
		return;

	for(Client &client : clients) {
		if(client.state == Client::State::NEW) {
			client.state = Client::State::HAS_SEED;
			client.toSend = SEED_MESSAGE;
		}
		if(exchange(client.isHeartbeatUnanswered, false))
			client.toSend += HEARTBEAT_ANSWER;
	}
}

void GameServer::LogIn(Client &client, const Json &request)
{
	if(!key.empty() && request.At("params").At("authorCode").ToText() != key) {
		client.state = Client::State::CLOSING;
		return;
	}

	if(Client *before = Player())
		before->state = Client::State::CLOSING;
	client.state = Client::State::LOGGED_IN;
	++visits;
	server->Connect({
		.receive = [this](const Json &message) { Send(message); },
		.getVisitNumber = [this] { return Player() && !isSilent ? visits : 0; },
		.hangUp = [this] { HangUp(); },
	});
}

// Closes all connections with the next update. They may be in use now.
void GameServer::HangUp()
{
	for(Client &client : clients) {
		client.state = Client::State::CLOSING;
		client.toSend.clear();
	}
}

GameServer::Client *GameServer::Player()
{
	auto player = ranges::find(clients, Client::State::LOGGED_IN, &Client::state);
	return player == clients.end() ? nullptr : &*player;
}
}
