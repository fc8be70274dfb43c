// Requests of the lucky strike, a page in Lua.
#pragma once

namespace Rivu::NetSender {
void LuckyStrikeDraw(int times);
void BuyLuckyStrikeStones(int count);
void OpenLuckyStrikeBox(int index);
}
