/*
 * Takes the rendered light of a frame through a series of screen passes and leaves the result in
 * the window or in a texture. Run resolves multisampled light first; a picture marked as finished
 * is then only enlarged, while others get bloom, sun shafts and speed blur as their settings ask,
 * before Finish combines them. The steps hand their results on through the pictures in
 * PictureTargets, so Spread, Smear and Blur must have run before Finish reads what they drew. All
 * of them share one GL state, which each step must leave fit for the next. WarmUp takes the same
 * steps with neutral values, so that the shaders are used before they are needed.
 */
using Silk.NET.OpenGL;

namespace Dova.Engine.Rendering;

/// <summary>From light to the colours of the screen: smooth edges, bloom, sun shafts, and in one last pass all the rest.</summary>
sealed class EffectChain(GL gl, ScreenPass pass, GpuState state, Func<uint> window)
{
    // Only costly effects have a switch: each doubles the shaders that must be ready before it sets in.
    static readonly ShaderKeywords WithBlur = ShaderKeywords.Of("RADIAL_BLUR"), WithSplit = ShaderKeywords.Of("COLOUR_SPLIT"),
        WithOpacity = ShaderKeywords.Of("OPACITY");

    /// <summary>
    /// Textures are bound from this unit upwards; Finish takes up to four in a row, so two textures
    /// of one pass must not share an offset.
    /// </summary>
    const int FirstUnit = (int)TextureSlot.FirstOfMaterial;

    /// <summary>
    /// One framebuffer serves every output texture: DrawInto attaches the wanted one each time. It
    /// is made with the object, so a GL context must be current by then.
    /// </summary>
    readonly uint textureOutput = gl.GenFramebuffer();
    readonly Shader resolve = Shader.Find("resolve"), shrink = Shader.Find("bloom-shrink"), grow = Shader.Find("bloom-grow"),
        shaftMask = Shader.Find("shaft-mask"), shaftBlur = Shader.Find("shaft-blur"), speedBlur = Shader.Find("speed-blur"),
        finish = Shader.Find("finish"), enlarge = Shader.Find("enlarge");

    /// <summary>For pictures without effects.</summary>
    public static PostProcessing Plain { get; } = new()
    {
        Bloom = { IsActive = false },
        SunShafts = { IsActive = false },
        Vignette = { IsActive = false },
    };

    /// <summary>Into the texture, or into the window. Opacity is kept for pictures whose background shall stay see-through.</summary>
    public void Run(PictureTargets targets, RenderTexture? output, PostProcessing effects, in Matrix4x4 viewProjection, Vector3 visibleSun, bool keepsOpacity)
    {
        // A finished picture of the window's size has been drawn into the window.
        if (targets.Light.Texture == 0)
            return;
        state.BeginScreen();
        // Without multisampling both are the same picture and there is nothing to resolve. Later
        // passes read Resolved in either case.
        if (targets.Resolved != targets.Light)
        {
            var program = pass.Use(resolve);
            program.SetTexture("scene", FirstUnit, targets.Light.Texture, TextureTarget.Texture2DMultisample);
            program.Set("samples", targets.Light.Samples);
            pass.Draw(targets.Resolved);
        }

        if (targets.IsFinished)
        {
            var program = pass.Use(enlarge, keepsOpacity ? WithOpacity : default);
            program.SetTexture("scene", FirstUnit, targets.Resolved.Texture);
            program.Set("opacity", output == null && targets.HasSteps ? 0f : 1);
            DrawInto(output);
            return;
        }
        if (effects.Bloom is { IsActive: true, Intensity: > 0 })
            Spread(targets, effects.Bloom.Threshold);
        // Stays 0 when the sun is out of reach, and then Finish neither needs nor reads the
        // shafts.
        var shaftStrength = 0f;
        if (effects.SunShafts.IsActive && SunOnScreen(viewProjection, visibleSun, out var sun, out var nearness))
        {
            // Nearness is above 0 here, so a strength above 0 means that Intensity is too, and the
            // division below can't be by zero.
            shaftStrength = effects.SunShafts.Intensity * nearness;
            if (shaftStrength > 0)
                Smear(targets, sun, effects.SunShafts.Flare / effects.SunShafts.Intensity);
        }
        var keywords = default(ShaderKeywords);
        if (effects.RadialBlur is { IsActive: true, Intensity: > 0, Depth: > 0 })
            keywords |= WithBlur;
        if (effects.ChromaticAberration is { IsActive: true, Intensity: > 0 })
            keywords |= WithSplit;
        if (keepsOpacity)
            keywords |= WithOpacity;
        // Only the colour split is passed on: opacity concerns the last pass alone, and WarmUp
        // prepares the blur shader just with and without the split.
        if (keywords.Contains(WithBlur))
            Blur(targets, effects, keywords & WithSplit);
        Finish(targets, output, effects, keywords, shaftStrength);
    }

