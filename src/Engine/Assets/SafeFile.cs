using System.Text;

namespace Dova.Engine;

/// <summary>Writing files so that a crash at any moment leaves either the old one whole or the new one.</summary>
public static class SafeFile
{
    const int MostTries = 10;

    /// <summary>Writes beside the file, brings it to the disk, then puts it in place in one move.</summary>
    public static void Write(string path, byte[] content, string? temporaryPath = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        temporaryPath ??= path + ".tmp";
        try
        {
            using (var file = new FileStream(temporaryPath, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            Replace(path, temporaryPath);
        }
        catch
        {
            // Half a file on a full disk would only make that worse.
            if (File.Exists(temporaryPath))
                File.Delete(temporaryPath);
            throw;
        }
    }

    /// <summary>The same for a text, as UTF-8.</summary>
    public static void Write(string path, string text, string? temporaryPath = null) =>
        Write(path, Encoding.UTF8.GetBytes(text), temporaryPath);

    /// <summary>On some systems a scanner or a backup holds a file for a moment, and nobody may replace it meanwhile.</summary>
    static void Replace(string path, string newer)
    {
        for (var tries = 1; ; tries++)
            try
            {
                File.Move(newer, path, overwrite: true);
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && tries < MostTries)
            {
                Thread.Sleep(50);
            }
    }

    /// <summary>Moves or copies a broken file to a free name with the same ending, and logs where it is or why that failed.</summary>
    public static void SetAside(string path, bool keepOriginal = false)
    {
        if (!File.Exists(path))
            return;
        var folder = Path.GetDirectoryName(path)!;
        var name = Path.GetFileNameWithoutExtension(path);
        var ending = Path.GetExtension(path);
        var stamp = DateTime.UtcNow.ToString("yyyyMMdd-HHmmss", System.Globalization.CultureInfo.InvariantCulture);
        var aside = Path.Combine(folder, $"{name}.broken-{stamp}{ending}");
        for (var i = 2; File.Exists(aside); i++)
            aside = Path.Combine(folder, $"{name}.broken-{stamp}-{i}{ending}");
        try
        {
            if (keepOriginal)
                File.Copy(path, aside);
            else
                File.Move(path, aside);
            Log.Warning($"The unreadable file is kept as {aside}.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The unreadable file {path} can't be set aside: {e.Message}");
        }
    }
}
