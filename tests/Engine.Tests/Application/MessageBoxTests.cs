using Dova.Engine.Windowing;

namespace Dova.Engine.Tests.Application;

public sealed class MessageBoxTests
{
    [Fact]
    public void A_long_message_is_broken_between_words_and_keeps_its_own_lines()
    {
        var path = new string('x', 100);
        var sentence = string.Join(' ', Enumerable.Repeat("word", 30));

        var lines = WindowException.Wrap($"DOVA has stopped.\n\n{sentence}\n{path} is missing.").Split('\n');

        Assert.Equal(["DOVA has stopped.", "", sentence[..79], sentence[80..], path, "is missing."], lines);
    }
}
