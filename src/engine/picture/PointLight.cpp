/*
 * Enters each light in Picture's list when it is made and takes it out when it is destroyed, so
 * the list's last entry is the newest one left.
 */
#include "engine/picture/PointLight.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/picture/Picture.h"

namespace engine {

ENGINE_FIELDS(PointLight, color, intensity, range)

PointLight::PointLight() { Game::Current().picture->lights.push_back(this); }
PointLight::~PointLight() { std::erase(Game::Current().picture->lights, this); }

}  // namespace engine
