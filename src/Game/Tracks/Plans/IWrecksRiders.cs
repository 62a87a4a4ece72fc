namespace Dova.Core.Levels;

/// <summary>Somewhere on each template that wrecks whoever runs into it, so that levels can be held to their rules.</summary>
public interface IWrecksRiders;
