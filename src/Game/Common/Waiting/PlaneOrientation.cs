namespace Dova.Common;

/// <summary>The height of a plane below an object, and the plane's normal facing up.</summary>
public readonly record struct PlaneOrientation(float Y, Vector3 Normal);
