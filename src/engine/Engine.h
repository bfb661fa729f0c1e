#pragma once

// The few names of the engine that every file of the game uses. All its other names are written with
// `engine::`.
#include "engine/motion/Animator.h"    // IWYU pragma: export
#include "engine/scene/Component.h"    // IWYU pragma: export
#include "engine/scene/Ref.h"          // IWYU pragma: export
#include "engine/scene/SceneObject.h"  // IWYU pragma: export
#include "engine/scene/Steps.h"        // IWYU pragma: export

using engine::Animator;
using engine::Component;
using engine::Current;
using engine::Look;
using engine::Ref;
using engine::Running;
using engine::SceneObject;
using engine::Steps;

using engine::EndOfFrame;
using engine::NextFrame;
using engine::NextPhysicsStep;
using engine::Seconds;
using engine::UnscaledSeconds;
using engine::Until;
using engine::While;
