// There is one scene at a time, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
