#pragma once

namespace Rivu {
// Tells the server that the game is there, and notices when the server falls silent.
class Heartbeat {
public:
	// A new connection.
	void Begin();
	void SendWhenDue();
	void OnAnswer();
	bool IsNetworkWeak() const;
	bool IsServerLost() const;

private:
	// Real time: the server's clock does not skip the excess of long frames.
	double lastSendRealTime = 0;
	// Game time: a pause in which the game sent nothing is not the server's silence.
	double lastHeartbeatTime = 0;
};
}
