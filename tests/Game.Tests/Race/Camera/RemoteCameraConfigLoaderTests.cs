/*
 * Loads a remote camera setting and checks which rig template the provider then holds: the one
 * asked for, or the default if the path is empty or unknown.
 */
using Dova.Camera;
using Dova.Core;
using Dova.Culling;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class RemoteCameraConfigLoaderTests : IDisposable
{
    public void Dispose()
    {
        // The setting is static and would otherwise reach the tests that run later.
        Brimlo.Zalbo.gameConfig.Camera = null;
        App.Reset();
    }

    [Theory]
    [InlineData(CameraRigTemplate.FirstPersonPath, CameraRigTemplate.FirstPersonPath)]
    [InlineData("Remote/Nothing", CameraRigTemplate.Path)]
    [InlineData("", CameraRigTemplate.Path)]
    public async Task The_next_level_gets_the_rig_that_is_asked_for_if_there_is_one(string asked, string given)
    {
        App.Reset();
        GameLayers.Register();
        CameraRigTemplate.Register();
        var rigs = new DefaultCameraRigTemplateProvider(Templates.Find(CameraRigTemplate.Path)!.GetComponent<CameraRig>()!);
        var culling = new CameraCullingSystem();
        // The text names only the rig, and culling layers are expected to be off after such a
        // load.
        Brimlo.Zalbo.gameConfig.Camera = $$"""{ "RigResourcePath": "{{asked}}" }""";

        await new RemoteCameraConfigLoader(culling, rigs).OnEntryPointLoading();

        Assert.Same(Templates.Find(given), rigs.Template.Owner);
        Assert.False(culling.EnableCullingLayers.Value);
    }
}
