using Xunit.Sdk;
using Xunit.v3;

// Each test has a world of its own, so sixty stages needn't wait for one another.
[assembly: Parallelization(Mode = ParallelMode.All)]
