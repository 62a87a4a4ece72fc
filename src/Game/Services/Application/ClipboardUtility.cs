/*
 * Replaces the text on the engine's clipboard with the given one.
 */
using Dova.Engine.Interface;

namespace Dova.AppUtils;

public static class ClipboardUtility
{
    public static void CopyToClipboard(string text) => Clipboard.Text = text;
}
