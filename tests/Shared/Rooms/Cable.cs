using System.Net;
using System.Net.Sockets;

namespace Kobura.GameTests.Multiplayer;

/// <summary>A connection to a server that a test can cut. It passes bytes on between its own port and the server's.</summary>
public sealed class Cable : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly List<TcpClient> _ends = [], _unanswered = [];
    private readonly Uri _server;

    public Cable(string server)
    {
        _server = new Uri(server);
        _listener.Start();
        _ = Accept();
    }

    public string Address => $"http://{_listener.LocalEndpoint}";

    /// <summary>Setting this, even to false, ends the present connections to the server.</summary>
    public bool IsCut
    {
        get;
        set
        {
            field = value;
            lock (_ends)
            {
                _ends.ForEach(e => e.Dispose());
                _ends.Clear();
            }
        }
    }

    /// <summary>Whether new connections are accepted but get no answer.</summary>
    public bool IsSilent { get; set; }

    public bool HasUnansweredClient => _unanswered.Count > 0;

    public void Dispose()
    {
        IsCut = true;
        _unanswered.ForEach(static e => e.Dispose());
        _listener.Dispose();
    }

    private async Task Accept()
    {
        while (true)
        {
            var near = await _listener.AcceptTcpClientAsync();
            if (IsCut)
            {
                near.Dispose();
                continue;
            }

            if (IsSilent)
            {
                _unanswered.Add(near);
                continue;
            }

            var far = new TcpClient();
            await far.ConnectAsync(_server.Host, _server.Port);
            lock (_ends)
            {
                _ends.AddRange([near, far]);
            }

            _ = near.GetStream().CopyToAsync(far.GetStream());
            _ = far.GetStream().CopyToAsync(near.GetStream());
        }
    }
}
