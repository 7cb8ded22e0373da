// The newest world of the process counts, so tests can't share it out.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
