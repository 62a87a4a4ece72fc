/*
 * Runs web requests on worker threads and hands every outcome back as an Answer, with Error set
 * when it failed. The public methods only choose the size limit, the client and the body. Send
 * starts Fetch, waits for it until the deadline, and turns exceptions and delays into an Answer.
 */
using System.Text;
using Dova.Engine;
using Dova.Engine.Tasks;

namespace Brimlo.Internal;

/// <summary>What a request has brought, or why it hasn't.</summary>
readonly record struct Answer(byte[] Body, string? Error = null)
{
    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>Web requests that run in the background and end on the main thread. None of them throws.</summary>
static class NetworkService
{
    const int LargestText = 1 << 20, LargestDownload = 32 << 20;

    static readonly Lazy<HttpClient> Following = new(() => new HttpClient());
    /// <summary>
    /// Whether redirects are followed is fixed in the handler, so it takes a second client.
    /// </summary>
    static readonly Lazy<HttpClient> Direct = new(() => new HttpClient(new HttpClientHandler { AllowAutoRedirect = false }));

    public static Task<Answer> Post(string url, double seconds, string json) => Send(nameof(Post), url, seconds, LargestText, Following, json);

    public static Task<Answer> GetAsString(string? url, double seconds, bool followsRedirects = true) =>
        Send(nameof(GetAsString), url, seconds, LargestText, followsRedirects ? Following : Direct);

    public static Task<Answer> GetAsByteArray(string? url, double seconds) => Send(nameof(GetAsByteArray), url, seconds, LargestDownload, Following);

    static async Task<Answer> Send(string method, string? url, double seconds, int largest, Lazy<HttpClient> client, string? json = null)
    {
        var deadline = Time.RealNow + seconds;
        using var end = new CancellationTokenSource();
        // Taken out early, because a worker that starts after the deadline could find the source
        // disposed.
        var token = end.Token;
        var request = Task.Run(() => Fetch(client.Value, url, json, largest, token));
        await Wait.Until(() => request.IsCompleted || Time.RealNow >= deadline);
        if (request.IsCompletedSuccessfully)
            return request.Result;
        // Exception is null while the request still runs and also when it was cancelled, so both
        // count as a timeout.
        var fault = request.Exception?.InnerException ?? new TimeoutException($"No answer within {seconds} s");
        end.Cancel();
        ZalboDebug.Log($"[NetworkService] {method} message: + {fault.Message}, stacktrace: {fault.StackTrace}, url: {url}");
        return new Answer([], $"NetworkService {method} method exception: {fault.Message}.");
    }

    static async Task<Answer> Fetch(HttpClient client, string? url, string? json, int largest, CancellationToken token)
    {
        if (!WebAddress.IsValid(url))
            throw new ArgumentException($"'{url}' is no web address");
        using var request = new HttpRequestMessage(json == null ? HttpMethod.Get : HttpMethod.Post, url);
        if (json != null)
            request.Content = new StringContent(json, Encoding.UTF8, "application/json");
        // Returns once the headers are there, so that the limit below governs the reading of the
        // body; a larger body throws, and Send reports it.
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, token);
        // Returned, not thrown, so Send passes it on as it is. With the Direct client a redirect
        // such as 302 ends here too, as an error.
        if (!response.IsSuccessStatusCode)
            return new Answer([], $"Request failed. Error status code: {(int)response.StatusCode}.");
        await response.Content.LoadIntoBufferAsync(largest, token);
        return new Answer(await response.Content.ReadAsByteArrayAsync(token));
    }
}
