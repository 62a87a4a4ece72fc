using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Everything that nobody can ride into, collected by kind so that it draws in few calls.</summary>
public sealed class Scenery
{
    readonly Model[] models = [.. SceneryKind.All.Select(_ => new Model())];
    bool isSeenFromAfar;

    public Model Surface => this[isSeenFromAfar ? SceneryKind.Landmark : SceneryKind.Surface];
    public Model Detail => this[SceneryKind.Detail];
    public Model Trim => this[SceneryKind.Trim];
    public Model Road => this[SceneryKind.Road];
    public Model Land => this[SceneryKind.Land];
    public Model Facade => this[isSeenFromAfar ? SceneryKind.Skyline : SceneryKind.Facade];
    public Model Sign => this[SceneryKind.Sign];
    public Model Thin => this[SceneryKind.Thin];
    public Model Flutter => this[SceneryKind.Flutter];
    public Model Crowd => this[SceneryKind.Crowd];
    public Model Moving => this[SceneryKind.Moving];
    public Model Roaming => this[SceneryKind.Roaming];
    public Model Water => this[SceneryKind.Water];
    public Model Glow => this[SceneryKind.Glow];

    /// <summary>Places of lamps are those of the world.</summary>
    public LampField Lamps { get; } = new();

    public Model this[SceneryKind kind] => models[Array.IndexOf(SceneryKind.All, kind)];

    /// <summary>The surfaces and facades that it adds are drawn at any distance.</summary>
    public void SeenFromAfar(Action build)
    {
        isSeenFromAfar = true;
        build();
        isSeenFromAfar = false;
    }

    /// <summary>Everything added until the result is disposed lands at this place; places nest.</summary>
    public Placement At(Matrix4x4 place) => new(this, place);

    public Placement At(Vector3 position, float heading = 0) =>
        At(Matrix4x4.CreateRotationY(float.DegreesToRadians(heading)) * Matrix4x4.CreateTranslation(position));

    /// <summary>Ends a place begun with <see cref="At(Matrix4x4)"/>.</summary>
    public readonly struct Placement : IDisposable
    {
        readonly Model.Placement[] placements;

        internal Placement(Scenery scenery, Matrix4x4 place) => placements = [.. scenery.models.Select(model => model.At(place))];

        public void Dispose()
        {
            foreach (var placement in placements)
                placement.Dispose();
        }
    }
}
