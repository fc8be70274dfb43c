/*
 * Repeats a request while a screen waits for its answer, and leads back when the wait grows too
 * long or the back key is pressed.
 */
#include "Patience.h"

#include "BackKey.h"
#include "MessageTip.h"
#include "View.h"

namespace Rivu {
namespace {
	constexpr float ASKS_EVERY = 6, LONGEST = 25;
}

void Patience::Wait(Ref<Node> screen, const Callback<void()> &ask, const Callback<void()> &back, const Text &word)
{
	// A screen has one wait at a time: the new one replaces the old.
	End(screen);
	Ref<Patience> patience = screen->Add<Patience>();
	patience->ask = ask;
	patience->back = back;
	patience->word = word;
	// Ask runs at 6, 12, 18 and 24 seconds, and GiveUp ends the wait at 25.
	patience->CallEvery(&Patience::Ask, ASKS_EVERY, ASKS_EVERY);
	patience->CallIn(&Patience::GiveUp, LONGEST);
	BackKey::RegisterBackKey({patience.Get(), &Patience::GiveUp});
}

void Patience::End(Ref<Node> screen)
{
	if(Ref<Patience> patience = screen->Get<Patience>())
		DestroyNow(patience);
}

void Patience::OnDestroy()
{
	BackKey::DelBackKey({this, &Patience::GiveUp});
	ask = back = nullptr;
}

void Patience::Ask()
{
	Log::Warning("No answer yet for " + node->name);
	ask();
}

// The word is said on the screen that he comes to.
void Patience::GiveUp()
{
	// Copied first, because OnDestroy clears back.
	Callback<void()> lead = back;
	MessageTip::TellNext(word);
	Destroy(Ref<Patience>(this));
	lead();
}

REFLECT(Patience, Component) {}
}
