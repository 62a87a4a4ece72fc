/*
 * Builds a template tree, instantiates it and checks which values the copy owns, which it shares
 * and which references are turned towards its own tree. Holder carries one field for each case,
 * and Template fills them so that a wrong copy shows. Templates run no hooks themselves, so the
 * trace stays empty until a copy exists. The last test covers how registered templates are
 * forgotten and rebuilt.
 */
using Dova.Engine.Injection;

namespace Dova.Engine.Tests.Objects;

public sealed class TemplateTests
{
    public TemplateTests()
    {
        App.Reset();
        Tracer.Take();
    }

    sealed class Settings
    {
        public int Value;
        public Tracer? Target;
    }

    /// <summary>
    /// A struct around a class: copying the struct alone would leave both lists pointing at the
    /// same Settings.
    /// </summary>
    struct Slot
    {
        public Settings? Settings;
    }

    sealed class Holder : Component
    {
        public Settings Own = new();
        public Settings? Same;
        public List<Slot> Slots = [];
        public Transform? Place;
        public Mesh? Shared;
        public SceneEvent Pressed = new();
        /// <summary>
        /// Private, yet carried over to the copy because of the attribute.
        /// </summary>
        [Authored] int secret;
        [NotAuthored] public int Presses;
        [Inject] readonly string greeting = "";

        public void Write(int value) => secret = value;
        public int Read() => secret;
        public string Greeting => greeting;
        public string GreetingAtCreation = "";

        protected internal override void OnCreate() => GreetingAtCreation = greeting;
    }

    static SceneObject Template() => Templates.Build(() =>
    {
        var root = new SceneObject("root");
        var child = new SceneObject("child", root);
        var tracer = child.AddComponent<Tracer>(t => t.Label = "t");
        root.AddComponent<Holder>(holder =>
        {
            holder.Own.Target = tracer;
            // Two fields with one record. The copy must again have one record behind both, not two
            // equal ones.
            holder.Same = holder.Own;
            holder.Slots.Add(new Slot { Settings = new Settings { Value = 7 } });
            holder.Place = child.Transform;
            holder.Shared = new Mesh();
            holder.Write(5);
            // The listener is bound to the template's holder, so a copy has to rebind it to its
            // own; otherwise pressing the copy would count on the template.
            holder.Pressed.Add(holder, h => h.Presses++);
        });
        return root;
    });

    [Fact]
    public void A_copy_owns_its_records_and_refers_to_its_own_tree()
    {
        var template = Template();
        FrameLoop.RunFrames(1);
        Assert.Equal("", Tracer.Take());
        var original = template.GetComponent<Holder>()!;

        var copy = Templates.Instantiate(template).GetComponent<Holder>()!;

        Assert.Equal("t create, t enable", Tracer.Take());
        Assert.NotSame(original.Own, copy.Own);
        Assert.Same(copy.Own, copy.Same);
        Assert.Same(copy.Owner.Children[0].GetComponent<Tracer>(), copy.Own.Target);
        Assert.Same(copy.Owner.Children[0].Transform, copy.Place);
        // Unlike the records, the mesh is an asset and stays shared.
        Assert.Same(original.Shared, copy.Shared);
        Assert.Equal(5, copy.Read());
        copy.Slots[0].Settings!.Value = 8;
        Assert.Equal(7, original.Slots[0].Settings!.Value);
        copy.Pressed.Invoke();
        Assert.Equal((1, 0), (copy.Presses, original.Presses));
    }

    [Fact]
    public void A_copy_made_through_a_scope_is_injected_before_its_first_hook()
    {
        using var scope = new Scope("s", builder => builder.AddInstance("hello"));
        var injected = scope.Instantiate(Template()).GetComponent<Holder>()!;
        var plain = Templates.Instantiate(Template()).GetComponent<Holder>()!;
        // The plain copy has no scope to take the text from and keeps its empty default.
        Assert.Equal(("hello", ""), (injected.GreetingAtCreation, plain.Greeting));
    }

    [Fact]
    public void A_template_goes_when_nobody_has_asked_for_it_since_the_last_time_and_comes_back()
    {
        foreach (var path in (string[])["Level/a", "Level/b", "Kept/c"])
            Templates.Register(path, () => new SceneObject(path));
        SceneObject[] Find() => [Templates.Find("Level/a")!, Templates.Find("Level/b")!, Templates.Find("Kept/c")!];
        var first = Find();
        // All three were just asked for, so the first call drops nothing; it only starts a new
        // period.
        Templates.ForgetUnwanted("Level/");
        Assert.Equal(first, Templates.Roots);

        // Only a is asked for in this period, so b goes. c was not asked for either but lies
        // outside the prefix.
        Templates.Find("Level/a");
        Templates.ForgetUnwanted("Level/");

        Assert.Equal([first[0], first[2]], Templates.Roots);
        // Asking for b again builds a new object, while a and c are the same as before.
        var second = Find();
        Assert.Equal([true, false, true], first.Zip(second, ReferenceEquals));
        // A forgotten template that someone still holds can be instantiated all the same.
        Assert.Equal("Level/b", Templates.Instantiate(first[1]).Name);
    }
}
