/*
 * Blocks a name for 100 years by storing its lookalike key as an old name of the Nobody player.
 * IsForbidden compares keys, not spellings, so a name with the same key is blocked too.
 */
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

internal static class ForbiddenNames
{
    /// <summary>Call it inside a transaction.</summary>
    public static async Task Forbid(this KoburaDb db, string name) => db.Add(new OldName
    {
        PlayerId = await db.Nobody.SingleAsync(), Name = "", Read = Names.LookalikeKey(name), Until = DateTime.UtcNow.AddYears(100),
    });

    public static Task<bool> IsForbidden(this KoburaDb db, string name)
    {
        string read = Names.LookalikeKey(name);
        return db.Set<OldName>().AnyAsync(n => n.Read == read && n.Until > DateTime.UtcNow);
    }
}
