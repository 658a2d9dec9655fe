using Xunit.Sdk;
using Xunit.v3;

// A process holds only one game run at a time, so the tests of an assembly must not run in parallel.
[assembly: Parallelization(Mode = ParallelMode.None)]
