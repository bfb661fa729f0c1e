#pragma once

class Jewel;

namespace engine {
class ClipTable;
}

// How a piece moves in its cell: its inner object plays these, while the piece itself stands still.
const engine::ClipTable& PieceClips();

// How what can be fired stirs while it waits.
const engine::ClipTable& ChargeClips();

// The piece of a hint leans towards the one whose place it should take, a few times.
void NudgeTowards(const Jewel& piece, const Jewel& place);
void EndNudge(const Jewel& piece);
