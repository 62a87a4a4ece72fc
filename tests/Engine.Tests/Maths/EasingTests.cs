namespace Dova.Engine.Tests.Maths;

public sealed class EasingTests
{
    [Fact]
    public void Every_ease_leads_from_0_to_1_and_its_mirror_image_is_its_opposite()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            var name = ease.ToString();
            var opposite = ease == Ease.Linear || name.StartsWith("InOut", StringComparison.Ordinal) ? ease
                : name.StartsWith("In", StringComparison.Ordinal) ? ease + 1 : ease - 1;
            for (var t = 0f; t <= 1; t += 0.125f)
                Assert.InRange(Easing.At(ease, t) - (1 - Easing.At(opposite, 1 - t)), -0.001f, 0.001f);
            Assert.InRange(Easing.At(ease, 0), -0.001f, 0.001f);
        }
    }
}
