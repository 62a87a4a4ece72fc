namespace Dova.UI;

/// <summary>
/// A static method of a view that sets up one state of it, for pictures and checks; a view may have several. One that returns a view
/// model is called before the view opens. One that takes the view model is called after that, and overwrites what it likes.
/// Other parameters are the view itself or services of the running game.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ViewSampleAttribute : Attribute;
