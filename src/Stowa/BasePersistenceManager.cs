using System.Globalization;
using Dova.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Stowa;

/// <summary>
/// Keeps one record for the whole application: every savable takes its state from it on load and writes its own fields on save.
/// </summary>
public abstract class BasePersistenceManager<T>(ISaveSource saveSource) where T : struct, ISaveData
{
    const string DateFormat = "MM/dd/yyyy HH:mm:ss";

    readonly List<ISavable<T>> savableObjects = [];
    readonly HashSet<ISavable<T>> faulty = new(ReferenceEqualityComparer.Instance);
    IReadOnlyList<ISaveDataMigration>? migrations;
    T saveData;

    /// <summary>The newest record that the disk doesn't have yet. Those that it has replaced are never written.</summary>
    object? waiting;
    int mustWrite;
    string? storedData;
    volatile bool hasFailed;

    /// <summary>True from the first load on. Before it nothing is saved, or a fresh record would replace the player's.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Adds a savable; belongs before the first load.</summary>
    public void Register(ISavable<T> savable) => savableObjects.Add(savable);

    /// <summary>The steps that bring old saves up to date, oldest first.</summary>
    public void InitializeMigration(IReadOnlyList<ISaveDataMigration> migrations) => this.migrations = migrations;

    /// <summary>Reads and migrates the record and hands it to every savable; without a readable one they get a fresh record.</summary>
    public void Load()
    {
        BackgroundWork.Disk.Finish();
        var saveObject = saveSource.Load();
        var isNewer = Version.TryParse(saveObject?.Version, out var version) && version > Version.Parse(App.Version);
        var isMigrated = saveObject == null || Migrate(saveObject);
        var loaded = LoadSaveObject(saveObject, out var isWhole);
        // What a newer version has added would be gone with the first save.
        if (saveObject != null && (isNewer || !isMigrated || !isWhole))
            saveSource.KeepCopy();
        // The savables may keep the lists that they are handed. What was stored must outlive that, should one of them fail.
        saveData = SaveJson.Read<T>(SaveJson.Write(loaded));
        storedData = null;

        faulty.Clear();
        foreach (var savable in savableObjects)
            try
            {
                savable.Load(loaded);
            }
            catch (Exception e)
            {
                // What it holds now is not the player's: its stored fields must outlive this run.
                faulty.Add(savable);
                Log.Exception(e, savable);
            }
        IsLoaded = true;
    }

    /// <summary>
    /// Gathers the record from the savables as it is now, and stores it in the background. One that fails keeps its stored fields.
    /// </summary>
    public void Save() => Save(evenIfUnchanged: true);

    /// <summary>The same, but leaves the disk alone when it has that record already.</summary>
    protected void SaveChanges() => Save(evenIfUnchanged: false);

    /// <summary>Tries once more to store the last record, if the disk hasn't taken it. No savable is asked.</summary>
    protected void RetryFailed()
    {
        if (hasFailed)
            Store();
    }

    void Save(bool evenIfUnchanged)
    {
        if (!IsLoaded)
        {
            Log.Warning("Skip a save. Save method must be called after Load to prevent progress loss.");
            return;
        }
        Collect();
        if (evenIfUnchanged)
            Volatile.Write(ref mustWrite, 1);
        Store();
    }

    void Store()
    {
        if (Interlocked.Exchange(ref waiting, saveData) == null)
            BackgroundWork.Disk.Add(StoreWaiting);
    }

    void Collect()
    {
        var skipped = faulty;
        while (true)
        {
            // Who fails halfway may have left anything in the record: the others start again without him.
            var record = saveData;
            if (FindFailing(ref record, skipped) is not { } failing)
            {
                saveData = record;
                return;
            }
            skipped = new(skipped, ReferenceEqualityComparer.Instance) { failing };
        }
    }

    ISavable<T>? FindFailing(ref T record, HashSet<ISavable<T>> skipped)
    {
        foreach (var savable in savableObjects)
            if (!skipped.Contains(savable))
                try
                {
                    savable.Save(ref record);
                }
                catch (Exception e)
                {
                    Log.Exception(e, savable);
                    return savable;
                }
        return null;
    }

    void StoreWaiting()
    {
        var record = Interlocked.Exchange(ref waiting, null);
        try
        {
            var data = SaveJson.Write(record);
            if (Interlocked.Exchange(ref mustWrite, 0) == 1 || data != storedData)
            {
                hasFailed = !saveSource.Save(CreateSaveObject(data));
                storedData = hasFailed ? null : data;
            }
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    /// <summary>False when a step failed.</summary>
    bool Migrate(SaveObject saveObject)
    {
        if (migrations == null || string.IsNullOrEmpty(saveObject.Data))
            return true;
        var hasFailed = false;
        foreach (var migration in migrations)
            try
            {
                var version = saveObject.Version;
                if (Version.Parse(version!) >= Version.Parse(migration.MigrateToVersion))
                    continue;
                saveObject.Data = migration.Migrate(saveObject.Data);
                saveObject.Version = migration.MigrateToVersion;
                Log.Info($"Migration {version} -> {migration.MigrateToVersion} performed");
            }
            catch (Exception e)
            {
                Log.Error($"Migration error {migration.GetType().Name}: {e}");
                hasFailed = true;
            }
        return !hasFailed;
    }

    static T LoadSaveObject(SaveObject? saveObject, out bool isWhole)
    {
        const string NoRecord = "Unable to load a save object, create the new one. (";
        isWhole = false;

        if (saveObject == null)
        {
            Log.Info($"{NoRecord}there is none)");
            return new T();
        }
        if (saveObject.Data == null)
        {
            Log.Error($"{NoRecord}it holds no data)");
            return new T();
        }

        var record = ReadMembers(saveObject.Data, out isWhole);
        if (record != null)
            return (T)record;
        Log.Info($"{NoRecord}its data can't be read)");
        return new T();
    }

    /// <summary>A member that can't be read is logged and keeps its default; the others are read all the same.</summary>
    static object? ReadMembers(string data, out bool isWhole)
    {
        var faults = 0;
        var serializer = JsonSerializer.Create(SaveJson.Rules);
        serializer.Error += (_, args) =>
        {
            faults++;
            Log.Error($"Save load error at path '{args.ErrorContext.Path}': {args.ErrorContext.Error.Message}");
            args.ErrorContext.Handled = true;
        };
        // The whole tree first: a reader of text loses its place at a member of the wrong form.
        using var text = new JsonTextReader(new StringReader(data));
        var tree = serializer.Deserialize<JToken>(text);
        var record = tree?.ToObject(typeof(T), serializer);
        isWhole = faults == 0 && record != null;
        return record;
    }

    static SaveObject CreateSaveObject(string data) => new()
    {
        Data = data,
        Version = App.Version,
        Date = DateTime.Now.ToString(DateFormat, CultureInfo.InvariantCulture),
    };
}
