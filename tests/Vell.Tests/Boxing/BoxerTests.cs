/*
 * Checks the boxers that present observables of one type as observables of object. Values and
 * collection elements travel out as objects, while a command's argument travels in and is unboxed.
 * The last two tests pin down the exact life of the collection enumerator.
 */
namespace Vell.Tests.Boxing;

public sealed class BoxerTests
{
    [Fact]
    public void Values_of_every_type_are_boxed_as_themselves()
    {
        Assert.Equal(Rank.Pro, Boxed(Rank.Pro));
        Assert.Equal(5L, Boxed(5L));
        Assert.Equal(Vector3.One, Boxed(Vector3.One));
        Assert.Equal(2, new VariableBoxer<object?, int?>(new ObservableVariable<int?>(2)).Value);

        static object Boxed<T>(T value) where T : notnull
        {
            var variable = new ObservableVariable<T>();
            var boxer = new VariableBoxer<object, T>(variable);
            object heard = "";
            // Compares what is announced with what is read, since both ways have to box the value
            // alike.
            boxer.Changed += changed => heard = changed;
            variable.Value = value;
            Assert.Equal(heard, boxer.Value);
            return heard;
        }
    }

    [Fact]
    public void A_command_takes_its_own_type_only()
    {
        var bets = new List<int>();
        var boxer = new CommandBoxer<object, int>(new ObservableCommand<int>(bets.Add));
        Assert.True(boxer.Execute(5));
        // Friday is 5, and an enum may be unboxed as its underlying int, so the bet counts. A long
        // holding 5 may not, as unboxing does not convert.
        Assert.True(boxer.Execute(DayOfWeek.Friday));
        Assert.Throws<InvalidCastException>(() => boxer.Execute(5L));
        Assert.Throws<NullReferenceException>(() => boxer.Execute(null!));
        Assert.Equal([5, 5], bets);
    }

    [Fact]
    public void An_enumerator_disposed_before_it_began_still_walks()
    {
        var laps = new ObservableCollection<int>([1, 2]);
        var walk = new CollectionBoxer<object, int>(laps).GetEnumerator();
        // Disposing before the first step has no effect. The walk begins at the first MoveNext, so
        // the lap added after the enumerator was created is seen too.
        walk.Dispose();
        laps.Add(3);
        Assert.True(walk.MoveNext() && walk.MoveNext() && walk.MoveNext());
        Assert.False(walk.MoveNext());
        Assert.Equal(3, walk.Current);
        Assert.Throws<NotSupportedException>(walk.Reset);
    }

    [Fact]
    public void An_enumerator_ends_with_its_failure_or_its_disposal()
    {
        var laps = new ObservableCollection<int>([1, 2, 3]);
        var boxer = new CollectionBoxer<object, int>(laps);
        var (changed, disposed) = (boxer.GetEnumerator(), boxer.GetEnumerator());
        Assert.True(changed.MoveNext() && disposed.MoveNext());
        disposed.Dispose();
        Assert.False(disposed.MoveNext());
        laps.Add(4);
        // The change is reported once; after that the walk is over and MoveNext returns false,
        // with Current still on the last lap reached.
        Assert.Throws<InvalidOperationException>(() => changed.MoveNext());
        Assert.False(changed.MoveNext());
        Assert.Equal((1, 1), (changed.Current, disposed.Current));
    }
}
