namespace Dova.Engine.Tests.AssetFiles;

public sealed class SafeFileTests
{
    readonly string folder = Scratch.NewFolder();

    [Fact]
    public async Task A_file_that_is_held_for_a_moment_is_replaced_when_it_is_free()
    {
        var path = Path.Combine(folder, "save");
        // Stands in the way on every system, as a scanner does on some.
        Directory.CreateDirectory(path);
        var freed = Task.Run(() =>
        {
            Thread.Sleep(150);
            Directory.Delete(path);
        });

        SafeFile.Write(path, "new");

        await freed;
        Assert.Equal("new", File.ReadAllText(path));
    }

    [Fact]
    public void What_can_not_be_put_in_place_leaves_nothing_behind()
    {
        var path = Path.Combine(folder, "save");
        Directory.CreateDirectory(path);

        Assert.ThrowsAny<Exception>(() => SafeFile.Write(path, "new"));

        Assert.Empty(Directory.GetFiles(folder));
    }
}
