/*
 * Scales its node at layout by screen width over design width, kept within 1 and 1.2.
 */
#include "BetweenCannons.h"

#include "client/View.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
void BetweenCannons::OnLayout() { node->localScale = {Scale(), Scale(), 1}; }

float BetweenCannons::Scale()
{
	constexpr float LARGEST = 1.2f;
	return clamp(Position::SizeUI().x / Position::DESIGN_SIZE.x, 1.f, LARGEST);
}

REFLECT(BetweenCannons, Component) {}
}
