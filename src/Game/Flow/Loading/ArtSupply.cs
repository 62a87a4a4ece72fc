using Dova.Art.Rooms;
using Dova.Art.Vehicles;
using Dova.Audio;
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.Music;
using Dova.Music.Compositions;
using Dova.Persistence;
using Dova.UI;
using Dova.World;
using Panto;

namespace Dova.Core.Levels;

/// <summary>Runs before a level's scene is built, behind the load screen.</summary>
public interface ILevelPreparation
{
    Task PrepareAsync(LevelConfig level);
}

/// <summary>
/// Sees to it that art is there before it is needed, in a game that came without it: first what every race needs, then one track
/// ahead of the player.
/// </summary>
public sealed class ArtSupply(DoubleSequenceLevelsConfig order, LevelsDataManager progress, MusicConfig music, UIFrame uiFrame, IViewFactory viewFactory,
    SaveNotices notices) : ILevelPreparation, ILevelLoadFeature, IDisposable
{
    /// <summary>The pieces differ too much in size for their count to move a bar evenly: it creeps on, too, at the pace of these seconds.</summary>
    const float UsualSeconds = 25;

    /// <summary>So many tell how slow a machine is, which then has its bar creep as slowly.</summary>
    const int TellingPieces = 20;

    CancellationTokenSource? baking;
    bool isWorkingAhead;

    /// <summary>Models, pictures, music; and the first track and its song with them, which saves a new player a second wait.</summary>
    public async Task PrepareGameAsync()
    {
        if (Bakery.Program != null && !BakedArt.IsDelivered)
        {
            var needed = BakedArt.AllRecipes().Where(recipe => !recipe.CanWait).ToArray();
            if (await Task.Run(() => Array.FindAll(needed, recipe => !BakedArt.Has(recipe))) is [_, ..] missing)
                await MakeAsync([.. await FindMissingAsync([order.BaseSequence[0]]), .. missing]);
        }
        if (WorldRenderer.Current != null)
        {
            // What every start shows, while this thread sets up all the rest.
            BakedArt.LoadAhead(new Workshop());
            BakedArt.LoadAhead(new DressingRoom());
            SignAtlas.Texture.MakeAhead();
            foreach (var bike in (VehicleShape[])[VehicleShape.Roadster, VehicleShape.Racer, VehicleShape.Scrambler])
                BakedArt.LoadAhead(new VehicleMesh(bike));
        }
    }

    /// <summary>
    /// Sounds are opened while the level gets ready for drawing, which takes this thread alone. Before, they would be in the way of its art.
    /// </summary>
    public Task LoadAsync(Scene levelScene)
    {
        if (Sounds.IsHeard)
            SoundLibrary.OpenAsync().Forget(this);
        return Task.CompletedTask;
    }

    /// <summary>Begins to read the scenery of the level that comes next.</summary>
    public void LoadAhead(LevelConfig level)
    {
        if (WorldRenderer.Current != null && LevelArtRecipe.TryFor(level.Id) is { } recipe)
            BakedArt.LoadAhead(recipe.FormFor(Quality.Current));
    }

    public async Task PrepareAsync(LevelConfig level)
    {
        if (Bakery.Program != null)
            await MakeMissingAsync(level);
        if (Sounds.IsHeard && SongOf(level) is { } song)
            Recording.Find(song.Recording)!.OpenAsync().Forget(this);
    }

    public void Dispose() => baking.SafeCancelAndDispose();

    async Task MakeMissingAsync(LevelConfig level)
    {
        if (await FindMissingAsync([level]) is [_, ..] missing)
            await MakeAsync(missing);
        if (!isWorkingAhead)
            WorkAheadAsync().Forget(this);
    }

    /// <summary>Scenery and song of the first of these levels that lacks any. What can't be read is left to the loader, which tells of it.</summary>
    Task<BakeRecipe[]> FindMissingAsync(LevelConfig[] levels)
    {
        var songs = Array.ConvertAll(levels, SongOf);
        var quality = Quality.Current;
        return Task.Run(() => levels.Zip(songs, MissingOf).FirstOrDefault(missing => missing.Length > 0) ?? []);

        BakeRecipe[] MissingOf(LevelConfig level, SongRecipe? song)
        {
            BakeRecipe?[] needed = LevelArtRecipe.TryFor(level.Id) is { } scenery ? [scenery, scenery.FormFor(quality), song] : [];
            return [.. needed.OfType<BakeRecipe>().Distinct().Where(recipe => !BakedArt.Has(recipe))];
        }
    }

    SongRecipe? SongOf(LevelConfig level) => SoundLibrary.SongOf(LevelFiles.MusicOf(level.Id) ?? music.RaceMusicEvent);

    /// <summary>Begins with the level that the player will ride next.</summary>
    async Task WorkAheadAsync()
    {
        isWorkingAhead = true;
        try
        {
            var next = Enumerable.Range(progress.CompletedCount.Value + 1, order.BaseSequence.Length + order.MainSequence.Length).Select(order.After);
            if (await FindMissingAsync([.. next.Distinct()]) is [_, ..] missing)
                await Order(missing, isUrgent: false, null);
        }
        finally
        {
            isWorkingAhead = false;
        }
    }

    async Task MakeAsync(BakeRecipe[] recipes)
    {
        const string Announcement = "Making the models, light and music that are missing.";

        var panel = viewFactory.Create<ArtPanel, ArtPanelViewModel>()!;
        if (BakedArt.CanKeep(recipes.Length))
            Log.Announce($"{Announcement} This happens only once.");
        else
        {
            Log.Announce(Announcement);
            notices.Tell("art.not-kept");
            panel.ViewModel!.Text.Value = "loading.art.again";
        }
        var made = 0;
        var making = Order(recipes, isUrgent: true, () => Interlocked.Increment(ref made));
        uiFrame.RegisterView(panel);
        await uiFrame.ShowPanel<ArtPanel>().ExecuteAsync();
        var seconds = recipes.Length < TellingPieces ? UsualSeconds : float.PositiveInfinity;
        for (var start = Time.RealNow; !making.IsCompleted; await Wait.NextFrame())
        {
            var (passed, share) = ((float)(Time.RealNow - start), (float)made / recipes.Length);
            // Small pieces come first: the time's share is half of theirs.
            if (share is > 0 and < 0.5f)
                seconds = MathF.Max(UsualSeconds, 2 * passed / share);
            var left = (1 - 0.5f * share) * MathF.Exp(-2 * passed / seconds);
            var progress = panel.ViewModel!.Progress;
            progress.Value = Numbers.MoveTowards(progress.Value, MathF.Max(progress.Value, 1 - left), Time.UnscaledDeltaTime / 4);
        }
        await uiFrame.HidePanel<ArtPanel>().ExecuteAsync();
        uiFrame.UnregisterView(panel);
        panel.Owner.Destroy();
    }

    Task Order(BakeRecipe[] recipes, bool isUrgent, Action? made)
    {
        baking.SafeCancelAndDispose();
        baking = new CancellationTokenSource();
        return Bakery.OrderAsync(recipes, isUrgent, made, baking.Token);
    }
}
