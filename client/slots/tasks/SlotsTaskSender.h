// Requests of the tasks at the machines that depend on what is known of them. All others are in SlotsMsgFactory.
#pragma once

namespace NS_SLOTS::SlotsTaskSender {
// The tasks of the daily dash, and its track of rewards.
void RequestDash();
// Views with a countdown call these every second. When it is over they request new tasks, and again after a while.
void RenewDash();
void RenewMissions();
}
