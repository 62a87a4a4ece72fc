/*
 * Runs the persistence code on real files in a scratch folder and checks what survives damaged
 * saves, throwing savables, migrations and a disk that refuses. The test framework makes a new
 * instance for each case, so each begins with a reset engine, an empty folder and an empty log.
 * Start loads a manager over some savables, Save writes and waits for the disk, and a second Start
 * with fresh savables shows what really reached the file.
 */
using Dova.Engine;

namespace Stowa.Tests;

public sealed class PersistenceTests
{
    const string Key = "k7";

    readonly string folder = Scratch.NewFolder();
    readonly List<LogEntry> log = [];

    public PersistenceTests()
    {
        // The reset comes first, so that it can't undo the folder and the log handler set after
        // it.
        App.Reset();
        App.PersistentDataPath = folder;
        Log.Written += log.Add;
    }

    string SavePath => Path.Combine(folder, "save.jsav");

    [Fact]
    public void A_save_brings_everything_back_and_leaves_no_other_file()
    {
        var coins = new Coins();
        var first = Start(coins);
        Assert.Equal(0, coins.Value);
        coins.Value = 120;
        Save(first);

        var later = new Coins();
        Start(later);

        Assert.Equal(120, later.Value);
        Assert.Equal([SavePath], Directory.GetFiles(folder));
        // The save is written with a key, so a field's name must not be legible in the file.
        Assert.DoesNotContain("Coins", File.ReadAllText(SavePath));
    }

    [Fact]
    public void Nothing_is_saved_before_the_first_load()
    {
        Save(new Manager(new LocalSaveSource("save", Key), []));

        Assert.Empty(Directory.GetFiles(folder));
        // Single also demands that nothing else was logged.
        Assert.Equal("Skip a save. Save method must be called after Load to prevent progress loss.", Assert.Single(log).Text);
    }

    /// <summary>
    /// In order: no JSON, an empty file, a wrapper without data, one cut off in the middle, an
    /// array where an object belongs, and an object where the number of coins belongs.
    /// </summary>
    [Theory]
    [InlineData("no json at all")]
    [InlineData("")]
    [InlineData("{\"Version\":\"1.5.0\"}")]
    [InlineData("{\"Data\":\"{\\\"Coins\\\":5,\"")]
    [InlineData("{\"Data\":\"[1, 2]\",\"Version\":\"1.5.0\"}")]
    [InlineData("{\"Data\":\"{\\\"Coins\\\":{},\\\"Name\\\":\\\"Ann\\\"}\",\"Version\":\"1.5.0\"}")]
    public void An_unreadable_save_is_kept_aside_before_a_fresh_one_is_written(string broken)
    {
        File.WriteAllText(SavePath, broken);
        // Begins at 9, so that the 0 below proves that loading replaced it.
        var coins = new Coins { Value = 9 };
        var manager = new Manager(new LocalSaveSource("save", null), [coins]);

        manager.Load();
        Save(manager);

        Assert.Equal(0, coins.Value);
        var aside = Assert.Single(Directory.GetFiles(folder), file => file != SavePath);
        Assert.EndsWith(".jsav", aside);
        Assert.Equal(broken, File.ReadAllText(aside));
        // The usual path holds a readable save again, beside the one set aside.
        Assert.NotNull(new LocalSaveSource("save", null).Load());
    }

