// How symbols win among the clouds: the hare hops, the teapot pours, letters ride on their clouds.
#pragma once

#include "WinEffects.h"

namespace NS_SLOTS {
class ZavovizivavEffectMgr : public WinEffects {
	Spine SpineFor(int code) const override;
};
}
