using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pelico.Sdk.LiveOps;

namespace Sproutmere.Tests;

/// <summary>A live-ops service on this computer. It says word for word what it is told to, and can be as bad as any.</summary>
internal sealed class LiveOpsServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentBag<TcpClient> _clients = [];
    private volatile bool _isOver;

    public LiveOpsServer(string answer)
    {
        Answer = answer;
        _listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    /// <summary>Status line, headers and body. After "..." the server falls silent; otherwise it hangs up.</summary>
    public string Answer { get; set; }

    /// <summary>How long the game waits for an answer.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromMinutes(3);

    /// <summary>The bodies of all requests.</summary>
    public List<JObject> Requests { get; } = [];

    public LiveOpsClientConfig Config => new()
    {
        LiveOpsHost = $"http://{_listener.LocalEndpoint}",
        PelicoLabToken = "farm",
        SingleRequestTimeout = Patience,
        RequestRetryCount = 0,
    };

    /// <summary>A sound answer with one group of variables.</summary>
    public static string Values(string variables, string hash = "new") =>
        Say("200 OK", $$"""{ "config_groups": [{ "id": "general", "type": "general", "hash": "{{hash}}", "conf": {{variables}} }] }""");

    public static string Say(string status, string body) => $"HTTP/1.1 {status}\r\nConnection: close\r\nContent-Length: {body.Length}\r\n\r\n{body}";

    public void Dispose()
    {
        _isOver = true;
        _listener.Dispose();
        foreach (var client in _clients)
            client.Dispose();
    }

    private void Serve()
    {
        try
        {
            while (true)
                Serve(_listener.AcceptTcpClient());
        }
        catch (Exception) when (_isOver)
        {
            // Wherever it stood: the test doesn't wait for it.
        }
    }

    private void Serve(TcpClient client)
    {
        _clients.Add(client);
        try
        {
            Requests.Add(JObject.Parse(ReadBody(new(client.GetStream()))));
            client.GetStream().Write(Encoding.UTF8.GetBytes(Answer.Replace("...", "")));
        }
        catch (Exception fault) when (fault is IOException or JsonException)
        {
            // Whoever asked has heard enough, perhaps before he had asked.
        }

        if (!Answer.EndsWith("..."))
            client.Dispose();
    }

    private static string ReadBody(StreamReader request)
    {
        var length = 0;
        while (request.ReadLine() is { Length: > 0 } line)
        {
            if (line.StartsWith("Content-Length: "))
                length = int.Parse(line.Split(' ')[1]);
        }

        var body = new char[length];
        request.ReadBlock(body);
        return new(body);
    }
}
