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
	SendSeed();
	TcpServer::Update();
	server->Update();
	if(exchange(isHangingUp, false))
		CloseAll();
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
		if(!client.isClosing && client.login != Client::Login::DONE)
			client.isClosing = !LogIn(client, json);
		if(client.isClosing)
			continue;

		if(json.At("cmd").ToText() == "heart_beat")
			isHeartbeatUnanswered = true;
		else if(!isSilent)
			server->OnRequest(json);
	}
}

void GameServer::Send(const Json &message)
{
	if(Client *player = Player(); player && !isSilent)
		coder.EncodeForClient(player->toSend, message);
}

// Sends new clients the seed of the coder, always the first message. Clients that have come while the server was silent get it now.
void GameServer::SendSeed()
{
	if(isSilent)
		return;

	for(Client &client : clients) {
		if(client.login == Client::Login::NONE) {
			client.login = Client::Login::HAS_SEED;
			client.toSend = SEED_MESSAGE;
		}
	}

	if(Client *player = Player(); player && isHeartbeatUnanswered) {
		player->toSend += HEARTBEAT_ANSWER;
		isHeartbeatUnanswered = false;
	}
}

bool GameServer::LogIn(Client &client, const Json &request)
{
	if(!key.empty() && request.At("params").At("authorCode").ToText() != key)
		return false;

	if(Client *before = Player())
		before->isClosing = true;

	client.login = Client::Login::DONE;
	isHeartbeatUnanswered = false;
	++visits;
	server->Connect({
		.receive = [this](const Json &message) { Send(message); },
		.getVisitNumber = [this] { return Player() && !isSilent ? visits : 0; },
		.hangUp = [this] { isHangingUp = true; },
	});
	return true;
}

GameServer::Client *GameServer::Player()
{
	auto player = ranges::find_if(clients, [](const Client &client) { return client.login == Client::Login::DONE && !client.isClosing; });
	return player == clients.end() ? nullptr : &*player;
}
}
