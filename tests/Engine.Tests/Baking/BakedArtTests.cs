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

    [Theory]
    [InlineData(typeof(Moved), true)]
    [InlineData(typeof(OtherNumber), false)]
    [InlineData(typeof(OtherData), false)]
    [InlineData(typeof(OtherPart), false)]
    public void Only_what_the_code_does_counts(Type type, bool same) =>
        Assert.Equal(same, CodeFingerprint.Of(typeof(Original)).SequenceEqual(CodeFingerprint.Of(type)));

    sealed record Pillar(float Height, string Source) : MeshRecipe($"test/pillar-{Height}")
    {
        protected internal override IEnumerable<string> Files => [Source];

        protected override Mesh Make()
        {
            Interlocked.Increment(ref made);
            var mesh = new Model().Cylinder(Vector3.Zero, 1, Height).OnBone(1).ToMesh(new Model().Box(Vector3.Zero, Vector3.One));
            mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateScale(2)];
            return mesh;
        }
    }

    abstract class Shape
    {
        public abstract float Area();
    }

    sealed class Square(float side) : Shape
    {
        public override float Area() => side * side;
    }

    sealed class Circle(float radius) : Shape
    {
        public override float Area() => radius * radius * 3;
    }

    class Original
    {
        public virtual float Make() => new[] { 1f, 2, 3, 4, 5 }.Sum(x => x * Factor()) + new Square(1).Area();

        static float Factor() => 2;
    }

    class Moved
    {
        static float Factor() => 2;

        public virtual float Make() => new[] { 1f, 2, 3, 4, 5 }.Sum(x => x * Factor()) + new Square(1).Area();

        public static int Neighbour() => 5;
    }

    class OtherNumber
    {
        public virtual float Make() => new[] { 1f, 2, 3, 4, 5 }.Sum(x => x * Factor()) + new Square(1).Area();

        static float Factor() => 3;
    }

    class OtherData
    {
        public virtual float Make() => new[] { 1f, 2, 3, 4, 6 }.Sum(x => x * Factor()) + new Square(1).Area();

        static float Factor() => 2;
    }

    class OtherPart
    {
        public virtual float Make() => new[] { 1f, 2, 3, 4, 5 }.Sum(x => x * Factor()) + new Circle(1).Area();

        static float Factor() => 2;
    }
}
