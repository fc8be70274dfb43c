// The requests of the shark hunt.
#pragma once

namespace Rivu::NetSender {
// The hunt has rankings by all hits and by the best hit, and gives torpedoes for coupons that were bought during it.
void HuntShark(int times);
void RequestSharkHunt();
void RequestSharkHunters();
void RequestSharkBestHits();
void RequestTorpedoGift();
void ClaimTorpedoGift();
}
