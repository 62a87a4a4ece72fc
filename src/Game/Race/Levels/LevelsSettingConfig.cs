using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Localization;

namespace Dova.Core.Levels;

/// <summary>How menus show the place where a level plays.</summary>
public sealed class LevelsSettingConfig : Asset
{
    public new LocalizedString Name;
    public Sprite? Icon;
}
