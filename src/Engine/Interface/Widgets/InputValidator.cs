namespace Dova.Engine.Interface;

/// <summary>Decides for each typed character whether, and as what, it comes into a text.</summary>
public abstract class InputValidator : Asset
{
    /// <summary>
    /// Gives the character that was taken, or '\0' when it was refused. The validator puts it into the text itself and moves the caret.
    /// </summary>
    public abstract char Validate(ref string text, ref int position, char character);
}
