namespace Dova.Engine.Baking;

/// <summary>Marks a recipe that each machine follows for itself: what it makes is larger than what it is made from, and isn't delivered.</summary>
public interface ILocalArt;
