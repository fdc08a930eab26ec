using Kobura.Protocol.Pets;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Rooms;
using Kobura.Server.Social;

namespace Kobura.Server.Pets;

/// <summary>Cleans the names of the pets that players show to their room, and keeps them in case that they are reported.</summary>
internal sealed class PetNamesGuard(PetNames names, NamesOfLate lately, IServiceScopeFactory scopes, Pace pace) : IDeedGuard
{
    /// <summary>
    /// Nobody thinks of more new names in a minute, or in a day. Each is kept and remembered: accounts made for it would fill the server's memory and disk.
    /// </summary>
    private const int MostInMinute = 10, MostInDay = 100;

    /// <summary>
    /// How often in a minute a player's pets are told, whatever they are called. To look through long names takes some milliseconds each time: a few who tell the same
    /// ones again and again would keep all processors busy.
    /// </summary>
    private const int ToldInMinute = 60;

    public string Of => PetRules.Deed;

    public async Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade)
    {
        if (!Values.TryUnpack(told, out object?[] values) || values is not [string[] kinds, string[] called, int[] sizes, bool waits]
            || called.Length != kinds.Length || called.Length > PetRules.Most)
        {
            return (RoomRefusal.Malformed, told);
        }

        if (!pace.Allows($"pets told by {who.Account}", ToldInMinute, ToldInMinute, TimeSpan.FromMinutes(1)) || !MayName(cost: 0))
        {
            return (RoomRefusal.TooFast, told);
        }

        // Whoever has used them up shows their pets without names.
        bool isHeard = who.MayChat && MayNameToday(cost: 0);
        string[] clean = isHeard ? [.. called.Select(names.Clean)] : [.. called.Select(static _ => "")];
        string all = string.Join(", ", clean.Where(static n => n.Length > 0));

        // Games tell the same ones again and again.
        if (all.Length > 0 && who.Room is not null && pace.Allows($"pets of {who.Account}: {all}", 1, 1, TimeSpan.FromDays(1)))
        {
            MayName(cost: 1);
            MayNameToday(cost: 1);
            Array.ForEach(Array.FindAll(clean, Names.IsAllowed), name => lately.Add(Names.Key(name)));
            await Keep(who.Account, all).ConfigureAwait(false);
        }

        return (RoomRefusal.None, Values.Pack([kinds, clean, sizes, waits]));

        bool MayName(int cost) => pace.Allows($"pet names of {who.Account}", MostInMinute, MostInMinute, TimeSpan.FromMinutes(1), cost);

        bool MayNameToday(int cost) => pace.Allows($"pet names of {who.Account} today", MostInDay, MostInDay, TimeSpan.FromDays(1), cost);
    }

    private async Task Keep(long player, string all)
    {
        var scope = scopes.CreateAsyncScope();
        await using (scope.ConfigureAwait(false))
        {
            await scope.ServiceProvider.GetRequiredService<Changes>().Make(player, async () =>
            {
                await scope.ServiceProvider.GetRequiredService<Chat>().Post(player, all, ChatMessage.Shown).ConfigureAwait(false);
                return true;
            }).ConfigureAwait(false);
        }
    }
}
