/*
 * Checks how RestrictionsProcessor combines single restrictions into one answer, finding a
 * processor for each by its kind.
 */
using Dova.Restrictions;

namespace Dova.Game.Tests;

public sealed class RestrictionsProcessorTests
{
    static readonly BoolRestriction Open = new() { Pass = true }, Closed = new();

    readonly RestrictionsProcessor gates = new([new BoolRestrictionProcessor()]);

    /// <summary>
    /// Having nothing to judge means open, and null entries are skipped. In the last row the closed
    /// gate ends the search, so Unjudged, which has no processor, is never reached.
    /// </summary>
    public static TheoryData<IRestriction?[]?, bool> Gates => new()
    {
        { null, true },
        { [], true },
        { [null, null], true },
        { [Open, Open], true },
        { [Open, Closed, new Unjudged()], false },
    };

    [Theory]
    [MemberData(nameof(Gates))]
    public void A_gate_is_open_when_all_pass(IRestriction?[]? restrictions, bool isOpen) =>
        Assert.Equal(isOpen, gates.IsPassed(restrictions));

    [Fact]
    public void A_kind_that_nobody_judges_is_a_fault() =>
        Assert.Contains(nameof(Unjudged), Assert.Throws<InvalidOperationException>(() => gates.IsPassed([Open, new Unjudged()])).Message);

    /// <summary>
    /// Both processors judge BoolRestriction; the first alone would refuse Closed.
    /// </summary>
    [Fact]
    public void The_later_of_two_processors_decides() =>
        Assert.True(new RestrictionsProcessor([new BoolRestrictionProcessor(), new Generous()]).IsPassed(Closed));

    sealed class Unjudged : IRestriction;

    sealed class Generous : RestrictionProcessor<BoolRestriction>
    {
        protected override bool IsPassedInternal(BoolRestriction restriction) => true;
    }
}
