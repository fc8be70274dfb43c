#pragma once

#include "Json.h"
#include "Shared.h"
#include "Vec.h"

namespace Rivu {
// A server in the same program: for tests, and for tables without a connection. This one says nothing.
class LocalServer : public Shared {
public:
	virtual void OnRequest(const Json &) {}
	virtual void OnFire(int /*seatId*/, int /*weaponId*/, Vec2 /*aim*/, int /*bulletId*/) {}
	virtual void OnCatch(int /*seatId*/, int /*bulletId*/, int /*weaponId*/, int /*fishId*/, Vec2 /*dir*/) {}
	// Once per frame; what it has to say it gives to NetCenter::Deliver.
	virtual void Update() {}
};
}
