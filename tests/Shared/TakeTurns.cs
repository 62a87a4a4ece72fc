// The engine has one world of static state: tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
