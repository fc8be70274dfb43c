#include "GameServer.h"

using namespace std;

namespace Rivu {
GameServer::GameServer(Obj<Sandbox> server, int port) : TcpServer(port), server(std::move(server)) {}

void GameServer::Update()
{
	Greet();
	TcpServer::Update();
	server->Update();
	if(exchange(isHangingUp, false))
		Cut();
}

// The first word is the seed of all that follows, also for whoever came while nothing was said.
void GameServer::Greet()
{
	if(!isSilent && !guests.empty() && !exchange(isGreeted, true))
		guests.back().waiting = "04d2";
	if(!isSilent && !guests.empty() && exchange(hasBeat, false))
		guests.back().waiting += "0000";
}

void GameServer::OnCome(Guest &guest)
{
	for(Guest &other : guests)
		other.isLeaving = &other != &guest;
	server->mouth = [this](Json message) { Say(message); };
	server->hangUp = [this] { isHangingUp = true; };
	++visits;
	server->visit = [this] { return guests.empty() || isSilent ? 0 : visits; };
	coder.seed = 0x04d2;
	isGreeted = hasBeat = false;
	Greet();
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
	if(!guests.empty() && !isSilent)
		coder.EncodeMessage(guests.back().waiting, message);
}
}
