/*
 * Answers HTTP requests on a loopback port from a table of bodies in memory, so that a test
 * decides what a client downloads and can read what it sent. The constructor opens the listener
 * and starts a background thread, which takes one call after another, logs it in Requests and
 * answers from Files. Tests may change Files while that thread runs, since both collections are
 * concurrent. Closing the listener makes the waiting call throw, and that ends the thread.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Dova.Engine;
using SkiaSharp;

namespace Dova.Testing;

/// <summary>The publisher's promo service, on this machine.</summary>
sealed class PromoServer : IDisposable
{
    readonly HttpListener listener = new();

    public PromoServer()
    {
        // Port 0 lets the system choose a free one. The probe must let go of it before the
        // listener can take it.
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Host = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add(Host + "/");
        listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Host { get; }

    /// <summary>By their paths; all others aren't found.</summary>
    public ConcurrentDictionary<string, byte[]> Files { get; } = [];

    /// <summary>Each as its path and query, and its body after a blank.</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>A ball that rolls over a ground of this colour.</summary>
    public static byte[] Film(SKColor ground)
    {
        var frames = Enumerable.Range(0, 8).Select(frame =>
        {
            var picture = new SKBitmap(128, 128);
            using var canvas = new SKCanvas(picture);
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.Clear(ground);
            canvas.DrawCircle(16 + 14 * frame, 40, 16, paint);
            return new SKWebpEncoderFrame(picture, TimeSpan.FromMilliseconds(100));
        }).ToArray();
        using var data = SKWebpEncoder.EncodeAnimated(frames, SKWebpEncoderOptions.Default)!;
        return data.ToArray();
    }

    /// <summary>Runs frames in which no time passes, so that no request is too slow for a busy machine.</summary>
    public static bool Await(Func<bool> condition) => SpinWait.SpinUntil(() =>
    {
        FrameLoop.RunFrames(1, 0);
        return condition();
    }, TimeSpan.FromMinutes(1));

    /// <summary>
    /// Without a film the address is the id's own, so "a" needs a body in Files under "/a.film".
    /// </summary>
    public string Line(string id, string? film = null, string? result = null) => $$"""
        { "external_id": "{{id}}", "app_title": "Game {{id}}", "app_store_id": "store {{id}}", "creative_type": "video",
          "creative_url": "{{film ?? $"{Host}/{id}.film"}}", "impression_url": "{{Host}}/seen?id={{id}}",
          "click_url": "{{Host}}/click?id={{id}}", "result_url": "{{result}}" }
        """;

    public void List(params string[] lines) => Files["/promo/v1"] = Encoding.UTF8.GetBytes($$"""{ "lines": [{{string.Join(',', lines)}}] }""");

    public void Dispose() => listener.Close();

    void Serve()
    {
        try
        {
            while (true)
            {
                var call = listener.GetContext();
                // Logged before the answer goes out: a client that has its answer finds its
                // request here. Trimming drops the blank that an empty body leaves.
                Requests.Enqueue($"{call.Request.RawUrl} {new StreamReader(call.Request.InputStream).ReadToEnd()}".Trim());
                // The path has no query, so "/seen?id=a" is looked up as "/seen".
                call.Response.StatusCode = Files.TryGetValue(call.Request.Url!.AbsolutePath, out var file) ? 200 : 404;
                call.Response.Close(file ?? [], willBlock: true);
            }
        }
        catch (Exception e) when (e is HttpListenerException or InvalidOperationException or IOException)
        {
            // It was closed.
        }
    }
}