    /// <summary>Uses the shaders once that wait for the sun or for speed, on one pixel of the window that the next picture covers.</summary>
    public void WarmUp(PictureTargets targets)
    {
        if (targets.IsFinished)
        {
            // Only what screens show, such as an unlocked vehicle, has smooth edges and nothing behind it.
            pass.Use(resolve);
            pass.Use(enlarge, WithOpacity);
            return;
        }
        state.BeginScreen();
        // The scissor holds for every framebuffer, so the passes into the intermediate pictures
        // also touch one pixel only. It must be off again at the end, or later drawing would be
        // cut to that pixel.
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, 1, 1);
        Spread(targets, 0);
        Smear(targets, default, 0);
        // Two switches give four variants of the last shader; the blur shader below knows only the
        // split and so has two.
        foreach (var keywords in (ReadOnlySpan<ShaderKeywords>)[default, WithBlur, WithSplit, WithBlur | WithSplit])
            Finish(targets, null, Plain, keywords, 0);
        Blur(targets, Plain, default);
        Blur(targets, Plain, WithSplit);
        gl.Disable(EnableCap.ScissorTest);
    }

    void Spread(PictureTargets targets, float threshold)
    {
        var program = pass.Use(shrink);
        for (var level = 0; level < targets.Bloom.Length; level++)
        {
            // Only the first level cuts off what is dark; the others shrink what has already
            // passed the threshold.
            program.Set("threshold", level == 0 ? threshold : 0);
            program.SetTexture("source", FirstUnit, (level == 0 ? targets.Resolved : targets.Bloom[level - 1]).Texture);
            pass.Draw(targets.Bloom[level]);
        }
        // On the way back each level is added to the next larger one: with three levels, 2 goes
        // into 1, then 1 into 0. Bloom[0] thus holds the sum, which Finish reads.
        state.SetBlend(BlendMode.Add);
        program = pass.Use(grow);
        for (var level = targets.Bloom.Length - 1; level > 0; level--)
        {
            program.SetTexture("source", FirstUnit, targets.Bloom[level].Texture);
            pass.Draw(targets.Bloom[level - 1]);
        }
        // Blending must be off again, or the following passes would add to what their targets held
        // before.
        state.SetBlend(BlendMode.Off);
    }

    /// <summary>False when the sun is behind the camera. Nearness is 1 while it is in the picture and falls to 0 beside it.</summary>
    static bool SunOnScreen(in Matrix4x4 viewProjection, Vector3 visibleSun, out Vector2 sun, out float nearness)
    {
        // With 0 as its fourth component the vector is a direction: the camera's position has no
        // effect, as for something endlessly far away.
        var clip = Vector4.Transform(new Vector4(visibleSun, 0), viewProjection);
        // From -1..1 to 0..1, so the middle of the picture is 0.5, 0.5. The limit on W keeps out
        // directions behind the camera, which would appear mirrored, and a division by almost
        // zero.
        sun = clip.W > 0.01f ? new Vector2(clip.X, clip.Y) / clip.W * 0.5f + new Vector2(0.5f) : default;
        // Twice the distance to the picture's edge is taken off: a sun at 1.25, 0.5 lies 0.25
        // outside and gives 0.5; from 0.5 outside on it gives 0.
        nearness = clip.W > 0.01f ? Math.Clamp(1 - Vector2.Distance(sun, Vector2.Clamp(sun, Vector2.Zero, Vector2.One)) * 2, 0, 1) : 0;
        return nearness > 0;
    }

    void Smear(PictureTargets targets, Vector2 sun, float flare)
    {
        // Making a picture binds it, so they are asked for before any other is bound.
        var (shafts, smeared) = (targets.Shafts, targets.ShaftsSmeared);
        var program = pass.Use(shaftMask);
        program.Set("sunOnScreen", sun);
        program.Set("aspect", targets.Light.Width / (float)targets.Light.Height);
        program.SetTexture("scene", FirstUnit, targets.Resolved.Texture);
        pass.Draw(shafts);

        // Two blurs, a long one and then a short one, go from shafts to smeared and back, since a
        // pass can't read the picture it draws into. The result ends in Shafts, where Finish looks
        // for it; flare is applied only in the second.
        program = pass.Use(shaftBlur);
        program.Set("sunOnScreen", sun);
        program.Set("aspect", targets.Light.Width / (float)targets.Light.Height);
        program.Set("flare", 0f);
        program.Set("reach", 0.75f);
        program.SetTexture("source", FirstUnit, shafts.Texture);
        pass.Draw(smeared);
        program.Set("flare", flare);
        program.Set("reach", 0.12f);
        program.SetTexture("source", FirstUnit, smeared.Texture);
        pass.Draw(shafts);
    }

    void Blur(PictureTargets targets, PostProcessing effects, ShaderKeywords keywords)
    {
        // Asked for before the scene is bound, for the same reason as in Smear.
        var blurred = targets.Blurred;
        var program = pass.Use(speedBlur, keywords);
        program.SetTexture("scene", FirstUnit, targets.Resolved.Texture);
        program.Set("centre", effects.RadialBlur.Center);
        program.Set("spot", new Vector3(effects.RadialBlur.Spot, effects.RadialBlur.SpotRadius));
        program.Set("strength", Math.Min(effects.RadialBlur.Intensity, 2));
        program.Set("depth", effects.RadialBlur.Depth);
        program.Set("aspect", targets.Light.Width / (float)targets.Light.Height);
        if (keywords.Contains(WithSplit))
            program.Set("split", effects.ChromaticAberration.Intensity);
        pass.Draw(blurred);
    }

    void Finish(PictureTargets targets, RenderTexture? output, PostProcessing effects, ShaderKeywords keywords, float shaftStrength)
    {
        var program = pass.Use(finish, keywords);
        program.SetTexture("scene", FirstUnit, targets.Resolved.Texture);
        program.Set("exposure", effects.ToneMapping.Exposure);
        program.Set("backing", output == null && targets.HasSteps ? 0f : 1);
        program.Set("saturation", effects.ToneMapping.Saturation);
        var bloomStrength = effects.Bloom.IsActive ? effects.Bloom.Intensity : 0;
        program.Set("bloomStrength", bloomStrength);
        // Bloom[0] is read only under the condition by which Run fills it. Otherwise the scene
        // stands in, so that the sampler has a valid texture, while the strength of 0 is passed
        // along; the shafts work likewise.
        program.SetTexture("bloom", FirstUnit + 1, (bloomStrength > 0 ? targets.Bloom[0] : targets.Resolved).Texture);
        program.Set("shaftStrength", shaftStrength);
        program.SetTexture("shafts", FirstUnit + 2, (shaftStrength > 0 ? targets.Shafts : targets.Resolved).Texture);
        if (keywords.Contains(WithBlur))
            program.SetTexture("blurred", FirstUnit + 3, targets.Blurred.Texture);
        if (keywords.Contains(WithSplit))
            program.Set("split", effects.ChromaticAberration.Intensity);
        program.Set("vignette", effects.Vignette.IsActive ? Math.Max(effects.Vignette.Intensity, 0) : 0);
        DrawInto(output);
    }

    /// <summary>
    /// Expects the program and its values to be set already, as it only chooses the target and
    /// draws. The viewport must be set for each target, because the passes before may have had
    /// other sizes.
    /// </summary>
    void DrawInto(RenderTexture? output)
    {
        var size = output == null ? WorldRenderer.ScreenSize : new Vector2(output.Width, output.Height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, output == null ? window() : textureOutput);
        if (output != null)
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, output.Handle, 0);
        gl.Viewport(0, 0, (uint)size.X, (uint)size.Y);
        pass.Draw();
    }
}
