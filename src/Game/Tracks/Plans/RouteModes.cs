namespace Dova.SplineExtensions;

/// <summary>What is given of a run along a route; the other follows.</summary>
public enum Method { Time, Speed }

public enum LoopMode { Once, Loop, LoopEaseInOnce, PingPong }

public enum EasingMode { None, EaseIn, EaseOut, EaseInOut }

/// <summary>What a moving object is turned like: not at all, like its route, like the route's object, or like the world.</summary>
public enum AlignmentMode { None, SplineElement, SplineObject, World }

public enum AlignAxis { XAxis, YAxis, ZAxis, NegativeXAxis, NegativeYAxis, NegativeZAxis }
