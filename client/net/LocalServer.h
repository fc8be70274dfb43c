#pragma once

#include "Json.h"
#include "Shared.h"
#include "Vec.h"

namespace Rivu {
// A server inside the program, for tests and for tables without a connection. The base class ignores all requests.
class LocalServer : public Shared {
public:
	virtual void OnRequest(const Json &) {}
	virtual void OnFire(int /*seatId*/, int /*weaponId*/, Vec2 /*aim*/, int /*bulletId*/) {}
	virtual void OnCatch(int /*seatId*/, int /*bulletId*/, int /*weaponId*/, int /*fishId*/, Vec2 /*dir*/) {}
	// Called once per frame; sends messages with NetCenter::Deliver.
	virtual void Update() {}
};
}
