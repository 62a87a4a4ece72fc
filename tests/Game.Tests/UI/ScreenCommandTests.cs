using Dova.Ads;
using Dova.Commands;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.UI;
using Dova.UI.Commands;
using Panto;

namespace Dova.Tests.UI;

public sealed class ScreenCommandTests
{
    readonly BareViews views = new();
    readonly LockerRoomScreenViewModel lockerRoom = new();
    readonly UIFrame frame;
    readonly CommandsFactory commands;

    public ScreenCommandTests()
    {
        App.Reset();
        Scenes.Register("Test", () => { });
        App.Start("Test");
        frame = UIFrameUtility.CreateDefaultUIFrame();
        commands = new CommandsFactory(new Scope("test", builder =>
        {
            builder.AddInstance(frame);
            builder.AddInstance<IViewFactory>(views);
            builder.AddInstance(lockerRoom);
            builder.AddInstance(new RewardedAdButtonViewModel.Factory(null!, null!, null!));
        }));
    }

    [Fact]
    public void A_screen_is_made_once_and_each_command_keeps_its_own_view_model()
    {
        var (one, other) = (commands.Create<OpenNotEnoughStarsScreenCommand>(), commands.Create<OpenNotEnoughStarsScreenCommand>());
        var first = Visit<NotEnoughStarsScreenViewModel>(one);
        Assert.NotSame(first, Visit<NotEnoughStarsScreenViewModel>(other));
        Assert.Same(first, Visit<NotEnoughStarsScreenViewModel>(one));
        Assert.Equal(1, views.Made);
    }

    [Theory]
    [InlineData(50, true)]
    [InlineData(0, false)]
    public void An_advert_is_offered_once_and_only_for_a_reward(int reward, bool isOffered)
    {
        var command = commands.Create<OpenNotEnoughMoneyScreenCommand>().WithAdPlacement(reward, AdsPlacement.CarBuy, "garage", 300);
        var model = Visit<NotEnoughMoneyScreenViewModel>(command);
        Assert.Equal((isOffered, reward), (model.IsAdPlacementAvailable.Value, model.AdReward.Value));

        model.OnRewardedShown = () => { };
        Visit<NotEnoughMoneyScreenViewModel>(command);
        Assert.Equal((false, 0, null), (model.IsAdPlacementAvailable.Value, model.AdReward.Value, model.OnRewardedShown));
        Assert.Equal((AdsPlacement.CarBuy, "garage", 300),
            (model.RewardedAdButton.Value.Placement.Value, model.AdContentChangeSource, model.RequiredAmount));
    }

    [Fact]
    public void No_way_leads_back_from_the_locker_room()
    {
        frame.RegisterView(views.Create<LockerRoomScreen>());
        commands.Create<OpenNotEnoughTicketsScreenCommand>().Execute();
        Assert.IsType<NotEnoughTicketsScreen>(frame.CurrentWindow);
        Assert.Same(lockerRoom, Visit<LockerRoomScreenViewModel>(commands.Create<OpenLockerRoomScreenCommand>()));
        Assert.Null(frame.CurrentWindow);
    }

    /// <summary>Opens a screen and closes it again; gives what it showed.</summary>
    T Visit<T>(ICommand command) where T : class, Vell.IViewModel, new()
    {
        command.Execute();
        var model = Assert.IsAssignableFrom<Window<T>>(frame.CurrentWindow).ViewModel!;
        frame.CloseCurrentWindow().Execute();
        FrameLoop.RunFrames(1);
        return model;
    }

    sealed class BareViews : IViewFactory
    {
        public int Made { get; private set; }

        public T Create<T>() where T : Component, IView
        {
            Made++;
            return (T)new Dova.Engine.Interface.Element(typeof(T).Name).Hidden().Object.AddComponent(typeof(T));
        }

        T IViewFactory.Create<T, V>() => throw new NotSupportedException();
    }
}
