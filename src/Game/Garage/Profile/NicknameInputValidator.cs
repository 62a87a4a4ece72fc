using Dova.Engine.Interface;

namespace Dova.PlayerProfile;

/// <summary>Lets only the characters of a list into a name.</summary>
public sealed class NicknameInputValidator : InputValidator
{
    public const int LongestName = 14;

    public string validCharacters = "";

    public override char Validate(ref string text, ref int position, char character)
    {
        if (!validCharacters.Contains(character))
            return '\0';
        text = text.Insert(position++, character.ToString());
        return character;
    }
}
