// Free coins: a small amount after each countdown, and a die and a wheel after several of these.
#pragma once

#include "client/luck/FreeCoinBonus.h"
#include "client/net/PendingRequest.h"
#include "client/ui/widgets/Countdown.h"

namespace Rivu {
// Shows the coins that were won.
class FreeCoinMain : public Component {
public:
	void OnStart() override;
	void OnReward();
};

// One of the three sources of free coins.
class FreeCoinSource : public Component {
public:
	void OnStart() override { Show(); }
	virtual void Show() = 0;
	void OnClickGetReward() { Run(&FreeCoinSource::Claim); }

	Ref<Node> btnGo;
	// The countdown that is shown until the button is ready.
	Ref<Node> counterGo;
	// The buttons of the other two sources, disabled until the server has answered for this one.
	SharedList<Ref<Button>> others;

protected:
	virtual FreeCoinBonus::Type Type() const = 0;

private:
	Routine Claim();
	void SetOthersInteractable(bool on);

	PendingRequest request;
};

// The coins after each countdown.
class FreeCoinMoney : public FreeCoinSource {
public:
	Ref<Countdown> seconds;
	Ref<Label> gainText;

protected:
	void Show() override;
	FreeCoinBonus::Type Type() const override;

private:
	void SendRequest();
};

// Ready after as many claims as `countersGo` has marks.
class FreeCoinBonusSource : public FreeCoinSource {
public:
	// A mark for each claim of the coins.
	SharedList<Ref<Node>> countersGo;

protected:
	void Show() override;
	virtual int ClaimCount() const = 0;
};

// The die, after a few claims.
class FreeCoinDice : public FreeCoinBonusSource {
protected:
	FreeCoinBonus::Type Type() const override;
	int ClaimCount() const override;
};

// The wheel, after more claims than the die.
class FreeCoinRoulette : public FreeCoinBonusSource {
protected:
	FreeCoinBonus::Type Type() const override;
	int ClaimCount() const override;
};

// The wheel of the free coins on script pages.
class WarcraftFreeCoinRoulette : public FreeCoinRoulette {};
}
