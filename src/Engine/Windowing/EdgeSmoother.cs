using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Dova.Engine.Windowing;

/// <summary>
/// Turns the steps of slanted edges into ramps, in a finished picture. It costs a fraction of what more samples a pixel take where there is
/// no graphics card. Places with any opacity belong to the interface and stay sharp.
/// </summary>
sealed unsafe class EdgeSmoother : IDisposable
{
    /// <summary>Brightnesses that differ by less are no edge; so it is with less than this share of the brighter one.</summary>
    const int LeastContrast = 20, LeastShare = 6;

    /// <summary>How far the ends of a step are searched, in pixels.</summary>
    const int Reach = 12;

    /// <summary>Of 256: how much single pixels melt into their surroundings.</summary>
    const int Softness = 128;

    /// <summary>Together with the thread that shows pictures.</summary>
    const int Helpers = 2;

    readonly SemaphoreSlim begun = new(0), done = new(0);
    byte* memory, brightness;
    uint* source, result;
    int width, height, size, nextRow;
    bool isClosing;

    public EdgeSmoother()
    {
        for (var i = 0; i < Helpers; i++)
            new Thread(Help) { IsBackground = true, Name = "Smoother" }.Start();
    }

    /// <summary>Rows of pixels with their opacity highest. The result is valid until the next call, and opaque.</summary>
    public uint* Smooth(uint* pixels, int width, int height)
    {
        if ((width, height) != (this.width, this.height))
            Allocate(width, height);
        source = pixels;
        Measure(pixels);
        nextRow = 0;
        begun.Release(Helpers);
        SmoothRows();
        for (var i = 0; i < Helpers; i++)
            done.Wait();
        return result;
    }

    public void Dispose()
    {
        isClosing = true;
        begun.Release(Helpers);
        Free();
    }

    void Free()
    {
        NativeMemory.Free(memory);
        NativeMemory.Free(result);
    }

    void Allocate(int newWidth, int newHeight)
    {
        Free();
        (width, height, size) = (newWidth, newHeight, newWidth * newHeight);
        // The search for ends runs beyond the first and the last row, and whole vectors are read.
        var margin = (Reach + 1) * width + 64;
        memory = (byte*)NativeMemory.AllocZeroed((nuint)(size + 2 * margin));
        brightness = memory + margin;
        result = (uint*)NativeMemory.Alloc((nuint)size * sizeof(uint));
    }

    void Help()
    {
        while (true)
        {
            begun.Wait();
            if (isClosing)
                return;
            SmoothRows();
            done.Release();
        }
    }

    void SmoothRows()
    {
        const int Together = 16;

        for (var from = Interlocked.Add(ref nextRow, Together) - Together; from < height; from = Interlocked.Add(ref nextRow, Together) - Together)
            for (var y = Math.Max(from, 1); y < Math.Min(from + Together, height - 1); y++)
                SmoothRow(source, y * width + 1, (y + 1) * width - 1);
    }

