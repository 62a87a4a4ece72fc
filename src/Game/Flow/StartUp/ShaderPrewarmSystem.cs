using Dova.Camera;
using Dova.CharacterMeta;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Settings;
using Dova.UI;
using Panto;

namespace Dova.Prewarm;

/// <summary>Has shaders, meshes and textures ready before they are first drawn, so that no race stalls for them.</summary>
public sealed class ShaderPrewarmSystem(GameCamera gameCamera, UIFrame uiFrame, SettingsController settings) : IGameEntryPointLoadable
{
    public EntryPointLoadStage Stage => EntryPointLoadStage.BeforeGame;

    /// <summary>Draws the race's screen once behind the load screen: its first time would stall the moment in which the player sets off.</summary>
    public async Task OnEntryPointLoading()
    {
        if (WorldRenderer.Current == null || !uiFrame.TryFindRegisteredView<RaceScreen>(out var screen))
            return;
        // Not through the frame: as the current window it would let the keys start the race.
        screen.SetViewModel(Scenes.FindComponent<LevelScope>()?.Resolve<RaceScreenViewModel>());
        await screen.Show(Transition.Null);
        await Wait.NextFrame();
        await screen.Hide(Transition.Null);
        screen.SetViewModel(null);
    }

    /// <summary>Works in slices of a frame each and tells which one has been done.</summary>
    public async Task CompileShadersAsync(int slice, Action<int>? progressCallback)
    {
        if (WorldRenderer.Current == null)
            return;
        var variants = Assets.Require<ShaderVariants>("shaders/variants");
        var step = slice == 0 ? 0 : variants.Count / slice;
        for (var i = 0; i <= slice && !variants.WarmUpProgressively(step); i++)
        {
            progressCallback?.Invoke(i);
            await Wait.NextFrame();
        }
    }

    /// <summary>Readies all that the loaded level and its riders will ever show.</summary>
    public async Task WarmupLevel()
    {
        settings.RefreshMaterialQuality();
        // The riders come with the level's first frame. It passes without a renderer too, or the race would be another one.
        await Wait.NextFrame();
        OutfitMesh.RebuildStale();
        WorldRenderer.Current?.WarmUp(gameCamera.Camera, Scenes.FindComponents<Renderer>(includeInactive: true));
    }
}
