using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Dova.Core.Levels;

/// <summary>How menus show the place where a level plays.</summary>
public sealed class LevelsSettingConfig : Asset
{
    public new string Name = "";
    public Sprite? Icon;
}
