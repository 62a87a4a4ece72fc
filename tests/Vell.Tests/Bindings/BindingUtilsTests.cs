/*
 * Checks the type questions asked before binding: whether an observable can serve as a wanted
 * interface, whether it must be boxed for that, which properties of a view model can be offered,
 * and how types are written in messages. Everything works on types alone, with no scene and no
 * bound values.
 */
namespace Vell.Tests.Bindings;

public sealed class BindingUtilsTests
{
    /// <summary>
    /// An int variable serves as one of object only through a boxer, since C# variance does not
    /// cover value types, while a string variable fits as it is. The two answers are independent:
    /// int against long needs boxing yet cannot be bound, so ask CanBeBound first. Two equal types
    /// that are not observables do not fit.
    /// </summary>
    [Theory]
    [InlineData(typeof(ObservableVariable<int>), typeof(IReadOnlyObservableVariable<int>), true, false)]
    [InlineData(typeof(ObservableVariable<int>), typeof(IReadOnlyObservableVariable<object>), true, true)]
    [InlineData(typeof(ObservableVariable<string>), typeof(IReadOnlyObservableVariable<object>), true, false)]
    [InlineData(typeof(ObservableVariable<int>), typeof(IReadOnlyObservableVariable<long>), false, true)]
    [InlineData(typeof(ObservableVariable<int>), typeof(IObservableVariable<int>), true, false)]
    [InlineData(typeof(VariableBoxer<object, int>), typeof(IObservableVariable<object>), false, false)]
    [InlineData(typeof(ObservableCollection<int>), typeof(IReadOnlyObservableVariable<object>), false, true)]
    [InlineData(typeof(ObservableCollection<string>), typeof(IReadOnlyObservableCollection<object>), true, false)]
    [InlineData(typeof(ObservableCommand), typeof(IObservableCommand), true, false)]
    [InlineData(typeof(ObservableCommand), typeof(IObservableEvent), false, false)]
    [InlineData(typeof(ObservableCommand<int>), typeof(IObservableCommand), false, false)]
    [InlineData(typeof(string), typeof(string), false, false)]
    public void Types_fit_by_kind_and_element(Type actual, Type target, bool canBeBound, bool needsToBeBoxed)
    {
        Assert.Equal(canBeBound, BindingUtils.CanBeBound(actual, target));
        Assert.Equal(needsToBeBoxed, BindingUtils.NeedsToBeBoxed(actual, target));
    }

    [Fact]
    public void Lists_the_observables_of_a_view_model()
    {
        // A generic property is listed as its open type with the argument apart, a plain command
        // with a null argument. ToDictionary would throw if a property were listed twice.
        var entries = BindingUtils.GetAllBindings(typeof(RiderViewModel), new ViewModelComponent())
            .ToDictionary(entry => entry.PropertyName, entry => (entry.ObservableType, entry.GenericArgument));
        Assert.Equal((typeof(ObservableCollection<>), typeof(int)), entries[nameof(RiderViewModel.Laps)]);
        Assert.Equal((typeof(IObservableCommand), null), entries[nameof(RiderViewModel.Greet)]);
        Assert.DoesNotContain(nameof(RiderViewModel.Plain), entries.Keys);
    }

    [Theory]
    [InlineData(typeof(IReadOnlyObservableVariable<object>), "IReadOnlyObservableVariable<object>")]
    [InlineData(typeof(ObservableVariable<List<int>>), "ObservableVariable<List<int>>")]
    [InlineData(typeof(ObservableDictionary<string, Rank>), "ObservableDictionary<string, Rank>")]
    [InlineData(typeof(ObservableVariable<>), "ObservableVariable<T>")]
    public void Names_read_as_in_code(Type type, string name) => Assert.Equal(name, type.GetPrettifiedName());
}
