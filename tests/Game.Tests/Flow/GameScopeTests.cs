/*
 * Compares the classes of the game's assembly with what its scopes really hand out, so that a
 * service left out of the registration fails a test. InUse collects the types by reflection, and
 * NamesOf asks a scope for an array of one service and returns the class names of its members. App
 * is shared static state, so it is reset before and after each test.
 */
using Dova.ApplicationPause;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Offers;
using Dova.Persistence;
using Dova.Quests;
using Dova.Restrictions;

namespace Dova.Game.Tests;

public sealed class GameScopeTests : IDisposable
{
    /// <summary>All but what waits for its first user.</summary>
    static readonly Type[] InUse = [.. typeof(GameScope).Assembly.GetTypes().ExceptBy(
        Directory.EnumerateFiles(Path.Combine(Assets.ContentPath, "..", "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .Where(file => file.Contains("Waiting")).Select(Path.GetFileNameWithoutExtension), type => type.Name)];

    public GameScopeTests() => App.Reset();

    public void Dispose() => App.Reset();

    /// <summary>One that isn't registered would silently do nothing.</summary>
    [Theory]
    [InlineData(typeof(ISavable))]
    [InlineData(typeof(IRestrictionProcessor))]
    [InlineData(typeof(IGameContentProcessor))]
    [InlineData(typeof(IQuestTracker))]
    [InlineData(typeof(IOffer))]
    [InlineData(typeof(IGameEntryPointLoadable))]
    [InlineData(typeof(ILevelLoadFeature))]
    [InlineData(typeof(ILevelPostLoadFeature))]
    [InlineData(typeof(IApplicationPausable))]
    [InlineData(typeof(IRaceInitSubSystem))]
    [InlineData(typeof(IRaceStartSubSystem))]
    [InlineData(typeof(ICarFinishTrackSubsystem))]
    [InlineData(typeof(IRaceFinishSubSystem))]
    public void No_service_is_forgotten(Type service)
    {
        using var game = new TestGame();
        // Both sides are sorted because only membership counts here, but a class registered twice
        // still fails.
        Assert.Equal(InUse.Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(service)).Select(type => type.Name).Order(),
            NamesOf(game.Race, service).Order());
    }

    [Fact]
    public void A_game_that_loses_the_focus_saves_before_it_reports()
    {
        App.Start(BootScene.Name);
        // Not sorted, since here the order is the point: the save must come before the report.
        Assert.Equal([nameof(PersistenceManager), "AnalyticsService"], NamesOf(Scenes.FindComponent<GameScope>()!.Scope, typeof(IApplicationFocusable)));
    }

    static IEnumerable<string> NamesOf(Scope scope, Type service)
    {
        // An array type asks for all registrations of a service; if nothing is found, the null
        // fails in Select.
        scope.TryResolve(service.MakeArrayType(), out var found);
        return ((object[])found!).Select(member => member.GetType().Name);
    }
}
