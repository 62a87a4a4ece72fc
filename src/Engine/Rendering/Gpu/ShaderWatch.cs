namespace Dova.Engine.Rendering;

/// <summary>Notices changes of shader files while the game runs from its sources.</summary>
sealed class ShaderWatch : IDisposable
{
    readonly FileSystemWatcher watcher;
    volatile bool hasChanged;

    ShaderWatch(string folder)
    {
        watcher = new FileSystemWatcher(folder) { NotifyFilter = NotifyFilters.LastWrite | NotifyFilters.FileName };
        watcher.Changed += (_, _) => hasChanged = true;
        watcher.Created += (_, _) => hasChanged = true;
        watcher.Renamed += (_, _) => hasChanged = true;
        watcher.EnableRaisingEvents = true;
    }

    /// <summary>True once after each change.</summary>
    public bool HasChanged
    {
        get
        {
            if (!hasChanged)
                return false;
            hasChanged = false;
            return true;
        }
    }

    /// <summary>Null where the content is a finished copy beside the program.</summary>
    public static ShaderWatch? Begin()
    {
        if (Path.GetFullPath(Assets.ContentPath).StartsWith(AppContext.BaseDirectory, StringComparison.Ordinal) || !Directory.Exists(ShaderFiles.Folder))
            return null;
        try
        {
            return new ShaderWatch(ShaderFiles.Folder);
        }
        catch (IOException)
        {
            // The system has no watch left to give; shaders then change with the next start.
            return null;
        }
    }

    public void Dispose() => watcher.Dispose();
}
