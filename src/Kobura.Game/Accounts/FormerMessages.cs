/*
 * Empties the older stores: untold messages, won missions, the proof of an unpaid battle, and the
 * earned dragons in the save. What belongs to the present account and server is sent again by way
 * of today's senders, and the rest is kept for its owner. Sending comes before clearing, so an
 * interruption between the two leaves the old entries in place.
 */
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

/// <summary>
/// Moves the unsent messages of an older version of the game to the <see cref="Outbox"/>. A mark such as "HOST@ACCOUNT:what" tells whose a
/// message is. A message without an account belongs to the next player on that server.
/// </summary>
public static class FormerMessages
{
    private const string MessagesFile = "untold", MissionsFile = "missions-won", BattlesFolder = "unpaid-battles";

    [Listed]
    private static readonly KeptFiles[] Kept = [new(MessagesFile), new(MissionsFile), new(BattlesFolder, Place: ServerFiles.Shared)];

    /// <summary>Must be called when the account is known.</summary>
    public static void Move()
    {
        if (AllStaticMemberVariable.basicUser is not { accountNumber: var account })
        {
            return;
        }

        var storage = GameState.Storage;
        var outbox = Outbox.Instance;
        string host = GameState.ServerHost is { Length: > 0 } other ? $"{other.Replace(':', '-')}@" : "";
        // For account 12 on "host:8080" the host part is "host-8080@", as a colon already ends the
        // owner's part. Ours are then "host-8080@12:what", "host-8080@:what" without an account,
        // and a plain "what" without a colon.
        bool IsOurs(string mark) => !mark.Contains(':') || mark.StartsWith($"{host}{account}:", StringComparison.Ordinal) || mark.StartsWith($"{host}:", StringComparison.Ordinal);
        // The account is part of the path, so this proof needs no check of its mark.
        string battle = ServerFiles.Shared($"{BattlesFolder}/{account}");
        var untold = Records.TryFromJson<Earned[]>(storage.TryReadText(MessagesFile)) ?? [];
        string[] missions = storage.TryReadText(MissionsFile)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        var dragons = SaveGame.Instance.newJSON.jsonPossession.earnedDragons;
        foreach (var earned in untold.Where(e => IsOurs(e.Mark)))
        {
            outbox.Send(earned.Func, earned.Fields);
        }

        foreach (string mission in missions.Where(IsOurs))
        {
            Npc.Missions.Send(WhatOf(mission));
        }

        // A dragon that is listed twice is sent once, though RemoveAll below takes out both
        // entries.
        foreach (string dragon in dragons.Where(IsOurs).Distinct())
        {
            DragonEggs.SendUnlock(WhatOf(dragon));
        }

        if (Records.TryFromJson<ExtraParam[]>(storage.TryReadText(battle)) is { } proof)
        {
            outbox.Send("getRewards", proof);
        }

        PlayerFiles.TryDelete(battle);
        // With no messages at all, All is true as well, so the file is deleted rather than written
        // as an empty list.
        SaveOthers(MessagesFile, Records.ToJson(untold.Where(e => !IsOurs(e.Mark)).ToArray()), untold.All(e => IsOurs(e.Mark)));
        SaveOthers(MissionsFile, string.Join(' ', missions.Where(m => !IsOurs(m))), missions.All(IsOurs));
        // The save is written only if a dragon was taken out.
        if (dragons.RemoveAll(d => IsOurs(d)) > 0)
        {
            SaveGame.Instance.autoSaveReturn();
        }
    }

    /// <summary>
    /// Takes what follows the last colon, or the whole mark if it has none.
    /// </summary>
    private static string WhatOf(string mark) => mark.Split(':')[^1];

    private static void SaveOthers(string file, string others, bool isEmpty)
    {
        if (isEmpty)
        {
            PlayerFiles.TryDelete(file);
        }
        else
        {
            GameState.Storage.TryWriteText(file, others);
        }
    }

    private sealed record Earned(string Server, long Account, string Func, ExtraParam[] Fields)
    {
        /// <summary>
        /// Ends in a colon even without an account, so IsOurs compares the owner and never takes it
        /// for an unmarked entry. Server must have the same form as the host part there, with its
        /// "@".
        /// </summary>
        public string Mark => $"{Server}{(Account == 0 ? "" : Account)}:";
    }
}
