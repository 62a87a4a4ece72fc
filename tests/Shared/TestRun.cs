using Xunit.Abstractions;
using Xunit.Sdk;

// The engine has one world of static state: tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Dova.Testing;

/// <summary>Tidies up when the last test has run: the runner ends its process too soon for that to wait until the exit.</summary>
sealed class TestRun : XunitTestFramework
{
    public TestRun(IMessageSink sink) : base(sink) => DisposalTracker.Add(new Tidying());

    sealed class Tidying : IDisposable
    {
        public void Dispose() => Scratch.Remove();
    }
}
