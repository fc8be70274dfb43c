/*
 * Keeps a list of living objects, which enter and leave it by themselves, and renews them for
 * another player.
 */
#include "OnePlayer.h"

#include "Listen.h"

using namespace std;

namespace Rivu {
vector<OfOnePlayer *> &OfOnePlayer::Known()
{
	static vector<OfOnePlayer *> known;
	return known;
}

OfOnePlayer::OfOnePlayer() { Known().push_back(this); }

OfOnePlayer::~OfOnePlayer()
{
	if(isKnown)
		erase(Known(), this);
}

void OfOnePlayer::Forget()
{
	// Renew must not create or destroy listed objects: that would change the list under this loop.
	for(OfOnePlayer *kept : Known())
		kept->Renew();
}

LISTEN("evt_other_player", Args) { OfOnePlayer::Forget(); }
}
