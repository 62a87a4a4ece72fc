/*
 * Clears the save folder itself, not its subfolders, by matching each file's name against a
 * pattern.
 */
using System.Text.RegularExpressions;
using Dova.Engine;

namespace Stowa;

/// <summary>All saves of this machine.</summary>
public static class LocalSaveFilesManager
{
    /// <summary>
    /// Tested against the bare name, and case counts: "save.jsav" matches, while "save.jsav.tmp"
    /// doesn't.
    /// </summary>
    const string SaveFilesFilter = "^.*sav$";

    /// <summary>Deletes every file whose name ends in "sav", also those that were set aside.</summary>
    public static void DeleteAllSaves()
    {
        if (!Directory.Exists(App.PersistentDataPath))
        {
            Log.Error("Persistent data directory does not exist.");
            return;
        }
        var files = Directory.GetFiles(App.PersistentDataPath);
        if (files.Length == 0)
        {
            Log.Info("No saves found");
            return;
        }
        foreach (var file in files)
            if (Regex.IsMatch(Path.GetFileName(file), SaveFilesFilter))
                Delete(file);
    }

    /// <summary>
    /// Catches the fault of a single file, so that one that is locked or protected is logged and
    /// the loop goes on to the next.
    /// </summary>
    static void Delete(string file)
    {
        try
        {
            File.Delete(file);
            Log.Info($"Save deleted: {file}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Error deleting save file {file}: {e.Message}");
        }
    }
}
