/*
 * Measures the cost of building a scope, looking up a service, copying a template and running a
 * frame. Setup resets the application and leaves behind the scope, the template and 10,000 idle
 * objects, all of which stay alive while the benchmarks run. Install fills the scope both for
 * Setup and for BuildScope, so the looked-up services are registered just as the measured ones
 * are. CopyTemplate hands its result to RemoveCopy through a field.
 */
using BenchmarkDotNet.Attributes;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Benchmarks;

/// <summary>Scopes, template copies and frames: what every race is made of.</summary>
[MemoryDiagnoser, MedianColumn]
public class CoreBenchmarks
{
    Scope scope = null!;
    SceneObject template = null!;
    SceneObject? copy;

    [GlobalSetup]
    public void Setup()
    {
        App.Reset();
        scope = new Scope("services", Install);
        template = Templates.Build(() =>
        {
            var root = new SceneObject("root");
            // Twenty parts with four components each make the 80 of the benchmark's description.
            for (var i = 0; i < 20; i++)
            {
                var part = new SceneObject($"part {i}", root);
                // Each link points into the template's own tree, so a copy has references to deal
                // with and not just values.
                for (var k = 0; k < 4; k++)
                    part.AddComponent<Part>(p => p.Link = root.GetComponentInChildren<Part>(includeInactive: true));
            }
            return root;
        });
        // These serve Frame. Two frames are run at once, so that the objects' first frames fall
        // outside the measurement.
        for (var i = 0; i < 10_000; i++)
            new SceneObject().AddComponent<Idle>();
        FrameLoop.RunFrames(2);
    }

    [Benchmark(Description = "A scope of 60 services, built and ended")]
    public void BuildScope() => new Scope("services", Install).Dispose();

    [Benchmark(Description = "Looking up a service")]
    public object LookUp() => scope.Resolve<Service<Slot7>>();

    [Benchmark(Description = "A copy of a template with 80 components")]
    public void CopyTemplate() => copy = Templates.Instantiate(template);

    /// <summary>
    /// With an iteration cleanup, BenchmarkDotNet calls the benchmark once per iteration by
    /// default, so one field is enough to hold the copy. Destroying it here keeps that out of the
    /// measured time.
    /// </summary>
    [IterationCleanup(Target = nameof(CopyTemplate))]
    public void RemoveCopy() => copy?.DestroyNow();

    [Benchmark(Description = "A frame of 10,000 objects with an empty update")]
    public void Frame() => FrameLoop.RunFrames(1);

    static void Install(ScopeBuilder builder)
    {
        builder.Add<Shared>();
        // Six rounds of ten types give 60 services, so each Service type is registered six times.
        for (var i = 0; i < 6; i++)
        {
            builder.AddEntryPoint<Service<Slot0>>().AsSelf();
            builder.AddEntryPoint<Service<Slot1>>().AsSelf();
            builder.AddEntryPoint<Service<Slot2>>().AsSelf();
            builder.AddEntryPoint<Service<Slot3>>().AsSelf();
            builder.AddEntryPoint<Service<Slot4>>().AsSelf();
            builder.AddEntryPoint<Service<Slot5>>().AsSelf();
            builder.AddEntryPoint<Service<Slot6>>().AsSelf();
            builder.AddEntryPoint<Service<Slot7>>().AsSelf();
            builder.AddEntryPoint<Service<Slot8>>().AsSelf();
            builder.AddEntryPoint<Service<Slot9>>().AsSelf();
        }
    }

    /// <summary>
    /// The slots are empty and only serve as type arguments, which make ten distinct service types
    /// out of one class.
    /// </summary>
    public sealed class Shared;
    public sealed class Slot0;
    public sealed class Slot1;
    public sealed class Slot2;
    public sealed class Slot3;
    public sealed class Slot4;
    public sealed class Slot5;
    public sealed class Slot6;
    public sealed class Slot7;
    public sealed class Slot8;
    public sealed class Slot9;

    /// <summary>Needs its scope and another service, and takes part in frames.</summary>
    public sealed class Service<T>(IResolver resolver) : IInitializable, ITickable
    {
        [Inject] readonly Shared shared = null!;

        public IResolver Resolver => resolver;
        public Shared Other => shared;
        public void Initialize() { }
        public void Tick() { }
    }

    /// <summary>
    /// Has a number, a struct, a list and a reference, so that copying meets different kinds of
    /// fields.
    /// </summary>
    public sealed class Part : Component
    {
        public float Speed = 3;
        public Vector3 Place;
        public List<int> Numbers = [1, 2, 3];
        public Part? Link;
    }

    public sealed class Idle : Component
    {
        protected override void OnUpdate() { }
    }
}
