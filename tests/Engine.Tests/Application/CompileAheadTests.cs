using System.Collections;
using System.Runtime;

namespace Dova.Engine.Tests.Application;

public sealed class CompileAheadTests
{
    readonly record struct Early(int Number);

    readonly record struct Late(int Number);

    sealed class Owner
    {
        public readonly List<Early> Held = [];
    }

    [Fact]
    public void What_a_type_holds_is_compiled_with_it_and_not_when_it_is_first_called()
    {
        using var isDone = new ManualResetEventSlim();
        CompileAhead.Begin(Types());
        isDone.Wait();

        Assert.Equal([1, 0], new IList[] { new List<Late>(), new Owner().Held }.Select(CompiledByUse));

        // Whoever asks for the next type is done with the one before.
        IEnumerable<Type> Types()
        {
            yield return typeof(Owner);
            isDone.Set();
        }
    }

    static long CompiledByUse(IList list)
    {
        var before = JitInfo.GetCompiledMethodCount(currentThread: true);
        list.Clear();
        return JitInfo.GetCompiledMethodCount(currentThread: true) - before;
    }
}
