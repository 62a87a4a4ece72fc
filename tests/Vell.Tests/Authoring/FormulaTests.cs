/*
 * Tests values computed by an expression over a view model, and what they give while part of its
 * path is null. The constructor ties a hidden card to a RiderCard. Each test adds its bindings
 * through Show, activates the card and then checks what arrived or was logged.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Vell.Tests.Authoring;

public sealed class FormulaTests
{
    readonly RiderCard card = new();
    readonly Element view;
    readonly Model<RiderCard> model;

    public FormulaTests()
    {
        App.Reset();
        view = new Element("Card").With<Image>().Hidden().Of(out model);
        model.Component.ViewModel = card;
    }

    [Fact]
    public void A_formula_follows_what_it_reads_and_is_empty_where_something_is_missing()
    {
        var (text, length) = (Show(m => m.Bike.Value!.Name.Value!.Trim()), Show(m => m.Bike.Value!.Name.Value!.Length + 1));
        view.Object.SetActive(true);
        Assert.Equal((null, 0), (text(), length()));

        card.Bike.Value = new();
        Assert.Equal((null, 0), (text(), length()));
        card.Bike.Value.Name.Value = " Comet ";

        // The name has 7 characters with its spaces: one formula trims it, the other gives 7 + 1 =
        // 8.
        Assert.Equal(("Comet", 8), (text(), length()));
        card.Bike.Value = null;
        Assert.Equal((null, 0), (text(), length()));
    }

    [Fact]
    public void A_fault_of_the_view_model_isnt_taken_for_something_missing()
    {
        var log = new ErrorLog();
        Show(m => m.Broken.Length);

        view.Object.SetActive(true);

        Assert.Contains(nameof(NullReferenceException), log.Text);
    }

    Func<TValue?> Show<TValue>(System.Linq.Expressions.Expression<Func<RiderCard, TValue>> formula)
    {
        // The returned function shares this variable with the binding, so it gives the latest
        // value at each call.
        TValue? shown = default;
        view.Sets(model.Get(formula), (Image _, TValue value) => shown = value);
        return () => shown;
    }

    sealed class RiderCard : ViewModel
    {
        public ObservableVariable<Bike?> Bike { get; } = new();

        /// <summary>
        /// Throws in its own getter, so the null isn't one that the formula met on its path.
        /// </summary>
        public string Broken => ((string)null!).Trim();
    }

    sealed class Bike
    {
        public ObservableVariable<string?> Name { get; } = new();
    }
}
