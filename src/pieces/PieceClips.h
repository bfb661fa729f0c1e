#pragma once

namespace engine {
class ClipTable;
}

// How a piece moves in its cell: its inner object plays these, while the piece itself stands still.
const engine::ClipTable& PieceClips();
