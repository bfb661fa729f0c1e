#pragma once

namespace engine {
class Camera;
}

class GameManager;

// Puts what every level needs into the scene that is being built: the pools, the controller and the ground.
GameManager& AddLevel(engine::Camera& camera);
