#pragma once

#include "client/net/MsgBase.h"

namespace Rivu {
// A piece of news, as the server sends it.
struct MsgLedData {
	Text action, scope, ts;
	int gameId = 0;
	// A single line, or several with details.
	Text text_shuihu;
	std::vector<Json> text;
	Json param_s = Json::Object();
	void Read(const Json &msg);
	// Whether a player has won much at a slot machine.
	bool IsMachineWin() const;
	// The message as a line of the ticker. Empty if it is not shown.
	Text ToLine() const;
};
}
