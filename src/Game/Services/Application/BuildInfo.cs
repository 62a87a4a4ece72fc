/*
 * Loads the build's asset once, when the class is first used, and keeps it in Data. If Load
 * returns null, empty texts take its place.
 */
using Dova.Engine;

namespace Dova.AppUtils;

/// <summary>What the build wrote down about itself.</summary>
public static class BuildInfo
{
    const string BuildInfoFileName = "BuildInfo";

    public static BuildInfoData Data { get; } = Assets.Load<BuildInfoData>(BuildInfoFileName) ?? new();
}

public sealed class BuildInfoData
{
    public string BuildNumber = "";
    public string Date = "";
    public string IP = "";
    public string MachineInfo = "";

    public override string ToString() => $"Build info: {BuildNumber}, {MachineInfo}, {IP}, {Date}";
}
