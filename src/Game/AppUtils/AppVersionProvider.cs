using Brimlo.Internal;
using Dova.Engine;

namespace Dova.AppUtils;

/// <summary>The version as players see it.</summary>
public static class AppVersionProvider
{
    public static string Version
    {
        get
        {
            var known = ZBManager.Instance.BuildVersion;
            var version = string.IsNullOrEmpty(known) ? App.Version : known;
            var build = BuildInfo.Data.BuildNumber;
            return string.IsNullOrEmpty(build) ? version : $"{version} ({build})";
        }
    }
}
