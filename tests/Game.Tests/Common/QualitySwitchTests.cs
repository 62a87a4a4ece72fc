/*
 * Checks components that react to the quality level or override quality settings, along with
 * helpers for detail levels and ambient light. Quality is shared static state, so the app is reset
 * both before and after each test. Changes to settings and levels are expected to take effect at
 * once, without a frame, whereas the light controller is checked after one.
 */
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Helpers;

namespace Dova.Game.Tests;

public sealed class QualitySwitchTests : IDisposable
{
    public QualitySwitchTests() => App.Reset();

    public void Dispose() => App.Reset();

    [Fact]
    public void Objects_and_shadows_come_back_with_their_level()
    {
        // Level 0 is in neither list, so both the object and its shadows must start switched off.
        Quality.Level = 0;
        var thing = new SceneObject();
        var renderer = thing.AddComponent<MeshRenderer>();
        var shadows = thing.AddComponent<CastShadowQualitySwitcher>(s => (s.activeQualityLevels, s.updateCastersOnEnable) = ([2], true));
        // Called while the object is still active, before the next component switches it off.
        shadows.UpdateCasters();
        thing.AddComponent<SceneObjectQualitySwitcher>(switcher => switcher.activeQualityLevels = [1, 2]);
        FrameLoop.RunFrames(1);
        Assert.Equal((false, ShadowCasting.Off), (thing.IsActive, renderer.Shadows));

        // The object is inactive at this point, so the switcher has to notice the change without
        // being updated, and no frame is run to help it.
        Quality.Level = 2;

        Assert.Equal((true, ShadowCasting.On), (thing.IsActive, renderer.Shadows));
    }

    /// <summary>
    /// The override of 20 only lowers the distance: 150 becomes 20, but 0 stays 0.
    /// </summary>
    [Theory]
    [InlineData(150, 20)]
    [InlineData(0, 0)]
    public void Overrides_hold_while_they_are_enabled_and_keep_what_the_player_chose_meanwhile(float shadowDistance, float overridden)
    {
        (Quality.Current.ShadowDistance, Quality.Current.RenderScale) = (shadowDistance, 0.8f);
        var thing = new SceneObject();
        thing.AddComponent<ShadowParametersOverride>(shadows => shadows.shadowDistance = 20);
        thing.AddComponent<QualitySettingsParametersOverride>(detail => detail.skinWeights = 2);
        var texture = new RenderTexture(4, 4) { Format = TextureFormat.Rgb9SharedExponent };
        // The texture's own format comes first among the fallbacks but is passed over, and the
        // second is taken.
        thing.AddComponent<RenderTextureInitializer>(initializer =>
            (initializer.renderTexture, initializer.colorFormatFallbacks) = (texture, [texture.Format, TextureFormat.Rgba8]));
        // The player's choice changes under an active override: the effective scale stays 1, and
        // 0.5 shows only after the override ends, not the 0.8 from before.
        Quality.Current.RenderScale = 0.5f;
        Assert.Equal((overridden, 2, 1, TextureFormat.Rgba8), (Quality.Current.ShadowDistance, Quality.SkinWeights, Quality.RenderScale, texture.Format));

        thing.SetActive(false);

        Assert.Equal((shadowDistance, 4, 0.5f), (Quality.Current.ShadowDistance, Quality.SkinWeights, Quality.RenderScale));
    }

    [Fact]
    public void Levels_of_detail_are_added_to_and_a_wrong_index_is_only_told()
    {
        var warnings = new List<string>();
        Log.Written += entry => warnings.Add(entry.Text);
        var (thing, extra) = (new SceneObject(), new SceneObject().AddComponent<MeshRenderer>());
        var own = thing.AddComponent<MeshRenderer>();
        var group = thing.AddComponent<LevelOfDetail>(detail => detail.Levels = [new(0.5f, [own])]);

        // The group has levels 0 and 1, so index 2 is reported and skipped while index 1 still
        // applies. Heights are replaced, but renderers are added: the first level keeps its own
        // one despite the empty list.
        thing.AddComponent<LODGroupAssignHelper>(helper =>
            (helper.modifyLodGroups, helper.lodAssignTargets) = ([new(0.3f, []), new(0.1f, [own])], [new(extra.Owner, [2, 1])]));

        Assert.Equal([(0.3f, 1), (0.1f, 2)], group.Levels.Select(level => (level.ScreenHeight, level.Renderers.Length)));
        Assert.Equal(["Invalid LOD index 2. LOD Group only has 2 levels."], warnings);
    }

    [Fact]
    public void Ambient_light_is_dimmed_but_never_raised()
    {
        var air = new SceneObject().AddComponent<SceneEnvironment>(environment => environment.AmbientIntensity = 2);
        var dimmer = air.Owner.AddComponent<RuntimeEnvironmentLightingController>();
        // 2 * 0.25 gives 0.5. The second factor would give 3 and is held at 2; working from the
        // dimmed 0.5 instead would give 0.75.
        foreach (var (multiplier, intensity) in new[] { (0.25f, 0.5f), (1.5f, 2) })
        {
            dimmer.LightMultiplier = multiplier;
            FrameLoop.RunFrames(1);
            Assert.Equal(intensity, air.AmbientIntensity);
        }
    }
}
