/*
 * Pressing a chest raises ChestPressed with its place, rank and content, while a separate button
 * handler only reports the look to the analytics.
 */
#include "SeasonChests.h"

#include "Competitionbi.h"
#include "client/View.h"
#include "client/core/Raise.h"

namespace Rivu {
void competitionCustomReward::OnPointerDown(const Pointer &)
{
	Raise(ChestPressed{.position = node->WorldPos(), .rank = Id, .content = content});
}

void Competitoncustomrewarditem::OnBtn() { Competitionbi::previewBoxRewardBI(); }

REFLECT(competitionCustomReward, Component) { FIELDS(Id); }
REFLECT(Competitoncustomrewarditem, Component) { METHODS(OnBtn); }
}
