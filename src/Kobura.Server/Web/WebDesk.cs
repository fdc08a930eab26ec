/*
 * Takes a form from the endpoint to its reply text. Answer reads the form, finds the action and
 * checks the rate, then Run settles who is asking, prepares the action and picks how it runs:
 * directly, in a transaction, or remembered for retries. Refusals thrown anywhere on this path end
 * in Answer as a FAIL reply.
 */
using Kobura.Protocol;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web;

/// <summary>Answers a form: finds the action, checks the device's rate limit and rights, and runs it.</summary>
public sealed class WebDesk(
    KoburaDb db, WebActions actions, AccountBook accounts, FormReader forms, Changes changes, RateLimits rates, RepeatedRequests answers, ServerOptions options,
    ILogger<WebDesk> log)
{
    /// <summary>
    /// What a large action takes from the device's rate limit, where others take 1.
    /// </summary>
    private const int LargeActionTokens = 10;

    public async Task<string> Answer(HttpContext http, string edition)
    {
        // Declared outside the try so that the log can name the action that failed.
        string func = "";
        try
        {
            var form = await forms.Read(http);
            func = form["func"].FirstOrDefault() ?? "";
            var action = actions.Find(func) ?? throw new Refusal("Unknown action");
            var ask = new Ask(func, http.Request, form, edition);
            if (ask.DeviceHash is { } device
                && !rates.Allows(device, options.PlayerRate * 10, options.PlayerRate, TimeSpan.FromSeconds(1), action.IsLarge ? LargeActionTokens : 1))
            {
                throw new Refusal(TryAgain.Busy);
            }

            return await Run(action, ask, http.RequestServices);
        }
        catch (Refusal refusal)
        {
            // The status stays 200, since the game ignores the text of answers with another
            // status.
            return Reply.Fail(refusal.Message);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancelled requests don't get here: the filter lets their exception pass, and they
            // are not logged as failures.
            log.LogError(e, "{Action} failed", func);
            http.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return Reply.Fail("Something went wrong on the server");
        }
    }

    private async Task<string> Run(WebActions.Entry action, Ask ask, IServiceProvider services)
    {
        var answer = action.Create(services);
        // These actions need no device or account. They also get no Prepare, no transaction and no
        // memory of answers from here.
        if (action.Who == Who.Anyone)
        {
            return await answer.Run(ask);
        }

        string device = ask.DeviceHash ?? throw new Refusal("The device is unknown");
        long playerId = await accounts.Find(device);
        // Relies on the order of the Who values: those from Player upwards need an account. A
        // value between Anyone and Player goes on with player 0 and without ask.Player being set.
        if (action.Who >= Who.Player)
        {
            if (playerId == 0)
            {
                throw new Refusal(TryAgain.NoAccount);
            }

            ask.CheckIsFor(playerId);
        }

        // Comes before the connection is opened, so slow work such as rewriting a picture holds
        // none.
        answer.Prepare(ask);

        // Keeps one connection open for the whole action, since opening one costs as much as a query.
        await db.Database.OpenConnectionAsync();
        try
        {
            // ReadsOnly is looked at first, so OnceAttribute has no effect beside it. Once goes
            // around the transaction: a retry gets the kept answer without starting another.
            return await (action.ReadsOnly ? Begin() : action.IsOnce ? answers.Once(playerId, ask, Change) : Change());
        }
        finally
        {
            await db.Database.CloseConnectionAsync();
        }

        Task<string> Change() => changes.Make(playerId, Begin, mayRunAgain: true);

        // The work itself, shared by all three ways. Player and rights are looked up here, not
        // before, so they are judged at the time the action runs.
        async Task<string> Begin()
        {
            if (action.Who >= Who.Player)
            {
                // A new password may have logged out the device in the meantime.
                ask.Player = await db.Players.SingleOrDefaultAsync(p => p.Id == playerId && db.Devices.Any(d => d.KeyHash == device && d.PlayerId == playerId)) ?? throw new Refusal(TryAgain.NoAccount);
                CheckRight(action.Who, ask.Player);
            }

            return await answer.Run(ask);
        }
    }

    /// <summary>
    /// Each right stands alone: an admin who isn't also a moderator is refused a moderator's
    /// action. Other levels pass, as Run has already checked the account.
    /// </summary>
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
