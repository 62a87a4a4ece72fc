namespace Dova.GameContent;

/// <summary>A way in which content can be had.</summary>
public interface IAcquisitionMethod;

public sealed class FreeAcquisitionMethod : IAcquisitionMethod;

public sealed class AcquisitionHandler;
