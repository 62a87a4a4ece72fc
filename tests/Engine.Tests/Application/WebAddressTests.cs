/*
 * Checks which addresses WebAddress.Open passes on. The opener is replaced by one that records, so
 * no browser starts, and a refused address must both return false and leave the record empty.
 */
namespace Dova.Engine.Tests.Application;

public sealed class WebAddressTests
{
    [Theory]
    [InlineData("https://example.com/a?b=1", true)]
    [InlineData("http://example.com/", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("example.com", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Only_absolute_web_addresses_reach_the_system(string? address, bool isOpened)
    {
        App.Reset();
        var opened = new List<string>();
        WebAddress.Opener = uri =>
        {
            opened.Add(uri);
            return true;
        };

        Assert.Equal(isOpened, WebAddress.Open(address));
        Assert.Equal(isOpened ? [address!] : [], opened);
        App.Reset();
    }
}
