#pragma once

namespace Engine::Log {
// What is added to a warning: who has asked for what is not there. Only programs for developers find that out.
extern std::string (*findAsker)(const std::string &warning);
}
