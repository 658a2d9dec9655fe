using Xunit.Sdk;
using Xunit.v3;

// One run of the game at a time lives in a process, so the tests of an assembly take turns.
[assembly: Parallelization(Mode = ParallelMode.None)]
