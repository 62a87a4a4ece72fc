/*
 * Builds a fixed scene in which each kind of material, mesh and effect has its example, and
 * returns the camera that looks at it. Build calls the Add methods one after another; they share
 * no state but Arm, which AddArm fills for callers that want to move the bones. Places, colours
 * and the seed of the noise are constants, so the layout is the same on each run.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.VFX;
using static Dova.Engine.Interface.Elements;

namespace Dova.Play.Stages;

/// <summary>One of everything that can be drawn, on a road by the water.</summary>
static class Showroom
{
    /// <summary>
    /// The order is the order on the road: AddBalls puts entry i at x = -3.5 + i, so these eight
    /// reach from -3.5 to 3.5. A ninth would stand at 4.5, close to the glass.
    /// </summary>
    static readonly (string Name, Finish Finish, uint Colour)[] Finishes =
    [
        ("Lacquer", Finish.Lacquer, 0xFF6A1A), ("Metal", Finish.Metallic, 0xE8ECF4), ("Gold", Finish.BrushedMetal, 0xFFC531),
        ("Plastic", Finish.Plastic, 0x2BD9FF),
        ("Cloth", Finish.Cloth, 0xFF3D81), ("Rubber", Finish.Rubber, 0x30323C), ("Skin", Finish.Skin, 0xC98A5E),
        ("Lamp", Finish.Lamp with { Glow = 0.7f }, 0xFFE08A),
    ];

    /// <summary>
    /// Empty until Build has run, and replaced by each further Build. The bones go from root to
    /// tip, and each is the child of the one before, so turning one carries all that follow.
    /// </summary>
    public static Transform[] Arm { get; private set; } = [];

    public static CameraComponent Build()
    {
        var sun = new SceneObject("Sun");
        // The light travels towards negative Z, against the camera's view, so things are lit from
        // behind and their shadows fall towards the viewer.
        sun.Transform.LookAt(-new Vector3(0.45f, 0.42f, 0.78f));
        sun.AddComponent<SunLight>();
        var surroundings = new SceneObject("Surroundings");
        surroundings.Transform.Position = new Vector3(0, 2, 3);
        surroundings.AddComponent<SceneEnvironment>();
        surroundings.AddComponent<PostProcessing>();

        AddGround();
        AddHouse();
        AddBalls();
        AddFlags();
        AddCones();
        AddGlass();
        AddChange();
        AddParticles();
        AddArm();
        AddLabels();
        // Comes after the Add methods, when everything that it could reflect is in place.
        surroundings.AddComponent<ReflectionProbe>();

        var camera = new SceneObject("Camera").AddComponent<CameraComponent>();
        camera.FieldOfView = 42;
        camera.Transform.Position = new Vector3(0.4f, 2.3f, -7.6f);
        camera.Transform.LookAt(new Vector3(0.2f, 1.25f, 1));
        return camera;
    }

    /// <summary>
    /// Mesh and material are taken as they are, so callers can share them between things. Static is
    /// the default; cones and the changing box pass false.
    /// </summary>
    static SceneObject Add(string name, Mesh mesh, Material material, Vector3 position = default, bool isStatic = true)
    {
        var thing = new SceneObject(name) { IsStatic = isStatic };
        thing.Transform.Position = position;
        thing.AddComponent<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Materials = [material];
        });
        return thing;
    }

    /// <summary>
    /// Four strips lie side by side along X. Each starts at the Z where its neighbour ends, so a
    /// changed edge must be changed in both. They differ in height, from 0 for the asphalt to 0.12
    /// for paving and grass.
    /// </summary>
    static void AddGround()
    {
        // The road's pattern: asphalt 0, kerb 1, paving 2, grass 4, and half its width.
        const float HalfWidth = 6.7f;
        var road = new Model();
        Strip(road, -8, 5.2f, 0, new Paint(Color.Rgb(0x4A4D70), Finish.Matte, new Vector2(0, HalfWidth)));
        Strip(road, 5.2f, 6, 0.02f, new Paint(Color.White, Finish.Satin, new Vector2(1, HalfWidth)));
        Strip(road, 6, 11, 0.12f, new Paint(Color.Rgb(0xC9B8C4), Finish.Matte, new Vector2(2, 0)));
        Strip(road, -12, -8, 0.12f, new Paint(Color.Rgb(0x5DB02E), Finish.Matte, new Vector2(4, 0)));
        Add("Road", road.ToMesh(), new Material("road"));

        // The water starts at Z = 11, where the paving ends, and lies 0.8 below the asphalt.
        var sea = new Model().Quad(new(-900, -0.8f, 11), new(900, -0.8f, 11), new(900, -0.8f, 1500), new(-900, -0.8f, 1500), Vector3.UnitY);
        Add("Sea", sea.ToMesh(), new Material("water"));

        static void Strip(Model model, float from, float to, float height, Paint paint)
        {
            // Texture coordinates are distances in the world, across the road first and along it
            // second, so the pattern keeps its scale whatever the width of a strip.
            int Corner(float x, float z) => model.AddVertex(new Vector3(x, height, z), Vector3.UnitY, paint, new Vector2(z - 1, x));
            model.Quad(Corner(-60, from), Corner(60, from), Corner(60, to), Corner(-60, to));
        }
    }

    /// <summary>
    /// Two walls meet at (-3.6, 8.8) and form the corner of a house; there are no walls at the
    /// back, which the camera doesn't see.
    /// </summary>
    static void AddHouse()
    {
        var wall = new Paint(Color.Rgb(0xF2C230), Finish.Matte, new Vector2(0, 7));
        var model = new Model();
        Wall(new(-9.6f, 0.1f, 6.6f), new(-3.6f, 0.1f, 8.8f));
        Wall(new(-3.6f, 0.1f, 8.8f), new(-3.6f, 0.1f, 14));
        Add("House", model.ToMesh(), new Material("facade"));
        Add("Cornice", new Model().Box(new(-6.6f, 7, 7.7f), new(7.2f, 0.35f, 0.7f), 0.06f, Color.Rgb(0xF5F1F4)).ToMesh(), new Material("surface"))
            .Transform.Rotation = Quaternion.Identity;

        void Wall(Vector3 from, Vector3 to)
        {
            const float Height = 6.8f;
            var along = to - from;
            // The direction of the wall turned a quarter in the ground plane. The second wall runs
            // along +Z and so faces +X; swapping from and to would turn the normal into the house.
            var normal = Vector3.Normalize(new Vector3(along.Z, 0, -along.X));
            // One unit of texture covers 3 along the wall and 3.4 upwards, so the height of 6.8
            // spans exactly two.
            int Corner(float share, float y) =>
                model.AddVertex(from + along * share + Vector3.UnitY * y, normal, wall, new Vector2(along.Length() * share / 3, y / 3.4f));
            model.Quad(Corner(0, 0), Corner(1, 0), Corner(1, Height), Corner(0, Height));
        }
    }

    static void AddBalls()
    {
        // One material serves all the balls, because colour and finish travel in the paint of each
        // mesh.
        var material = new Material("actor");
        var plinth = new Model().Cylinder(Vector3.Zero, 0.36f, 0.5f, 32, 0.03f, Color.Rgb(0xD8D4E4)).ToMesh();
        for (var i = 0; i < Finishes.Length; i++)
        {
            var (name, finish, colour) = Finishes[i];
            // Odd entries stand 0.9 further back, at Z = 1.5 instead of 0.6, so that neighbours
            // don't hide each other.
            var place = new Vector3(-3.5f + i, 0, 0.6f + i % 2 * 0.9f);
            Add($"{name} plinth", plinth, new Material("surface"), place);
            // The ball's lowest point is 0.85 - 0.36 = 0.49, just inside the plinth's top at 0.5,
            // so no gap shows.
            Add(name, new Model().Ball(Vector3.Zero, new Vector3(0.36f), 40, new Paint(Color.Rgb(colour), finish)).ToMesh(),
                material, place + new Vector3(0, 0.85f, 0));
        }
    }

    static void AddFlags()
    {
        uint[] colours = [0xFF3D81, 0xFFC531, 0x2BD9FF, 0xFF6A1A, 0xF4F6FF];
        var model = new Model();
        for (var i = 0; i < 22; i++)
        {
            var x = -7 + i * 0.66f;
            // The line hangs in a parabola: 3.9 high at x = 0 and 3.9 + 49 * 0.02 = 4.88 at x =
            // -7.
            var sag = 3.9f + x * x * 0.02f;
            // Pattern 1 is cloth: the sun shines through.
            var paint = new Paint(Color.Rgb(colours[i % colours.Length]), Finish.Cloth with { Softness = 0 }, new Vector2(1, 0));
            var front = -Vector3.UnitZ;
            // A flag is 0.5 wide in a step of 0.66, which leaves 0.16 between two. Its normal
            // points to the camera's side.
            model.Triangle(model.AddVertex(new(x, sag, 3), front, paint), model.AddVertex(new(x + 0.5f, sag, 3), front, paint),
                model.AddVertex(new(x + 0.25f, sag - 0.55f, 3), front, paint));
        }
        Add("Flags", model.ToMesh(), new Material("leaf"));
    }

    /// <summary>Many equal things, one draw; one of them has a colour of its own.</summary>
    static void AddCones()
    {
        var cone = new Model();
        cone.Box(new(0, 0.03f, 0), new(0.42f, 0.06f, 0.42f), 0.02f, Color.Rgb(0xFF5A10));
        cone.Cylinder(new(0, 0.06f, 0), 0.12f, 0.34f, 20, 0.04f, Color.Rgb(0xFF5A10));
        // The white band has a radius of 0.125 around a body of 0.12; at the same radius the two
        // surfaces would flicker through each other.
        cone.Cylinder(new(0, 0.18f, 0), 0.125f, 0.1f, 20, 0.01f, Color.White);
        var (mesh, material) = (cone.ToMesh(), new Material("surface"));
        for (var i = 0; i < 24; i++)
            Add("Cone", mesh, material, new Vector3(-11 + i, 0, 4.4f + 0.3f * MathF.Sin(i)), isStatic: false);
        var odd = Add("Odd cone", mesh, material, new Vector3(4.6f, 0, -1.2f), isStatic: false);
        // Set on the renderer and not on the material, which all the cones share and which would
        // recolour every one.
        odd.GetComponent<MeshRenderer>()!.Properties.Set("_BaseColor", Color.Rgb(0x60FF90));
    }

    static void AddGlass()
    {
        var pane = new Model().Box(new(0, 0.75f, 0), new(1.1f, 1.5f, 0.06f), 0.02f, new Paint(Color.Rgb(0x8FD8FF), Finish.Glass)).ToMesh();
        var material = new Material("glass").Set("_BaseColor", Color.White.WithAlpha(0.35f));
        Add("Glass", pane, material, new Vector3(3.9f, 0, 2.4f)).GetComponent<MeshRenderer>()!.Shadows = ShadowCasting.Off;
        // Seen from the camera this pane is partly covered by the first, so glass is also seen
        // through glass.
        Add("Glass behind", pane, material, new Vector3(4.4f, 0, 3.1f)).GetComponent<MeshRenderer>()!.Shadows = ShadowCasting.Off;
    }

    /// <summary>A box that is half way to becoming a ball.</summary>
    static void AddChange()
    {
        var noise = new PixelTexture(64, 64) { IsData = true };
        // A fixed seed gives the same noise, and so the same dissolved edge, each time.
        var random = new RandomSource(5);
        for (var i = 0; i < noise.Pixels.Length; i++)
            noise.Pixels[i] = (byte)random.Range(0, 256);
        var place = new Vector3(2.6f, 0, -2.2f);
        Model[] forms =
        [
            new Model().Box(new(0, 0.5f, 0), new(0.9f, 1, 0.9f), 0.05f, new Paint(Color.Rgb(0x22B56A), Finish.Lacquer)),
            new Model().Ball(new(0, 0.5f, 0), new Vector3(0.5f), 40, new Paint(Color.Rgb(0xFF2F74), Finish.Lacquer)),
        ];
        // Box and ball stand in the same place with the same noise and the same _Dissolve of 0.5.
        // Only _Invert differs, 0 for the box and 1 for the ball, so these settings must be
        // changed for both together.
        for (var i = 0; i < forms.Length; i++)
        {
            var material = new Material("actor").Set("_Invert", i).Set("_Dissolve", 0.5f).Set("_WorldOrigin", new Vector4(place, 0))
                .Set("_Size", new Vector4(0.1f, 0.22f, 0, 0)).Set("_DissolveMap", noise).Set("_EdgeColor", Color.Rgb(0x2BD9FF)).Set("_EdgeWidth", 0.08f);
            material.SetKeyword("_USE_DISSOLVE", true);
            Add("Change", forms[i].ToMesh(), material, place, isStatic: false);
        }
    }

    static void AddParticles()
    {
        var burner = new SceneObject("Burner");
        burner.Transform.Position = new Vector3(0.35f, 0.1f, -2.4f);
        // Turns the local Z axis straight up.
        burner.Transform.Rotation = Rotations.Euler(-90, 0, 0);
        foreach (var system in (ParticleSystem[])[ParticleKit.NitroFlame(burner), ParticleKit.Sparks(burner)])
        {
            system.Play();
            // Runs the effect one second ahead, so that particles are already in the air in the
            // first picture.
            system.Simulate(1);
        }
    }

    /// <summary>A tube of cloth that five bones bend.</summary>
    static void AddArm()
    {
        const int Bones = 5;
        const float Length = 0.42f;
        // 41 points up to 4 * 0.42 = 1.68, with the radius falling from 0.2 to 0.1. Many rings
        // between two bones let the tube bend smoothly.
        var model = new Model().Tube([.. Enumerable.Range(0, 41).Select(i => new Vector3(0, i * Length * (Bones - 1) / 40, 0))], t => 0.2f - 0.1f * t, 24,
            paint: new Paint(Color.Rgb(0x7A4DFF), Finish.Cloth));
        model.Each((ref v) =>
        {
            // The position counted in bones. The limit of 3.999 keeps at + 1 within the last bone,
            // 4, even at the tip.
            var at = Math.Clamp(v.Position.Y / Length, 0, Bones - 1.001f);
            // Two neighbouring bones share each vertex: at a height of 0.63, at is 1.5, and bones
            // 1 and 2 take half each. The weights add up to 1.
            v.Skin = new BoneWeight((byte)at, (byte)(at + 1), 0, 0, 1 - at % 1, at % 1, 0, 0);
            v.Color *= (int)(v.Position.Y / 0.14f) % 2 == 0 ? Vector3.One : new Vector3(1.6f, 1.6f, 1.05f);
        });
        var mesh = model.ToMesh();
        // Takes a vertex from the straight tube into the space of its bone, which stood at i *
        // Length. It must match the spacing of the bones below.
        mesh.BindPoses = [.. Enumerable.Range(0, Bones).Select(i => Matrix4x4.CreateTranslation(0, -i * Length, 0))];

        var arm = new SceneObject("Arm");
        arm.Transform.Position = new Vector3(-2.5f, 0, -1.6f);
        Arm = new Transform[Bones];
        for (var i = 0; i < Bones; i++)
        {
            Arm[i] = new SceneObject($"Bone {i}", i == 0 ? arm : Arm[i - 1].Owner).Transform;
            Arm[i].LocalPosition = new Vector3(0, i == 0 ? 0 : Length, 0);
            // Local turns add up along the chain: 8 degrees about Z at the root, then -26 more at
            // each further bone, so the arm curls over.
            Arm[i].LocalRotation = Rotations.Euler(i * 6, 0, i == 0 ? 8 : -26);
        }
        arm.AddComponent<SkinnedMeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Materials = [new Material("actor")];
            renderer.Bones = [.. Arm];
            // The tip can't reach further than 1.68 and its radius from the root, so a box of 2
            // each way holds the arm however its bones are turned.
            renderer.LocalBounds = new Bounds(new Vector3(-2), new Vector3(2));
        });
    }

    /// <summary>
    /// Text in the display font at 84, text at 28 in the font that RichText has by itself, and a
    /// sprite, each held to a corner of the screen.
    /// </summary>
    static void AddLabels() => Templates.Instantiate(Templates.Build(() => Root("Labels")[
        new Element("Title").At(Anchor.TopLeft, 60, 40).Size(900, 90).With<RichText>(text =>
        {
            text.Text = "GALLERY";
            text.Font = Font.Display;
            text.FontSize = 84;
            text.Alignment = Anchor.Left;
        }),
        new Element("Small print").At(Anchor.TopLeft, 64, 134).Size(900, 40).With<RichText>(text =>
        {
            text.Text = "Text of 28 px: sphinx of black quartz, judge my vow 0123456789";
            text.FontSize = 28;
            text.Alignment = Anchor.Left;
        }),
        Picture(Sprite.Load("ui/icons/trophy"), 120, 120).At(Anchor.TopRight, 60, 40)]));
}
