#pragma once

#include <string>

#include "board/Cell.h"
#include "engine/Engine.h"

class Jewel;
struct PieceOfCode;

// From the pools, still hidden. A kind that has no template yet comes as a plain jewel. `drawnColor` is for
// codes that name no colour.
Ref<Jewel> TakePiece(const PieceOfCode& what, int code, const std::string& drawnColor);

// Shows it on its cell.
void PutPiece(Jewel& piece, Cell cell);

// Back to the pools: it is not hit, and counts for nothing.
void RemovePiece(Jewel& piece);

// Makes it the special that its code names.
void GivePower(Jewel& piece, const PieceOfCode& what);

// During a festival some pieces bring an item.
void MayBringCollectItem(Jewel& piece);