    /// <summary>Green counts for half; red and blue, in whatever order, for a quarter each.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Measure(uint* pixels)
    {
        var low = Vector256.Create(0xFFu);
        var opaque = Vector256.Create(0xFF000000u);
        var i = 0;
        for (; i <= size - 32; i += 32)
        {
            var (a, b) = (Of(pixels + i, result + i), Of(pixels + i + 8, result + i + 8));
            var (c, d) = (Of(pixels + i + 16, result + i + 16), Of(pixels + i + 24, result + i + 24));
            Vector256.Narrow(Vector256.Narrow(a, b), Vector256.Narrow(c, d)).Store(brightness + i);
        }
        for (; i < size; i++)
        {
            brightness[i] = (byte)(((pixels[i] & 0xFF) + (pixels[i] >> 7 & 0x1FE) + (pixels[i] >> 16 & 0xFF)) >> 2);
            result[i] = pixels[i] | 0xFF000000;
        }

        Vector256<uint> Of(uint* from, uint* to)
        {
            var colours = Vector256.Load(from);
            (colours | opaque).Store(to);
            return ((colours & low) + (((colours >> 8) & low) << 1) + ((colours >> 16) & low)) >> 2;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void SmoothRow(uint* pixels, int from, int to)
    {
        var least = Vector256.Create((byte)LeastContrast);
        for (var i = from; i < to; i += 32)
        {
            var here = brightness + i;
            var (middle, above, below) = (Vector256.Load(here), Vector256.Load(here - width), Vector256.Load(here + width));
            var (left, right) = (Vector256.Load(here - 1), Vector256.Load(here + 1));
            var most = Vector256.Max(Vector256.Max(Vector256.Max(above, below), Vector256.Max(left, right)), middle);
            var range = most - Vector256.Min(Vector256.Min(Vector256.Min(above, below), Vector256.Min(left, right)), middle);
            var edges = Vector256.GreaterThanOrEqual(range, least).ExtractMostSignificantBits();
            if (to - i < 32)
                edges &= (1u << (to - i)) - 1;
            for (; edges != 0; edges &= edges - 1)
                SmoothPixel(pixels, i + BitOperations.TrailingZeroCount(edges));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void SmoothPixel(uint* pixels, int at)
    {
        var l = brightness + at;
        int middle = l[0], above = l[-width], below = l[width], left = l[-1], right = l[1];
        var most = Math.Max(Math.Max(Math.Max(above, below), Math.Max(left, right)), middle);
        var range = most - Math.Min(Math.Min(Math.Min(above, below), Math.Min(left, right)), middle);
        if (range * LeastShare < most || pixels[at] >> 24 != 0)
            return;
        int aboveLeft = l[-width - 1], aboveRight = l[-width + 1], belowLeft = l[width - 1], belowRight = l[width + 1];
        var acrossRows = Math.Abs(above + below - 2 * middle) * 2 + Math.Abs(aboveLeft + belowLeft - 2 * left) + Math.Abs(aboveRight + belowRight - 2 * right);
        var acrossColumns = Math.Abs(left + right - 2 * middle) * 2 + Math.Abs(aboveLeft + aboveRight - 2 * above)
            + Math.Abs(belowLeft + belowRight - 2 * below);
        var (along, across) = acrossRows >= acrossColumns ? (1, width) : (width, 1);
        if (Math.Abs(l[-across] - middle) > Math.Abs(l[across] - middle))
            across = -across;
        if (pixels[at + across] >> 24 != 0)
            return;

        // The edge runs between this pixel and the one across: look how far it goes on each way until something else begins.
        var sum = middle + l[across];
        var change = Math.Max(Math.Abs(l[across] - middle) / 2, 1);
        var (before, endBefore) = FindEnd(l, -along, across, sum, change);
        var (after, endAfter) = FindEnd(l, along, across, sum, change);
        var end = before < after ? endBefore : endAfter;
        // Only one side of each step gives way to the other.
        var share = end < 0 != 2 * middle - sum < 0 ? 128 - 256 * Math.Min(before, after) / (before + after) : 0;

        var surroundings = 2 * (above + below + left + right) + aboveLeft + aboveRight + belowLeft + belowRight;
        var alone = Math.Min(Math.Abs(surroundings - 12 * middle) * 256 / (12 * range), 256);
        alone = alone * alone / 256 * (768 - 2 * alone) / 256;
        share = Math.Max(share, alone * alone / 256 * Softness / 256);
        result[at] = Mix(pixels[at], pixels[at + across], (uint)share) | 0xFF000000;
    }

    /// <summary>Gives the distance, and how much brighter the edge is there.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static (int Distance, int Change) FindEnd(byte* l, int step, int across, int sum, int least)
    {
        for (var distance = 1; ; distance++)
        {
            l += step;
            var change = l[0] + l[across] - sum;
            if (Math.Abs(change) >= least || distance == Reach)
                return (distance, change);
        }
    }

    static uint Mix(uint a, uint b, uint share)
    {
        const uint Odd = 0x00FF00FF;
        var even = ((a & Odd) * (256 - share) + (b & Odd) * share) >> 8 & Odd;
        var odd = ((a >> 8 & Odd) * (256 - share) + (b >> 8 & Odd) * share) & ~Odd;
        return even | odd;
    }
}
