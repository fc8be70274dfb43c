// The requests of the shark hunt, which has rankings by all hits and by the best hit, and gives torpedoes for coupons that were bought
// during it.
#pragma once

namespace Rivu::NetSender {
// Fires 1 or 10 torpedoes.
void HuntShark(int times);
void RequestSharkHunt();
void RequestSharkDamageRanking();
void RequestSharkHitRanking();
void RequestTorpedoGift();
void ClaimTorpedoGift();
}
