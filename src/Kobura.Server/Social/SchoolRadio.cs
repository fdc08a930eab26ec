/*
 * Posts a line to the school chat when no message without a player has appeared for six hours.
 * SpeakIfDue can be called as often as one likes, since IsDue looks into the stored messages.
 */
using System.Security.Cryptography;
using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>Writes to the whole school from time to time, so that its chat isn't empty.</summary>
public sealed class SchoolRadio(KoburaDb db, Changes changes, Chat chat)
{
    private static readonly TimeSpan PostInterval = TimeSpan.FromHours(6);

    private static readonly string[] Lines = [.. TextTable.Read("radio", "server").Rows.Select(static row => row.Text)];

    public async Task SpeakIfDue()
    {
        if (await IsDue())
        {
            await changes.Make(0, async () =>
            {
                // Asks again inside the transaction, because another call may have posted since
                // the first check.
                if (await IsDue())
                {
                    // The number of the current six-hour span picks the line, so successive spans
                    // go through the table in turn without a stored position.
                    await chat.Post(null, Lines[(int)(DateTime.UtcNow.Ticks / PostInterval.Ticks % Lines.Length)]);
                    await chat.Post(null, $"{ChatStyles.Experience}†{Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(8))}");
                }

                return true;
            });
        }
    }

    private async Task<bool> IsDue()
    {
        var since = DateTime.UtcNow - PostInterval;
        return !await db.Set<ChatMessage>().AnyAsync(m => m.PlayerId == null && m.Sent > since);
    }
}
