/*
 * Checks how WindowException.Fit breaks a message into lines.
 */
using Dova.Engine.Windowing;

namespace Dova.Engine.Tests.Application;

public sealed class MessageBoxTests
{
    [Fact]
    public void A_long_message_is_broken_between_words_and_keeps_its_own_lines_and_plain_apostrophes()
    {
        var path = new string('x', 100);
        var sentence = string.Join(' ', Enumerable.Repeat("word", 30));

        // Sixteen words of four letters and their spaces take 79 characters; the space at 79
        // becomes the break. The path of 100 has no space and stays whole.
        var lines = WindowException.Fit($"DOVA can’t go on.\n\n{sentence}\n{path} is missing.").Split('\n');

        Assert.Equal(["DOVA can't go on.", "", sentence[..79], sentence[80..], path, "is missing."], lines);
    }
}
