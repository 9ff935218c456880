using Xunit.Sdk;
using Xunit.v3;

// Each test has a world of its own, so tests of the same class can run in parallel, too.
[assembly: Parallelization(Mode = ParallelMode.All)]
