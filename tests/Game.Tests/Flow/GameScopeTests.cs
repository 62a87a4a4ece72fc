using Dova.ApplicationPause;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Persistence;
using Dova.Quests;
using Dova.Restrictions;

namespace Dova.Game.Tests;

public sealed class GameScopeTests : IDisposable
{
    static readonly Type[] Known = typeof(GameScope).Assembly.GetTypes();

    public GameScopeTests() => App.Reset();

    public void Dispose() => App.Reset();

    /// <summary>One that isn't registered would silently do nothing.</summary>
    [Theory]
    [InlineData(typeof(ISavable))]
    [InlineData(typeof(IRestrictionProcessor))]
    [InlineData(typeof(IGameContentProcessor))]
    [InlineData(typeof(IQuestTracker))]
    public void No_service_is_forgotten(Type service) => Assert.Equal(
        Known.Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(service)).Select(type => type.Name).Order(),
        Registered(service).Order());

    [Fact]
    public void A_game_that_loses_the_focus_saves_before_it_reports() =>
        Assert.Equal([nameof(PersistenceManager), "AnalyticsService"], Registered(typeof(IApplicationFocusable)));

    static IEnumerable<string> Registered(Type service)
    {
        App.Start(BootScene.Name);
        Scenes.FindComponent<GameScope>()!.Scope.TryResolve(service.MakeArrayType(), out var found);
        return ((object[])found!).Select(member => member.GetType().Name);
    }
}
