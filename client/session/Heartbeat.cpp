/*
 * Keeps two clocks for one connection: when a heartbeat was last sent, and when the server last
 * answered. Begin has to be called for each new connection, or the silence of the former one would
 * count.
 */
#include "Heartbeat.h"

#include "client/net/CommonSender.h"
#include "engine/scene/Time.h"

namespace Rivu {
void Heartbeat::Begin()
{
	lastSendRealTime = Time::RealTime();
	OnAnswer();
}

void Heartbeat::SendWhenDue()
{
	constexpr double PAUSE_SECONDS = 5;
	// Begin sets the send time, so the first heartbeat goes out 5 seconds after it.
	if(Time::RealTime() - lastSendRealTime < PAUSE_SECONDS)
		return;
	lastSendRealTime = Time::RealTime();
	NetSender::SendHeartbeat();
}

void Heartbeat::OnAnswer() { lastHeartbeatTime = Time::GameTime(); }

bool Heartbeat::IsNetworkWeak() const
{
	constexpr double WEAK_SECONDS = 7;
	return Time::GameTime() - lastHeartbeatTime > WEAK_SECONDS;
}

bool Heartbeat::IsServerLost() const
{
	constexpr double LOST_SECONDS = 10;
	// After an answer at second 100, the network counts as weak past 107 and the server as lost
	// past 110.
	return Time::GameTime() - lastHeartbeatTime > LOST_SECONDS;
}
}
