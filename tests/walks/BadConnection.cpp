/*
 * Plays the steps of a walk over a connection with one chosen kind of fault, then checks that the
 * player finds the way home and has the right wallet. Use sets the faults, and Prepare has to see
 * all steps before TryStep plays them one by one, since it picks the step for midnight and notes
 * whether there are taps. RepairAndCheck returns to a good connection first, so that it finds
 * lasting damage and not mere delay.
 */
#include "BadConnection.h"

#include "Walk.h"
#include "client/View.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/system/Input.h"
#include "sandbox/NetworkFaults.h"

using namespace std;

namespace Rivu {
namespace {
	const char *NameOf(BadConnection::Kind kind)
	{
		switch(kind) {
			case BadConnection::Kind::NONE: return "";
			case BadConnection::Kind::TWICE: return "twice";
			case BadConnection::Kind::LATE_COPIES: return "copies";
			case BadConnection::Kind::LATE: return "late";
			case BadConnection::Kind::LOSSY: return "lossy";
			case BadConnection::Kind::MIDNIGHT: return "midnight";
			case BadConnection::Kind::CUT: return "cut";
			case BadConnection::Kind::PATIENT: return "good";
		}
	}

	bool IsAtHome() { return ActiveScene() == "lobby" || ActiveScene() == "slotsHall"; }

