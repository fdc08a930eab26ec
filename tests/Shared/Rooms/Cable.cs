using System.Net;
using System.Net.Sockets;

namespace Kobura.GameTests.Multiplayer;

/// <summary>A way to a server that a test can cut: it passes bytes on between its own port and the server's.</summary>
public sealed class Cable : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly List<TcpClient> _ends = [], _unheard = [];
    private readonly Uri _server;

    public Cable(string server)
    {
        _server = new Uri(server);
        _listener.Start();
        _ = Accept();
    }

    public string Address => $"http://{_listener.LocalEndpoint}";

    /// <summary>While set, nobody gets through. Setting it ends what goes through now.</summary>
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

    /// <summary>While set, it swallows all data of new connections, and their clients are never told.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Whether it has swallowed anything.</summary>
    public bool WasUnheard => _unheard.Count > 0;

    public void Dispose()
    {
        IsCut = true;
        _unheard.ForEach(static e => e.Dispose());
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
                _unheard.Add(near);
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
