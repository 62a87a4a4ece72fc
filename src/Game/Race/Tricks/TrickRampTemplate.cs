using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Dova.Tools.GradientTool;
using Dova.World;

namespace Dova.Core.Levels;

/// <summary>A kicker that stands on the road, for those who want a trick more. Its origin lies below its lip.</summary>
static class TrickRampTemplate
{
    const float Width = TrackObjectRules.RampWidth, Length = TrackObjectRules.RampLength;
    const float Height = 1.9f, Curvature = 1.9f;
    const int Rows = 14;

    /// <summary>Their posts stand at the deck's edges and bend outwards: whoever leaps off an edge would have a star between himself and the camera.</summary>
    const float PostAcross = Width / 2 + 0.25f, StarAcross = PostAcross + 0.9f, StarHeight = Height + 1.9f;

    /// <summary>Seen from above with the lip at the top: it heats up towards the leap.</summary>
    static readonly GradientSettings Coat = new()
    {
        verticalGradient = new Gradient(Color.Rgb(0x4A34E0), Color.Rgb(0x7A3CF0)),
        useRectangularGradient = true,
        rectangularGradients =
        [
            new()
            {
                gradient = new Gradient(WorldColors.Magenta.WithAlpha(0.8f), WorldColors.Magenta.WithAlpha(0)),
                bottomRight = new(100, 55),
                direction = GradientDirection.Vertical,
            },
        ],
    };

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register(TrackObjectRules.TrickRamp, Create);

    /// <summary>Makes a lip at the object's origin known as one for tricks, and lets the flight from it earn nitro.</summary>
    public static void AddTriggers(SceneObject ramp, float width, float lipHeight)
    {
        AddVolume("Run-up", -1).AddComponent<TrickTrigger>();

        // On the ramp the wheels are on the ground, which would end the charging at once.
        AddVolume("Flight", 2.5f).AddComponent<CarNitroCharger>(charger => charger.chargerType = ChargeHolderType.Jump);

        SceneObject AddVolume(string name, float along)
        {
            var volume = new SceneObject(name, ramp) { Layer = GameLayers.Trigger };
            volume.Transform.LocalPosition = new Vector3(0, lipHeight, along);
            volume.AddBox(new Vector3(width, 4, 1), isTrigger: true);
            return volume.AddComponent<CarPhysicalTrigger>().Owner;
        }
    }

    /// <summary>Of the deck above the road, so far before (below 0) the lip.</summary>
    public static float HeightAt(float along) => At(Numbers.Clamp01(along / Length + 1)).Y;

    static SceneObject Create()
    {
        var ramp = new SceneObject("Trick ramp") { Layer = GameLayers.Road }.OnTrack().Show(Shape());
        ramp.AddComponent<RampDeck>();
        // Smooth, so that who comes onto it from the side isn't held.
        ramp.AddComponent<MeshCollider>(collider => (collider.Mesh, collider.Material)
            = (Deck(new Model(), -Width / 2, Width / 2, 0, Paint.Plain).ToMesh(), new PhysicsMaterial { Friction = 0 }));
        SolidRoad.Pave(ramp);
        // For thrown riders. Who rides is kept out by the system for ramps.
        var walls = new SceneObject("Walls", ramp) { Layer = GameLayers.Rail };
        walls.AddComponent<MeshCollider>(collider => collider.Mesh = Side(new Model(), Width / 2, 0.1f, Paint.Plain).WithMirror().ToMesh());
        foreach (var side in (float[])[-1, 1])
            ramp.AddGlow(new(side * StarAcross, StarHeight, -0.3f), 1.4f, WorldColors.Yellow, 0.2f);
        // Above whoever rides past it, and well below the head of whoever rides over it.
        AddTriggers(ramp, Width, Height + 0.3f);
        return ramp;
    }

    /// <summary>On the deck's middle line, from its foot at 0 to its lip at 1.</summary>
    static Vector3 At(float t) => new(0, Height * MathF.Pow(t, Curvature), (t - 1) * Length);

    static Model Deck(Model model, float left, float right, float lift, Paint paint) =>
        model.Sweep(Frame.Along([.. Enumerable.Range(0, Rows + 1).Select(i => At((float)i / Rows))], Vector3.UnitY), Profile.Floor(left, right, lift), paint);

    /// <summary>The right one, from this share of the deck's length on.</summary>
    static Model Side(Model model, float across, float from, Paint paint)
    {
        using (model.At(Matrix4x4.CreateRotationY(-MathF.PI / 2) * Matrix4x4.CreateTranslation(across, 0, 0)))
            model.Plate([new((from - 1) * Length, -0.05f), new(0, -0.05f),
                .. Enumerable.Range(0, 10).Select(i => At(1 - i * (1 - from) / 9)).Select(point => new Vector2(point.Z, point.Y))], 0.1f, 0, paint);
        return model;
    }

    static Model Shape()
    {
        var deck = Deck(new Model(), -Width / 2, Width / 2, 0.02f, Color.White.Coat(0.4f, glow: 0.14f))
            .Tinted(point => Coat.ColorAt(new Vector2(50, Math.Max(0, -point.Z) / Length * 100)).ToVector().AsVector3());
        var half = Deck(new Model(), Width / 2 - 0.2f, Width / 2, 0.04f, WorldColors.Magenta.Lamp(0.5f))
            .Rod(new(PostAcross, 0, -0.2f), new(PostAcross, Height, -0.2f), 0.08f, 6, paint: WorldColors.OffWhite)
            .Rod(new(PostAcross, Height, -0.2f), new(StarAcross, StarHeight - 0.3f, -0.2f), 0.08f, 6, paint: WorldColors.OffWhite);
        using (half.At(StarAcross, StarHeight, -0.2f))
            half.Plate(Outline.Star(0.62f, 0.29f), 0.14f, 0.03f, WorldColors.Yellow.Lamp(0.5f));
        var ramp = Side(half, Width / 2 - 0.05f, 0.1f, WorldColors.Navy.Coat(0.5f)).WithMirror().Add(deck)
            .Box(new(0, Height / 2, -0.06f), new(Width, Height - 0.05f, 0.1f), 0, WorldColors.Navy.Coat(0.5f))
            .Box(new(0, Height - 0.03f, 0), new(Width + 0.1f, 0.16f, 0.2f), 0.05f, WorldColors.Yellow.Lamp(0.55f));
        for (var t = 0.2f; t < 0.95f; t += 0.22f)
        {
            var way = At(t + 0.05f) - At(t - 0.05f);
            using (ramp.At(Matrix4x4.CreateRotationX(MathF.PI / 2 - MathF.Atan2(way.Y, way.Z)) * Matrix4x4.CreateTranslation(At(t) + Vector3.UnitY * 0.05f)))
                ramp.Plate(Outline.Chevron(2.8f, 1.6f, 0.7f), 0.02f, 0, WorldColors.Yellow.Lamp(0.42f));
        }
        return ramp;
    }
}
