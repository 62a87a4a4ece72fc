using Dova.Engine;
using Vell.Checking;

namespace Vell.Tests.Checking;

public sealed class TemplateCheckTests
{
    public TemplateCheckTests() => App.Reset();

    [Theory]
    [InlineData("Name", true, "")]
    [InlineData("Place", true, "")]
    [InlineData("Rank", true, "")]
    [InlineData("Nobody", true, "RiderViewModel has no such property. It could bind: Name, Place, Speed, Rank, Rival, Missing.")]
    [InlineData("Laps", true, "ObservableCollection<int> cannot be bound as IReadOnlyObservableVariable<object>. It could bind: Name, ")]
    [InlineData("Plain", true, "string cannot be bound as IReadOnlyObservableVariable<object>.")]
    [InlineData("Name", false, "it names no view-model component. It could bind: Name, ")]
    public void Finds_what_would_not_bind(string path, bool isNamed, string fault)
    {
        var template = Templates.Build(() =>
        {
            var root = new SceneObject("Root");
            var container = root.AddComponent<ViewModelComponent>(c => c.expectedType = typeof(RiderViewModel));
            new SceneObject("Text", root).AddComponent<TextBinder>(b =>
            {
                b.texts[0].text.To(container, path);
                if (!isNamed)
                    b.texts[0].text.viewModelContainer = null;
            });
            return root;
        });

        var faults = TemplateCheck.Run(template);

        if (fault.Length == 0)
            Assert.Empty(faults);
        else
            Assert.StartsWith($"Templates/Root/Text TextBinder.texts[0].text '{path}': {fault}", Assert.Single(faults));
    }

    [Fact]
    public void Follows_references_to_other_templates()
    {
        var row = Templates.Build(() =>
        {
            var root = new SceneObject("Row");
            var container = root.AddComponent<ViewModelComponent>();
            root.AddComponent<TextBinder>().texts[0].text.To(container, "Name");
            return root;
        });
        Templates.Register("List", () =>
        {
            var root = new SceneObject("List");
            root.AddComponent<TextBinder>().row = row;
            return root;
        });
        Assert.Contains("declares no view-model type", Assert.Single(TemplateCheck.RunAll()));
    }

    sealed class TextBinder : ComponentBinder
    {
        public List<Slot> texts = [new()];
        public SceneObject? row;
    }

    sealed class Slot
    {
        public BindingInfo text = BindingInfo.Variable<object>();
    }
}
