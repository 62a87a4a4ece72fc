/*
 * Checks which view and view model an open-screen command brings up in a UIFrame, and what is left
 * after closing. The constructor starts a bare scene, then builds a CommandsFactory whose scope
 * holds the frame, the locker room's view model and BareViews, which makes views without their
 * real content. Visit runs a command, takes the view model from the current window and closes it
 * again.
 */
using Dova.Commands;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.UI;
using Dova.UI.Commands;
using Panto;

namespace Dova.Game.Tests;

public sealed class ScreenCommandTests
{
    readonly BareViews views = new();
    readonly LockerRoomScreenViewModel lockerRoom = new();
    readonly UIFrame frame;
    readonly CommandsFactory commands;

    public ScreenCommandTests()
    {
        // The app must be reset and running in a scene before the frame is created in it.
        App.Reset();
        Scenes.Register("Test", () => { });
        App.Start("Test");
        frame = UIFrameUtility.CreateDefaultUIFrame();
        commands = new CommandsFactory(new Scope("test", builder =>
        {
            builder.AddInstance(frame);
            builder.AddInstance<IViewFactory>(views);
            builder.AddInstance(lockerRoom);
        }));
    }

    [Fact]
    public void A_screen_is_made_once_and_each_command_keeps_its_own_view_model()
    {
        // Two commands of one type share the single Note that was made, yet show different view
        // models; the first shows its own again on its second visit.
        var (one, other) = (commands.Create<OpenNoteCommand>(), commands.Create<OpenNoteCommand>());
        var first = Visit<NoteViewModel>(one);
        Assert.NotSame(first, Visit<NoteViewModel>(other));
        Assert.Same(first, Visit<NoteViewModel>(one));
        Assert.Equal(1, views.Made);
    }

    [Fact]
    public void No_way_leads_back_from_the_locker_room()
    {
        // Registered by hand beforehand, with the note opened on top of nothing else. Closing the
        // locker room must then leave no window, where a kept history would bring the note back.
        frame.RegisterView(views.Create<LockerRoomScreen>());
        commands.Create<OpenNoteCommand>().Execute();
        Assert.IsType<Note>(frame.CurrentWindow);
        Assert.Same(lockerRoom, Visit<LockerRoomScreenViewModel>(commands.Create<OpenLockerRoomScreenCommand>()));
        Assert.Null(frame.CurrentWindow);
    }

    /// <summary>Opens a screen and closes it again; gives what it showed.</summary>
    T Visit<T>(ICommand command) where T : class, Vell.IViewModel, new()
    {
        command.Execute();
        // Read before closing, while the window is still the current one; the frame after closing
        // gives that step time to take effect before the next visit.
        var model = Assert.IsAssignableFrom<Window<T>>(frame.CurrentWindow).ViewModel!;
        frame.CloseCurrentWindow().Execute();
        FrameLoop.RunFrames(1);
        return model;
    }

    sealed class NoteViewModel : Vell.ViewModel;

    sealed class Note : Window<NoteViewModel>;

    sealed class OpenNoteCommand : OpenScreenCommand<Note, NoteViewModel>;

    /// <summary>
    /// Counts the views it makes, so a test can tell a reused screen from a new one.
    /// </summary>
    sealed class BareViews : IViewFactory
    {
        public int Made { get; private set; }

        public T Create<T>() where T : Component, IView
        {
            Made++;
            // The element is hidden before the component is added, so the view isn't visible until
            // something shows it.
            return (T)new Dova.Engine.Interface.Element(typeof(T).Name).Hidden().Object.AddComponent(typeof(T));
        }

        /// <summary>
        /// Throws so that a command which asked for a view this way would fail the test loudly.
        /// </summary>
        T IViewFactory.Create<T, V>() => throw new NotSupportedException();
    }
}
