/*
 * Checks how Machine.IsSoftware tells software renderers from graphics hardware by the driver's
 * name alone.
 */
namespace Dova.Engine.Tests.Application;

public sealed class MachineTests
{
    /// <summary>
    /// The word LLVM decides nothing, as a hardware driver names it too. Where a driver runs on top
    /// of another and names it in brackets, the inner one decides, so such names occur with both
    /// results. An empty name counts as hardware.
    /// </summary>
    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", true)]
    [InlineData("softpipe", true)]
    [InlineData("Software Rasterizer", true)]
    [InlineData("SWR (LLVM 11.0.1, 256 bits)", true)]
    [InlineData("zink Vulkan 1.3(llvmpipe (LLVM 15.0.6, 256 bits) (MESA_LLVMPIPE))", true)]
    [InlineData("zink Vulkan 1.1(SwiftShader Device (Subzero) (GOOGLE))", true)]
    [InlineData("D3D12 (Microsoft Basic Render Driver)", true)]
    [InlineData("GDI Generic", true)]
    [InlineData("Apple Software Renderer", true)]
    [InlineData("Apple M2", false)]
    [InlineData("AMD Radeon RX 6600 (radeonsi, navi23, LLVM 15.0.6, DRM 3.49)", false)]
    [InlineData("Mesa Intel(R) UHD Graphics 620 (KBL GT2)", false)]
    [InlineData("zink Vulkan 1.3(NVIDIA GeForce GTX 1650 (NVIDIA_PROPRIETARY))", false)]
    [InlineData("", false)]
    public void Drivers_that_draw_on_processors_are_known_by_their_names(string driver, bool isSoftware) =>
        Assert.Equal(isSoftware, Machine.IsSoftware(driver));
}
