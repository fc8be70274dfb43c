#pragma once

#include "WinEffects.h"

namespace NS_SLOTS {
// Win effects of Moon Rabbit: the hare hops, the teapot pours, letters ride on clouds.
class ZavovizivavEffectMgr : public WinEffects {
	SpineTemplate SpineFor(int code) const override;
};
}
