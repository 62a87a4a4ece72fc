namespace Stowa;

/// <summary>Keeps curious eyes off a save. It is no protection against anybody who means it.</summary>
public static class XorEncryption
{
    /// <summary>Scrambles a text; the same call brings it back.</summary>
    public static string EncryptDecrypt(string text, string key) => string.Create(text.Length, (text, key), static (result, from) =>
    {
        for (var i = 0; i < result.Length; i++)
            result[i] = (char)(from.text[i] ^ from.key[i % from.key.Length]);
    });
}
