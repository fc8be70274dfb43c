// Win effects of the cloud machine: the hare hops, the teapot pours, letters ride on clouds.
#pragma once

#include "WinEffects.h"

namespace NS_SLOTS {
class ZavovizivavEffectMgr : public WinEffects {
	Spine SpineFor(int code) const override;
};
}
