using Dova.Art;
using Dova.Art.Riders;
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>
/// Draws all that is seen of a rider as one mesh for each level of detail. They are joined at the end of a frame in which he has
/// changed, also when he is switched off by then: a vehicle that comes up in mid-race finds its rider ready.
/// </summary>
public sealed class OutfitMesh : Component
{
    /// <summary>No pose reaches out of this box around the pelvis.</summary>
    public static readonly Bounds Room = new(new Vector3(-1), new Vector3(1));

    /// <summary>Share of the picture's height down to which each level of detail is shown: about 3, 9, 23 and 500 metres.</summary>
    static readonly float[] ScreenHeights = [0.42f, 0.15f, 0.06f, 0.0026f];

    static readonly List<OutfitMesh> Stale = [];
    static readonly Dictionary<string, Joined> Shared = [];

    /// <summary>For each level of detail the one that is seen, then the one that throws the shadow. They stay when clothes change.</summary>
    public SkinnedMeshRenderer[] Renderers = [];

    public Complexion complexion;

    /// <summary>For a rider without a print on his back.</summary>
    public Material plain = null!;

    Joined? shown;

    static OutfitMesh() => App.Resetting += () =>
    {
        Stale.Clear();
        Shared.Clear();
    };

    public static OutfitMesh Add(SceneObject rider, Transform[] bones, Complexion complexion)
    {
        // Distance and bounds go by the pelvis, which leaves the rest of the rider's object behind in a crash.
        var holder = new SceneObject("Outfit", bones[(int)Bone.Pelvis].Owner);
        var plain = ActorMaterial.Create("Rider");
        var levels = Array.ConvertAll(ScreenHeights, height =>
            new DetailLevel(height, [Renderer(ShadowCasting.Off), Renderer(ShadowCasting.ShadowsOnly)]));
        holder.AddComponent<LevelOfDetail>(group => (group.Levels, group.Size) = (levels, 1.6f));
        return rider.AddComponent<OutfitMesh>(outfit =>
            (outfit.Renderers, outfit.complexion, outfit.plain) =
                ([.. holder.GetComponentsInChildren<SkinnedMeshRenderer>(true)], complexion, plain));

        SkinnedMeshRenderer Renderer(ShadowCasting shadows) => holder.AddComponent<SkinnedMeshRenderer>(renderer =>
        {
            (renderer.Bones, renderer.RootBone, renderer.LocalBounds) = (bones, holder.Transform, Room);
            (renderer.Materials, renderer.Shadows) = ([plain], shadows);
        });
    }

    /// <summary>Dresses all riders who have changed. Whoever is in sight is joined as he is drawn, others meanwhile on another thread.</summary>
    static void RebuildStale()
    {
        var joined = DressStale();
        if (Screen.Visibility == ScreenVisibility.None)
            Complete(joined);
        else
            Array.ForEach(joined, mesh => mesh.CompleteAhead());
    }

    /// <summary>Joins them all behind a load screen, which goes on moving.</summary>
    public static Task RebuildStaleAsync()
    {
        var joined = DressStale();
        if (Screen.Visibility != ScreenVisibility.None)
            return Mesh.CompleteAsync(joined);
        Complete(joined);
        return Task.CompletedTask;
    }

    static Mesh[] DressStale()
    {
        FrameLoop.Remove(FramePhase.Layout, RebuildStale);
        OutfitMesh[] due = [.. Stale];
        Stale.Clear();
        return [.. due.SelectMany(outfit => outfit.OrNull()?.Dress() ?? [])];
    }

    /// <summary>The longest work of a start after the level itself. Forms that are too fine for this quality wait until somebody sees them.</summary>
    static void Complete(Mesh[] joined) => Parallel.ForEach(joined, mesh => mesh.Complete());

    /// <summary>Shows what he wears now. Returns the new meshes, which are joined when somebody needs them.</summary>
    public Mesh[] Dress()
    {
        var worn = Owner.GetComponentsInChildren<WornGarment>(includeInactive: true).FindAll(garment => IsShown(garment.Owner));
        var key = $"{complexion} {string.Join(' ', worn.Select(garment => garment.look))}";
        if (key == shown?.Key && !shown.IsOld)
            return [];
        Release();
        var isNew = !Shared.TryGetValue(key, out shown) || shown.IsOld;
        if (isNew)
            Shared[key] = shown = new Joined(key, [.. ScreenHeights.Select((_, level) => Join(worn, level))]);
        shown!.Users++;
        var material = worn.Find(garment => garment.material != null)?.material ?? plain;
        for (var i = 0; i < Renderers.Length; i++)
        {
            // Nobody sees from a shadow that it is thrown by the next simpler form.
            Renderers[i].Mesh = shown.Levels[Math.Min((i + 1) / 2, shown.Levels.Length - 1)];
            Renderers[i].SetMaterials(material);
        }
        return isNew ? shown.Levels[Math.Min(Quality.MaximumDetailLevel, shown.Levels.Length - 1)..] : [];
    }

    /// <summary>Has another thread join the finest form, which whoever wears the same shows too.</summary>
    public void MakeWhole() => shown?.Levels[0].CompleteAhead();

    protected override void OnCreate()
    {
        foreach (var socket in Owner.GetComponentsInChildren<CharacterItemSocket>(includeInactive: true))
            socket.Changed += MarkStale;
        Quality.LevelChanged += OnQualityChanged;
        MarkStale();
    }

    protected override void OnDestroy()
    {
        Quality.LevelChanged -= OnQualityChanged;
        Release();
    }

    /// <summary>Another quality makes simpler forms from the arrays, which are gone once the meshes have been drawn.</summary>
    void OnQualityChanged(int previous, int level)
    {
        if (shown != null)
            shown.IsOld = true;
        MarkStale();
    }

    void MarkStale()
    {
        if (Stale.Count == 0)
            FrameLoop.Add(FramePhase.Layout, RebuildStale);
        if (!Stale.Contains(this))
            Stale.Add(this);
    }

    bool IsShown(SceneObject part) => part == Owner || part.ActiveSelf && IsShown(part.Parent!);

    Mesh Join(List<WornGarment> worn, int level)
    {
        var (name, wearer) = ($"outfit-{level}", complexion);
        var parts = worn.ConvertAll(garment => (garment.colours, Mesh: garment.levels[level].Mesh!));
        var joined = Mesh.Later(name, parts.Count > 0 ? parts[0].Mesh.BindPoses : [],
            () => MeshJoin.Join(name, [.. parts.Select(Dye)]));
        joined.IsOnlyDrawn = true;
        return joined;

        Mesh Dye((Colourway Colours, Mesh Mesh) part)
        {
            part.Mesh.Complete();
            return part.Colours.Applied(part.Mesh, wearer);
        }
    }

    void Release()
    {
        if (shown != null && --shown.Users == 0)
        {
            if (Shared.GetValueOrDefault(shown.Key) == shown)
                Shared.Remove(shown.Key);
            Array.ForEach(shown.Levels, mesh => mesh.Dispose());
        }
        shown = null;
    }

    sealed record Joined(string Key, Mesh[] Levels)
    {
        public int Users;
        public bool IsOld;
    }
}
