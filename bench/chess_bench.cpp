/// How long the window waits for the chess engine's reply.
#include "view/minigame/chess/engine/search.hpp"

#include <benchmark/benchmark.h>

namespace bm::chess {
namespace {

void chessReply(benchmark::State& state, std::string_view diagram) {
    for (auto iteration : state) {
        Board board(diagram);
        benchmark::DoNotOptimize(Search(board, [] { return 0.0; }).searchRoot());
    }
}
BENCHMARK_CAPTURE(chessReply, opening, startPosition)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(chessReply, melee, "r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R")
    ->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm::chess
