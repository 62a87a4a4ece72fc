/*
 * Builds the object tree of a level's surroundings from its plan and track. Build looks up the
 * theme and the baked art before it creates the root, so missing art throws with nothing half
 * built. Sky, sun, reflections, weather and lights then go under that root, which is returned.
 * CreateMaterial turns the theme into one material for each scenery kind; SceneryCells gets the
 * whole set together with the art, and the Ferris wheels share the landmark material.
 */
using Dova.Animation.PixelAnimationTool;
using Dova.Common;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Helpers;
using Weftline;

namespace Dova.World;

/// <summary>Puts the baked scenery of a level into its scene, under the theme's sun and sky.</summary>
public static class LevelScenery
{
    /// <summary>
    /// Each call reads the theme's values again and fills them into a new Theme. When Theme.Read
    /// gives null, the plan goes to LevelRules.Refuse with the folder and the name it asked for.
    /// </summary>
    public static Theme FindTheme(LevelPlan plan)
    {
        var values = Theme.Read(plan.Theme);
        if (values == null)
            LevelRules.Refuse(plan, $"its theme is a file in '{Theme.Folder}'", $"'{plan.Theme}'");
        var theme = new Theme();
        Assets.Fill(theme, values, $"{Theme.Folder}/{plan.Theme}");
        return theme;
    }

    /// <summary>Gives the object above all of it.</summary>
    public static SceneObject Build(LevelPlan plan, Racetrack track)
    {
        var theme = FindTheme(plan);
        // A level whose files have gone since its plan was read is refused here, not shown without its scenery.
        var art = LevelArtRecipe.TryFor(plan.Name) ?? throw new ContentException($"content/{LevelFiles.TrackOf(plan.Name)}.json is missing.");
        var root = new SceneObject("World") { IsStatic = true };
        root.AddComponent<SceneEnvironment>(environment =>
            (environment.Sky, environment.HazeDensity, environment.AmbientIntensity) = (theme.Sky, theme.HazeDensity, theme.SkyLight));
        root.AddComponent<LevelPicture>(picture => picture.Look = theme.Picture);
        var sun = new SceneObject("Sun", root);
        sun.Transform.Rotation = theme.SunRotation;
        // Kept for SkyLights.Add below, which places the flare by this light's TowardsDisc.
        var sunLight = sun.AddComponent<SunLight>(light =>
            (light.Color, light.Intensity, light.DiscElevation) = (theme.SunColor, theme.SunIntensity, theme.DiscHeight));
        // The probe hangs 16 above the start and 60 ahead of it along the plan's heading: with
        // heading 0 that is plan.Start + (0, 16, 60).
        var middle = new SceneObject("Reflections", root);
        middle.Transform.Position = plan.Start + Vector3.Transform(new Vector3(0, 16, 60), Rotations.Euler(0, plan.Heading, 0));
        middle.AddComponent<ReflectionProbe>();
        Weather.Add(root, theme.Weather, plan, track);
        SkyLights.Add(root, theme, sunLight);
        // While enabled, the component makes Nightfall.HasCome true, which headlamps read when
        // they start. CreateMaterial compares with the same constant for the NIGHT keyword, so
        // road and headlamps agree on when it is night.
        if (theme.LampLight >= Nightfall.LampLight)
            root.AddComponent<Nightfall>();

        var materials = SceneryKind.All.ToDictionary(kind => kind, kind => CreateMaterial(kind, theme));
        root.AddComponent<SceneryCells>(cells =>
        {
            (cells.Art, cells.Materials) = (art, materials);
            // Begin comes last, so that it finds the art and the materials already set.
            cells.Begin();
        });
        var line = new TrackLine(track.Path);
        GateLights.Add(root, line.FrameAt(plan.StartLine + StartGate.AfterStartLine), PixelReel.Wait, PixelReel.Go);
        GateLights.Add(root, line.FrameAt(plan.FinishLine), PixelReel.Finish);
        FerrisWheel.AddWheels(root, plan, line, materials[SceneryKind.Landmark]);

        // The override sits on an object of its own because the switcher works on a whole object:
        // only level 0 is listed for it.
        var lowest = new SceneObject("Lowest quality", root);
        lowest.AddComponent<SceneObjectQualitySwitcher>(switcher => switcher.activeQualityLevels = [0]);
        lowest.AddComponent<QualitySettingsParametersOverride>(riders => (riders.maximumLODLevel, riders.skinWeights) = (2, 2));
        return root;
    }

    static Material CreateMaterial(SceneryKind kind, Theme theme)
    {
        var material = new Material(kind.Shader, kind.Name);
        material.SetKeyword("NO_BASE_MAP", kind != SceneryKind.Sign && kind.Shader == SceneryKind.Surface.Shader);
        // Stands apart from the chain below, so a kind with the surface shader gets rock and grass
        // and can still match one later branch. Within that chain the first match wins.
        if (kind.Shader == SceneryKind.Surface.Shader)
            material.Set(Of("_Rock"), theme.Rock).Set(Of("_Grass"), theme.Grass);
        if (kind == SceneryKind.Sign)
            material.Set(Of("_BaseMap"), SignAtlas.Texture.MakeAhead());
        else if (kind == SceneryKind.Pixels && theme.Town == Town.Nightlife)
            material.Set(Of("_BaseMap"), PixelReel.City.Texture.MakeAhead()).Set(Of("_Advance"), 1);
        else if (kind == SceneryKind.Water)
            material.Set(Of("_Deep"), theme.DeepWater).Set(Of("_Shallow"), theme.ShallowWater).Set(Of("_Mirror"), theme.WaterMirror);
        else if (kind.IsMarked)
        {
            // By day no pixel works through the headlamps.
            material.SetKeyword("NIGHT", theme.LampLight >= Nightfall.LampLight);
            material.Set(Of("_Strip"), theme.Strip).Set(Of("_StripGlow"), theme.StripGlow).Set(Of("_WetRoad"), theme.WetRoad)
                .Set(Of("_Kerb"), theme.Kerb).Set(Of("_Rail"), theme.Rail).Set(Of("_LaneMarks"), theme.LaneMarks)
                .Set(Of("_Stunt"), theme.Stunt).Set(Of("_LampLight"), theme.LampLight).Set(Of("_Rock"), theme.Rock);
        }
        else if (kind.Shader == SceneryKind.Thin.Shader)
            material.Set(Of("_Wind"), theme.Wind);
        else if (kind.Shader == SceneryKind.Facade.Shader)
        {
            // The index becomes part of the property name: three room lights fill _RoomLight0 to
            // _RoomLight2.
            material.Set(Of("_LitWindows"), theme.LitWindows);
            for (var i = 0; i < theme.RoomLights.Length; i++)
                material.Set(Of($"_RoomLight{i}"), theme.RoomLights[i]);
        }
        return material;

        static ShaderProperty Of(string name) => ShaderProperty.Of(name);
    }
}
