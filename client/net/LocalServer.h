#pragma once

#include "ShotReport.h"
#include "engine/core/Json.h"
#include "engine/core/Shared.h"

namespace Rivu {
// A server inside the program, for tests and for tables without a connection. The base class ignores all requests.
class LocalServer : public Shared {
public:
	virtual void OnRequest(const Json &) {}
	virtual void OnShot(const ShotReport &) {}
	virtual void OnHit(const HitReport &) {}
	// Called once per frame; sends messages with NetCenter::Deliver.
	virtual void Update() {}
};
}
