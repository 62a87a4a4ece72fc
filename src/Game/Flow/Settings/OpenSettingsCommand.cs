/*
 * Joins the settings screen to its view model for OpenScreenCommand.
 */
namespace Dova.UI.Commands;

public sealed class OpenSettingsCommand : OpenScreenCommand<SettingsScreen, SettingsScreenViewModel>;
