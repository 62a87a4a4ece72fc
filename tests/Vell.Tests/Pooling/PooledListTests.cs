/*
 * Checks that disposing a pooled list twice stores it once, by taking two lists afterwards and
 * comparing them with the first.
 */
using Vell.Pooling;

namespace Vell.Tests.Pooling;

public sealed class PooledListTests
{
    [Fact]
    public void A_list_given_back_twice_is_handed_out_once()
    {
        var list = PooledList<Guid>.Get();
        list.Add(Guid.NewGuid());
        list.Dispose();
        list.Dispose();

        var again = PooledList<Guid>.Get();
        Assert.Same(list, again);
        Assert.Empty(again);
        Assert.NotSame(again, PooledList<Guid>.Get());
    }
}
