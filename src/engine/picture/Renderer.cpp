/*
 * Enters each renderer in Picture's list when it is made; the kernel, not a destructor here,
 * removes it.
 */
#include "engine/picture/Renderer.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/picture/Picture.h"

namespace engine {

ENGINE_FIELDS(Renderer, sortingLayer, sortingOrder, material)

Renderer::Renderer() { Game::Current().picture->renderers.push_back(this); }

}  // namespace engine
