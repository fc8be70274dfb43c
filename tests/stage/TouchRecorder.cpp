/*
 * Describes the recorder to reflection as a component without fields.
 */
#include "TouchRecorder.h"

REFLECT(TouchRecorder, Component) {}