	// The index of the step that has last pressed something: this one, or one before it.
	size_t LastPress(const vector<Text> &steps, size_t index)
	{
		// Stops at step 0 even if that is no press, so the result is always a valid index for a
		// walk that has steps.
		while(index > 0 && !steps[index].starts_with("tap") && !steps[index].starts_with("hold fish"))
			--index;
		return index;
	}
}

optional<BadConnection::Kind> BadConnection::KindByName(const Text &name)
{
	using enum Kind;
	for(Kind known : {NONE, TWICE, LATE_COPIES, LATE, LOSSY, MIDNIGHT, CUT, PATIENT}) {
		if(name == NameOf(known))
			return known;
	}
	return nullopt;
}

void BadConnection::Use(Kind newKind)
{
	constexpr double COPY_DELAY_SECONDS = 5, ANSWER_DELAY_SECONDS = 20;
	kind = newKind;
	// The calls below also switch off what the kind before had set. Losses stay off even for
	// LOSSY, until BeginLosses is called.
	walk.server->line.SetEcho(kind == Kind::TWICE);
	NetworkFaults::RepeatAnswers(kind == Kind::LATE_COPIES ? COPY_DELAY_SECONDS : 0);
	NetworkFaults::DelayAnswers(kind == Kind::LATE ? ANSWER_DELAY_SECONDS : 0);
	NetworkFaults::LoseOneIn(0);
	NetworkFaults::RestartLosses();
}

void BadConnection::BeginLosses() const
{
	constexpr unsigned LOSES_ONE_IN = 5;
	if(kind == Kind::LOSSY)
		NetworkFaults::LoseOneIn(LOSES_ONE_IN);
}

void BadConnection::Prepare(const vector<Text> &steps)
{
	hasTapped = ranges::any_of(steps, [](const Text &step) { return step.starts_with("tap"); });

	vector<size_t> playedSteps;
	for(size_t i = 0; i < steps.size(); ++i) {
		if(Walk::IsPlayed(steps[i]))
			playedSteps.push_back(i);
	}
	// The middle one of the played steps: with 1, 2, 5 and 7 it is 4 / 2 = 2, the third entry, so
	// step 5.
	midnightStep = playedSteps.empty() ? 0 : playedSteps[playedSteps.size() / 2];
}

bool BadConnection::EndsAt(const Text &step) const
{
	// The name may stand anywhere in the step, so one step can end the walk for several kinds.
	return HasPatience() && step.starts_with("ends over ") && step.find(NameOf(kind)) != Text::npos;
}

// While a step fails, the last tap is repeated, and windows that cover the wanted node are closed.
void BadConnection::TryStep(const vector<Text> &steps, size_t index)
{
	constexpr double TIMEOUT_SECONDS = 100;
	constexpr double TAP_AGAIN_SECONDS = 25;
	constexpr double COVERED_SECONDS = 6;
	const Text &step = steps[index];
	// A step with faults of its own would end those of this connection.
	if(regex_match(step, regex("(echo|lose) .+")))
		return;

	// Messages are lost only from the first tap on: a player who never arrives cannot play at all.
	if(step.starts_with("tap"))
		BeginLosses();
	// Stands before the loop, so that the clock moves once however often the step is repeated.
	if(kind == Kind::MIDNIGHT && index == midnightStep)
		walk.MoveToMidnight();

	const double startTime = Time::RealTime();
	double lastPressTime = startTime;
	for(;;) {
		try {
			walk.Step(step);
			return;
		}
		catch(const Error &e) {
			// Looked at only after a failed attempt, so a step that succeeds late still counts.
			// The error thrown on is that of the latest attempt.
			if(Time::RealTime() - startTime > TIMEOUT_SECONDS)
				throw;
			walk.Advance(1);

			const bool isCovered = dynamic_cast<const CoveredError *>(&e);
			// A covering window has six seconds to go away by itself before the back key is
			// pressed.
			if(isCovered && Time::RealTime() - startTime > COVERED_SECONDS && Popup::IsAnyOpen()) {
				Input::PressBack();
				walk.Advance(2);
			}

			const size_t lastPress = LastPress(steps, index);
			// A step that is itself the press is repeated by the loop anyway. For any other, the
			// press before it is repeated when more than 25 seconds have passed since the last
			// time. The time is noted before the attempt, so a failed one has to wait as well.
			if(lastPress != index && Time::RealTime() - lastPressTime > TAP_AGAIN_SECONDS) {
				lastPressTime = Time::RealTime();
				try {
					walk.Step(steps[lastPress]);
				}
				catch(const Error &) {
				}
			}
		}
	}
}

BadConnection::Damage BadConnection::RepairAndCheck()
{
	// Has to be read before Use replaces the kind.
	const bool wasLossy = kind == Kind::LOSSY;
	Use(Kind::PATIENT);
	if(!Me::userId())
		return {};

	// A walk without taps is not searched for a way home, and never counts as stuck.
	Damage damage{.isStuck = hasTapped && !FindsHome()};
	if(damage.isStuck)
		damage.description = "FAULT there is no way home: " + walk.OnTheScreen() + "; ";

	// Loading the scene again shows the player what lost messages have kept from him.
	if(wasLossy && IsAtHome())
		LoadScene(ActiveScene());
	if(!IsWalletSettledInTime()) {
		// Both lists have the same order, so conch, the third number, stands against the account's
		// coupons.
		const Account &account = walk.server->account;
		damage.description += "FAULT the wallet reads " + to_string(HandlerPlayerProperty::gold()) + ", " +
			to_string(HandlerPlayerProperty::diamond()) + ", " + to_string(HandlerPlayerProperty::conch()) + ", the account " +
			to_string(account.Coins()) + ", " + to_string(account.Count(CurrencyId::DIAMONDS)) + ", " +
			to_string(account.Count(CurrencyId::COUPONS));
	}
	return damage;
}

// Presses buttons that lead away and the back key, and now and then any other button.
bool BadConnection::FindsHome()
{
	constexpr size_t TRIES = 160;
	// The whole name has to match, in any case: btnClose and GetRewardBtn do, closeBtn does not,
	// as btn or get must come first.
	const regex away("(btn|get).*(close|back|ok|leave|collect|reward).*", regex::icase);
	for(size_t i = 0; i < TRIES; ++i) {
		vector<pair<Ref<Node>, Vec2>> buttons = walk.Buttons();
		if(!buttons.empty() && !Popup::IsAnyOpen() && IsAtHome())
			return true;

		auto leading = ranges::find_if(buttons, [&](const auto &button) { return regex_match(button.first->name, away); });
		// Of each four tries, the first two tap a leading button, the third presses back, and the
		// fourth taps the buttons in turn: with 5 buttons, try 27 takes index 27 / 4 % 5 = 1. Back
		// is also pressed when the button for a try is missing.
		if(leading != buttons.end() && i % 4 < 2)
			walk.finger.TapAt(leading->second);
		else if(i % 4 == 3 && !buttons.empty())
			walk.finger.TapAt(buttons[i / 4 % buttons.size()].second);
		else
			Input::PressBack();
		walk.Advance(1.5f);
	}
	return false;
}

bool BadConnection::IsWalletSettledInTime()
{
	constexpr float TIMEOUT_SECONDS = 200;
	try {
		// Wait throws when the time is up. That becomes false here, so that RepairAndCheck can
		// report the numbers instead of ending with an error.
		walk.Wait([this] { return walk.IsWalletSettled(); }, TIMEOUT_SECONDS);
		return true;
	}
	catch(const Error &) {
		return false;
	}
}
}
