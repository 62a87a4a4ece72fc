/*
 * Checks the hiding and showing of whole scenes through SceneActivator, and how a location shows
 * one of its subscenes together with that subscene's fog. Both tests build their objects in code
 * and step the frames by hand with FrameLoop.RunFrames, so what takes time to arrive is read after
 * a known number of frames. The App state is shared between tests, so it is reset both before and
 * after each one.
 */
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Subscenes;
using Vell;

namespace Dova.Game.Tests;

public sealed class SubsceneTests : IDisposable
{
    public SubsceneTests() => App.Reset();

    public void Dispose() => App.Reset();

    [Fact]
    public void A_hidden_scene_comes_back_as_it_was()
    {
        foreach (var name in (string[])["Level", "Garage"])
            Scenes.Register(name, () =>
            {
                new SceneObject("One").Transform.Position = Vector3.UnitX;
                new SceneObject("Off", active: false);
            });
        var level = Scenes.Load("Level");
        var garage = Scenes.Load("Garage", SceneLoadMode.Additive);
        var activator = new SceneActivator();

        activator.SetSceneActive(level, false);
        // Hiding a hidden scene has to change nothing. If it wrapped the roots a second time,
        // showing the scene once would leave a SceneRoot behind among them.
        activator.SetSceneActive(level, false);
        activator.SetSceneActive(garage, false);
        Assert.Equal(["SceneRoot"], level.Roots.Select(root => root.Name));
        Assert.False(level.Roots[0].Children[0].IsActive);

        activator.SetSceneActive(level, true);
        activator.SetSceneActive(garage, true);
        FrameLoop.RunFrames(1);
        // "Off" has to come back inactive: each root regains its own state instead of all being
        // switched on.
        foreach (var scene in (Scene[])[level, garage])
            Assert.Equal([("One", true, 1), ("Off", false, 0)], scene.Roots.Select(root => (root.Name, root.IsActive, root.Transform.Position.X)));
        Assert.Same(garage, Scenes.Active);

        // Unloaded while hidden, loaded again, hidden again.
        activator.SetSceneActive(level, false);
        Scenes.Unload(level);
        FrameLoop.RunFrames(1);
        level = Scenes.Load("Level", SceneLoadMode.Additive);
        activator.SetSceneActive(level, false);
        Assert.False(level.Roots[0].Children[0].IsActive);
    }

    [Fact]
    public void A_location_shows_one_subscene_in_its_own_fog()
    {
        var surroundings = new SceneObject("World").AddComponent<SceneEnvironment>(world => world.HazeDensity = 0);
        var bench = Subscene("Bench", 0.4f, isSmooth: true);
        var wardrobe = Subscene("Wardrobe", 0.2f, isSmooth: false);
        var location = new SceneObject("Garage").AddComponent<TestLocation>(garage => garage.lightSettingsLerpTime = 1);
        new Scope("garage", builder =>
        {
            builder.AddInstance(new NullViewModel());
            builder.AddInstance(bench).AsInterfaces();
            builder.AddInstance(wardrobe).AsInterfaces();
        }).Inject(location);

        location.ActivateScene("Bench");
        // The lerp time is 1, so 31 frames are about half the way from 0 to 0.4, which is 0.2.
        FrameLoop.RunFrames(31);
        Assert.True(bench.Owner.IsActive && !wardrobe.Owner.IsActive);
        Assert.Equal(0.2f, surroundings.HazeDensity, 0.01f);
        // A disabled location leaves the fog where it stands, neither going on nor jumping to the
        // end.
        location.Enabled = false;
        FrameLoop.RunFrames(31);
        Assert.Equal(0.2f, surroundings.HazeDensity, 0.01f);

        location.Enabled = true;
        location.ActivateScene("Bench");
        FrameLoop.RunFrames(70);
        Assert.Equal(0.4f, surroundings.HazeDensity);
        location.ActivateScene("Wardrobe");
        // Wardrobe isn't smooth, so its fog is there within two frames and is compared without a
        // tolerance.
        FrameLoop.RunFrames(2);
        Assert.Equal(0.2f, surroundings.HazeDensity);
    }

    static BaseSubscene Subscene(string name, float fog, bool isSmooth) => new SceneObject(name).AddComponent<BaseSubscene>(subscene =>
        (subscene.fogDensity, subscene.useSmoothLightningTransition) = (fog, isSmooth));

    sealed class TestLocation : LocationScene<NullViewModel>;
}
