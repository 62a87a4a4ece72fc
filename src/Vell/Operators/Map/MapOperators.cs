/*
 * Closes the generic MapOperator over concrete key and result types, so that each pair is a
 * component type of its own; lookup and fallback are wholly inherited.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;

namespace Vell;

public sealed class BoolToColorOperator : MapOperator<bool, Color>;
public sealed class BoolToMaterialOperator : MapOperator<bool, Material?>;
public sealed class BoolToSpriteOperator : MapOperator<bool, Sprite?>;
public sealed class BoolToStringOperator : MapOperator<bool, string?>;
public sealed class IntToColorOperator : MapOperator<int, Color>;
public sealed class IntToSpriteOperator : MapOperator<int, Sprite?>;
public sealed class IntToStringOperator : MapOperator<int, string?>;

/// <summary>
/// Enum keys stay open: a derived class names the enum. The constraint admits concrete enum types
/// only, which also meets the base's demand for keys that aren't null.
/// </summary>
public abstract class EnumToBoolOperator<T> : MapOperator<T, bool> where T : struct, Enum;
public abstract class EnumToColorOperator<T> : MapOperator<T, Color> where T : struct, Enum;
public class EnumToSpriteOperator<T> : MapOperator<T, Sprite?> where T : struct, Enum;
