using Kobura.Protocol.Rooms;
using Kobura.Server.Economy;

namespace Kobura.Server.Rooms;

/// <summary>Cleans the looks that players tell each other in rooms.</summary>
internal sealed class LookGuard(IServiceScopeFactory scopes)
{
    /// <summary>The same values with a clean look in front; null if there is none that can be read.</summary>
    public async Task<byte[]?> Clean(Visitor who, byte[]? told)
    {
        if (told is null || !Values.TryUnpack(told, out object?[]? values) || values is not [string look, ..])
        {
            return null;
        }

        var scope = scopes.CreateAsyncScope();
        await using (scope.ConfigureAwait(false))
        {
            values[0] = await scope.ServiceProvider.GetRequiredService<Closet>().Clean(who.Account, who.Lobby?.Edition ?? "", look).ConfigureAwait(false);
            return values[0] is null ? null : Values.Pack(values);
        }
    }
}
