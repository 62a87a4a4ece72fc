/*
 * Compares the public methods of the classes in Homes with the interface documentation and fails
 * with a list of those it doesn't mention.
 */
using System.Linq.Expressions;
using System.Reflection;
using System.Text.RegularExpressions;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Tutorial.Controls;
using Dova.UI.ItemFlow;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;

namespace Dova.Game.Tests;

public sealed class InterfacePageTests
{
    /// <summary>
    /// The methods of these classes are the vocabulary. A new class of words stays unchecked until
    /// it is added here.
    /// </summary>
    static readonly Type[] Homes = [typeof(Element), typeof(Elements), typeof(TypedElements), typeof(Model<>), typeof(BoundWords), typeof(Kit),
        typeof(MotionElements), typeof(Confetti), typeof(ItemFlowElements), typeof(ControlElements)];

    /// <summary>Whoever writes a screen reads that page, and would write anew what it doesn't name.</summary>
    [Fact]
    public void The_page_on_screens_names_every_word_that_they_are_written_with()
    {
        var page = File.ReadAllText(Path.Combine(Assets.ContentPath, "..", "docs", "interface.md"));
        // Property accessors, void methods and those returning expressions don't count as words,
        // nor does what is merely inherited.
        var words = from home in Homes
                    from method in home.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                    where !method.IsSpecialName && method.ReturnType != typeof(void) && !method.ReturnType.IsAssignableTo(typeof(Expression))
                    select method.Name;
        // A word counts as named only when a bracket follows, with or without type arguments, as
        // in Name( or Name<T>(.
        Assert.Equal("", string.Join(", ", words.Distinct().Where(word => !Regex.IsMatch(page, $@"\b{word}(<.*?>)?\("))));
    }
}
