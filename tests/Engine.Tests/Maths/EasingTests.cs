namespace Dova.Engine.Tests;

public class EasingTests
{
    [Fact]
    public void Every_ease_leads_from_0_to_1_and_its_mirror_image_is_its_opposite()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.InRange(Easing.At(ease, 0), -0.001f, 0.001f);
            Assert.InRange(Easing.At(ease, 1), 0.999f, 1.001f);
            if (!ease.ToString().StartsWith("In", StringComparison.Ordinal) || ease.ToString().StartsWith("InOut", StringComparison.Ordinal))
                continue;
            for (var t = 0.05f; t < 1; t += 0.1f)
            {
                Assert.Equal(Easing.At(ease, t), 1 - Easing.At(ease + 1, 1 - t), 4);
                Assert.Equal(Easing.At(ease, t) / 2, Easing.At(ease + 2, t / 2), 1);
            }
        }
    }
}
