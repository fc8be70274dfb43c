// The player's opinion of the game.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu::NetSender {
void SendPraise();
// The numbers of its reasons, and a text.
void SendCriticism(const std::vector<int> &reasons, const Text &suggestion);
}
