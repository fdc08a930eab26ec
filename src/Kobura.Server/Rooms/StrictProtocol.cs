using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Kobura.Server.Pacing;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;

namespace Kobura.Server.Rooms;

/// <summary>
/// Ends a connection that goes on sending what no game does, such as calls of what isn't there. Only right calls come to the <see cref="FloodFilter"/>, and
/// a wrong one costs more than they do.
/// </summary>
internal sealed class StrictProtocol(TimeProvider time) : IHubProtocol
{
    /// <summary>Games also say that they are still there, every four seconds.</summary>
    private const int InSecond = 1, AtOnce = 100;

    private readonly MessagePackHubProtocol _usual = new();

    // Each connection has its own binder.
    private readonly ConditionalWeakTable<IInvocationBinder, Allowance> _others = [];

    public string Name => _usual.Name;

    public int Version => _usual.Version;

    public TransferFormat TransferFormat => _usual.TransferFormat;

    public bool IsVersionSupported(int version) => _usual.IsVersionSupported(version);

    public bool TryParseMessage(ref ReadOnlySequence<byte> input, IInvocationBinder binder, [NotNullWhen(true)] out HubMessage? message) =>
        _usual.TryParseMessage(ref input, binder, out message)
        && (message is InvocationMessage || _others.GetValue(binder, _ => new Allowance(InSecond, AtOnce, time)).Take()
            ? true : throw new InvalidDataException("No game sends that"));

    public void WriteMessage(HubMessage message, IBufferWriter<byte> output) => _usual.WriteMessage(message, output);

    public ReadOnlyMemory<byte> GetMessageBytes(HubMessage message) => _usual.GetMessageBytes(message);
}
