#include "GameServer.h"

using namespace std;

namespace Rivu {
GameServer::GameServer(Obj<Sandbox> server, int port, Text key) : TcpServer(port), server(std::move(server)), key(std::move(key))
{
	coder.seed = 0x04d2;
}

void GameServer::Update()
{
	Greet();
	TcpServer::Update();
	server->Update();
	if(exchange(isHangingUp, false))
		Cut();
}

GameServer::Guest *GameServer::Player()
{
	auto player = ranges::find_if(guests, [](const Guest &guest) { return guest.isKnown && !guest.isLeaving; });
	return player == guests.end() ? nullptr : &*player;
}

// The first message to a client is the seed of the coder. A client that came while the server was silent gets it later.
void GameServer::Greet()
{
	if(isSilent)
		return;
	for(Guest &guest : guests)
		if(!exchange(guest.isGreeted, true))
			guest.waiting = "04d2";
	if(Guest *player = Player(); player && exchange(hasBeat, false))
		player->waiting += "0000";
}

bool GameServer::Know(Guest &guest, const Json &request)
{
	if(!key.empty() && request.At("params").At("authorCode").ToText() != key)
		return false;
	if(Guest *before = Player())
		before->isLeaving = true;
	guest.isKnown = true;
	hasBeat = false;
	++visits;
	server->mouth = [this](Json message) { Say(message); };
	server->hangUp = [this] { isHangingUp = true; };
	server->visit = [this] { return Player() && !isSilent ? visits : 0; };
	return true;
}

void GameServer::OnHear(Guest &guest)
{
	while(guest.heard.size() >= NetCoder::HEADER) {
		size_t size = NetCoder::DecodeNumber(guest.heard.data());
		if(guest.heard.size() < NetCoder::HEADER + size)
			return;
		Text request = guest.heard.substr(NetCoder::HEADER, size);
		guest.heard.erase(0, NetCoder::HEADER + size);
		Json json = coder.DecodeRequest(request);
		if(!guest.isLeaving && !guest.isKnown)
			guest.isLeaving = !Know(guest, json);
		if(guest.isLeaving)
			continue;
		if(json.At("cmd").ToText() == "heart_beat")
			hasBeat = true;
		else if(!isSilent)
			server->OnRequest(json);
	}
}

void GameServer::Say(const Json &message)
{
	if(Guest *player = Player(); player && !isSilent)
		coder.EncodeMessage(player->waiting, message);
}
}
