namespace Stowa;

/// <summary>Brings the record's JSON from an older layout up to the one of a certain version.</summary>
public interface ISaveDataMigration
{
    /// <summary>Saves of earlier versions need this step. Two to four numbers with dots between them.</summary>
    string MigrateToVersion { get; }

    /// <summary>Takes the record's JSON and gives it in the newer layout.</summary>
    string Migrate(string saveData);
}
