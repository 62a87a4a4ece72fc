using Dova.Engine;

namespace Vell;

public sealed class BoolToColorOperator : MapOperator<bool, Color>;
public sealed class BoolToStringOperator : MapOperator<bool, string?>;
public sealed class IntToColorOperator : MapOperator<int, Color>;
public sealed class IntToStringOperator : MapOperator<int, string?>;

public abstract class EnumToBoolOperator<T> : MapOperator<T, bool> where T : struct, Enum;
public abstract class EnumToColorOperator<T> : MapOperator<T, Color> where T : struct, Enum;
