using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Weftline;

namespace Dova.World;

/// <summary>What the air of a theme is full of: rain, snow, sand, petals or sparks.</summary>
public sealed record WeatherLook
{
    /// <summary>How many are around the camera; 0 for clear air.</summary>
    public int Specks;

    public Color Color = Color.White;
    public float Radius = 0.03f;

    /// <summary>Metres a second.</summary>
    public Vector3 Fall = -Vector3.UnitY;

    /// <summary>How far they reel from their way.</summary>
    public float Reel;
}

/// <summary>Keeps the specks out of tunnels, and draws them out with the camera's speed. Its object has to follow the camera.</summary>
sealed class Weather : Component
{
    const float ShelterReach = 12;

    /// <summary>A camera that is faster has been cut to another place.</summary>
    const float FastestCamera = 90;

    static readonly ShaderProperty Rush = ShaderProperty.Of("_Rush");

    MeshRenderer specks = null!;
    Vector3[] shelters = [];
    float radius;
    Vector3 lastPlace;

    public static void Add(SceneObject root, WeatherLook look, LevelPlan plan, Racetrack track)
    {
        if (look.Specks <= 0)
            return;

        var material = new Material("weather").Set(ShaderProperty.Of("_Speck"), look.Color)
            .Set(ShaderProperty.Of("_Fall"), new Vector4(look.Fall, look.Reel));
        var owner = new SceneObject("Weather", root);
        var specks = owner.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials) = (CreateSpecks(look.Specks), [material]));
        Vector3[] shelters = [.. plan.Walk().Where(part => part.Road == RoadKind.Tunnel)
            .SelectMany(part => Enumerable.Range(0, (int)((part.To - part.From) / ShelterReach) + 1).Select(i => part.From + i * ShelterReach))
            .Select(distance => track.Path.GetSegmentAtZ(distance).Position)];
        owner.AddComponent<Weather>(weather => (weather.specks, weather.shelters, weather.radius) = (specks, shelters, look.Radius));
    }

    protected override void OnLateUpdate()
    {
        if (Time.DeltaTime <= 0)
            return;

        var place = Transform.Position;
        var speed = (place - lastPlace) / Time.DeltaTime;
        lastPlace = place;
        specks.Materials[0]!.Set(Rush, new Vector4(speed.Length() < FastestCamera ? speed : default, radius));
        specks.Enabled = !IsSheltered(place);
    }

    protected override void OnDestroy() => specks.Mesh!.Dispose();

    bool IsSheltered(Vector3 place)
    {
        foreach (var shelter in shelters)
            if (Vector3.Distance(shelter, place) < ShelterReach)
                return true;
        return false;
    }

    static Mesh CreateSpecks(int count)
    {
        var dice = new RandomSource(1);
        Vector2[] corners = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];
        var mesh = new Mesh
        {
            Name = "Weather",
            Vertices = [.. Enumerable.Range(0, count)
                .SelectMany(_ => Enumerable.Repeat(new Vector3(dice.Range(0f, 1f), dice.Range(0f, 1f), dice.Range(0f, 1f)), corners.Length))],
            Uv = [.. Enumerable.Range(0, count).SelectMany(_ => corners)],
            Submeshes = [[.. Enumerable.Range(0, count).SelectMany(i => ((int[])[0, 1, 2, 0, 2, 3]).Select(corner => i * 4 + corner))]],
        };
        mesh.Changed();
        // The shader spreads them out: they are seen whichever way the camera looks.
        mesh.Bounds.Include(new Vector3(-20));
        mesh.Bounds.Include(new Vector3(20));
        return mesh;
    }
}
