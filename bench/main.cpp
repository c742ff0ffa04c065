/// Runs the benchmarks; --benchmark_filter=REGEX picks some.
#include "base/log.hpp"

#include <benchmark/benchmark.h>

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    bm::setLogEnabled(false);
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
