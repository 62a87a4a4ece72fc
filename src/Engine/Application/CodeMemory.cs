using System.Runtime;

namespace Dova.Engine;

/// <summary>
/// The code that one run needs is made ready for the next, in the same order and on a thread of its own: the runtime keeps a list of it in
/// the cache. Without the list, or with one of another build, everything is made ready when it is first called.
/// </summary>
public static class CodeMemory
{
    /// <summary>
    /// To be called before all else, but not by a copy that ends at once: the runtime writes the list anew when the program ends.
    /// </summary>
    public static void Begin()
    {
        try
        {
            ProfileOptimization.SetProfileRoot(Directory.CreateDirectory(App.CachePath).FullName);
            ProfileOptimization.StartProfile("code.list");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The start takes longer, nothing else.
        }
    }
}
