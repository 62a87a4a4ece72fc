/*
 * Checks that compiling ahead covers the generic types that a view's fields hold. Early and Late
 * are separate structs because the runtime compiles a generic class anew for each value type:
 * clearing the List<Late> compiles one method, clearing the prepared List<Early> none.
 */
using System.Collections;
using System.Runtime;

namespace Dova.Engine.Tests.Application;

public sealed class CompileAheadTests
{
    readonly record struct Early(int Number);

    readonly record struct Late(int Number);

    sealed class View : Component, ICompiledAhead
    {
        public readonly List<Early> Held = [];
        public readonly ManualResetEventSlim IsDone = new();

        // Comes last.
        public void CompileAhead() => IsDone.Set();
    }

    [Fact]
    public void What_a_view_holds_is_compiled_with_it_and_not_when_it_is_first_called()
    {
        var view = new SceneObject("View").AddComponent<View>();
        CompileAhead.Begin(view.Owner);
        view.IsDone.Wait();

        Assert.Equal([1, 0], new IList[] { new List<Late>(), view.Held }.Select(CompiledByUse));
        view.Owner.Destroy();
    }

    /// <summary>
    /// Counts for this thread only, so compilation on other threads doesn't disturb the result.
    /// </summary>
    static long CompiledByUse(IList list)
    {
        var before = JitInfo.GetCompiledMethodCount(currentThread: true);
        list.Clear();
        return JitInfo.GetCompiledMethodCount(currentThread: true) - before;
    }
}
