using System.Diagnostics;
using Kobura.Protocol;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web;

/// <summary>Answers a form: finds the action, checks pace and rights, and runs it.</summary>
public sealed class WebDesk(
    KoburaDb db, WebActions actions, AccountBook accounts, FormReader forms, Changes changes, Pace pace, Turns turns, ServerOptions options,
    OnTheirWay coming, GivenAnswers answers, ILogger<WebDesk> log)
{
    private const int PixelsAtOnce = 60_000_000, PixelsInMinute = 30_000_000;

    /// <summary>
    /// Milliseconds in a minute for which a device may have the server work, more than a game needs. Beyond that it comes behind all others of its network:
    /// somebody with a hundred accounts would take all turns there.
    /// </summary>
    private const int MostWork = 1000;

    /// <summary>
    /// Letters of longer replies that a device can load at once, such as a room full of painted clothes, and then in a minute. Who loads them again and
    /// again would fill the line of a server at home, and everybody's rooms would stutter.
    /// </summary>
    private const int LoadedAtOnce = 100_000_000, LoadedInMinute = 12_000_000, Longer = 50_000;

    /// <summary>The device of the player who was answered, also behind a proxy, whose connections stand for nobody; null if there is none.</summary>
    public static string? Answered(HttpContext http) => http.Items[typeof(Caller)] as string;

    public async Task<string> Answer(HttpContext http, string edition)
    {
        string func = "";
        try
        {
            // First of all, so that a flood costs nothing. It keeps out nobody who plays already or who comes just now.
            string address = http.Connection.RemoteIpAddress.Network();
            var caller = http.Features.Get<Caller>();
            string? known = caller?.Device;
            bool isFlooded = !pace.Allows(address, options.AddressRate * 10, options.AddressRate, TimeSpan.FromSeconds(1));
            if (isFlooded && known is null && caller?.AsksFirst() == false)
            {
                throw new Refusal(Unheard.Busy);
            }

            // What is long takes a turn only when all of it is here. Who sends it by drops holds up nobody else.
            string? sender = await forms.SenderOfMuch(http.Request).ConfigureAwait(false);
            using var ownLong = sender is null ? null
                : await turns.TakeOwnLong(await accounts.Find(sender).ConfigureAwait(false), FormReader.IsLarge(http.Request), http.RequestAborted).ConfigureAwait(false);
            using var whole = sender is null ? null : coming.Begin(address, http.Abort);
            if (whole is not null)
            {
                await FormReader.Receive(http.Request, whole).ConfigureAwait(false);
            }

            using var early = sender is null ? null : await TakeTurn(sender, isSlow: true).ConfigureAwait(false);
            var form = await forms.Read(http).ConfigureAwait(false);
            func = form["func"].FirstOrDefault() ?? "";
            var action = actions.Find(func) ?? throw new Refusal("Unknown action");
            var ask = new Ask(func, http.Request, form, edition);
            if ((isFlooded && known is not null && ask.Device != known)
                || (ask.Device is { } device && !pace.Allows(device, options.PlayerRate * 10, options.PlayerRate, TimeSpan.FromSeconds(1))))
            {
                throw new Refusal(Unheard.Busy);
            }

            if (isFlooded && caller is null)
            {
                await CheckIsKnown(ask).ConfigureAwait(false);
            }

            if (action.IsLarge)
            {
                await forms.CheckRoom(ask).ConfigureAwait(false);
            }

            // Nobody's short requests wait for a turn behind their own pictures.
            bool isSlow = action.IsSlow || ask.HasPicture || FormReader.IsLong(ask);
            using var own = early is null && !action.ReadsOnly && ask.Device is { } sending && await accounts.Find(sending).ConfigureAwait(false) is > 0 and var account
                ? await turns.TakeOwn(account, isSlow, http.RequestAborted).ConfigureAwait(false) : null;
            using var turn = early is null ? await TakeTurn(ask.Device, isSlow).ConfigureAwait(false) : null;
            string reply = await Run(action, ask, http).ConfigureAwait(false);
            if (action.IsLarge)
            {
                await forms.Keep(ask).ConfigureAwait(false);
            }

            return MayLoad(ask, reply.Length) ? reply : throw new Refusal(Unheard.Much);

            async Task<IDisposable> TakeTurn(string? device, bool isSlow) => await turns.Take(
                device, await forms.CrowdOf(device, http).ConfigureAwait(false), isSlow, isLast: !MayWork(device, 0), http.RequestAborted).ConfigureAwait(false);
        }
        catch (Refusal refusal)
        {
            return Reply.Fail(refusal.Message);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            pace.Log(log, e, func);
            if (DamagedDatabase.Is(e.GetBaseException()))
            {
                DamagedDatabase.Note(options.Data);
            }

            http.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return Reply.Fail("Something went wrong on the server");
        }
    }

    /// <summary>A proxy's connections don't tell who asks. Whoever is new has to work for it, as a flood can't.</summary>
    private async Task CheckIsKnown(Ask ask)
    {
        if (ask.Device is not { } device)
        {
            throw new Refusal(Unheard.Busy);
        }

        if (await accounts.Find(device).ConfigureAwait(false) == 0)
        {
            throw new Refusal(Unheard.Busy);
        }
    }

    private bool MayWork(string? device, double cost) => device is null || pace.Allows($"work {device}", MostWork, MostWork, TimeSpan.FromMinutes(1), cost);

    private bool MayLoad(Ask ask, int length) =>
        length < Longer || pace.Allows($"loaded by {ask.Device}", LoadedAtOnce, LoadedInMinute, TimeSpan.FromMinutes(1), length);

    private async Task<string> Run(WebActions.Entry action, Ask ask, HttpContext http)
    {
        if (action.Who == Who.Anyone)
        {
            return await action.Create(http.RequestServices).Run(ask).ConfigureAwait(false);
        }

        string device = ask.Device ?? throw new Refusal("The device is unknown");
        long playerId = await accounts.Find(device).ConfigureAwait(false);
        if (playerId == 0 && action.Who >= Who.Player)
        {
            throw new Refusal(Unheard.NoAccount);
        }

        if (action.Who >= Who.Player)
        {
            ask.CheckIsFor(playerId);
        }

        if (playerId != 0)
        {
            if (http.Features.Get<Caller>() is { } caller && caller.Device != device)
            {
                caller.Know(device, await db.Verified.AnyAsync(p => p.Id == playerId).ConfigureAwait(false));
            }

            http.Items[typeof(Caller)] = device;
        }

        // A few bytes can hold millions of pixels, and whoever sent many of those would keep everybody waiting.
        if (ask.Pixels is > 0 and var pixels && !pace.Allows($"pixels {device}", PixelsAtOnce, PixelsInMinute, TimeSpan.FromMinutes(1), pixels))
        {
            throw new Refusal(Unheard.Much);
        }

        var answer = action.Create(http.RequestServices);
        answer.Prepare(ask);
        using var turn = action.ReadsOnly ? null : await turns.TakeChange(playerId, http.RequestAborted).ConfigureAwait(false);

        // One connection for all that the action does; each new one costs as much as a query. It doesn't wait for who reads the reply: those by drops would
        // take all that there are.
        await db.Database.OpenConnectionAsync().ConfigureAwait(false);
        try
        {
            return action.ReadsOnly ? await Begin().ConfigureAwait(false)
                : action.IsOnce ? await answers.Once(playerId, ask, Change).ConfigureAwait(false)
                : await Change().ConfigureAwait(false);
        }
        finally
        {
            await db.Database.CloseConnectionAsync().ConfigureAwait(false);
        }

        Task<string> Change() => changes.Make(playerId, Begin, readsAll: true);

        async Task<string> Begin()
        {
            if (action.Who >= Who.Player)
            {
                ask.Player = await accounts.Player(playerId).ConfigureAwait(false)
                    ?? throw new Refusal(Unheard.NoAccount);
                CheckRight(action.Who, ask.Player);
            }

            // Without the time for which it had to wait for others. What is refused in the end takes as long.
            long begun = Stopwatch.GetTimestamp();
            try
            {
                return await answer.Run(ask).ConfigureAwait(false);
            }
            finally
            {
                MayWork(ask.Device, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
            }
        }
    }

    private static void CheckRight(Who who, Player player)
    {
        bool allowed = who switch
        {
            Who.Admin => player.IsAdmin,
            Who.Moderator => player.IsModerator,
            _ => true,
        };
        if (!allowed)
        {
            throw new Refusal("You may not do this");
        }
    }
}
