/*
 * Builds the version text from ZBManager's build version, or App.Version when that is null or
 * empty. A build number is added in brackets: "1.2" and "34" give "1.2 (34)", without one "1.2"
 * remains.
 */
using Brimlo.Internal;
using Dova.Engine;

namespace Dova.AppUtils;

/// <summary>The version as players see it.</summary>
public static class AppVersionProvider
{
    const string VersionFormat = "{0}";
    const string VersionBuildNumberFormat = "{0} ({1})";

    public static string Version
    {
        get
        {
            var known = ZBManager.Instance.BuildVersion;
            var version = string.IsNullOrEmpty(known) ? App.Version : known;
            var build = BuildInfo.Data.BuildNumber;
            return string.Format(string.IsNullOrEmpty(build) ? VersionFormat : VersionBuildNumberFormat, version, build);
        }
    }
}
