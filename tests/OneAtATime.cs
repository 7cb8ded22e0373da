// A world, and the game's singletons, exist once in a process: their tests can't run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
