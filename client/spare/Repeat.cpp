/*
 * Delays a node's appearance, or sends out copies of it at a steady pace, through timed calls that
 * arm the next one themselves.
 */
#include "Repeat.h"

#include "client/View.h"

namespace Rivu {
void Delay::OnStart()
{
	node->SetActive(false);
	CallIn(&Delay::DelayFunc, delayTime);
}

void Repeat::OnStart()
{
	CallIn(RepeatForever ? &Repeat::RepeatForeverFunc : &Repeat::RepeatFunc, StartDelayTime);
	node->SetActive(false);
}

void Repeat::RepeatFunc()
{
	// With a RepeatTime of 4, the counter runs from 0 to 3; the fifth call returns here and arms
	// no further one.
	if(repatCounter >= RepeatTime)
		return;
	node->SetActive(true);
	Copy();
	++repatCounter;
	CallIn(&Repeat::RepeatFunc, InvokeTime);
}

void Repeat::RepeatForeverFunc()
{
	Copy();
	node->SetActive(true);
	CallIn(&Repeat::RepeatFunc, InvokeTime);
}

void Repeat::Copy()
{
	Ref<Node> copy = Instantiate(node, node->Parent());
	// The copy carries this component too and must not start making copies of its own.
	copy->Get<class Repeat>()->SetEnabled(false);
	Destroy(copy, DestoryTime);
}

REFLECT(Delay, Component) { FIELDS(delayTime); }
REFLECT(class Repeat, Component) { FIELDS(RepeatForever, RepeatTime, InvokeTime, StartDelayTime, DestoryTime); }
}
