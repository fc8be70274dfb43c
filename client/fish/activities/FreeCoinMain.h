// Coins for nothing: some whenever a time has run out, more by a die and by a wheel after some of these.
#pragma once

#include "Countdown.h"

namespace Rivu {
// Shows what was won.
class FreeCoinMain : public Component {
public:
	void OnStart() override;
	void OnReward(Args);
};

// One of the three ways to them.
class FreeCoinSource : public Component {
public:
	void OnStart() override { Show(); }
	void OnInfo(Args) { Show(); }
	void OnClickGetReawrd();

	// The button, and what stands there until it is time.
	Ref<Node> btnGo, counterGo;
	// The other two ways, which rest for a moment.
	List<Ref<Button>> others;

protected:
	virtual void Show() = 0;
	virtual int Type() const = 0;

private:
	void Release();
};

class FreeCoinMoney : public FreeCoinSource {
public:
	void Ask();

	Ref<Countdown> seconds;
	Ref<Label> gainText;

protected:
	void Show() override;
	int Type() const override;
};

// Comes after so many collections as it has marks.
class FreeCoinBonusSource : public FreeCoinSource {
public:
	List<Ref<Node>> countersGo;

protected:
	void Show() override;
	virtual int Done() const = 0;
};

class FreeCoinDice : public FreeCoinBonusSource {
protected:
	int Type() const override;
	int Done() const override;
};

class FreeCoinRoulette : public FreeCoinBonusSource {
protected:
	int Type() const override;
	int Done() const override;
};

// The same wheel on a page of scripts.
class WarcraftFreeCoinRoulette : public FreeCoinRoulette {};
}
