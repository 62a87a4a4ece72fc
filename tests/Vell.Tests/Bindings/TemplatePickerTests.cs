/*
 * Checks that a picker chooses the template whose expected type is closest to the view model, and
 * returns null if none fits.
 */
using Dova.Engine;

namespace Vell.Tests.Bindings;

public sealed class TemplatePickerTests
{
    [Fact]
    public void Picks_the_template_of_the_most_derived_type()
    {
        App.Reset();
        var any = Template(typeof(ViewModel));
        var rider = Template(typeof(RiderViewModel));
        var boss = Template(typeof(BossViewModel));
        // Two templates expect a boss, and the earlier one must win; the one without a type is
        // never the answer, not even for null.
        var picker = new TemplatePicker<ViewModelComponent>([Template(null), any, rider, boss, Template(typeof(BossViewModel))]);

        Assert.Same(boss, picker.FindBestTemplate(new BossViewModel()));
        Assert.Same(rider, picker.FindBestTemplate(new RiderViewModel()));
        Assert.Same(any, picker.FindBestTemplate(new GuestViewModel()));
        Assert.Null(picker.FindBestTemplate(new NullViewModel()));
        Assert.Null(picker.FindBestTemplate(null));

        picker.SetTemplates([rider]);
        // With no boss template left, the one for its base type serves.
        Assert.Same(rider, picker.FindBestTemplate(new BossViewModel()));
    }

    static ViewModelComponent Template(Type? type) => new SceneObject().AddComponent<ViewModelComponent>(c => c.expectedType = type);
}
