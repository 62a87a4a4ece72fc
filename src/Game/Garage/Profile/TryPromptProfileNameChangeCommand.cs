/*
 * Opens the name screen as a step that the caller can await, or returns a finished task if the
 * player was asked before or the restrictions don't pass.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Restrictions;
using Dova.UI.Commands;

namespace Dova.PlayerProfile;

/// <summary>After a race: asks for a name, once in the player's life.</summary>
public sealed class TryPromptProfileNameChangeCommand : IAsyncCommand
{
    [Inject] readonly RestrictionsProcessor restrictions = null!;
    [Inject] readonly PlayerProfileDataManager playerProfile = null!;
    [Inject] readonly CommandsFactory commands = null!;

    /// <summary>
    /// The flag is only read here; ProfileNameChangeScreenViewModel sets it on opening. Once it is
    /// set, the restrictions aren't evaluated any more.
    /// </summary>
    public Task ExecuteAsync() =>
        playerProfile.IsNameChangePrompted || !restrictions.IsPassed(playerProfile.Config.ShowLevelEndFirstProfileNameChangeRestrictions)
            ? Task.CompletedTask
            : commands.Create<Prompt>().ExecuteAsync();

    sealed class Prompt() : TransitionStepCommand<ProfileNameChangeScreen, ProfileNameChangeScreenViewModel>("profile_name");
}