    [Fact]
    public void A_member_that_does_not_fit_costs_only_itself()
    {
        File.WriteAllText(SavePath, "{\"Data\":\"{\\\"Coins\\\":{},\\\"Name\\\":\\\"Ann\\\"}\",\"Version\":\"1.5.0\"}");
        var name = new Name();

        new Manager(new LocalSaveSource("save", null), [name]).Load();

        Assert.Equal("Ann", name.Value);
        Assert.Contains(log, entry => entry.Text.StartsWith("Save load error at path 'Coins'"));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_savable_that_throws_keeps_its_stored_fields_and_stops_nobody(bool onLoad, bool onSave)
    {
        var stored = Start(new Coins { Next = 7 }, new Name { Next = "Ann" });
        Save(stored);

        // The first save holds 7 and Ann. If loading throws, Value stays 0, and saving that would
        // wipe out the 7. If saving throws, -1 is already in the record and must not reach the
        // file. Either way 7 has to remain, while Bea replaces Ann.
        var manager = Start(new Coins { ThrowsOnLoad = onLoad, ThrowsOnSave = onSave }, new Name { Next = "Bea" });
        Save(manager);

        var coins = new Coins();
        var name = new Name();
        Start(coins, name);
        Assert.Equal((7, "Bea"), (coins.Value, name.Value));
        Assert.Contains(log, entry => entry.Exception is InvalidDataException);
    }

    [Fact]
    public void Old_saves_take_each_step_they_lack_and_a_failing_one_is_left_out()
    {
        JsonSaveHandler.SaveToFile(new SaveObject { Data = "{\"Name\":\"\"}", Version = "1.2.9" }, "save", null);
        var name = new Name();
        var manager = new Manager(new LocalSaveSource("save", null), [name]);
        // The save is at 1.2.9, so the step to 1.2.9 is not due. 1.3.0 makes the name "+1.3.0",
        // 1.4.0 throws and leaves it so, and 1.5.0 goes on from there.
        manager.InitializeMigration([new Step("1.2.9"), new Step("1.3.0"), new Step("1.4.0") { Throws = true }, new Step("1.5.0")]);

        manager.Load();

        Assert.Equal("+1.3.0+1.5.0", name.Value);
        // Since a step failed, the save as it was is kept aside too.
        Assert.Single(Directory.GetFiles(folder, "save.broken-*.jsav"));
    }

    [Fact]
    public void Deleting_all_saves_leaves_other_files_alone()
    {
        foreach (var name in new[] { "save.jsav", "save_encrypted.jsav", "save.jsav.tmp", "preferences.json" })
            File.WriteAllText(Path.Combine(folder, name), "");

        LocalSaveFilesManager.DeleteAllSaves();

        // Sorted, because the order in which a folder lists its files isn't guaranteed.
        Assert.Equal(["preferences.json", "save.jsav.tmp"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void What_the_disk_refused_is_stored_as_soon_as_it_takes_it()
    {
        var coins = new Coins();
        var manager = Start(coins);
        coins.Value = 5;
        // Unlike a write protection, this stops an administrator too.
        var obstacle = Directory.CreateDirectory(SavePath + ".tmp");
        Save(manager);
        coins.Value = 9; // such as in a race, which counts at its end
        obstacle.Delete();

        // Must write the 5 from the refused save, not the 9 that the savable holds by now.
        manager.Retry();
        BackgroundWork.Disk.Finish();

        var later = new Coins();
        Start(later);
        Assert.Equal(5, later.Value);
    }

    /// <summary>
    /// The file is written in the background; without the wait a test would look at the folder too
    /// early.
    /// </summary>
    static void Save(Manager manager)
    {
        manager.Save();
        BackgroundWork.Disk.Finish();
    }

    /// <summary>
    /// Loads at once, because a manager skips saves until it has loaded.
    /// </summary>
    static Manager Start(params ISavable<Record>[] savables)
    {
        var manager = new Manager(new LocalSaveSource("save", Key), savables);
        manager.Load();
        return manager;
    }

    struct Record : ISaveData
    {
        public int Coins;
        public string? Name;
        public Dictionary<string, int>? Items;
    }

    sealed class Manager : BasePersistenceManager<Record>
    {
        public Manager(ISaveSource source, IEnumerable<ISavable<Record>> savables) : base(source)
        {
            foreach (var savable in savables)
                Register(savable);
        }

        public void Retry() => RetryFailed();
    }

    sealed class Coins : ISavable<Record>
    {
        public int Value, Next;
        public bool ThrowsOnLoad, ThrowsOnSave;

        public void Load(Record saveData)
        {
            if (ThrowsOnLoad)
                throw new InvalidDataException();
            // Next stands for coins earned since: 7 over a stored 0 gives 7, and a Next of 0
            // leaves the stored number.
            Value = Math.Max(saveData.Coins, Next);
        }

        /// <summary>
        /// The record is a struct, so only by reference do the changes reach the manager's copy.
        /// </summary>
        public void Save(ref Record saveData)
        {
            // Spoils the field before it throws, so that a half-done save would show.
            saveData.Coins = ThrowsOnSave ? -1 : Value;
            if (ThrowsOnSave)
                throw new InvalidDataException();
        }
    }

    sealed class Name : ISavable<Record>
    {
        public string? Value, Next;

        public void Load(Record saveData) => Value = Next ?? saveData.Name;

        public void Save(ref Record saveData) => saveData.Name = Value;
    }

    sealed class Step(string version) : ISaveDataMigration
    {
        public bool Throws;

        public string MigrateToVersion => version;

        /// <summary>
        /// Appends to the text that ends the object: {"Name":""} becomes {"Name":"+1.3.0"}. The
        /// last member must therefore be a string.
        /// </summary>
        public string Migrate(string saveData) =>
            Throws ? throw new InvalidDataException() : saveData.Replace("\"}", $"+{version}\"}}");
    }
}
