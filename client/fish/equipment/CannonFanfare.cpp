/*
 * Plays stars over the player's seat and, a moment later, a fountain of coins, each with its
 * sound. Both effects are kept in fields so that a new call to Play can remove them early.
 */
#include "CannonFanfare.h"

#include "client/View.h"
#include "client/fish/table/Position.h"
#include "client/ui/windows/UI.h"

namespace Rivu {
namespace {
	// Plays an effect over the player's seat.
	Ref<Node> PlayOverSeat(const char *name, float seconds)
	{
		constexpr Vec2 OFFSET_FROM_SEAT{0, 50};
		Ref<Node> effect = Asset::LoadPrefab(UI::Effect(), "effect", name);
		if(effect) {
			effect->localPos = Position::GetSeatPositionUI(Position::GetOwnRelativeSeat()) + OFFSET_FROM_SEAT;
			Destroy(effect, seconds);
		}
		return effect;
	}
}

void CannonFanfare::Play()
{
	constexpr float STARS_SECONDS = 3, FOUNTAIN_AFTER_SECONDS = 0.8f;
	// Begins anew if the next upgrade follows before the end.
	Destroy(stars);
	Destroy(fountain);
	stars = PlayOverSeat("ui_level_up", STARS_SECONDS);
	if(!stars)
		return;
	// The fountain runs from 0.8 to 4.3 seconds, so it outlasts the stars, which go after 3.
	CallOnceIn(&CannonFanfare::StartCoinFountain, FOUNTAIN_AFTER_SECONDS);
	Audio::PlayEffect("weapon_upgrade");
}

void CannonFanfare::StartCoinFountain()
{
	constexpr float FOUNTAIN_SECONDS = 3.5f;
	fountain = PlayOverSeat("e_jinbi_03", FOUNTAIN_SECONDS);
	Audio::PlayEffect("effect_goldfountain");
}

REFLECT(CannonFanfare, Component) {}
}
