/*
 * Starts a fresh app on an empty scene and shows templates or built elements under one root,
 * running three frames before handing them back.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.Game.Tests;

/// <summary>Templates on a screen without a window.</summary>
static class KitScreen
{
    public static SceneObject Show(params string[] paths) => Show(1920, 1080, null, paths);

    public static SceneObject Show(int width, int height, Rect? safeArea, params string[] paths)
    {
        App.Reset();
        Scenes.Register("Test", () => { });
        App.Start("Test");
        // The size is set before anything is instantiated, so layout never sees another one.
        Screen.Set(width, height, safeArea);
        var root = Templates.Instantiate(Templates.Build(() => Elements.Root("Test")));
        foreach (var path in paths)
            Templates.Instantiate(Templates.Find(path)!, root);
        FrameLoop.RunFrames(3);
        return root;
    }

    public static SceneObject Show(Func<Element> content)
    {
        // Build is evaluated before Show(), so the template is made before the app is reset.
        var shown = Templates.Instantiate(Templates.Build(() => content()), Show());
        FrameLoop.RunFrames(3);
        return shown;
    }
}
