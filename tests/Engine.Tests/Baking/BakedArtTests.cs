using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Engine.Tests.Baking;

public sealed class BakedArtTests : IDisposable
{
    static int made;

    readonly string before = BakedArt.Folder;
    readonly string source = Path.GetTempFileName();

    public BakedArtTests()
    {
        made = 0;
        BakedArt.Folder = Scratch.NewFolder();
    }

    public void Dispose()
    {
        File.Delete(source);
        Directory.Delete(BakedArt.Folder, recursive: true);
        BakedArt.Folder = before;
    }

    [Fact]
    public void Each_thing_is_made_once_for_all_threads_and_comes_back_whole()
    {
        var first = BakedArt.Load(new Pillar(2, source));
        Parallel.For(0, 8, _ => BakedArt.Load(new Pillar(3, source)));
        var again = BakedArt.Load(new Pillar(2, source));

        Assert.Equal(2, made);
        Assert.Equal(first.Vertices, again.Vertices);
        Assert.Equal(first.Finishes, again.Finishes);
        Assert.Equal(first.BoneWeights, again.BoneWeights);
        Assert.Equal(first.BindPoses, again.BindPoses);
        Assert.Equal(first.Submeshes, again.Submeshes);
        Assert.Equal(first.Bounds, again.Bounds);
    }

    [Fact]
    public void A_changed_source_or_a_broken_file_is_made_again()
    {
        BakedArt.Load(new Pillar(2, source));
        File.WriteAllText(source, "changed");
        Assert.False(BakedArt.Has(new Pillar(2, source)));
        var file = BakedArt.Locate(new Pillar(2, source));
        Assert.True(BakedArt.Has(new Pillar(2, source)));

        File.WriteAllBytes(file, File.ReadAllBytes(file)[..100]);
        Assert.Equal(2, BakedArt.Load(new Pillar(2, source)).Bounds.Max.Y);
        Assert.Equal(3, made);

        var sound = File.ReadAllBytes(file);
        File.WriteAllBytes(file, [.. sound[..200], (byte)~sound[200], .. sound[201..]]);
        Assert.Equal(sound, File.ReadAllBytes(BakedArt.Locate(new Pillar(2, source))));
    }

    [Fact]
    public void Delivered_art_is_used_and_never_written_to()
    {
        var usual = BakedArt.DeliveredFolder;
        var delivered = BakedArt.Locate(new Pillar(2, source));
        (BakedArt.DeliveredFolder, BakedArt.Folder) = (BakedArt.Folder, Scratch.NewFolder());
        BakedArt.Load(new Pillar(2, source));
        var madeWhileSound = made;
        File.WriteAllText(delivered, "damaged");
        BakedArt.Load(new Pillar(2, source));
        BakedArt.Load(new Pillar(2, source));
        BakedArt.DeliveredFolder = usual;

        Assert.Equal((1, 2, "damaged"), (madeWhileSound, made, File.ReadAllText(delivered)));
    }

    [Fact]
    public void Where_nothing_can_be_written_the_art_is_made_once_in_a_run()
    {
        var folder = BakedArt.Folder;
        var couldKeep = BakedArt.CanKeep(1);
        BakedArt.Folder = source;
        BakedArt.Load(new Pillar(2, source));
        var (pillar, canKeep) = (BakedArt.Load(new Pillar(2, source)), BakedArt.CanKeep(1));
        BakedArt.Folder = folder;

        Assert.Equal((2, 1, true, false, false), (pillar.Bounds.Max.Y, made, couldKeep, canKeep, BakedArt.CanKeep(int.MaxValue)));
    }

    [Fact]
    public void What_a_killed_program_has_half_written_goes()
    {
        var file = BakedArt.Locate(new Pillar(2, source));
        File.Move(file, $"{file}.{int.MaxValue}.tmp");
        BakedArt.Load(new Pillar(2, source));

        Assert.Equal([file], Directory.GetFiles(Path.GetDirectoryName(file)!));
    }

    [Fact]
    public void Art_is_made_anew_when_its_number_in_the_record_changes_and_another_result_of_the_same_values_is_noticed()
    {
        var usual = ArtRecord.Place;
        ArtRecord.Place = source;
        var (low, high) = (new Pillar(2, "art"), new Pillar(3, "art"));
        var measure = BakedArt.MakeAnew(low);
        ArtRecord.Write([new(low, measure)]);
        bool[] holds = [ArtRecord.Holds(low, measure), ArtRecord.Holds(low, measure + 1), ArtRecord.Holds(high, 0)];
        BakedArt.Load(low);
        BakedArt.Load(low);
        var madeAsRecorded = made;
        File.WriteAllText(source, File.ReadAllText(source).Replace($"{low.Name} ", $"{low.Name} 1"));
        ArtRecord.Place = source;
        BakedArt.Load(low);
        ArtRecord.Place = usual;

        Assert.Equal([true, false, false], holds);
        Assert.Equal((2, 3), (madeAsRecorded, made));
    }

    [Fact]
    public void A_measure_shows_what_can_be_seen_and_nothing_finer()
    {
        var usual = Measure(_ => { });
        Assert.Equal(usual, Measure(mesh => mesh.Vertices = [.. mesh.Vertices.Select(point => point * 1.0000002f)]), 1e-5);
        Assert.All(new Action<Mesh>[]
        {
            mesh => mesh.Vertices[0].X += 0.1f,
            mesh => mesh.Vertices = [.. mesh.Vertices.Select(point => point with { X = -point.X, Z = -point.Z })],
            mesh => mesh.Colors = [.. mesh.Colors.Select(colour => new Color(colour.B, colour.G, colour.R))],
            mesh => mesh.Submeshes = [mesh.Submeshes[0]],
        }, change => Assert.NotEqual(usual, Measure(change), 1e-4));

        static double Measure(Action<Mesh> change)
        {
            var mesh = new Model().Cylinder(Vector3.UnitX, 1, 2, 12, 0, Color.Rgb(0xFF8040)).ToMesh(new Model().Box(Vector3.Zero, Vector3.One));
            change(mesh);
            return ArtMeasure.Of(new Pillar(1, ""), mesh);
        }
    }

    sealed record Pillar(float Height, string Source) : MeshRecipe($"test/pillar-{Height}")
    {
        protected internal override IEnumerable<string> Files => File.Exists(Source) ? [Source] : [];

        protected override Mesh Make()
        {
            Interlocked.Increment(ref made);
            var mesh = new Model().Cylinder(Vector3.Zero, 1, Height).OnBone(1).ToMesh(new Model().Box(Vector3.Zero, Vector3.One));
            mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateScale(2)];
            return mesh;
        }
    }
}
